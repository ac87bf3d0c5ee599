#include "engine/assets/Assets.h"

#include "engine/assets/ArchiveList.h"
#include "engine/core/Log.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <physfs.h>
#include <unordered_map>
#include <unordered_set>

namespace
{
// The tree's files by their path in small letters, so that asking needs no search on the disk and
// only what was listed can be opened.
struct Index
{
    struct File
    {
        std::string path;
        std::string folded;
    };
    std::map<std::string, std::string, std::less<>> byPath;
    std::multimap<std::string, File, std::less<>> byName;
};

struct Mounted
{
    std::string place; // on the disk
    std::string at;    // in the tree
    std::unordered_map<std::string, uint32_t> checksums; // of an archive's files, by their path in small letters
};

std::optional<Index> s_index;
std::vector<Mounted> s_mounted;
std::vector<std::string> s_layers;
std::map<std::string, std::optional<std::string>, std::less<>> s_replaced;

const char* LastError()
{
    return PHYSFS_getErrorByCode(PHYSFS_getLastErrorCode());
}

// One spelling for every way to write a path: small letters, "/", neither at the start nor twice.
std::string Fold(std::string_view path)
{
    std::string folded;
    for (char c : path)
    {
        if (c == '\\')
            c = '/';
        if (c == '/' && (folded.empty() || folded.back() == '/'))
            continue;
        folded += c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
    }
    if (!folded.empty() && folded.back() == '/')
        folded.pop_back();
    return folded;
}

std::string_view LastPart(std::string_view path)
{
    return path.substr(path.rfind('/') + 1);
}

// While one lives, links are told as such. Otherwise every folder of every path would be looked at for one
// again and again, as it is when a file is opened.
struct LinksTold
{
    LinksTold() { PHYSFS_permitSymbolicLinks(1); }
    ~LinksTold() { PHYSFS_permitSymbolicLinks(0); }
};

// Calls `visit(path)` for every file below a folder, but for links, which may lead out of it. False as soon as
// `visit` answers false.
template <class Visit>
bool Walk(const std::string& folder, const Visit& visit)
{
    struct Names
    {
        std::vector<std::string> inOrder;
        std::unordered_set<std::string> seen;
    } names;
    PHYSFS_enumerate(
        folder.c_str(),
        [](void* data, const char*, const char* name) {
            // Folders that several mounts hold are told more than once.
            Names& all = *static_cast<Names*>(data);
            if (all.seen.insert(name).second)
                all.inOrder.push_back(name);
            return PHYSFS_ENUM_OK;
        },
        &names);
    for (const std::string& name : names.inOrder)
    {
        const std::string path = folder.empty() ? name : folder + "/" + name;
        PHYSFS_Stat stat;
        // Names that lead out of an archive have no kind.
        const PHYSFS_FileType kind = PHYSFS_stat(path.c_str(), &stat) ? stat.filetype : PHYSFS_FILETYPE_OTHER;
        if (kind != PHYSFS_FILETYPE_SYMLINK && !(kind == PHYSFS_FILETYPE_DIRECTORY ? Walk(path, visit) : visit(path)))
            return false;
    }
    return true;
}

const Index& Files()
{
    if (s_index)
        return *s_index;
    s_index.emplace();
    // Asked before anything was mounted.
    if (!PHYSFS_isInit())
        return *s_index;
    const LinksTold told;
    Walk("", [](const std::string& path) {
        const std::string folded = Fold(path);
        if (const auto replaced = s_replaced.find(folded); replaced == s_replaced.end() || replaced->second)
            s_index->byPath.emplace(folded, path);
        return true;
    });
    for (const auto& [folded, path] : s_index->byPath)
    {
        const std::string_view name = LastPart(folded);
        const Index::File file{path, folded};
        s_index->byName.emplace(name, file);
        if (const size_t dot = name.rfind('.'); dot != std::string_view::npos && dot > 0)
            s_index->byName.emplace(name.substr(0, dot), file);
    }
    return *s_index;
}

bool IsBelow(std::string_view folded, std::string_view folder)
{
    return folder.empty() || (folded.size() > folder.size() && folded.starts_with(folder) && folded[folder.size()] == '/');
}

bool Start()
{
    return PHYSFS_isInit() || PHYSFS_init(nullptr);
}

// Looked at in a place of its own before anything can be read from it.
bool HasOnlySafeNames(const std::string& archive)
{
    static const std::string place = "archive under inspection";
    if (!PHYSFS_mount(archive.c_str(), place.c_str(), 0))
        return true; // the real mount tells why it fails
    const LinksTold told;
    const bool safe = Walk(place, [](const std::string& path) {
        return path.find("..") == std::string::npos && path.find_first_of(":\\") == std::string::npos;
    });
    PHYSFS_unmount(archive.c_str());
    return safe;
}

// Why it can't be used, or nothing. A folder is one of this machine: no name in it leads out of it or claims anything.
std::string FindFault(Mounted& mounted)
{
    if (std::error_code ignored; std::filesystem::is_directory(mounted.place, ignored))
        return "";
    const ArchiveList list = ArchiveList::Read(mounted.place);
    for (const ArchiveList::File& file : list.files)
        mounted.checksums.emplace(Fold(file.path), file.checksum);
    return !list.fault.empty() || HasOnlySafeNames(mounted.place) ? list.fault : "it holds names that lead out of it";
}

// A disk or a transfer may have changed single letters, which no reader of a sheet would notice.
bool IsAsPacked(const std::string& path, std::string_view content)
{
    if (std::ranges::all_of(s_mounted, [](const Mounted& mounted) { return mounted.checksums.empty(); }))
        return true;
    const char* place = PHYSFS_getRealDir(path.c_str());
    const auto mounted = std::ranges::find(s_mounted, place ? place : "", &Mounted::place);
    if (mounted == s_mounted.end())
        return true;
    const std::string folded = Fold(path);
    const auto checksum = mounted->checksums.find(mounted->at.empty() ? folded : folded.substr(mounted->at.size() + 1));
    return checksum == mounted->checksums.end() || checksum->second == 0 || checksum->second == Checksum(content);
}
}

