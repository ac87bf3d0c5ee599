#pragma once
#include "foundation/GameScenes.h"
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

    // None when there is no pool of this key. What isn't given is as the pool has it.
    static BaseEffect* Spawn(const std::string& key, const Vector3& position);
    static BaseEffect* Spawn(const std::string& key, const Vector3& position, float scale);
    // Goes with the object until it is returned.
    static BaseEffect* SpawnOn(const std::string& key, SceneObject& object);
    static void Return(BaseEffect* effect);     // gone at once
    static void SoftReturn(BaseEffect* effect); // when its last particle is gone

    void Awake() override;
    static std::span<const Field> Fields();

    // One pool, made when it is first asked for.
    struct EffectType
    {
        std::string key;
        std::string effectTemplate;
        int count = 4;
        float rotation = 0; // degrees
        Vector3 scale{1, 1, 1};
        bool clearOnSceneChange = true;
        std::vector<Ref<BaseEffect>> list;
        size_t current = 0; // handed out next
        static std::span<const Field> Fields();
    };

private:
    BaseEffect* Take(const std::string& key, const Vector3& position, std::optional<Vector3> scale);
    BaseEffect* Instance(EffectType& pool, size_t slot);
    void PutAway(BaseEffect& effect);
    void HandleSceneChanged(GameScenes now, GameScenes before);

    static inline Ref<EffectsController> s_instance;
    std::vector<EffectType> m_effects;
};
