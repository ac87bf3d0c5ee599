/*
 * Turns a whale rib into a tool, and honeycomb with cotton into a water filter, keeping what lies
 * on the table as flags in its save record. What villagers bring comes in through Takings, whose
 * actions set those flags. DecidePlan then picks the work, MeetsRequirement judges the villager,
 * and AdvanceState has MakeTool spend the rib. Each change of a flag ends in Change, which saves
 * the record and redraws the pieces. What the other quest objects need is asked afresh through
 * small predicates, and SubUpdate polls them because they change without telling the table.
 */
#include "puzzles/ConstructionTable.h"

#include "buildings/ScienceBoard.h"
#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "nature/AppleTreeCraft.h"
#include "nature/Scarecrow.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/QuestSaves.h"
#include "puzzles/Observatory.h"
#include "puzzles/QuestCreatures.h"
#include "puzzles/Reservoir.h"
#include "villagers/Celebration.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/Taking.h"

REGISTER_COMPONENT(ConstructionTable);

namespace
{
// takesFilter is the plan that DecidePlan hands out, and State compares against it to tell that
// plan from the others, so both must use this one constant.
constexpr const char *filter = "waterfilter", *takesFilter = "reservoirGiveWaterFilter";
}

std::span<const Field> ConstructionTable::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(ConstructionTable, "ribPiece", ribPiece),
        FIELD(ConstructionTable, "honeycombPiece", honeycombPiece),
        FIELD(ConstructionTable, "waterFilterPiece", waterFilterPiece),
        FIELD(ConstructionTable, "pickAxe", pickAxe),
        FIELD(ConstructionTable, "scythe", scythe),
        FIELD(ConstructionTable, "boneSaw", boneSaw),
        FIELD(ConstructionTable, "whaleBones", whaleBones),
        FIELD(ConstructionTable, "treeCraft", treeCraft),
        FIELD(ConstructionTable, "scarecrow", scarecrow),
        FIELD(ConstructionTable, "observatory", observatory),
        FIELD(ConstructionTable, "bear", bear),
        FIELD(ConstructionTable, "scienceBoard", scienceBoard),
        FIELD(ConstructionTable, "honeycomb", honeycomb),
        FIELD(ConstructionTable, "reservoir", reservoir),
    };
    return fields;
}

std::span<const Reading> ConstructionTable::Readings()
{
    static constexpr Reading readings[] = {
        READING(ConstructionTable, "has rib", GetHasRib),
        READING(ConstructionTable, "has scythe", GetHasScythe),
        READING(ConstructionTable, "has bonesaw", GetHasBoneSaw),
        READING(ConstructionTable, "has honeycomb", GetHasHoneycomb),
        READING(ConstructionTable, "has waterfilter", GetHasWaterFilter),
    };
    return readings;
}

void ConstructionTable::OnSaveLoaded()
{
    SetZ(0);
    HandleVillagersReady();
}

void ConstructionTable::HandleVillagersReady()
{
    UpdateState();
    UpdateObjectStatus();
}

bool ConstructionTable::GetHasRib() const { return save->hasRib; }
bool ConstructionTable::GetHasScythe() const { return save->hasScythe; }
bool ConstructionTable::GetHasBoneSaw() const { return save->hasSaw; }
bool ConstructionTable::GetHasHoneycomb() const { return save->hasHoneycomb; }
bool ConstructionTable::GetHasWaterFilter() const { return save->hasWaterFilter; }

// These predicates ask the quest objects directly. An object that isn't set in the scene counts as
// having no job, so its tool is neither made nor offered.
bool ConstructionTable::HasRoot() const { return treeCraft && treeCraft->HasRoot(); }
bool ConstructionTable::IsTrunkStanding() const { return observatory && observatory->GetTreeTrunkState() == TreeTrunkState::normal; }
bool ConstructionTable::IsScarecrowActive() const { return scarecrow && scarecrow->ActiveForChapter(); }
bool ConstructionTable::IsStrawNeeded() const { return scarecrow && scarecrow->GetStrawsNeeded() > 0; }
bool ConstructionTable::IsFilterWanted() const { return Keeps(filter) && reservoir && !reservoir->GetHasWaterFilter(); }

// The trunk must stand, the bear must be away and the observatory plans must be complete. If one
// of these fails, NextTool passes over the saw and may settle on the scythe instead.
bool ConstructionTable::IsSawWanted() const
{
    return IsTrunkStanding() && bear && bear->GetIsAway() && scienceBoard && scienceBoard->GetHasObservatoryPlansCompleted();
}

void ConstructionTable::Change()
{
    Save();
    UpdateState();
}

// ---- Tools and ribs

