/*
 * Runs waves up a stretch of shore and moves villagers in deep water along with them. Update
 * switches between two timers, one for the wave under way and one for the pause after it. While a
 * wave runs, Update turns the time left into the place of its line, and ApplyWaveForce shifts each
 * swimmer by what GetForceForWave gives for his height.
 */
#include "world/WaterShore.h"

#include "engine/core/Scenes.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/input/BoxCollider.h"
#include "engine/time/Time.h"
#include "foundation/RandomController.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "world/MapController.h"

REGISTER_COMPONENT(WaterShore);

namespace
{
Rect BoxOf(const SceneObject& object)
{
    const BoxCollider* box = object.Get<BoxCollider>();
    return box ? box->WorldRect() : Rect();
}
}

std::span<const Field> WaterShore::Fields()
{
    // Static, because the returned span only points at the array.
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(WaterShore, "triggerMinTime", triggerMinTime),
        FIELD(WaterShore, "triggerMaxTime", triggerMaxTime),
        FIELD(WaterShore, "waveSize", waveSize),
        FIELD(WaterShore, "waveForce", waveForce),
        FIELD(WaterShore, "waveTime", waveTime),
        FIELD(WaterShore, "delayWaveParticles", delayWaveParticles),
    };
    return fields;
}

Rect WaterShore::Shore() const { return BoxOf(Object()); }

void WaterShore::Update()
{
    // Looked up here until it is found; without the particles no wave runs at all.
    if (!myWaves)
        if (const SceneObject* waves = Scenes::FindObject("MapEffects/WaterWaves"))
            myWaves = waves->Get<ParticleSystem>();
    const float height = Shore().height;
    if (!myWaves || height <= 0)
        return;
    if (waveTimer == 0 && triggerTimer == 0)
        TriggerWave();
    const float seconds = Time::DeltaTime();
    if (waveTimer > 0)
    {
        waveTimer = std::max(waveTimer - seconds, 0.0f);
        if (waveParticleTimer > 0)
        {
            waveParticleTimer = std::max(waveParticleTimer - seconds, 0.0f);
            if (waveParticleTimer == 0)
                myWaves->Play(true);
        }
        if (waveTimer == 0)
            triggerTimer = RandomController::GetFloat(triggerMaxTime, triggerMinTime);
        // The line starts waveSize below the shore and ends as far above it. With height 20, size
        // 10 and time 8 a wave lasts 16 seconds, and the argument goes from -0.5 to 1.5.
        ApplyWaveForce(1 - (waveTimer - waveTime * waveSize / height) / waveTime);
    }
    else if (triggerTimer > 0)
    {
        triggerTimer = std::max(triggerTimer - seconds, 0.0f);
        if (triggerTimer == 0)
            TriggerWave();
    }
}

void WaterShore::TriggerWave()
{
    const float height = Shore().height;
    // The height is a divisor below, and a shore without a collider has no box.
    if (height <= 0)
        return;
    waveTimer = waveTimed = 2 * waveTime * (waveSize / height + 0.5f);
    waveParticleTimer = delayWaveParticles;
}

void WaterShore::ApplyWaveForce(float wave)
{
    VillagerManager* roster = VillagerManager::Instance();
    if (!roster)
        return;
    const Rect shore = Shore();
    for (size_t i = 0; i < roster->villagers.size(); ++i)
    {
        const Villager* villager = roster->villagers[i].Get();
        // Who is still on board of a boat sits above the waves.
        if (!villager || !(IsLiving(villager) || IsDead(villager)))
            continue;
        SceneObject& swimmer = ObjectOf(*villager);
        const Vector3 place = swimmer.Position();
        // Only deep water carries; whoever stands in the shallows or outside the box stays put.
        const TileNode* tile = MapController::GetTileAt(place);
        if (!tile || !tile->deep_water || !BoxOf(swimmer).Overlaps(shore))
            continue;
        swimmer.SetPosition(place + Vector3(0, GetForceForWave(wave, place.y) * Time::DeltaTime()));
    }
}

float WaterShore::GetForceForWave(float wave, float worldY) const
{
    const Rect shore = Shore();
    const float line = shore.y + shore.height * wave;
    // 1 on the line, 0 from waveSize away. Half that distance gives sin(45°), about 0.71 of the
    // force, which also fades with the time left.
    const float near = std::clamp(1 - std::abs(worldY - line) / waveSize, 0.0f, 1.0f);
    return waveTimed > 0 ? std::sin(near * std::numbers::pi_v<float> * 0.5f) * waveForce * (waveTimer / waveTimed) : 0;
}
