/*
 * Lets a rock fall to a target and burst there. Setup fixes both ends of the way and the start
 * time, Update moves the rock by the time gone since, and Crash calls back, shows the blow and
 * destroys the object.
 */
#include "world/Meteorite.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "foundation/RandomController.h"
#include "presentation/EffectsController.h"
#include "presentation/SoundController.h"
#include "world/VolcanoController.h"

REGISTER_COMPONENT(Meteorite);

std::span<const Field> Meteorite::Fields()
{
    static constexpr Field fields[] = {FIELD(Meteorite, "rock", rock), FIELD(Meteorite, "shadow", shadow)};
    return fields;
}

void Meteorite::Setup(const Vector3& target, std::function<void()> whenCrash)
{
    destination = target - Vector3{0, 0, 10};
    origin = destination + RandomController::GetVec3({400, 1000, 0}, {-400, 1000, 0});
    time = Time::Running();
    doWhenCrash = std::move(whenCrash);
    const Vector3 way = origin - destination;
    // Zero when the rock comes from straight above; 400 to the right and 1000 up give about -22
    // degrees.
    zRot = std::atan2(-way.x, way.y) * 180 / std::numbers::pi_v<float>;
    Object().SetPosition(destination);
    // Puts the rock at its origin and shows it without waiting for a frame.
    Update();
    SoundController::PlayEffect("spawn lavarock");
}

void Meteorite::Update()
{
    const float done = std::clamp(static_cast<float>(Time::Running() - time) * 0.5f, 0.0f, 1.0f);
    if (rock)
    {
        // After one second done is 0.5, but only 0.5 * 0.675 = 0.34 of the way is covered.
        rock->SetPosition(Lerp(origin, destination, done * (0.35f + 0.65f * done)));
        zRot += Time::DeltaTime() * 3;
        rock->SetRotation(zRot);
        rock->SetActive(true); // only now, or its smoke would begin elsewhere
    }
    if (shadow)
        shadow->colour.a = 0.75f * done;
    // The clamp gives exactly 1, so the comparison holds.
    if (done == 1)
        Crash();
}

void Meteorite::Crash()
{
    constexpr float blow = 16; // units by which the view jumps
    if (doWhenCrash)
        doWhenCrash();
    EffectsController::Spawn("RockTopple", destination);
    EffectsController::Spawn("VolcanoRockExplode", destination);
    VolcanoController::Jolt(blow);
    SoundController::PlayEffect("lavarock explode");
    Object().Destroy();
}
