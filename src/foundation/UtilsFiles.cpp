// Folders and the real-time clock.
#include "engine/core/Log.h"
#include "engine/time/Time.h"
#include "foundation/Utils.h"

#include <filesystem>

namespace fs = std::filesystem;

namespace
{
bool Contains(const fs::path& outer, const fs::path& inner)
{
    // Links and dots are resolved first, so two spellings of one folder agree. The same folder
    // gives ".", which counts as contained; a neighbour gives a path that begins with "..".
    const fs::path relative = fs::weakly_canonical(inner).lexically_relative(fs::weakly_canonical(outer));
    return !relative.empty() && *relative.begin() != "..";
}
}

bool Utils::DestroyDirectory(const std::string& path)
{
    return fs::is_directory(path) && fs::remove_all(path) > 0;
}

bool Utils::CopyDirectoryContents(const std::string& source, const std::string& destination)
{
    if (!fs::is_directory(source))
        return false;
    // Must come before the destination is emptied: if one folder held the other, that step could
    // delete the source or the copy run into itself.
    if (Contains(source, destination) || Contains(destination, source))
    {
        Log::Error("can't copy {} to {}: one of them lies in the other", source, destination);
        return false;
    }
    // Old files go, so nothing is left that the source lacks. The source was checked above; a
    // wrong path costs no data here.
    fs::remove_all(destination);
    fs::create_directories(destination);
    fs::copy(source, destination, fs::copy_options::recursive);
    return true;
}

void Utils::BatchChangeFileType(const std::string& path, const std::string& from, const std::string& to)
{
    if (!fs::is_directory(path))
        return;
    // Collected first, since renaming during the walk could make the iterator skip files or meet
    // them twice.
    std::vector<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(path))
        if (entry.is_regular_file() && entry.path().extension() == "." + from)
            files.push_back(entry.path());
    for (const fs::path& file : files)
    {
        fs::path renamed = file;
        renamed.replace_extension("." + to);
        // Asked beforehand because a rename may silently replace an existing file.
        if (fs::exists(renamed))
            Log::Error("{} stays: {} exists already", file.string(), renamed.string());
        else
            fs::rename(file, renamed);
    }
}

void Utils::EnsureDirectory(const std::string& path)
{
    // Creates missing parents too, and accepts a folder that is already there.
    fs::create_directories(path);
}

double Utils::realtimeSinceStartup()
{
    // Not by the date: whoever changes that would stop the saving, or send the village through time.
    return Time::SinceStartup();
}
