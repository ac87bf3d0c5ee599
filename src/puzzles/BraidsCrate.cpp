/*
 * Lets a crate drift in, lie in its shown place for a while and drift off again, over and over,
 * until its braids have arrived. A trigger starts the DriftBy routine, or OnSetup does when the
 * trigger has already happened; HandleArrived stops it. The interactible flag is true only while
 * the crate lies still, and it guards both the villagers' use and what UpdateState does to the
 * sprite.
 */
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/events/TriggerEvents.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveFlags.h"
#include "puzzles/QuestItems.h"
#include "villagers/VillagerSelectionAndReportController.h"
#include "world/CameraController.h"

#include <numbers>

REGISTER_COMPONENT(BraidsCrate);

namespace
{
constexpr const char *comes = "RedStatuePartA", *isTaken = "braidsPlaced";
}

std::span<const Field> BraidsCrate::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(BraidsCrate, "hiddenPos", hiddenPos),
        FIELD(BraidsCrate, "shownPos", shownPos),
    };
    return fields;
}

void BraidsCrate::OnSetup()
{
    // Each start begins hidden. Without the first flag it waits for the trigger, with that flag
    // alone it drifts in again, and with both it stays away.
    PutAway();
    if (!GameSave::HasTriggeredOnce(comes))
        EventManager::Game::FlagTriggered.Subscribe(this, &BraidsCrate::HandleTrigger);
    else if (!GameSave::HasTriggeredOnce(isTaken))
        routine = StartRoutine(DriftBy());
}

void BraidsCrate::HandleTrigger(const std::string& trigger, bool isRepeated)
{
    // A clothes hut that is repaired once more triggers it again.
    if (trigger == comes && !isRepeated)
        routine = StartRoutine(DriftBy());
}

void BraidsCrate::PutAway()
{
    interactible = false;
    DisablePointOfInterest(false);
    if (mySprite)
        mySprite->SetEnabled(false);
    Object().SetPosition(hiddenPos);
}

bool BraidsCrate::InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction)
{
    return interactible && InteractiveObject::InteractWithObject(source, other, userInteraction);
}

// It lies there until its braids hang in the clothes hut.
void BraidsCrate::UpdateState()
{
    // While the crate drifts or is away, the sprite is left to DriftBy and PutAway.
    if (mySprite && interactible)
        mySprite->SetEnabled(Away("brokenbraid") == 0);
}

void BraidsCrate::HandleArrived(const std::string&)
{
    // The routine goes first, or it would carry on with its round and show the crate again.
    routine.Stop();
    Report(""); // nobody has to open it any more
    PutAway();
}

Routine BraidsCrate::DriftBy()
{
    constexpr double stays = 5 * 60;
    constexpr float soonest = 10 * 60, latest = 30 * 60; // back from the sea
    // Only its first visit draws the view there.
    VillagerSelectionAndReportController::SetSelectedVillager(nullptr);
    CameraController::SetTarget(shownPos, 1.25f);
    while (true)
    {
        if (mySprite)
            mySprite->SetEnabled(true);
        co_await Drift(hiddenPos, shownPos, 1.5f, 0.5f);
        interactible = true;
        EnablePOI();
        Report(Introduction());
        co_await RealSeconds(stays);
        const auto isLeftAlone = [this] { return VillagerInteractingCount() == 0 && Away("brokenbraid") == 0; };
        // Five minutes are the least: a villager busy with it or a braid on its way keeps it here
        // longer.
        co_await Until(isLeftAlone);

        // Closed before it moves, so that nobody starts on a crate that is leaving.
        interactible = false;
        DisablePointOfInterest(false);
        Report("");
        co_await Drift(shownPos, hiddenPos, 0.75f, -0.5f);
        PutAway();
        co_await RealSeconds(RandomController::GetFloat(latest, soonest));
    }
}

// It rocks on the waves, most of all halfway.
Routine BraidsCrate::Drift(Vector3 from, Vector3 to, float pinch, float tilt)
{
    constexpr double length = 20;
    constexpr float pi = std::numbers::pi_v<float>;
    const double begins = Utils::realtimeSinceStartup();
    for (double passed = 0; passed < length; passed = Utils::realtimeSinceStartup() - begins)
    {
        const float t = static_cast<float>(passed / length);
        // The wave is 0 at both ends, so the crate sets off and lands without a jump. Halfway both
        // sines are 1: it is 16 to the side, and turned by 8 with a tilt of 0.5.
        const float wave = 16 * std::sin(5 * pi * t) * std::sin(pi * t);
        const float share = std::clamp(Utils::Pinch01(t, pinch), 0.0f, 1.0f);
        Object().SetPosition(from + (to - from) * share + Vector3{wave, 0, 0});
        Object().SetLocalRotation(wave * tilt);
        SetZ(0);
        UpdateInterestRectPositionOnly();
        co_await NextFrame();
    }
    // The loop ends without a frame at t = 1, so the exact place and the upright position are set
    // here.
    Object().SetPosition(to);
    Object().SetLocalRotation(0);
    SetZ(0);
}
