/*
 * Keeps a catalogue of content bundles, brings them in by routines and lays the fetched ones over
 * the packed content. DownloadPathAssetBundle has to run first: it reads the packed catalogue and
 * then, if a host answers, swaps in the fetched one, by which the other methods look up names and
 * versions. DownloadAssetBundle then registers a bundle as loaded, either as a packed folder or as
 * an archive that was fetched, inspected and mounted. They share one State, so a pointer from one
 * of the finders holds only until its list changes, which can happen during a co_await.
 */
#include "foundation/AssetBundleManager.h"

#include "data/DataStorage.h"
#include "engine/app/DataFolder.h"
#include "engine/assets/Assets.h"
#include "engine/core/Apart.h"
#include "engine/core/Scenes.h"
#include "engine/data/Files.h"
#include "engine/draw/SpriteLibrary.h"
#include "engine/net/WebRequest.h"
#include "engine/text/PlainText.h"
#include "foundation/BundleDamage.h"
#include "foundation/DebugTool.h"
#include "foundation/GameLinks.h"

#include <filesystem>

namespace
{
constexpr const char* suffix = ".assetbundle";
// A bundle's files of these kinds lie in folders that are called like those of the packed content.
constexpr std::string_view kinds[] = {"art", "animators", "figures", "scenes", "sounds", "templates"};
constexpr double patience = 2; // seconds without a word; the packed content is there

// The version is the one that was asked for, also when an older archive or the packed content had
// to stand in.
struct LoadedBundle
{
    std::string name;
    int version = 0;
    std::string folder;  // in the tree of assets
    std::string archive; // empty for a packed one
};

struct State
{
    URLAssetPath catalogue;
    std::vector<BundleDL> packed; // those that came with the game
    // In the order of loading, which decides where GetText and the layers look first.
    std::vector<LoadedBundle> loaded;
    // Transfers under way, by bundle name; std::less<> lets a string_view look one up without
    // building a string.
    std::map<std::string, std::shared_ptr<WebRequest>, std::less<>> running;
};

State& Get()
{
    static State state;
    return state;
}

// Names and places come from outside: none may lead out of the folder that they are put into.
bool IsSafePath(std::string_view path)
{
    // ".." is refused wherever it stands, so "a/../b" fails and "a..b" too. A colon or backslash
    // could name a drive or folder on Windows; "?" and "#" would end the path part of an address.
    return !path.empty() && path.front() != '/' && path.find("..") == path.npos && path.find_first_of(":\\?#") == path.npos;
}

// What the packed catalogue lists, or one from elsewhere.
std::optional<URLAssetPath> ReadCatalogue(const std::optional<std::string>& text)
{
    const Json json = Json::TryParse(text.value_or(""));
    if (!json.IsObject())
        return std::nullopt;
    auto catalogue = FromJson<URLAssetPath>(json);
    std::erase_if(catalogue.bundles, [](const BundleDL& bundle) {
        // The name becomes a single part of a folder and of a file name, so it may hold no slash;
        // the url is a path and may.
        const bool safe = IsSafePath(bundle.name) && bundle.name.find('/') == std::string::npos && IsSafePath(bundle.url);
        if (!safe)
            Log::Error("the catalogue's bundle \"{}\" leads out of its folder and is left out", bundle.name);
        return !safe;
    });
    return catalogue;
}

const LoadedBundle* FindLoaded(std::string_view name, int version)
{
    for (const LoadedBundle& bundle : Get().loaded)
        if (bundle.name == name && bundle.version == version)
            return &bundle;
    return nullptr;
}

const BundleDL* FindPacked(std::string_view name)
{
    const auto found = std::ranges::find(Get().packed, name, &BundleDL::name);
    return found == Get().packed.end() ? nullptr : &*found;
}

std::string Host()
{
    return AssetBundleManager::basePath.empty() ? GameLinks::ContentHost() : AssetBundleManager::basePath;
}

std::string FolderOf(const std::string& name)
{
    return "bundles/" + name;
}

// Kept by name and version; older versions go when the new one has turned out to be whole.
std::string ArchiveOf(const BundleDL& bundle)
{
    return DataFolder::Path("bundles") + "/" + bundle.name + "-" + std::to_string(bundle.version) + suffix;
}

// Whatever versions of it are on disk.
std::vector<std::string> FindKept(const std::string& name)
{
    std::vector<std::string> archives;
    // With the error code, a folder that does not exist yet gives an empty list instead of an
    // exception.
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(DataFolder::Path("bundles"), error))
    {
        // "hut-12.assetbundle" has the stem "hut-12", and for the name "hut" the rest is "12". The
        // rest has to be a number, or "hut-old-3" would pass for a version of "hut".
        const std::string file = entry.path().stem().string();
        if (entry.path().extension() == suffix && file.starts_with(name + "-") && ParseWhole(std::string_view(file).substr(name.size() + 1)))
            archives.push_back(entry.path().string());
    }
    return archives;
}

