/*
 * Looks up texts, object templates, sprites and sounds by the last part of their path; a text that
 * no bundle holds is then read from the packed content.
 */
#include "foundation/GameAsset.h"

#include "engine/assets/Assets.h"
#include "engine/core/Scenes.h"
#include "foundation/AssetBundleManager.h"

namespace
{
std::string LastPart(const std::string& path)
{
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole path is the name.
    return path.substr(path.rfind('/') + 1);
}
}

SceneObject* ObjectTemplate::Instantiate(SceneObject* parent) const
{
    return Scenes::InstantiateFrom(object, parent);
}

template <>
std::shared_ptr<const TextAsset> FindAsset(const std::string& path)
{
    const std::string name = LastPart(path);
    std::optional<std::string> text = AssetBundleManager::GetText(name);
    // The bare path comes first, for one that already has its ending; the first text found ends
    // the search.
    for (const char* ending : {"", ".csv", ".json", ".txt"})
        if (!text)
            text = Assets::Read(path + ending);
    return text ? std::make_shared<TextAsset>(name, std::move(*text)) : nullptr;
}

template <>
std::shared_ptr<const ObjectTemplate> FindAsset(const std::string& path)
{
    const std::string name = LastPart(path);
    const Json* object = Scenes::FindTemplate(name);
    return object ? std::make_shared<ObjectTemplate>(name, *object) : nullptr;
}

template <>
std::shared_ptr<const Sprite> FindAsset(const std::string& path)
{
    return Sprite::Find(LastPart(path));
}

template <>
std::shared_ptr<const AudioClip> FindAsset(const std::string& path)
{
    return AudioClip::Find(LastPart(path));
}
