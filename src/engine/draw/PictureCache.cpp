#include "engine/draw/PictureCache.h"

#include "engine/core/Workers.h"
#include "engine/data/Files.h"

#include <filesystem>
#include <fmt/format.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace
{
constexpr int smallest = 1000 * 1000; // pixels

// FNV-1a: a changed picture gets another file.
uint64_t Hash(std::string_view text)
{
    uint64_t hash = 0xcbf29ce484222325;
    for (const char c : text)
        hash = (hash ^ static_cast<uint8_t>(c)) * 0x100000001b3;
    return hash;
}

void Keep(const Picture& picture, const std::string& folder, const std::string& name, const std::string& file)
{
    std::error_code error;
    fs::create_directories(folder, error);
    // Its older versions go; other sizes of this one stay.
    const std::string version = file.substr(0, file.rfind('-'));
    for (const auto& entry : fs::directory_iterator(folder, error))
        if (const std::string old = entry.path().filename(); old.starts_with(name + "@") && !old.starts_with(version))
            fs::remove(entry.path(), error);
    // A second program may read at the same moment: it finds the whole file or none.
    const std::string unfinished = fmt::format("{}/{}.part{}", folder, file, getpid());
    if (picture.WritePng(unfinished))
        fs::rename(unfinished, folder + "/" + file, error);
    else
        fs::remove(unfinished, error);
}
}

std::string PictureCache::UsualFolder()
{
    if (const char* cache = std::getenv("XDG_CACHE_HOME"); cache && *cache == '/')
        return std::string(cache) + "/hearthfolk";
    const char* home = std::getenv("HOME");
    return home && *home == '/' ? std::string(home) + "/.cache/hearthfolk" : "";
}

Picture PictureCache::Decode(const std::string& name, std::string_view file, int width, int height)
{
    if (s_folder.empty() || width * height < smallest)
        return Picture::Decode(file, width, height);
    const std::string kept = fmt::format("{}@{:016x}-{}x{}.png", name, Hash(file), width, height);
    if (const auto content = ReadFile(s_folder + "/" + kept))
        if (Picture picture = Picture::Decode(*content, width, height); !picture.IsEmpty())
            return picture;
    Picture picture = Picture::Decode(file, width, height);
    // Somebody waits for it; writing takes as long as drawing.
    if (!picture.IsEmpty())
        Workers::RunLater([picture, folder = s_folder, name, kept] { Keep(picture, folder, name, kept); });
    return picture;
}