bool Assets::Mount(const std::string& folderOrArchive, std::string_view at)
{
    if (!Start())
    {
        Log::Error("no content can be read: {}", LastError());
        return false;
    }
    Unmount(folderOrArchive);
    Mounted mounted{folderOrArchive, Fold(at), {}};
    if (const std::string fault = FindFault(mounted); !fault.empty())
    {
        Log::Error("{} is not used: {}", folderOrArchive, fault);
        return false;
    }
    if (!PHYSFS_mount(folderOrArchive.c_str(), std::string(at).c_str(), 0))
    {
        Log::Error("{} can't be opened: {}", folderOrArchive, LastError());
        return false;
    }
    s_mounted.push_back(std::move(mounted));
    Refresh();
    return true;
}

void Assets::Unmount(const std::string& folderOrArchive)
{
    if (std::erase_if(s_mounted, [&](const Mounted& mounted) { return mounted.place == folderOrArchive; }) == 0)
        return;
    PHYSFS_unmount(folderOrArchive.c_str());
    Refresh();
}

std::optional<std::string> Assets::Read(std::string_view path)
{
    const auto& files = Files().byPath;
    const auto found = files.find(Fold(path));
    if (found == files.end())
        return std::nullopt;
    if (const auto replaced = s_replaced.find(found->first); replaced != s_replaced.end())
        return replaced->second;
    PHYSFS_File* file = PHYSFS_openRead(found->second.c_str());
    if (!file)
    {
        Log::Error("{} can't be read: {}", found->second, LastError());
        return std::nullopt;
    }
    std::string content(static_cast<size_t>(std::max<PHYSFS_sint64>(PHYSFS_fileLength(file), 0)), '\0');
    const PHYSFS_sint64 count = PHYSFS_readBytes(file, content.data(), content.size());
    if (count != static_cast<PHYSFS_sint64>(content.size()))
        Log::Error("{} can't be read: {}", found->second, LastError());
    PHYSFS_close(file);
    if (count != static_cast<PHYSFS_sint64>(content.size()))
        return std::nullopt;
    if (!IsAsPacked(found->second, content))
    {
        Log::Error("{} can't be read: it was changed after it was packed", found->second);
        return std::nullopt;
    }
    return content;
}

bool Assets::Exists(std::string_view path)
{
    return Files().byPath.contains(Fold(path));
}

std::vector<std::string> Assets::List(std::string_view folder, bool below)
{
    const std::string folded = Fold(folder);
    const auto& files = Files().byPath;
    std::vector<std::string> paths;
    for (auto file = files.lower_bound(folded.empty() ? "" : folded + "/"); file != files.end() && IsBelow(file->first, folded); ++file)
        if (below || file->first.find('/', folded.empty() ? 0 : folded.size() + 1) == std::string::npos)
            paths.push_back(file->second);
    return paths;
}

std::optional<std::string> Assets::FindByName(std::string_view folder, std::string_view name)
{
    const std::string foldedName = Fold(name);
    const auto [first, last] = Files().byName.equal_range(LastPart(foldedName));
    const auto findBelow = [first, last](std::string_view place) -> const std::string* {
        const std::string folded = Fold(place);
        const auto found = std::find_if(first, last, [&folded](const auto& file) { return IsBelow(file.second.folded, folded); });
        return found == last ? nullptr : &found->second.path;
    };
    for (const std::string& layer : s_layers)
        if (const std::string* path = findBelow(fmt::format("{}/{}", layer, folder)))
            return *path;
    const std::string* path = findBelow(folder);
    return path ? std::optional(*path) : std::nullopt;
}

void Assets::SetLayers(std::vector<std::string> folders)
{
    s_layers = std::move(folders);
}

const std::vector<std::string>& Assets::Layers()
{
    return s_layers;
}

std::vector<std::string> Assets::ListLayered(std::string_view folder)
{
    std::vector<std::string> paths;
    for (const std::string& layer : s_layers)
        std::ranges::move(List(fmt::format("{}/{}", layer, folder), true), std::back_inserter(paths));
    std::ranges::move(List(folder, true), std::back_inserter(paths));
    return paths;
}

void Assets::Refresh()
{
    s_index.reset();
}

void Assets::Replace(std::string_view path, std::optional<std::string> text)
{
    s_replaced.insert_or_assign(Fold(path), std::move(text));
    Refresh();
}

void Assets::Clear()
{
    s_replaced.clear();
    s_layers.clear();
    while (!s_mounted.empty())
        Unmount(std::string(s_mounted.back().place));
}
