#pragma once
#include "engine/core/Routine.h"
#include "engine/data/Field.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// One bundle as the catalogue lists it.
struct BundleDL
{
    std::string name;
    int isLocal = 0; // packed with the game
    int version = 0;
    std::string url; // where it lies below the bundles' folder or address, without an ending

    static std::span<const Field> Fields();
};

struct URLAssetPath
{
    std::string version;
    std::string baseurl;
    std::vector<BundleDL> bundles;

    static std::span<const Field> Fields();
};

// The content bundles: which there are, which are loaded, and what those hold. A packed bundle is a
// folder below "bundles"; one from elsewhere is an archive that is kept beside the saved game and
// takes its place in the same folder. Both are data: nothing in them is ever run. Catalogue and loaded
// bundles outlive a restart.
class AssetBundleManager
{
public:
    // ---- The caller runs these as a part of a routine of its own. They end whether it worked or not.
    static Routine DownloadPathAssetBundle(); // the catalogue
    static Routine DownloadAssetBundle(std::string name);
    static float DownloadProgress(std::string_view name); // 1 when it is loaded

    // Where another catalogue than the packed one is looked for: an address that ends with "/". Empty: as
    // "links.json" of the content says.
    static inline std::string basePath;
    static std::string GetPathAssetURL();
    static const std::vector<BundleDL>& GetAllBundleInfos();
    static const BundleDL* GetBundleInfoFromName(std::string_view name);

    static bool IsLoaded(std::string_view name); // in the version of the catalogue
    static void Unload(const std::string& name, int version);
    static void UnloadAll(); // forgets the catalogue too

    // A sheet, record or text by its name without an ending, from the bundle that was loaded first.
    static std::optional<std::string> GetText(std::string_view name);

private:
    static Routine FetchAssetBundle(BundleDL bundle);
};
