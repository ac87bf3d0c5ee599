/*
 * Runs the pond's cover from shut to open, and draws what the saved state calls for. TipRock makes
 * the rock loose, DecidePlan then gives villagers a plan for one or for two, and AdvanceState
 * opens the pond once two push together. Reveal waits a second and calls UpdateState, which shows
 * the kraken. Where the reservoir has its place, texts come from it and villagers can no longer
 * interact with the cover.
 */
#include "puzzles/PondCover.h"

#include "buildings/ScienceBoard.h"
#include "data/GameSettings.h"
#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/QuestSaves.h"
#include "presentation/EffectsController.h"
#include "puzzles/KrakenStatue.h"
#include "puzzles/Reservoir.h"
#include "puzzles/StatueBase.h"
#include "screen/Owed.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/CollisionPrintShape.h"

REGISTER_COMPONENT(PondCover);

namespace
{
// By state; the third one is only drawn.
constexpr const char* sprites[] = {"PondCover-CenterPond_Board_Keep_Rock_Up", "PondCover-CenterPond_Rock_Toppled",
    "PondCover-CenterPond_Cover_Breaking_Away", "PondCover-CenterPond_Normal"};
// These are indices into sprites as well as states, so both must keep the same order. The save
// goes from 0 to 1 to 3; AdvanceState draws 2 but stores 3.
constexpr int toppled = 1, breaking = 2, open = 3;
// Besides being handed out by DecidePlan, these names are compared with what villagers are doing
// in order to count the pushers.
constexpr const char *pushesAlone = "supportrock1villager", *pushesTogether = "supportrock2villager";
}

std::span<const Field> PondCover::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(PondCover, "redStatue", redStatue),
        FIELD(PondCover, "blueStatue", blueStatue),
        FIELD(PondCover, "yellowStatue", yellowStatue),
        FIELD(PondCover, "krakenStatue", krakenStatue),
        FIELD(PondCover, "reservoir", reservoir),
        FIELD(PondCover, "scienceBoard", scienceBoard),
        FIELD(PondCover, "rock", rock),
        FIELD(PondCover, "kraken", kraken),
        FIELD(PondCover, "krakenCollision", krakenCollision),
    };
    return fields;
}

std::span<const Reading> PondCover::Readings()
{
    static constexpr Reading readings[] = {
        READING(PondCover, "state", GetState),
    };
    return readings;
}

int PondCover::GetState() const { return save->state; }
bool PondCover::IsReservoirsPlace() const { return reservoir && reservoir->ActiveForChapter(); }

void PondCover::TipRock()
{
    // Set whatever the state was before, so this belongs to the time before the pond is open.
    // Nothing is redrawn here; the rock looks toppled at the next UpdateState.
    save->state = toppled;
    Save();
}

bool PondCover::HasWaterPlans() const { return scienceBoard && scienceBoard->GetHasWaterOilPlansCompleted(); }

const char* PondCover::NextStep() const
{
    // The narrower case comes first: the pond is open in both, but here the kraken is also
    // visible. With the cover still shut the result is null, and the callers fall back on the base
    // class's text.
    if (KrakenActive() && kraken && kraken->IsActiveSelf())
        return VillageInPlay::IsSurvival() ? "supportrockAtHome" : "supportrockKraken";
    if (KrakenActive())
        return "supportrockOpen";
    return GetState() == toppled ? "supportrockLoose" : nullptr;
}

// Open water, in the second chapter, tells what it lacks to be a reservoir.
std::string PondCover::ObserveMessage()
{
    if (IsReservoirsPlace())
        return reservoir->ObserveMessage();
    const char* message = NextStep();
    return message ? message : InteractiveObject::ObserveMessage();
}

std::string PondCover::Introduction() const
{
    if (IsReservoirsPlace())
        return reservoir->Introduction();
    const char* message = NextStep();
    return message ? Utils::Localize(message) : InteractiveObject::Introduction();
}

// ---- Looks

void PondCover::HandleVillagersReady()
{
    // While the kraken statue is animating, the redraw is left out, so that the pond doesn't
    // change in the middle of it.
    if (!krakenStatue || !krakenStatue->IsAnimating())
        UpdateState();
}

void PondCover::ShowCover(int state)
{
    if (mySprite)
        mySprite->sprite = sprites[state];
    SetShown(rock, state == toppled); // which topples it
}

void PondCover::UpdateState()
{
    // The clamp keeps a saved value outside 0 to 3 from reading past the four sprites: 7 is drawn
    // as 3, and KrakenActive holds for it too.
    ShowCover(std::clamp(GetState(), 0, open));
    if (!KrakenActive())
        return;
    ShowKraken();
    if (krakenCollision)
        krakenCollision->PrintShape();
    // An open pond is a mere sight until the reservoir's chapter. From then on it is a point of
    // interest, and it disappears once the reservoir's base is built.
    if (!IsReservoirsPlace())
        BecomeSight();
    else if (reservoir->GetBaseBuilt())
        Object().SetActive(false);
    else if (!isPointOfInterest)
        EnablePOI();
}

