/*
 * Keeps one entry for each path that was asked for, with the asset and the holders that asked. Get
 * fills an entry and notes the holder; ReturnAsset and Cleanup take holders out and drop the
 * loader's share once none is left. An AssetLoader must have run Awake before, or requests give
 * nothing. After the definitions have loaded, each scene change cleans up too.
 */
#include "foundation/AssetLoader.h"

#include "engine/core/SceneObject.h"
#include "foundation/DebugTool.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/events/SceneEvents.h"

REGISTER_COMPONENT(AssetLoader);

void AssetLoader::Awake()
{
    Object().SurviveSceneLoads();
    s_instance = this;
    EventManager::Load::DefinitionLoaded.Subscribe(this, &AssetLoader::HandleDefinitionLoaded);
}

AssetLoader::Asset AssetLoader::Get(const std::string& path, const std::type_info& type, Finder find, const Component* holder)
{
    if (!s_instance)
        return nullptr;
    // An existing entry keeps its type, and only the first request for a path sets it.
    Entry& entry = s_instance->m_entries.try_emplace(path, Entry{type, nullptr, {}}).first->second;
    if (holder)
        entry.referencedBy.push_back(holder);
    else
        DebugTool::Log("<color=red>Getting asset without reference not suggested!</color>");
    if (entry.type != type)
        return nullptr;
    // A search that found nothing is not remembered as such: the next request looks again.
    if (!entry.asset)
        entry.asset = find(path);
    if (!entry.asset)
        DebugTool::LogWarning("AssetLoader: there is no {}", path);
    return entry.asset;
}

std::vector<SpriteRef> AssetLoader::GetAllSprites(const std::string& path, const Component* holder)
{
    std::vector<SpriteRef> frames;
    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole path is the name.
    const std::string name = path.substr(path.rfind('/') + 1);
    // The endings run "", "_1", "_2" and stop at the first gap. Each frame is held under a path of
    // its own.
    for (std::string ending; Sprite::Exists(name + ending); ending = fmt::format("_{}", frames.size()))
        frames.push_back(GetSprite(path + ending, holder));
    return frames;
}

SpriteRef AssetLoader::TryToGetSprite(const std::string& name)
{
    constexpr std::string_view prefix = "Icons-";
    // "Icons-hut" becomes "hut" only if no sprite has the full name. No holder is noted here.
    return Sprite::Find(name.starts_with(prefix) && !Sprite::Exists(name) ? name.substr(prefix.size()) : name);
}

void AssetLoader::ReturnAsset(const Component* holder)
{
    if (!s_instance)
        return;
    for (auto& [path, entry] : s_instance->m_entries)
    {
        auto& holders = entry.referencedBy;
        const auto found = std::find_if(holders.begin(), holders.end(), [holder](const auto& one) { return one.Names(holder); });
        if (found == holders.end())
            continue;
        // One request per path: a holder that asked twice for a path must give back twice.
        holders.erase(found);
        entry.Clean();
    }
}

void AssetLoader::Cleanup()
{
    if (s_instance)
        for (auto& [path, entry] : s_instance->m_entries)
            entry.Clean();
}

// Holders that were destroyed count as gone. The entry itself stays, and with it the type.
void AssetLoader::Entry::Clean()
{
    std::erase_if(referencedBy, [](const auto& holder) { return !holder; });
    if (referencedBy.empty())
        asset.reset();
}

void AssetLoader::HandleDefinitionLoaded()
{
    // What was read on the way here, the designers' files above all, is needed no longer.
    m_entries.clear();
    // Unsubscribing first keeps a repeated load from adding a second handler.
    EventManager::System::SceneChanged.UnsubscribeAll(this);
    EventManager::System::SceneChanged.Subscribe(this, &AssetLoader::HandleSceneChanged);
}
