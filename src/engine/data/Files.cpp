/*
 * Reads whole files and replaces them by way of a second file. WriteFileSafely writes to a
 * neighbour whose name ends in ".new"; ReplaceFile then flushes that to disk and renames it over
 * the target. Because the neighbour's name is fixed, two writes to one path must not overlap.
 */
#include "engine/data/Files.h"

#include "engine/core/Log.h"

#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <unistd.h>

std::optional<std::string> ReadFile(const std::string& path)
{
    std::error_code error;
    if (!std::filesystem::is_regular_file(path, error))
        return std::nullopt;
    std::ifstream file(path, std::ios::binary);
    std::string content{std::istreambuf_iterator<char>(file), {}};
    // Catches a file that could not be opened. An empty file passes and gives an empty string, not
    // none.
    if (!file)
        return std::nullopt;
    return content;
}

bool WriteFileSafely(const std::string& path, const std::string& content)
{
    const std::string fresh = path + ".new";
    const auto fail = [&](int reason) {
        Log::Error("{} could not be written: {}", path, std::strerror(reason));
        unlink(fresh.c_str());
        return false;
    };
    std::error_code ignored;
    if (const auto folder = std::filesystem::path(path).parent_path(); !folder.empty())
        std::filesystem::create_directories(folder, ignored);
    const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0)
        return fail(errno);
    for (size_t written = 0; written < content.size();)
    {
        const ssize_t count = write(file, content.data() + written, content.size() - written);
        // An interrupted call gives -1, which counts as 0 bytes below, so the loop tries the same
        // bytes again. A short write moves on by what it took.
        if (count < 0 && errno != EINTR)
        {
            // Closing may overwrite errno, so the reason is saved first.
            const int reason = errno;
            close(file);
            return fail(reason);
        }
        written += static_cast<size_t>(std::max<ssize_t>(count, 0));
    }
    if (close(file) != 0 || !ReplaceFile(fresh, path))
        return fail(errno);
    return true;
}

void PutDamagedAside(const std::string& path)
{
    std::error_code error;
    std::filesystem::rename(path, path + ".damaged", error);
    Log::Error("{0} is damaged; it was kept as {0}.damaged", path);
}

bool ReplaceFile(const std::string& fresh, const std::string& path)
{
    const int file = open(fresh.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0)
        return false;
    // The name may only move to content that is on disk.
    const bool isSafe = fsync(file) == 0;
    const int reason = errno;
    close(file);
    if (!isSafe)
        errno = reason;
    return isSafe && rename(fresh.c_str(), path.c_str()) == 0;
}
