#pragma once
#include "foundation/GameScenes.h"
#include "foundation/TinyDictionary.h"
#include "presentation/LightningBoltEffect.h"
#include "presentation/PooledEffect.h"

#include <optional>
#include <string>
#include <vector>

// Short visual effects: splashes, dust, sparkles. Each kind has a pool of a few instances that are used in
// turn, so a busy moment takes the oldest and makes nothing new. Without a controller nothing shows.
class EffectsController : public Component
{
public:
    static bool Exists() { return static_cast<bool>(s_instance); }

    struct Placing
    {
        std::optional<float> rotation; // degrees; none: as the pool has it
        std::optional<Vector3> scale;  // none: as the pool has it, or 1 beside a given rotation
    };
    // None when there is no pool of this key.
    static BaseEffect* Spawn(const std::string& key, const Vector3& position, const Placing& placing = {});
    static BaseEffect* Spawn(const std::string& key, const Vector3& position, float scale);
    // Goes with the object until it is returned.
    static BaseEffect* SpawnOn(const std::string& key, SceneObject& object);
    static void Return(BaseEffect* effect);     // gone at once
    static void SoftReturn(BaseEffect* effect); // when its last particle is gone

    // Made anew each time, from the template "LightningBolt".
    static LightningBoltEffect* SpawnLightning(const Vector3& source, const Vector3& target, const Colour& colour, const LightningShape& shape = {});

    void Awake() override;
    static std::span<const Field> Fields();

    // One pool, made when it is first asked for.
    struct EffectType
    {
        std::string key;
        std::string effectTemplate;
        PlatformGameObject platformTemplates; // in its place
        int count = 4;
        float rotation = 0; // degrees
        Vector3 scale{1, 1, 1};
        bool clearOnSceneChange = true;
        std::vector<Ref<BaseEffect>> list;
        size_t current = 0; // handed out next
        static std::span<const Field> Fields();
    };

private:
    BaseEffect* Take(const std::string& key, const Vector3& position, const Placing& placing);
    BaseEffect* Instance(EffectType& pool, size_t slot);
    bool Owns(const BaseEffect& effect) const; // with a line in the log when not
    void PutAway(BaseEffect& effect);
    void HandleSceneChanged(GameScenes now, GameScenes before);

    static inline Ref<EffectsController> s_instance;
    std::vector<EffectType> m_effects;
};
