/*
 * Holds one folder for the running program, guarded by a lock file from Open to Close. Open first
 * closes what was open and sets the path last, so Path answers an empty text after a failure. The
 * lock file stays behind as a mark, which Empty asks for before it removes anything.
 */
#include "engine/app/DataFolder.h"

#include "engine/core/Log.h"

#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <unistd.h>

namespace
{
// Marks the folder as the game's own, and is locked while the game runs.
constexpr const char* lockName = "hearthfolk.lock";

std::string s_path;
std::string s_trouble;
int s_lock = -1;

bool Fail(std::string trouble)
{
    s_trouble = std::move(trouble);
    Log::Error("{}", s_trouble);
    return false;
}
}

std::string DataFolder::Usual()
{
    const auto variable = [](const char* name) {
        const char* value = std::getenv(name);
        return std::string(value ? value : "");
    };
    // A relative path in the variable counts as none.
    if (const std::string data = variable("XDG_DATA_HOME"); data.starts_with('/'))
        return data + "/hearthfolk";
    return variable("HOME") + "/.local/share/hearthfolk";
}

bool DataFolder::Open(const std::string& path)
{
    Close();
    std::error_code error;
    std::filesystem::create_directories(path, error);
    // O_CLOEXEC keeps the descriptor from programs that the game starts; one that inherited it
    // could hold the lock after the game has ended.
    const int lock = error ? -1 : open((path + "/" + lockName).c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (lock < 0)
        return Fail(fmt::format("The game can't be kept in {}: {}", path, error ? error.message() : std::strerror(errno)));
    // LOCK_NB answers at once where the call would otherwise wait for the other copy. The system
    // drops the lock with its process, so a file left by a crash blocks nobody.
    if (flock(lock, LOCK_EX | LOCK_NB) != 0)
    {
        close(lock);
        return Fail(fmt::format("Hearthfolk is already running with the village in {}. Play on in its window, or close it first.", path));
    }
    s_lock = lock;
    s_path = std::filesystem::absolute(path).string();
    return true;
}

const std::string& DataFolder::Trouble() { return s_trouble; }

void DataFolder::Close()
{
    if (s_lock >= 0)
        close(std::exchange(s_lock, -1));
    s_path.clear();
}

std::string DataFolder::Path(const std::string& name)
{
    // While closed, even a name gives an empty text and not "/name", which would lie at the root
    // of the disk.
    return name.empty() || s_path.empty() ? s_path : s_path + "/" + name;
}

bool DataFolder::Empty(const std::string& path)
{
    namespace fs = std::filesystem;
    std::error_code error;
    // A folder that is missing or has nothing in it counts as emptied.
    if (!fs::exists(path, error) || fs::is_empty(path, error))
        return !error;
    if (!fs::exists(path + "/" + lockName, error))
    {
        Log::Error("{} is not a folder of this game, so nothing in it is removed.", path);
        return false;
    }
    for (const fs::directory_entry& entry : fs::directory_iterator(path, error))
        fs::remove_all(entry, error);
    return !error;
}
