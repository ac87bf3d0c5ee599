/*
 * Turns the volcano's state into camera shake, rumble and a bulging mountain. The static calls
 * reach the instance set in Awake and do nothing without one. Update reads shakeIntensity,
 * swelling and the fading jolt each frame, and once both kinds of shaking are over, CalmDown
 * undoes what it started.
 */
#include "world/VolcanoController.h"

#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "presentation/SoundController.h"
#include "presentation/SoundSource.h"
#include "world/CameraController.h"

REGISTER_COMPONENT(VolcanoController);

std::span<const Field> VolcanoController::Fields()
{
    static constexpr Field fields[] = {
        FIELD(VolcanoController, "myAnimator", myAnimator),
        FIELD(VolcanoController, "mountain", mountain),
        FIELD(VolcanoController, "shakeIntensity", shakeIntensity),
        FIELD(VolcanoController, "swelling", swelling),
    };
    return fields;
}

void VolcanoController::SetShakeIntensity(float value)
{
    if (s_instance)
        s_instance->shakeIntensity = value;
}

void VolcanoController::DoMinorTremor()
{
    if (s_instance)
        s_instance->Trigger("MinorTremor");
}

void VolcanoController::DoMajorTremor()
{
    if (s_instance)
        s_instance->Trigger("MajorTremor");
}

void VolcanoController::DoChapter2Explode()
{
    if (!s_instance)
        return;
    s_instance->Trigger("Chapter2Explode");
    // The animation starts at once; the routine holds the sound back for five seconds.
    s_instance->StartRoutine(s_instance->Explode());
}

void VolcanoController::Jolt(float radius)
{
    if (s_instance)
        s_instance->jolt = std::max(s_instance->jolt, radius);
}

void VolcanoController::Trigger(const char* animation)
{
    if (myAnimator)
        myAnimator->SetTrigger(animation);
}

Routine VolcanoController::Explode()
{
    co_await Seconds(5);
    SoundController::PlayEffect("volcano explode");
}

// The voice goes on to other sounds when the rumble has ended.
bool VolcanoController::IsRumbling() const
{
    return earthquake && earthquake->Playing() && earthquake->Info()->Def().EffectCollection == "earthquake";
}

void VolcanoController::ShowSwelling() const
{
    // The second test lets one more pass through when swelling falls to 0, which hides the
    // mountain part and resets its material.
    if (!mountain || (swelling <= 0 && !mountain->IsEnabled()))
        return;
    mountain->SetEnabled(swelling > 0);
    mountain->OwnMaterial().numbers["_Swell"] = swelling;
}

void VolcanoController::Update()
{
    constexpr float joltLasts = 0.18f, least = 0.5f; // seconds until a third is left of it; what is still seen
    ShowSwelling();
    // A jolt of 10 is down to about 3.7 after 0.18 seconds. Below 0.5 it is cut to 0, since the
    // fading alone would not get there soon and CalmDown would have to wait.
    jolt = jolt < least ? 0 : jolt * std::exp(-Time::DeltaTime() / joltLasts);
    if (shakeIntensity <= 0 && jolt <= 0)
    {
        CalmDown();
        return;
    }
    isShaking = true;
    // Starts the rumble anew whenever it has run out. A jolt alone makes none.
    if (shakeIntensity > 0 && !IsRumbling())
        earthquake = SoundController::PlayEffect("earthquake");
    if (earthquake)
        earthquake->UpdateVolume(std::sqrt(std::min(1.0f, shakeIntensity / 10))); // a third of the shaking is heard well, too
    // The further up the island, the nearer the volcano.
    const SceneObject* camera = CameraController::MainCameraTransform();
    // At height 1500 and below this is 0.1, at 2012 it is 0.5, and from 2524 on it is 1.
    const float nearness = camera ? std::clamp((camera->Position().y - 1500) / 1024, 0.1f, 1.0f) : 0.1f;
    // The jolt isn't scaled by nearness, so it is felt in full anywhere.
    CameraController::CameraShake(std::max(nearness * shakeIntensity, jolt));
}

void VolcanoController::CalmDown()
{
    // Update calls this in every quiet frame; the flag lets the camera be stopped once for each
    // spell of shaking.
    if (!isShaking)
        return;
    isShaking = false;
    CameraController::StopCameraShake();
    // The voice may be playing something else by now, which must not be silenced.
    if (IsRumbling())
        earthquake->Stop();
    earthquake.Clear();
}

void VolcanoController::OnDestroy()
{
    // No Update follows to end the shaking and the rumble.
    CalmDown();
}
