/*
 * Runs a snake nest through its stages, with small snakes that crawl around it. The stage is not
 * stored as such but derived from the save: whether the nest was moved, when eggs were placed,
 * whether it has poisoned somebody and whether the antidote came. DecidePlan, MeetsRequirement and
 * AdvanceState first ask whether it has been moved; until then adults and a child free it
 * together, afterwards it behaves as a gathering spot with eggs, a bite and a cure before the
 * harvest. Changes to the save go through Change, which stores and redraws, while SubUpdate
 * catches what time and rain alter.
 */
#include "puzzles/SnakeNest.h"

#include "data/GameSettings.h"
#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameInputControl.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "persistence/NatureSaves.h"
#include "puzzles/KrakenStatue.h"
#include "screen/Owed.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "villagers/VillagerManager.h"
#include "world/MapEffectsController.h"
#include "world/Taking.h"

REGISTER_COMPONENT(SnakeNest);
REGISTER_COMPONENT(BabySnake);

namespace
{
// Rain up to and including this amount counts as dry for gathering and for the bite.
constexpr float raining = 0.025f;
// The lift plan is the one given when two adults are counted; a lone adult gets krakenLegLift1.
// IsSomebodyAt looks for these names, so they must match what DecideFreeing returns.
constexpr const char *lift = "krakenLegLift2", *pull = "snakenestMove";
constexpr const char *eggs = "minieggs_resource", *antidote = "antidote_resource";

bool IsGrownUp(const Villager& villager) { return AgeOf(&villager) >= GameSettings::ageAdult; }
}

std::span<const Field> SnakeNest::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(ResourceGatheringSpot),
        FIELD(SnakeNest, "pondPosition", pondPosition),
        FIELD(SnakeNest, "spriteName", spriteName),
        FIELD(SnakeNest, "krakenStatue", krakenStatue),
        FIELD(SnakeNest, "snakes", snakes),
    };
    return fields;
}

