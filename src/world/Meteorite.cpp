#include "world/Meteorite.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/RandomController.h"
#include "presentation/EffectsController.h"
#include "presentation/SoundController.h"

REGISTER_COMPONENT(Meteorite);

void Meteorite::Setup(const Vector3& target, std::function<void()> whenCrash)
{
    destination = target - Vector3{0, 0, 10};
    origin = destination + RandomController::GetVec3({400, 1000, 0}, {-400, 1000, 0});
    time = Time::Running();
    doWhenCrash = std::move(whenCrash);
    Object().SetPosition(origin);
    SoundController::PlayEffect("spawn lavarock");
}

void Meteorite::Update()
{
    const float done = std::clamp(static_cast<float>(Time::Running() - time) * 0.5f, 0.0f, 1.0f);
    Object().SetPosition(Lerp(origin, destination, done));
    zRot += Time::DeltaTime() * 3;
    Object().SetRotation(zRot);
    if (done < 1)
        return;
    if (doWhenCrash)
        doWhenCrash();
    EffectsController::Spawn("RockTopple", Object().Position());
    EffectsController::Spawn("VolcanoRockExplode", Object().Position());
    SoundController::PlayEffect("lavarock explode");
    Object().Destroy();
}
