/*
 * Hands out effects from pools found by key, each with a fixed number of slots that are filled
 * when first needed and then used in turn. Spawn goes through the one instance to Take, which
 * chooses the slot, has Instance fill it if it is empty, and stops, places and starts the effect.
 * Return puts an effect away at once, SoftReturn only stops it, and a change of scene clears the
 * pools that ask for it. Before the controller is awake spawning gives null, so callers must
 * check.
 */
#include "presentation/EffectsController.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "foundation/DebugTool.h"
#include "foundation/events/SceneEvents.h"

REGISTER_COMPONENT(EffectsController);

std::span<const Field> EffectsController::EffectType::Fields()
{
    static constexpr Field fields[] = {
        FIELD(EffectType, "key", key),
        FIELD(EffectType, "template", effectTemplate),
        FIELD(EffectType, "platformTemplates", platformTemplates),
        FIELD(EffectType, "count", count),
        FIELD(EffectType, "rotation", rotation),
        FIELD(EffectType, "scale", scale),
        FIELD(EffectType, "clearOnSceneChange", clearOnSceneChange),
    };
    return fields;
}

std::span<const Field> EffectsController::Fields()
{
    static constexpr Field fields[] = {FIELD(EffectsController, "effects", m_effects)};
    return fields;
}

void EffectsController::Awake()
{
    s_instance = this;
    // The pooled effects are made as children of this object and so outlast a scene with it. That
    // is why HandleSceneChanged has to clear away those that shouldn't go on.
    Object().SurviveSceneLoads();
    EventManager::System::SceneChanged.Subscribe(this, &EffectsController::HandleSceneChanged);
}

// ---- Handing out

BaseEffect* EffectsController::Spawn(const std::string& key, const Vector3& position, const Placing& placing)
{
    return s_instance ? s_instance->Take(key, position, placing) : nullptr;
}

BaseEffect* EffectsController::Spawn(const std::string& key, const Vector3& position, float scale)
{
    return Spawn(key, position, Placing{.scale = Vector3{scale, scale, scale}});
}

BaseEffect* EffectsController::SpawnOn(const std::string& key, SceneObject& object)
{
    BaseEffect* effect = Spawn(key, object.Position());
    if (effect)
    {
        // As a child the effect follows the object, but it is also destroyed with it; Instance
        // then fills the slot anew.
        effect->Object().SetParent(&object);
        effect->Object().SetLocalPosition({});
    }
    return effect;
}

BaseEffect* EffectsController::Take(const std::string& key, const Vector3& position, const Placing& placing)
{
    const auto pool = std::ranges::find(m_effects, key, &EffectType::key);
    if (pool == m_effects.end() || pool->count <= 0)
        return nullptr;
    pool->list.resize(static_cast<size_t>(pool->count));
    BaseEffect* effect = Instance(*pool, pool->current);
    // With a count of 3 the slots go 0, 1, 2, 0: a fourth spawn takes the first effect back even
    // if it still runs, so a caller can't count on keeping one. Moving on before the null check
    // keeps a slot that can't be filled from holding up the others.
    pool->current = (pool->current + 1) % pool->list.size();
    if (!effect)
        return nullptr;
    if (effect->Active())
        effect->Stop();
    SceneObject& object = effect->Object();
    object.SetPosition(position);
    object.SetRotation(placing.rotation.value_or(pool->rotation));
    // A given scale wins. With only a rotation given the scale is 1, not the pool's; the pool's
    // own counts when neither is given.
    object.SetLocalScale(placing.scale.value_or(placing.rotation ? Vector3{1, 1, 1} : pool->scale));
    object.SetActive(true);
    effect->Spawned();
    return effect;
}

// Who destroyed one, for it went with its object, gets another.
BaseEffect* EffectsController::Instance(EffectType& pool, size_t slot)
{
    Ref<BaseEffect>& instance = pool.list[slot];
    if (instance)
        return instance.Get();
    // Without a template of its own the pool's key is the template's name, and the platform's
    // choice is made with that as the usual one.
    const std::string& usual = pool.effectTemplate.empty() ? pool.key : pool.effectTemplate;
    SceneObject* made = Scenes::Instantiate(pool.platformTemplates.GetForPlatform(PlatformGameObject::GetCurrentPlatform(), usual), &Object());
    if (!made)
        return nullptr;
    made->name = fmt::format("{}_{:03}", pool.key, slot);
    instance = made->Get<BaseEffect>();
    return instance.Get();
}

// Bolts are made anew for each call and enter no pool, so no count limits them. The result is null
// without a controller or if the template can't be made.
LightningBoltEffect* EffectsController::SpawnLightning(const Vector3& source, const Vector3& target, const Colour& colour, const LightningShape& shape)
{
    SceneObject* made = s_instance ? Scenes::Instantiate("LightningBolt", &s_instance->Object()) : nullptr;
    LightningBoltEffect* bolt = made ? made->Get<LightningBoltEffect>() : nullptr;
    if (bolt)
        bolt->Begin(source, target, colour, shape);
    return bolt;
}

// ---- Taking back

bool EffectsController::Owns(const BaseEffect& effect) const
{
    // Compares addresses with the slots of all pools. An effect found in none is logged, and
    // Return and SoftReturn then leave it alone.
    for (const EffectType& pool : m_effects)
        if (std::ranges::find(pool.list, &effect, &Ref<BaseEffect>::Get) != pool.list.end())
            return true;
    DebugTool::LogError("not sure where this came from. {}", effect.Object().name);
    return false;
}

void EffectsController::PutAway(BaseEffect& effect)
{
    effect.Stop();
    effect.Object().SetActive(false);
    // Takes it off whatever SpawnOn hung it on, so that it no longer goes when that object is
    // destroyed.
    effect.Object().SetParent(&Object());
}

void EffectsController::Return(BaseEffect* effect)
{
    if (s_instance && effect && s_instance->Owns(*effect))
        s_instance->PutAway(*effect);
}

void EffectsController::SoftReturn(BaseEffect* effect)
{
    // The object stays active, in its place and under its parent; only Return switches it off and
    // brings it back here.
    if (s_instance && effect && s_instance->Owns(*effect))
        effect->Stop();
}

void EffectsController::HandleSceneChanged(GameScenes, GameScenes)
{
    // Slots may be empty, as they are filled late and their effects can be destroyed, hence the
    // check of each before it is asked whether it is active.
    for (EffectType& pool : m_effects)
        for (const Ref<BaseEffect>& effect : pool.list)
            if (pool.clearOnSceneChange && effect && effect->Active())
                PutAway(*effect);
}