bool IsOfKind(std::string_view path, const LoadedBundle& bundle)
{
    // The path has to lie below the bundle's folder: "bundles/x/art/a.csv" becomes "art/a.csv",
    // which is of a kind, while "artful/a.csv" is not, because a slash must follow.
    path.remove_prefix(bundle.folder.size() + 1);
    return std::ranges::any_of(kinds, [path](std::string_view kind) { return path.starts_with(kind) && path.substr(kind.size()).starts_with('/'); });
}

// Pictures, sounds, templates and scenes are looked for in the loaded bundles first.
void ShowWhatIsLoaded()
{
    // Packed bundles have no archive and add no layer; loading or unloading one therefore leaves
    // the layers as they are.
    std::vector<std::string> layers;
    for (const LoadedBundle& bundle : Get().loaded)
        if (!bundle.archive.empty())
            layers.push_back(bundle.folder);
    // Without a change, the templates and sprites found so far stay as they are.
    if (layers == Assets::Layers())
        return;
    Assets::SetLayers(std::move(layers));
    Scenes::ForgetTemplates();
    SpriteLibrary::FindAnew();
}

// Looked at in a place of its own: a bundle that is damaged anywhere changes nothing.
bool IsWhole(const std::string& archive)
{
    static const std::string place = "bundle under inspection";
    if (!Assets::Mount(archive, place))
        return false;
    // The archive has to be mounted by now, since the search lists and reads its files through
    // Assets. No result means that the search did not finish, an empty one that it found no
    // damage.
    const std::optional<std::string> damaged = Apart::Run([] { return FindDamagedFile(place); });
    Assets::Unmount(archive);
    if (!damaged)
        Log::Error("{} is not used: looking at it comes to no end", archive);
    else if (!damaged->empty())
        Log::Error("{} is not used: {} in it is damaged", archive, damaged->substr(place.size() + 1));
    return damaged && damaged->empty();
}

// A damaged one is removed, so that the next start fetches a sound one.
bool Open(const std::string& archive, const std::string& folder)
{
    if (IsWhole(archive) && Assets::Mount(archive, folder))
        return true;
    std::error_code error;
    std::filesystem::remove(archive, error);
    return false;
}

// Opens the archive under the bundle's folder and records it with the version of the given bundle.
// An archive that can't be opened leaves the list and the layers untouched, so the caller can try
// another.
bool Use(const BundleDL& bundle, const std::string& archive)
{
    if (!Open(archive, FolderOf(bundle.name)))
        return false;
    Get().loaded.push_back({bundle.name, bundle.version, FolderOf(bundle.name), archive});
    ShowWhatIsLoaded();
    return true;
}

bool Keep(const std::string& archive, const std::string& content)
{
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(archive).parent_path(), error);
    return WriteFileSafely(archive, content);
}
}

std::span<const Field> BundleDL::Fields()
{
    static constexpr Field fields[] = {
        FIELD(BundleDL, "name", name),
        FIELD(BundleDL, "isLocal", isLocal),
        FIELD(BundleDL, "version", version),
        FIELD(BundleDL, "url", url),
    };
    return fields;
}

std::span<const Field> URLAssetPath::Fields()
{
    static constexpr Field fields[] = {
        FIELD(URLAssetPath, "version", version),
        FIELD(URLAssetPath, "baseurl", baseurl),
        FIELD(URLAssetPath, "bundles", bundles),
    };
    return fields;
}