void ConstructionTable::UpdateState()
{
    // The pieces mirror the flags, but the tools need the flag and an open job. The flag stays set
    // once the tool is made, so the job test is what keeps a finished tool from being activated
    // again on load.
    SetShown(ribPiece, GetHasRib());
    SetShown(honeycombPiece, GetHasHoneycomb());
    if (honeycomb)
        honeycomb->UpdateState();
    SetShown(waterFilterPiece, Keeps(filter));
    if (save->hasAxe && pickAxe && HasRoot())
        pickAxe->Activate();
    if (save->hasScythe && scythe && IsStrawNeeded())
        scythe->Activate();
    if (save->hasSaw && boneSaw && IsTrunkStanding())
        boneSaw->Activate();
}

void ConstructionTable::UpdateObjectStatus()
{
    // The reverse of the activation in UpdateState: the tool was made, but its job is gone. It
    // runs on each SubUpdate, since the root, the straw or the trunk can be dealt with while the
    // table itself doesn't change.
    const auto putAway = [](QuestTool* tool, bool isDone) {
        if (!tool || !isDone)
            return;
        tool->DisablePointOfInterest(false);
        tool->Object().SetActive(false);
    };
    putAway(pickAxe.Get(), save->hasAxe && !HasRoot());
    putAway(scythe.Get(), save->hasScythe && !IsStrawNeeded());
    putAway(boneSaw.Get(), save->hasSaw && !IsTrunkStanding());
    if (!whaleBones)
        return;
    // Without an axe a rib is wanted in any case; after that only for an active scarecrow without
    // a scythe or an observatory ready for its saw. With the axe made, no active scarecrow and the
    // bear still about, the bones are a mere sight; once the bear is away and the saw's other
    // conditions hold, the next poll makes them a point of interest again.
    const bool wantsRib = !save->hasAxe || (IsScarecrowActive() && !save->hasScythe)
        || (observatory && observatory->ActiveForChapter() && !save->hasSaw && IsSawWanted());
    // The IsSight and IsPOI tests let each switch happen once instead of on every poll.
    if (!wantsRib && !whaleBones->IsSight())
        whaleBones->BecomeSight();
    else if (wantsRib && !whaleBones->IsPOI())
    {
        whaleBones->EnableCollider();
        whaleBones->EnablePOI();
    }
}

// ---- What is brought, and the filter that leaves

std::span<const Taking> ConstructionTable::Takings() const
{
    using Table = ConstructionTable;
    // Each row pairs the test for wanting a thing with the action that takes it in. A honeycomb
    // makes LacksCotton true, cotton then runs MakeFilter, and as long as the filter lies here
    // neither honeycomb nor cotton is wanted. When the filter leaves, LacksHoneycomb is true again
    // and the round can restart.
    static constexpr Taking rows[] = {
        Takes<&Table::LacksCotton, &Table::MakeFilter>("cotton_resource", "beehiveMakeFilter"),
        Takes<&Table::LacksRib, &Table::AddRib>("ribpiece"),
        Takes<&Table::LacksHoneycomb, &Table::AddHoneycomb>("honeycomb"),
    };
    return rows;
}

bool ConstructionTable::HasUseForRib() const
{
    return HasRoot() || IsScarecrowActive() || (observatory && observatory->ActiveForChapter() && IsTrunkStanding());
}

bool ConstructionTable::LacksRib() const { return !GetHasRib() && HasUseForRib(); }

void ConstructionTable::AddRib()
{
    save->hasRib = true;
    Change();
}

void ConstructionTable::AddHoneycomb()
{
    save->hasHoneycomb = true;
    Change();
}

void ConstructionTable::MakeFilter()
{
    // Both flags change before the one Change call, so no saved record holds the honeycomb
    // together with the filter made from it.
    save->hasHoneycomb = false;
    save->hasWaterFilter = true;
    Change();
}

// The bool becomes a count: 1 for the filter while it lies here, 0 for anything else. As the
// filter is the one thing given away, HandleArrived needn't look at the name it gets.
int ConstructionTable::Holds(const std::string& thing) const { return thing == filter && GetHasWaterFilter(); }

void ConstructionTable::HandleArrived(const std::string&)
{
    save->hasWaterFilter = false;
    Change();
}

// ---- Work

const char* ConstructionTable::NextTool() const
{
    // The order is the priority: root, then saw, then scythe. MakeTool checks the jobs in the same
    // order, so a change here has to be made there too.
    if (HasRoot())
        return "constructiontablebone";
    if (IsSawWanted() && !GetHasBoneSaw())
        return "constructiontableboneSaw";
    return IsScarecrowActive() && IsStrawNeeded() && !GetHasScythe() ? "constructiontableboneScythe" : nullptr;
}

