#pragma once
#include "engine/core/Component.h"
#include "foundation/GameAsset.h"
#include "foundation/GameScenes.h"

#include <typeinfo>
#include <unordered_map>

// Lends sprites, texts, sounds and templates by path. Who asks names itself as the holder and gives
// back when it shows them no longer:
//
//     mySprite->SetSprite(AssetLoader::GetSprite("hut_repaired", this));
//     ...
//     AssetLoader::ReturnAsset(this);
//
// What nobody holds any more is let go. Loaded bundles are asked first, by the last part of the path.
class AssetLoader : public Component
{
public:
    template <class T>
    static std::shared_ptr<const T> GetAsset(const std::string& path, const Component* holder)
    {
        return std::static_pointer_cast<const T>(Get(path, typeid(T), [](const std::string& p) -> Asset { return FindAsset<T>(p); }, holder));
    }
    static SpriteRef GetSprite(const std::string& path, const Component* holder) { return GetAsset<Sprite>(path, holder); }
    // The frames of a picture that moves: "crow", "crow_1", "crow_2" …
    static std::vector<SpriteRef> GetAllSprites(const std::string& path, const Component* holder);
    // The designers' sheets name some pictures with "Icons-" in front, others without.
    static SpriteRef TryToGetSprite(const std::string& name);
    static std::shared_ptr<const ObjectTemplate> GetGameObject(const std::string& path, const Component* holder)
    {
        return GetAsset<ObjectTemplate>(path, holder);
    }
    // The holder gives back one of its requests for each path.
    static void ReturnAsset(const Component* holder);
    // Lets go of everything whose holders are all gone.
    static void Cleanup();

    void Awake() override;

private:
    using Asset = std::shared_ptr<const void>;
    using Finder = Asset (*)(const std::string& path);
    struct Entry
    {
        const std::type_info& type; // of the first request: others get nothing
        Asset asset;
        std::vector<Ref<const Component>> referencedBy;

        void Clean();
    };
    static Asset Get(const std::string& path, const std::type_info& type, Finder find, const Component* holder);
    void HandleDefinitionLoaded();
    void HandleSceneChanged(GameScenes, GameScenes) { Cleanup(); }

    static inline Ref<AssetLoader> s_instance;
    std::unordered_map<std::string, Entry> m_entries;
};
