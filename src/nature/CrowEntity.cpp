/*
 * Flies a crow towards its goal frame by frame, switches its animation near the start and end of
 * the way, and lets it call now and then while it sits. SetDestination and ForceSetDestination set
 * the goal and the ready flag, without which Update does nothing. Update then moves it through
 * Fly, times the one-second change of height, and hides it after landing if asked to.
 */
#include "nature/CrowEntity.h"

#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/RandomController.h"
#include "presentation/SoundSource.h"

REGISTER_COMPONENT(CrowEntity);

std::span<const Field> CrowEntity::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(CrowEntity, "myAnimator", myAnimator),
    };
    return fields;
}

void CrowEntity::SetDestination(const Vector3& dest, bool disable)
{
    // This test must come before SetActive(true), or a second order to leave would bring a hidden
    // crow back into view.
    if (disable && !Object().IsActiveSelf())
        return; // it has left already
    destination = dest;
    disableWhenDone = disable;
    Object().SetActive(true);
    ready = true;
}

void CrowEntity::ForceSetDestination(const Vector3& dest, bool disable)
{
    destination = dest;
    Object().SetPosition(dest);
    SetZ(0);
    Object().SetActive(!disable);
    ready = true;
}

void CrowEntity::Update()
{
    if (!ready)
        return;
    const Vector2 way = destination - Object().Position();
    if (way.Length() > 1)
        Fly(way);
    else
    {
        if (myAnimator && myAnimator->GetBool("Flying"))
            SetFlying(false);
        if (takeoffAnim < 0)
        {
            Sit();
            return;
        }
    }
    // At takeoffAnim -1 the difference is above 1, so part is 1 and the height stays at its end
    // value.
    const float part = std::clamp(static_cast<float>(Time::Running() - takeoffAnim), 0.0f, 1.0f);
    if (way.Length() <= 1 && part >= 1)
    {
        takeoffAnim = -1;
        if (disableWhenDone)
            Object().SetActive(false);
        disableWhenDone = false;
    }
    // In the air it is before everything; on the ground villagers walk before it.
    SetZ(myAnimator && myAnimator->GetBool("Flying") ? -10 * part : 10 * part);
}

void CrowEntity::Fly(Vector2 way)
{
    const float left = way.Length();
    // Never past the goal, however long the frame took.
    const Vector2 step = way.Normalized() * std::min(speed * Time::DeltaTime(), left);
    Object().SetLocalPosition(Object().LocalPosition() + Vector3(step));
    Object().SetLocalScale({way.x < 0 ? 1.0f : -1.0f, 1, 1});
    // The last 48 units take 1.5 seconds at speed 32, so the one-second landing blend normally
    // ends before the crow arrives.
    const bool isFlying = myAnimator && myAnimator->GetBool("Flying");
    if (isFlying != (left >= 48))
        SetFlying(!isFlying);
}

void CrowEntity::SetFlying(bool flying)
{
    takeoffAnim = Time::Running();
    if (myAnimator)
        myAnimator->SetBool("Flying", flying);
}

void CrowEntity::Sit()
{
    // The sound is shared by all crows, so one that still plays keeps every other crow silent.
    if (audioPlaying && audioPlaying->Playing())
        return;
    if (RandomController::GetInt(200) == 0)
        audioPlaying = PlaySound("crow");
}

void CrowEntity::OnDestroy()
{
    audioPlaying.Clear();
    InteractiveObject::OnDestroy();
}
