#include "foundation/AssetBundleManager.h"

#include "engine/assets/Assets.h"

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

std::optional<std::string> AssetBundleManager::GetText(std::string_view name)
{
    const std::optional<std::string> path = Assets::FindByName("bundles", name);
    return path ? Assets::Read(*path) : std::nullopt;
}