std::string ConstructionTable::DecidePlan(const Villager* source, Refusal& refusal) const
{
    refusal = {};
    // Fills in the refusal and returns the empty plan, so a single return does both.
    const auto refuse = [&refusal](const char* reason, const char* icon) {
        refusal = {reason, icon};
        return std::string();
    };
    if (VillagerInteractingCount() >= 2)
        return refuse("eTooManyInteractionThe", "bad_action");
    // A rib with a present use goes before the filter and before any finished tool. If NextTool
    // has none, the rib just lies there and the checks below go on.
    if (const char* plan = GetHasRib() ? NextTool() : nullptr)
        return plan;
    if (IsFilterWanted())
        return reservoir->GetBaseBuilt() ? takesFilter : refuse("reservoirNeedsToBeBuilt", "bad_action");
    // A tool that lies ready is taken up.
    if (save->hasAxe && HasRoot() && pickAxe)
        return pickAxe->DecidePlan(source, refusal);
    // The scythe also waits until the scarecrow needs no more dead branches; until then the table
    // falls through to its later answers.
    if (GetHasScythe() && IsScarecrowActive() && IsStrawNeeded() && scarecrow->GetDeadBranchesNeeded() == 0 && scythe)
        return scythe->DecidePlan(source, refusal);
    if (GetHasBoneSaw() && observatory && observatory->ActiveForChapter() && IsTrunkStanding() && boneSaw)
        return boneSaw->DecidePlan(source, refusal);
    if (LacksCotton())
        return refuse("constructiontableHoneycomb", "bad_action");
    // Asked only for what it would make.
    return refuse(LacksRib() && NextTool() ? "eSayNothingTable" : "constructiontableIdle", "confused");
}

std::string ConstructionTable::State() const
{
    // Runs the same decision without a villager, so the text shown agrees with what a visitor
    // would be told. The tools' own DecidePlan therefore gets a null source from here.
    Refusal refusal;
    const std::string plan = DecidePlan(nullptr, refusal);
    return plan.empty() ? refusal.reason : plan == takesFilter ? "constructiontableFilter" : "constructiontableTouched";
}

bool ConstructionTable::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    const auto knows = [](SkillType skill, int level) { return GameSave::GetResearchState(skill) >= level; };
    // Without a villager the skill counts as met, while the research levels are still checked.
    const bool isMaster = !villager || SkillOf(villager, SkillType::construction) >= GameSettings::masterSkillLevel;
    failure.clear();
    if (IsFilterWanted() && reservoir->GetBaseBuilt())
    {
        if (!isMaster)
            return Refuse(villager, failure, "constructionSkill", "eSayNotEnoughConstructionSkill");
        if (!knows(SkillType::farming, 5))
            return Refuse(villager, failure, "farmingTech", "eSayNotEnoughFarmingTech");
    }
    else if (GetHasHoneycomb() && !GetHasRib() && Carries(villager, "cotton_resource"))
    {
        if (!knows(SkillType::research, 4))
            return Refuse(villager, failure, "researchTech", "eSayNotEnoughResearchTech");
        return knows(SkillType::crafting, 5) || Refuse(villager, failure, "craftingTech", "eSayNotEnoughCraftingTech");
    }
    // While the root is there, making the tool asks for no special skill or research. Any other
    // tool takes a master builder, and the saw construction research of level 4 as well.
    if (GetHasRib() && !HasRoot() && NextTool())
    {
        if (IsSawWanted() && !knows(SkillType::construction, 4))
            return Refuse(villager, failure, "constructionTech", "eSayNotEnoughConstructionTech");
        if (!isMaster)
            return Refuse(villager, failure, "constructionSkill", "eSayNotEnoughConstructionSkill");
    }
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

// The rib becomes what is needed now; false when it stays a rib.
bool ConstructionTable::MakeTool(Villager* source)
{
    // The saw is made only by somebody who is carrying out the saw's plan. If the bear went away
    // after a villager set out to make a scythe, that villager still makes the scythe.
    if (HasRoot())
        save->hasAxe = true;
    else if (observatory && observatory->ActiveForChapter() && IsTrunkStanding() && bear && bear->GetIsAway()
        && IsDoing(source, "constructiontableboneSaw"))
        save->hasSaw = true;
    else if (IsScarecrowActive() && IsStrawNeeded() && !save->hasScythe)
        save->hasScythe = true;
    else
        return false;
    save->hasRib = false;
    return true;
}

bool ConstructionTable::AdvanceState(Villager* source)
{
    // Things may have changed since the villager set out. Without a rib, or with no tool to make,
    // the work ends with nothing spent and nothing saved.
    if (!GetHasRib() || !MakeTool(source))
        return true;
    TellNews(*this, "toolReadyNews");
    Change();
    UpdateObjectStatus();
    return true;
}