// The parts are joined without a separator, which is why the host has to end with a slash.
std::string AssetBundleManager::GetPathAssetURL()
{
    return Host() + "googleplay/live/" + DataStorage::VersionString() + "/path" + suffix;
}

Routine AssetBundleManager::DownloadPathAssetBundle()
{
    // The address contains the version, so nothing can be asked for until that is settled one way
    // or the other.
    co_await Until([] { return DataStorage::VersionFetched() || DataStorage::VersionFailed(); });
    // The packed bundles are always there, whatever comes of the rest.
    if (Get().catalogue.bundles.empty())
    {
        // Only an empty catalogue is filled from the packed one; a later call does not put it over
        // a fetched catalogue.
        Get().catalogue = ReadCatalogue(Assets::Read("streaming/catalogue.json")).value_or(URLAssetPath());
        std::ranges::copy_if(Get().catalogue.bundles, std::back_inserter(Get().packed), [](const BundleDL& bundle) { return bundle.isLocal != 0; });
    }
    // Without a host or a version the catalogue stays as it is, and the routine ends.
    if (Host().empty() || !DataStorage::VersionFetched())
        co_return;

    const std::string address = GetPathAssetURL();
    DebugTool::Log("Get Path bundle {}", address);
    const auto request = WebRequest::Get(address, patience);
    const auto isDone = [request] { return request->IsDone(); };
    co_await Until(isDone);
    // The version stays 0, so the archive is "path-0.assetbundle" each time and a new fetch writes
    // over the last one.
    const BundleDL place{.name = "path"};
    if (!request->Error().empty() || !Keep(ArchiveOf(place), request->Body()))
    {
        DebugTool::LogError("{} {}", request->Error(), address);
        co_return;
    }
    if (!Open(ArchiveOf(place), FolderOf(place.name)))
        co_return;
    const std::optional<std::string> path = Assets::FindByName(FolderOf(place.name), "path");
    if (auto catalogue = ReadCatalogue(path ? Assets::Read(*path) : std::nullopt))
    {
        // The new catalogue has to be in place before the loop, because GetBundleInfoFromName
        // searches it. Packed bundles that it does not list are added, so that they can still be
        // loaded; for the others its own entry counts.
        Get().catalogue = std::move(*catalogue);
        for (const BundleDL& bundle : Get().packed)
            if (!GetBundleInfoFromName(bundle.name))
                Get().catalogue.bundles.push_back(bundle);
    }
    // The catalogue has been read into memory by now, so its archive need not stay mounted.
    Assets::Unmount(ArchiveOf(place));
    DebugTool::Log("Asset Path Success {}", Get().catalogue.bundles.size());
}

// Does nothing for a name that the catalogue lacks or a bundle that is loaded already. A bundle
// from elsewhere is tried first by FetchAssetBundle; whether that worked shows only in IsLoaded.
Routine AssetBundleManager::DownloadAssetBundle(std::string name)
{
    const BundleDL* info = GetBundleInfoFromName(name);
    if (!info || IsLoaded(name))
        co_return;
    // A copy, since the catalogue that the pointer leads into may be replaced while the routine
    // waits.
    const BundleDL bundle = *info;
    if (!bundle.isLocal)
        co_await FetchAssetBundle(bundle);
    // What can't be had from elsewhere comes from the packed content.
    const BundleDL* packed = bundle.isLocal ? &bundle : FindPacked(name);
    // The folder is the packed one, but the version is the catalogue's, because IsLoaded asks for
    // that: packed content of version 3 standing in for version 5 is recorded as 5. The empty
    // archive tells Unload that there is nothing to unmount.
    if (packed && !IsLoaded(name))
        Get().loaded.push_back({bundle.name, bundle.version, FolderOf(packed->url), ""});
}

