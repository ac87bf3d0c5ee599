#pragma once
#include "engine/core/Routine.h"
#include "engine/data/Field.h"

#include <optional>
#include <string>
#include <vector>

class Component;

// One bundle as the catalogue lists it.
struct BundleDL
{
    std::string name;
    int isLocal = 0; // packed with the game
    int version = 0;
    std::string url; // below the bundles' folder or address, without an ending

    static std::span<const Field> Fields();
};

struct URLAssetPath
{
    std::string version;
    std::string baseurl;
    std::vector<BundleDL> bundles;

    static std::span<const Field> Fields();
};

// The content bundles: which there are, which are loaded, and what those hold. A bundle is a folder
// below "bundles" or an archive from elsewhere. Catalogue and loaded bundles outlive a restart.
class AssetBundleManager
{
public:
    // ---- Downloads; the caller runs them on a component of its own
    static Routine DownloadPathAssetBundle(); // the catalogue
    static Routine DownloadAssetBundle(std::string name);

    // ---- Catalogue
    // Where the catalogue lies; empty: it is packed with the game. Ends with "/".
    static inline std::string basePath;
    static std::string GetPathAssetURL();
    static const std::vector<BundleDL>& GetAllBundleInfos();
    static const BundleDL* GetBundleInfoFromName(std::string_view name);

    // ---- Loaded bundles
    static bool IsLoaded(std::string_view name); // in the version of the catalogue
    static void Unload(const std::string& name, int version);
    static void Unload(const std::string& name);
    static void UnloadAll();

    // A sheet, record or text by its name without an ending, from the bundle that was loaded first.
    static std::optional<std::string> GetText(std::string_view name);
};
