// How each statue gets its parts, and what it tells villagers until then.
#include "buildings/ClothingHut.h"
#include "buildings/MiniStatue.h"
#include "buildings/ScienceBoard.h"
#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "nature/FirePit.h"
#include "persistence/GameSaveFlags.h"
#include "puzzles/QuestItems.h"
#include "puzzles/QuestPieces.h"
#include "puzzles/StatueBase.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "villagers/VillagerManager.h"
#include "world/IslandExtension.h"
#include "world/Taking.h"

REGISTER_COMPONENT(StatueBaseBlue);
REGISTER_COMPONENT(StatueBaseRed);
REGISTER_COMPONENT(StatueBaseYellow);

namespace
{
// SubUpdate sets this flag once, and BraidHint reads it to choose between the sea hint and the
// crate hint.
constexpr const char* braidsCome = "RedStatuePartA";
}

// ---- Blue

std::span<const Field> StatueBaseBlue::Fields()
{
    // The table is static because the returned span only points into it; a plain local array would
    // be gone before the caller could read it.
    static constexpr Field fields[] = {
        BASE_FIELDS(StatueBase),
        FIELD(StatueBaseBlue, "firePit", firePit),
        FIELD(StatueBaseBlue, "miniStatue", miniStatue),
    };
    return fields;
}

// Each row pairs a test with what happens when the named item is taken. The tests for the ruby and
// the diamond don't look at each other, so the two may come in either order. Part C has no row: no
// item gives it through this table.
std::span<const Taking> StatueBaseBlue::Takings() const
{
    using Statue = StatueBaseBlue;
    static constexpr Taking rows[] = {
        Takes<&Statue::LacksPartA, &Statue::ActivatePartA>("ruby"),
        Takes<&Statue::LacksPartB, &Statue::ActivatePartB>("diamond"),
        Takes<&Statue::WantsGlass, &Statue::ActivateGlass>("blueglass_resource", "glassPlan"),
    };
    return rows;
}

// The first part that is missing, from A to C, decides the answer, even if a later one is already
// in place. With the diamond placed but no ruby, the villager still hears of the ruby.
std::optional<std::string> StatueBaseBlue::Hint() const
{
    if (!GetPartA())
        return "blueStatueRubyHint";
    // Without a fire pit set, the answer is to wait, the same as when the diamond isn't ready.
    if (!GetPartB())
        return firePit && firePit->IsDiamondReady() ? "blueStatueDiamondHint" : "blueStatueWaitHint";
    if (GetPartC())
        return {};
    VillagerManager* roster = VillagerManager::Instance();
    if (!roster || !roster->VillageHasChief())
        return "blueStatueChiefHint";
    const ScienceBoard* board = IslandExtension::GetTargetType<ScienceBoard>();
    // Either sign is enough: the board has the plan completed, or work on the small statue has
    // already begun. The second also holds when no board is found.
    const bool isDrawn = (board && board->GetMiniStatueCompleted()) || (miniStatue && miniStatue->GetProgress() > 0);
    if (!isDrawn)
        return board && board->AwaitsYellowStatue() ? "blueStatueYellowFirst" : "blueStatueStatuePlan";
    // Once the small statue is fixed there is nothing left to ask for, but part C is still
    // missing, so the answer is the empty string (a shake of the head) and not none.
    return miniStatue && miniStatue->IsFixed() ? "" : "blueStatueStatueHint";
}

// ---- Red

std::span<const Field> StatueBaseRed::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(StatueBase),
        FIELD(StatueBaseRed, "plants", plants),
        FIELD(StatueBaseRed, "clothinghut", clothinghut),
    };
    return fields;
}

// The plants are refreshed whenever the statue is. Entries left unset in the scene are skipped.
void StatueBaseRed::UpdateState()
{
    StatueBase::UpdateState();
    for (const Ref<HerbPlant>& plant : plants)
        if (plant)
            plant->UpdateState();
}

// Only part C and the glass come from items here. Parts A and B have no row and must be activated
// by other calls.
std::span<const Taking> StatueBaseRed::Takings() const
{
    using Statue = StatueBaseRed;
    static constexpr Taking rows[] = {
        Takes<&Statue::LacksPartC, &Statue::ActivatePartC>("crabstone"),
        Takes<&Statue::WantsGlass, &Statue::ActivateGlass>("redglass_resource", "glassPlan"),
    };
    return rows;
}

// The age of part A is in seconds, so 86399 is too early and 86400 will do. The hut must be fixed
// as well: if that happens on the third day, the flag is set at the next call after it. Asking
// HasTriggeredOnce first keeps the trigger from being repeated.
void StatueBaseRed::SubUpdate()
{
    constexpr float day = 86400;
    if (GetPartA() && !GameSave::HasTriggeredOnce(braidsCome) && GetPartARevealedFor() >= day && clothinghut && clothinghut->IsFixed())
        GameSave::TriggerOnce(braidsCome);
}