std::span<const Reading> SnakeNest::Readings()
{
    static constexpr Reading readings[] = {
        READING(SnakeNest, "moved", GetMoved),
        READING(SnakeNest, "has eggs", GetHasEggs),
        READING(SnakeNest, "seconds until hatched", GetTimeUntilHatched),
        READING(SnakeNest, "has poisoned", GetHasPoisoned),
        READING(SnakeNest, "has antidote", GetHasAntidote),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void SnakeNest::OnSaveLoaded()
{
    // The base class loads first, then the place and picture are worked out from the save.
    ResourceGatheringSpot::OnSaveLoaded();
    UpdateState();
}

bool SnakeNest::GetMoved() const { return save->moved; }
bool SnakeNest::GetHasEggs() const { return save->eggsPlaced.IsSet(); }
bool SnakeNest::GetHasPoisoned() const { return save->hasPoisoned; }
bool SnakeNest::GetHasAntidote() const { return save->hasAntidote; }

float SnakeNest::GetTimeUntilHatched() const
{
    return Growth{save->eggsPlaced, GameSettings::snakeEggsHatchTime}.TimeLeft();
}

void SnakeNest::MakeCollectableImp()
{
    // Moves the placing back by the whole seconds of the hatching time, so the eggs count as
    // placed long enough ago. This also sets the time if there were no eggs yet.
    save->eggsPlaced = GameSystem::GetVillageDateTime() - TimeSpan::FromSeconds(std::trunc(GameSettings::snakeEggsHatchTime));
}

// Dry weather is refused with a reason, but unhatched eggs return false without one. DecideAtPond
// fills that gap.
bool SnakeNest::CanCollect(Refusal& refusal) const
{
    if (MapEffectsController::RainAmount() <= raining)
    {
        refusal = {"noSnakeGather", "bad_action"};
        return false;
    }
    return IsHatched() && ResourceGatheringSpot::CanCollect(refusal);
}

int SnakeNest::AdultsHere() const
{
    const std::vector<Villager*> all = InteractingVillagers();
    return static_cast<int>(std::count_if(all.begin(), all.end(), [](const Villager* villager) { return IsGrownUp(*villager); }));
}

// ---- Looks

void SnakeNest::ShowSprite(const char* name)
{
    if (mySprite)
        mySprite->sprite = spriteName + name;
}

void SnakeNest::UpdateState()
{
    // The place by the pond is set again from the scene's value each time, so a loaded game needs
    // nothing but the moved flag to put the nest there.
    if (GetMoved())
    {
        Object().SetPosition(pondPosition);
        ShowSprite(!GetHasEggs() ? "Snake_Nest_Empty" : IsHatched() ? "Snake_Nest_EggsOpen" : "Snake_Nest_Eggs");
        UpdateInterestRectPositionOnly();
    }
    else
        HideKrakenArmOnSprite(IsSomebodyAt(lift));
    SetZ(0);
}

void SnakeNest::HideKrakenArmOnSprite(bool hide)
{
    // Once the nest is by the pond this does nothing; otherwise it would replace the picture of
    // the eggs.
    if (!GetMoved())
        ShowSprite(hide ? "Snake_Nest_Broken" : "Snake_Nest_Materials");
}

void SnakeNest::SubUpdate()
{
    // Eggs hatch merely because time passes, with no event to announce it, so the picture is
    // worked out afresh here.
    if (GetMoved())
        UpdateState();
    const bool isShown = IsHatched() && MapEffectsController::RainAmount() >= raining;
    for (const Ref<BabySnake>& snake : snakes)
        SetShown(snake, isShown);
}

void SnakeNest::Change()
{
    Save();
    UpdateState();
}

// ---- Freeing it

bool SnakeNest::CanBeFreed() const { return krakenStatue && krakenStatue->RevealedStatues(); }

// Puts the trapped nest back to its resting state: arm down, picture redrawn, usable again. The
// argument is not used, which lets KrakenComplete call it with null.
void SnakeNest::InteractionAborted(InteractiveObject*)
{
    if (krakenStatue)
        krakenStatue->LowerArm();
    UpdateState();
    SetUsable(true);
}

bool SnakeNest::Welcomes(Villager* villager)
{
    // Until the nest is moved the call skips the gathering spot and goes straight to
    // InteractiveObject. InteractWithObject makes the same choice.
    return GetMoved() ? ResourceGatheringSpot::Welcomes(villager) : InteractiveObject::Welcomes(villager);
}

bool SnakeNest::InteractWithObject(Vector3 source, InteractiveObject* other, bool userInteraction)
{
    return GetMoved() ? ResourceGatheringSpot::InteractWithObject(source, other, userInteraction)
                      : InteractiveObject::InteractWithObject(source, other, userInteraction);
}

void SnakeNest::KrakenComplete()
{
    // Acts only on a nest that is still trapped and not yet a point of interest, so a later call
    // leaves a freed one alone.
    if (!GetMoved() && !isPointOfInterest)
        InteractionAborted(nullptr);
}

// Two adults hold up the arm while a child pulls.
bool SnakeNest::IsSomebodyAt(std::string_view plan) const
{
    return std::ranges::any_of(InteractingVillagers(), [plan](const Villager* villager) { return IsDoing(villager, plan); });
}

// Shares out the roles by age. With fewer than two adults here an adult gets krakenLegLift1, with
// two the lift itself; a child gets the pull only when two adults are there. A child with one
// adult is told that the nest is trapped, and an adult who comes while somebody pulls is too old.
std::string SnakeNest::DecideFreeing(const Villager& source, Refusal& refusal) const
{
    if (!CanBeFreed())
    {
        refusal = {"nestGuardiansFirst", "bad_action"};
        return {};
    }
    const bool isPulled = IsSomebodyAt(pull);
    if (IsGrownUp(source) && !isPulled)
        return AdultAllowed() ? "krakenLegLift1" : lift;
    // A pull under way keeps its plan even if an adult has left. AdvanceState counts the adults
    // again before the nest comes free.
    if (!IsGrownUp(source) && (isPulled || !AdultAllowed()))
        return pull;
    refusal = {IsGrownUp(source) ? "eSayTooOld" : "nestTrapped", "bad_action"};
    return {};
}

// ---- By the pond

std::string SnakeNest::DecideAtPond(Refusal& refusal) const
{
    const auto refuse = [&refusal](const char* reason) {
        refusal = {reason, "bad_action"};
        return std::string();
    };
    // The stages are asked in the order they happen. Until somebody has been bitten, hatched eggs
    // lead to the poison plan and not to gathering.
    if (!GetHasEggs())
        return refuse("nestWaterFeedback");
    if (!GetHasPoisoned())
        return IsHatched() ? "snakenestPoison" : refuse("nestTimeFeedback");
    if (CanCollect(refusal))
        return "snakenestGather";
    // CanCollect may refuse without saying why, as with unhatched eggs, so the general text and
    // icon stand in for whatever is missing.
    if (refusal.reason.empty())
        refusal.reason = failString;
    if (refusal.icon.empty())
        refusal.icon = failIcon;
    return {};
}

std::string SnakeNest::DecidePlan(const Villager* source, Refusal& refusal) const
{
    refusal = {};
    if (!source)
        return {};
    return GetMoved() ? DecideAtPond(refusal) : DecideFreeing(*source, refusal);
}

bool SnakeNest::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    failure.clear();
    // Whoever comes too early learns there what it waits for.
    if (!GetMoved() && !CanBeFreed())
        return !villager || IsOfAge(*villager, failure);
    if (VillagerInteractingCount() >= 4)
        return Refuse(villager, failure, "tooManyPeople", "eSayTooManyInteraction");
    if (GetMoved())
    {
        // Marks the one visit that ends in a bite. It has its own limits of age and rain, which
        // must be checked before the ordinary rules for gathering.
        const bool wouldBite = IsHatched() && !GetHasPoisoned();
        if (wouldBite && AgeOf(villager) > GameSettings::ageAdult)
            return Refuse(villager, failure, "tooOld", "eSayTooOld");
        if (wouldBite && MapEffectsController::RainAmount() <= raining)
            return Refuse(villager, failure, "noSnake", "eSayNoSnake");
        return ResourceGatheringSpot::MeetsRequirement(villager, failure, defaultTrue);
    }
    // Room for two adults and one child. A third adult is refused as too old to fit, a second
    // child because there are too many.
    if (!villager || (IsGrownUp(*villager) ? AdultAllowed() : ChildAllowed()))
        return true;
    return IsGrownUp(*villager) ? Refuse(villager, failure, "tooOld", "eSayTooOldCantFit")
                                : Refuse(villager, failure, "tooManyPeople", "eSayTooManyInteraction");
}

bool SnakeNest::MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string& message)
{
    const bool isWanted = ResourceGatheringSpot::MeetsCraftedObjectRequirement(villager, item, message);
    // Replaces whatever message the base class left: empty for an unwanted item, otherwise one for
    // the eggs or the antidote.
    message = !isWanted ? "" : item == eggs ? "snakenestEggsMessage" : "snakenestAntidoteMessage";
    return isWanted;
}