// Tries the wanted version first, from disk or by a transfer, and then whatever other versions are
// kept. If none opens, it ends without a record and the caller turns to the packed content.
Routine AssetBundleManager::FetchAssetBundle(BundleDL bundle)
{
    const std::string& name = bundle.name;
    const std::string archive = ArchiveOf(bundle);
    std::error_code error;
    if (!std::filesystem::exists(archive, error))
    {
        // Somebody else may have asked for it already: one transfer serves both.
        std::shared_ptr<WebRequest>& running = Get().running[name];
        if (!running)
            running = WebRequest::Get(Get().catalogue.baseurl + bundle.url + suffix, patience);
        // A share of its own keeps the request alive; the map's entry may be erased by another
        // waiter before this one goes on.
        const auto request = running;
        const auto isDone = [request] { return request->IsDone(); };
        co_await Until(isDone);
        // Left in the map, a failed request would be handed to the next caller instead of a new
        // try.
        Get().running.erase(name);
        // Another routine that waited for the same transfer may have gone on first and loaded the
        // bundle.
        if (IsLoaded(name))
            co_return;
        // Keep runs only after a transfer without error, so a failed answer is never written to
        // disk. A failure does not end the routine: an older version may still do.
        if (!request->Error().empty() || !Keep(archive, request->Body()))
            Log::Warning("the bundle {} could not be fetched: {}", name, request->Error());
    }
    // Listed before anything is opened, since Open removes an archive that fails.
    const std::vector<std::string> kept = FindKept(name);
    // The wanted archive is missing from the list when the transfer failed. Older ones are removed
    // only after it has been opened.
    if (std::ranges::count(kept, archive) > 0 && Use(bundle, archive))
    {
        for (const std::string& older : kept)
            if (older != archive)
                std::filesystem::remove(older, error);
        co_return;
    }
    // What was there before stays until a sound one comes.
    for (const std::string& older : kept)
        if (older != archive && Use(bundle, older))
            co_return;
}

// A bundle that is neither loaded nor in transfer gives 0, so a packed one goes from 0 to 1 at
// once.
float AssetBundleManager::DownloadProgress(std::string_view name)
{
    if (IsLoaded(name))
        return 1;
    const auto running = Get().running.find(name);
    return running == Get().running.end() ? 0 : running->second->Progress();
}

const std::vector<BundleDL>& AssetBundleManager::GetAllBundleInfos()
{
    return Get().catalogue.bundles;
}

const BundleDL* AssetBundleManager::GetBundleInfoFromName(std::string_view name)
{
    for (const BundleDL& bundle : GetAllBundleInfos())
        if (bundle.name == name)
            return &bundle;
    DebugTool::Log("didn't find matching bundle {}", name);
    return nullptr;
}

// A bundle loaded as version 3 no longer counts once the catalogue lists version 4, though its
// entry stays until Unload is called with 3.
bool AssetBundleManager::IsLoaded(std::string_view name)
{
    const BundleDL* bundle = GetBundleInfoFromName(name);
    return bundle && FindLoaded(name, bundle->version);
}

void AssetBundleManager::Unload(const std::string& name, int version)
{
    const LoadedBundle* bundle = FindLoaded(name, version);
    if (!bundle)
        return;
    if (!bundle->archive.empty())
        Assets::Unmount(bundle->archive);
    // The pointer leads into this same vector, so its distance from the start is the index to
    // erase.
    Get().loaded.erase(Get().loaded.begin() + (bundle - Get().loaded.data()));
    ShowWhatIsLoaded();
}

void AssetBundleManager::UnloadAll()
{
    // The name is copied because Unload erases the entry that it belongs to.
    while (!Get().loaded.empty())
        Unload(std::string(Get().loaded.back().name), Get().loaded.back().version);
    // Drops the catalogue, the packed list and the running transfers as well, so
    // DownloadPathAssetBundle has to run again before a bundle can be found.
    Get() = {};
}

// Goes by bundle first and by ending second: a ".txt" in the first bundle comes before a ".csv" in
// the next. Upper and lower case count as the same, and files in the folders of the other kinds
// are passed over.
std::optional<std::string> AssetBundleManager::GetText(std::string_view name)
{
    for (const LoadedBundle& bundle : Get().loaded)
        for (const char* ending : {".csv", ".json", ".txt"})
        {
            // The slash in front makes the whole file name count: "hut" finds "/hut.csv" but not
            // "/bighut.csv".
            const std::string file = ToLower(fmt::format("/{}{}", name, ending));
            for (const std::string& path : Assets::List(bundle.folder, true))
                if (ToLower(path).ends_with(file) && !IsOfKind(path, bundle))
                    return Assets::Read(path);
        }
    return std::nullopt;
}