// Reads clothinghut without a check, so call it only where the hut is known to be set, as Hint
// does. Hint also keeps the Used state away; the default case is for the time before the braid has
// one of the three named states.
const char* StatueBaseRed::BraidHint() const
{
    switch (clothinghut->GetBraidState())
    {
    case ClothingBraidState::Broken: return "redStatueMendHint";
    case ClothingBraidState::Fixed: return "redStatueFlowerHint";
    case ClothingBraidState::Decorated: return "redStatueTreeHint";
    default: return !clothinghut->IsFixed() ? "redStatueHutHint" : GameSave::HasTriggeredOnce(braidsCome) ? "redStatueCrateHint" : "redStatueSeaHint";
    }
}

std::optional<std::string> StatueBaseRed::Hint() const
{
    if (!GetPartA())
        return "redStatueStewHint";
    // When the braid is used, or no hut is set, there is nothing more to say about it and the
    // answer moves on to part C.
    if (!GetPartB() && clothinghut && clothinghut->GetBraidState() != ClothingBraidState::Used)
        return BraidHint();
    if (GetPartC())
        return {};
    return "redStatueCrabHint";
}

// ---- Yellow

std::span<const Field> StatueBaseYellow::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(StatueBase), FIELD(StatueBaseYellow, "scienceBoard", scienceBoard)};
    return fields;
}

// Part C is missing from the rows because it is built, not given: AdvanceState counts the builders
// and FinishBuilding places it.
std::span<const Taking> StatueBaseYellow::Takings() const
{
    using Statue = StatueBaseYellow;
    static constexpr Taking rows[] = {
        Takes<&Statue::LacksPartA, &Statue::ActivatePartA>("goldnugget"),
        Takes<&Statue::LacksPartB, &Statue::ActivatePartB>("purplenecklace"),
        Takes<&Statue::WantsGlass, &Statue::ActivateGlass>("yellowglass_resource", "glassPlan"),
    };
    return rows;
}

std::optional<std::string> StatueBaseYellow::Hint() const
{
    if (!GetPartA())
        return "yellowStatueGoldHint";
    if (!GetPartB())
        return "yellowStatueNecklaceHint";
    if (GetPartC())
        return {};
    return "yellowStatueBuildHint";
}

// An empty plan means there is nothing to do here. The refusal is cleared first, so that none from
// an earlier question remains.
std::string StatueBaseYellow::DecidePlan(const Villager* source, Refusal& refusal) const
{
    refusal = {};
    return IsEnlighted(source) && scienceBoard && scienceBoard->GetHasYellowStatueCompleted() ? "buildYellowStatue" : "";
}

// The special demands hold only while a part is missing; after that, or without a villager, the
// base class decides. They are tested in a fixed order and the first that fails gives the reason.
// A skill exactly at master level passes; an age of 13 is refused and 14 passes.
bool StatueBaseYellow::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    if (GetAllPartsRevealed() || !villager)
        return StatueBase::MeetsRequirement(villager, failure, defaultTrue);
    failure.clear();
    if (!IsEnlighted(villager))
    {
        ShowBubble(villager, "bad_action");
        return Refuse(villager, failure, "villagerNotEnlighted", "villagerNotEnlighted");
    }
    if (SkillOf(villager, SkillType::research) < GameSettings::masterSkillLevel)
        return Refuse(villager, failure, "researchSkill", "eSayNotEnoughResearchSkill");
    if (AgeOf(villager) <= 13)
        return Refuse(villager, failure, "tooYoung", "eSayTooYoung");
    return true;
}

// Counts different villagers, not turns of work. If A works twice, then B, then C, the list grows
// to 1, 2 and 3, and C's first turn finishes the part. Testing isNew along with the size keeps
// later turns of the same three from finishing it again.
bool StatueBaseYellow::AdvanceState(Villager* source)
{
    const bool isNew = IsDoing(source, "buildYellowStatue")
        && std::find(villagersBuilding.begin(), villagersBuilding.end(), source) == villagersBuilding.end();
    if (isNew)
        villagersBuilding.push_back(RefTo(source));
    if (isNew && villagersBuilding.size() == 3)
        FinishBuilding();
    return true;
}

// The part is placed first, then those at work here take up their closing plan. Enlightenment ends
// last and for the whole village, not just the builders, so DecidePlan offers nobody this work
// afterwards.
void StatueBaseYellow::FinishBuilding()
{
    ActivatePartC();
    const std::vector<Villager*> builders = InteractingVillagers();
    // Counts down with an unsigned index: three builders give 2, 1, 0, and an empty list gives no
    // pass at all.
    for (size_t i = builders.size(); i-- > 0;)
        TakeUp(builders[i], "buildYellowStatueDone");
    const VillagerManager* roster = VillagerManager::Instance();
    for (size_t i = 0; roster && i < roster->villagers.size(); ++i)
        EndEnlightenment(roster->villagers[i].Get());
}
