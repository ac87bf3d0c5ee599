// What the player watches: the statue topples the rock, and the three statues rise.
#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "persistence/QuestSaves.h"
#include "presentation/EffectsController.h"
#include "presentation/SoundController.h"
#include "puzzles/KrakenStatue.h"
#include "puzzles/PondCover.h"
#include "puzzles/SnakeNest.h"
#include "puzzles/StatueBase.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/CameraScene.h"

REGISTER_COMPONENT(KrakenLegs);

// Lets the current frame end and one real second pass before the looks are drawn from the save.
Routine KrakenStatue::WaitToUpdate()
{
    co_await EndOfFrame();
    co_await RealSeconds(1);
    UpdateState();
}

// ---- The rock

void KrakenStatue::ToppleRock()
{
    // The pond cover is told at once, before the scene has waited for its turn; the scene only
    // shows the fall. The arm hidden below on the snake nest's side comes back near the end of
    // PlayCloseAnim.
    if (pondCover)
        pondCover->TipRock();
    StartRoutine(PlayCloseAnim());
    if (snakeNest)
        snakeNest->HideKrakenArmOnSprite(true);
}

Routine KrakenStatue::PlayCloseAnim()
{
    // Set before the first wait, so that AdvanceState sees a running scene even while this one is
    // still waiting for its turn.
    animating = true;
    {
        // The inner block sets how long the turn and the camera scene live. Both are gone before
        // animating becomes false, so the flag covers the whole scene.
        Turn turn(Act::Scene);
        co_await turn.Comes();
        const CameraScene scene(turn);
        scene.LookAt(Object().Position());
        co_await UntilCameraArrives();
        ShowSprite("AllArmsUp");
        co_await RealSeconds(0.5);
        ShowSprite("ArmsDown");
        CameraController::CameraShakeRolloff(8, 0.99f);
        co_await RealSeconds(0.5);
        if (pondCover)
            scene.LookAt(pondCover->Object().Position());
        co_await UntilCameraArrives();
        co_await RealSeconds(1);

        // The references are tested one by one: without a leg, or without an animator on it, no
        // animation could report the hit. The flag is then set right here, since the wait below
        // would otherwise not end.
        const Ref<SceneObject> leg = legs.empty() ? Ref<SceneObject>() : legs.front();
        SetShown(leg, true);
        if (StateMachine* animator = leg ? leg->Get<StateMachine>() : nullptr)
            animator->Play("AllLegCycle");
        else
            pondRockAnimationTrigger = true;
        const auto hasToppled = [this] { return pondRockAnimationTrigger; };
        co_await Until(hasToppled);
        ShowSprite("Default");
        if (snakeNest)
            snakeNest->HideKrakenArmOnSprite(false);
        SetShown(leg, false);
        if (pondCover)
            pondCover->UpdateState();
        CameraController::CameraShakeRolloff(8, 0.9f);
    }
    animating = false;
}

std::span<const Field> KrakenLegs::Fields()
{
    static constexpr Field fields[] = {FIELD(KrakenLegs, "statue", statue)};
    return fields;
}

std::span<const Operation> KrakenLegs::Operations()
{
    static constexpr Operation operations[] = {OPERATION(KrakenLegs, ToppleRock)};
    return operations;
}

// Run as a named operation from the legs' animation at the moment of impact. It plays the sound
// and the effect, then sets the flag that PlayCloseAnim is waiting for.
void KrakenLegs::ToppleRock()
{
    SoundController::PlayEffect("drop", Object().Position(), nullptr, false);
    EffectsController::Spawn("RockTopple", Object().Position() + Vector3{0, 0, 30});
    if (statue)
        statue->PondRockAnimationTrigger();
}

// ---- The pedestals

void KrakenStatue::HandlePedestalActivated(Villager* villager)
{
    constexpr size_t pedestals = 4;
    // Whoever died up there stands there no more.
    std::erase_if(villOnPedestals, [](const Ref<Villager>& other) { return !other || IsDead(other.Get()); });
    // A villager already on the list is not added again, so one person cannot count as two of the
    // four.
    if (!villager || std::find(villOnPedestals.begin(), villOnPedestals.end(), villager) != villOnPedestals.end())
        return;
    villOnPedestals.push_back(RefTo(villager));
    // The count is checked only as somebody is added. With three on the list the fourth arrival
    // makes 4 and goes on, provided that eyes, oil and fire are all in place and the statues have
    // not risen before.
    if (villOnPedestals.size() != pedestals || !IsFullyRepaired() || RevealedStatues())
        return;
    SetShown(eyeGlowActive, true);
    // All three are revealed before the scene begins, so the outcome does not hang on the camera's
    // journey.
    for (const Ref<StatueBase>& statue : {blueBase, yellowBase, redBase})
        if (statue)
            statue->Reveal();
    StartRoutine(RevealStatues());
}

void KrakenStatue::HandlePedestalDeactivated(Villager* villager)
{
    std::erase_if(villOnPedestals, [villager](const Ref<Villager>& other) { return other == villager; });
}

Routine KrakenStatue::RevealStatues()
{
    Turn turn(Act::Scene);
    co_await turn.Comes();
    const CameraScene scene(turn);
    // The camera visits yellow, red and then blue. It rests 3 seconds at each of the first two and
    // leaves the last without a pause.
    for (const Ref<StatueBase>& statue : {yellowBase, redBase, blueBase})
    {
        if (!statue)
            continue;
        scene.LookAt(statue->Object().Position());
        co_await UntilCameraArrives();
        // Tested again because the statue may have gone while the camera was on its way.
        if (!statue)
            continue;
        EffectsController::Spawn("RockTopple", statue->Object().Position());
        statue->UpdateState();
        CameraController::CameraShakeRolloff(8, 0.91f);
        if (statue != blueBase)
            co_await RealSeconds(3);
    }
    // The list is emptied before anyone decides anew. The loop runs over the old contents, so a
    // pedestal event that changes villOnPedestals meanwhile cannot disturb it.
    for (const Ref<Villager>& villager : std::exchange(villOnPedestals, {}))
        DecideAnew(villager.Get());
    // Puts out the eye glow that HandlePedestalActivated lit and, once all have risen, updates the
    // surroundings too.
    UpdateState();
}