void PondCover::ShowKraken()
{
    // All three statues need their glass, and the kraken's sight must no longer be owed, before
    // the kraken is hidden. A statue that isn't set counts as one without glass.
    const bool isStruck = redStatue && redStatue->GetHasGlass() && blueStatue && blueStatue->GetHasGlass() && yellowStatue && yellowStatue->GetHasGlass()
        && !Owed::IsOwed("sight", "kraken");
    SetShown(kraken, !isStruck);
    // It rises once, however often the pond is drawn.
    if (isStruck || std::exchange(m_hasRisen, true))
        return;
    // Reached by the first drawing with the kraken unstruck: the exchange finds false and leaves
    // true, so later drawings return above. If it is struck, the exchange isn't evaluated and the
    // flag stays as it was.
    EffectsController::Spawn("RockTopple", Object().Position());
    if (StateMachine* animator = kraken ? kraken->Get<StateMachine>() : nullptr)
        animator->Play("kraken_reveal");
}

// ---- Villagers

std::string PondCover::DecidePlan(const Villager* source, Refusal& refusal) const
{
    refusal = {};
    // The first one pushes alone and asks again and again; with a second one it moves.
    if (const int others = PushersBeside(source); GetState() == toppled && VillagerIsInteractingWith(source) && others <= 1)
        return others == 0 ? pushesAlone : pushesTogether;
    // The reason follows the state: 0 still needs the statue to topple the rock, and 1 gets here
    // with two or more others pushing, or when the source isn't interacting with the cover yet.
    // Later states leave nothing to push.
    refusal = {GetState() == 0 ? "supportrockStatueFirst" : GetState() == toppled ? "eTooManyInteractionThe" : "eSayConfused", "confused"};
    return {};
}

// Whoever is still on the way, or only has a look, pushes nothing.
int PondCover::PushersBeside(const Villager* villager) const
{
    // Both plans count, or two villagers would never get together: while one pushes alone, the
    // second finds 1 beside it and gets the plan for two, and the first finds the same when it
    // asks again.
    return static_cast<int>(std::ranges::count_if(InteractingVillagers(),
        [villager](const Villager* other) { return other != villager && (IsDoing(other, pushesAlone) || IsDoing(other, pushesTogether)); }));
}

bool PondCover::InteractWithObject(Vector3 place, InteractiveObject* other, bool userInteraction)
{
    return !IsReservoirsPlace() && InteractiveObject::InteractWithObject(place, other, userInteraction);
}

void PondCover::InteractionAborted(InteractiveObject* other)
{
    InteractiveObject::InteractionAborted(other);
    const Villager* leaving = AsVillager(other);
    // The one who leaves may still be in this list, so it is taken out by hand. If that leaves a
    // single villager on the plan for two, it must decide anew, as AdvanceState would not move the
    // board for one.
    std::vector<Villager*> together = InteractingVillagers();
    std::erase_if(together, [leaving](const Villager* villager) { return villager == leaving || !IsDoing(villager, pushesTogether); });
    if (together.size() == 1)
        DecideAnew(together.front());
}

bool PondCover::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    failure.clear();
    if (IsReservoirsPlace())
        return false;
    // Fitness is tested before skill, so an unfit villager without the skill hears about the
    // fitness. Without a villager both tests are passed over.
    if (villager && !IsFit(*villager, failure, Hands::Any))
        return false;
    if (villager && SkillOf(villager, SkillType::construction) < GameSettings::traineeSkillLevel)
        return Refuse(villager, failure, "constructionSkill", "eSayNotEnoughConstructionSkill");
    return defaultTrue;
}

bool PondCover::AdvanceState(Villager*)
{
    const std::vector<Villager*> here = InteractingVillagers();
    const auto pushers = std::ranges::count_if(here, [](const Villager* villager) { return IsDoing(villager, pushesTogether); });
    // Too few pushers change nothing. The partner's own call after a success finds the state at 3
    // and ends here, so the reveal starts once.
    if (GetState() != toppled || pushers < 2)
        return true;
    // The save says open at once while the picture still breaks away; if the game ends within that
    // second, the pond is open on the next load.
    save->state = open;
    ShowCover(breaking);
    Save();
    StartRoutine(Reveal());
    return true;
}

Routine PondCover::Reveal()
{
    // UpdateState replaces the breaking sprite with open water and lets the kraken rise, so
    // calling it earlier would cut the breaking short.
    co_await RealSeconds(1);
    UpdateState();
}

Vector2 PondCover::GetStandPoint(Villager* source)
{
    // Two separate points are used only while the board can be pushed and the scene gives at least
    // two. The villager at index 0 takes the first, and those with a higher index share the
    // second.
    if (GetState() != toppled || standPoints.size() < 2)
        return InteractiveObject::GetStandPoint(source);
    return standPoints[VillagerInteractingIndex(source) > 0 ? 1 : 0];
}