std::span<const Taking> SnakeNest::Takings() const
{
    // Eggs are wanted once, after the move; the antidote once, after the bite. Each handler sets
    // the value that ends its own demand.
    static constexpr Taking rows[] = {
        Takes<&SnakeNest::AwaitsEggs, &SnakeNest::AddEggs>(eggs, "snakenestGive"),
        Takes<&SnakeNest::AwaitsAntidote, &SnakeNest::CureEverybody>(antidote, "snakenestGive"),
    };
    return rows;
}

void SnakeNest::AddEggs()
{
    // This moment starts the hatching clock that GetTimeUntilHatched reads.
    save->eggsPlaced = GameSystem::GetVillageDateTime();
    Change();
}

void SnakeNest::CureEverybody()
{
    // The flag is stored before anybody is cured, so the nest stops asking for an antidote first.
    save->hasAntidote = true;
    Change();
    ForEachLiving([](Villager* villager) {
        Cure(villager);
        DoFirst(villager, "dancing");
    });
    if (VillagerManager* roster = VillagerManager::Instance())
        roster->SubUpdateVillagers();
}

void SnakeNest::BeBitten(Villager& source)
{
    // Setting this flag makes the bite a single event: from now on AdvanceState goes to gathering.
    // Only the villager who reached in is made sick here.
    save->hasPoisoned = true;
    Change();
    MakeSick(&source);
    Owed::Promise("story", "CS_antidote_poisoned");
    if (VillagerManager* roster = VillagerManager::Instance())
        roster->SubUpdateVillagers();
}

bool SnakeNest::AdvanceState(Villager* source)
{
    if (!GetMoved())
    {
        if (!CanBeFreed())
            return true;
        if (IsDoing(source, lift))
        {
            krakenStatue->LiftArm();
            UpdateState();
            return true;
        }
        // One of those who hold the arm may have been called away.
        if (AdultAllowed() || !IsSomebodyAt(lift))
        {
            ShowRefusal(source, "bad_action", "nestTrapped");
            return true;
        }
        // Set before the arm goes down and before Change, so that the nest is drawn by the pond
        // and HideKrakenArmOnSprite no longer alters its picture.
        save->moved = true;
        krakenStatue->LowerArm();
        Change();
        SetUsable(true);
    }
    else if (GetHasPoisoned())
        ResourceGatheringSpot::AdvanceState(source);
    else if (IsHatched() && source)
        BeBitten(*source);
    return true;
}

// Returns the text key for the present stage, walking through the stages in order. ObserveMessage
// and Introduction both use it, so they agree.
const char* SnakeNest::NextStep() const
{
    if (Disabled)
        return "nestLeftAlone";
    if (!GetMoved())
        return CanBeFreed() ? "snakenestObs" : "nestGuardiansFirst";
    if (!GetHasEggs())
        return "nestWaterFeedback";
    if (!GetHasPoisoned())
        return IsHatched() ? "nestHatched" : "nestTimeFeedback";
    return AwaitsAntidote() ? "nestNeedsAntidote" : MapEffectsController::RainAmount() <= raining ? "noSnakeGather" : "nestHasVenom";
}

std::string SnakeNest::Introduction() const
{
    // Held as a string_view so that the comparisons below look at the text and not at pointers.
    const std::string_view message = NextStep();
    if (message == "nestTimeFeedback")
        return Utils::Localize("Nest_HatchesIn", {Utils::SecondsToString(static_cast<int>(std::lround(GetTimeUntilHatched())))});
    // While venom is growing again the gathering spot's own introduction takes the place of the
    // general text.
    const bool grows = GrowingAgain().HasBegun() && !GrowingAgain().IsDone();
    return message == "nestHasVenom" && grows ? ResourceGatheringSpot::Introduction() : Utils::Localize(message);
}

// ---- The young ones

std::span<const Field> BabySnake::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(PassiveCreature), FIELD(BabySnake, "myAnimator", myAnimator)};
    return fields;
}

void BabySnake::OnEnable()
{
    PassiveCreature::OnEnable();
    // Starts at rest, and keeps the place where it was enabled as the centre of its wandering.
    source = destination = Place();
}

void BabySnake::Update()
{
    constexpr float speed = 16;
    const Vector2 way = destination - Place();
    // A distance of up to one unit on both axes counts as arrived. That stops trembling around the
    // goal and keeps the division by the length below away from zero.
    const bool moves = std::abs(way.x) > 1 || std::abs(way.y) > 1;
    if (moves)
    {
        // The share of the way is capped at 1 so that a long frame cannot overshoot. With 8 units
        // to go and 0.1 seconds passed, it moves 16 * 0.1 / 8 = 0.2 of the way.
        MoveTo(Place() + way * std::min(1.0f, speed * Time::DeltaTime() / way.Length()));
        if (mySprite)
        {
            mySprite->flipX = way.x > 0;
            mySprite->flipY = way.y < 0;
        }
    }
    if (myAnimator)
        myAnimator->SetFloat("speed", moves ? 1 : 0);
    // Runs while crawling too, so a new goal may come before the old one is reached. It begins at
    // 0, which gives the first goal on the first update.
    timer -= Time::DeltaTime();
    if (timer > 0)
        return;
    timer = RandomController::GetFloat(5, 1);
    // Measured from the starting place and not from the present one, so the snake does not drift
    // away from its nest.
    destination = source + RandomController::GetVec2(64, -64);
}
