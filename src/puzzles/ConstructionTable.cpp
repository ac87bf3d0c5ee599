#include "puzzles/ConstructionTable.h"

#include "buildings/ScienceBoard.h"
#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/EventManager.h"
#include "nature/AppleTreeCraft.h"
#include "nature/Scarecrow.h"
#include "persistence/GameSave.h"
#include "persistence/QuestSaves.h"
#include "puzzles/QuestCreatures.h"
#include "puzzles/Observatory.h"
#include "puzzles/Reservoir.h"
#include "villagers/Villager.h"

REGISTER_COMPONENT(ConstructionTable);

namespace
{
constexpr const char* cotton = "cotton_resource";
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

bool ConstructionTable::HasRoot() const { return treeCraft && treeCraft->HasRoot(); }
bool ConstructionTable::IsTrunkStanding() const { return observatory && observatory->GetTreeTrunkState() == TreeTrunkState::normal; }
bool ConstructionTable::IsScarecrowActive() const { return scarecrow && scarecrow->ActiveForChapter(); }
bool ConstructionTable::IsStrawNeeded() const { return scarecrow && scarecrow->GetStrawsNeeded() > 0; }
bool ConstructionTable::IsFilterWanted() const { return GetHasWaterFilter() && reservoir && !reservoir->GetHasWaterFilter(); }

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
    SetShown(ribPiece, GetHasRib());
    SetShown(honeycombPiece, GetHasHoneycomb());
    SetShown(waterFilterPiece, GetHasWaterFilter() && !bringingWaterFilter);
    if (save->hasAxe && pickAxe && HasRoot())
        pickAxe->Activate();
    if (save->hasScythe && scythe && IsStrawNeeded())
        scythe->Activate();
    if (save->hasSaw && boneSaw && IsTrunkStanding())
        boneSaw->Activate();
}

void ConstructionTable::UpdateObjectStatus()
{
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
    const bool wantsRib = !save->hasAxe || (IsScarecrowActive() && !save->hasScythe)
        || (observatory && observatory->ActiveForChapter() && !save->hasSaw && IsSawWanted());
    if (!wantsRib)
        return whaleBones->DisablePointOfInterest(false);
    whaleBones->EnableCollider();
    whaleBones->EnablePOI();
}

void ConstructionTable::HandleGive(Villager*, const std::string& item)
{
    const bool hasUseForRib = HasRoot() || IsScarecrowActive() || (observatory && observatory->ActiveForChapter() && IsTrunkStanding());
    if (item == "ribpiece" && !save->hasRib && hasUseForRib)
        save->hasRib = true;
    else if (item == "honeycomb" && !save->hasHoneycomb && !save->hasWaterFilter)
        save->hasHoneycomb = true;
    else
        return;
    Change();
    if (item == "honeycomb" && honeycomb)
        honeycomb->UpdateState();
}

// ---- Work

std::string ConstructionTable::HandOver(Villager* source, QuestTool& tool)
{
    if (source)
        source->SetCurrentObject(&tool, {.forgetPlans = false, .doPlan = false});
    return tool.Identifier() + "-plan";
}

std::string ConstructionTable::DecidePlan(Villager* source, Refusal& refusal, bool fromHut)
{
    refusal = {};
    const auto refuse = [&refusal](const char* reason, const char* icon) {
        refusal = {reason, icon};
        return std::string();
    };
    if (fromHut && GetHasHoneycomb() && source && source->HasCarryingObject(cotton))
        return "beehiveMakeFilter";
    if (VillagerInteractingCount() >= 2)
        return refuse("eTooManyInteractionThe", "bad_action");
    if (GetHasRib())
        return HasRoot() ? "constructiontablebone" : IsSawWanted() ? "constructiontableboneSaw" : "constructiontableboneScythe";
    if (IsFilterWanted())
        return reservoir->GetBaseBuilt() ? "reservoirGiveWaterFilter" : refuse("reservoirNeedsToBeBuilt", "bad_action");
    if (save->hasAxe && HasRoot() && pickAxe)
        return HandOver(source, *pickAxe);
    if (save->hasScythe && IsScarecrowActive() && IsStrawNeeded() && scarecrow->GetDeadBranchesNeeded() == 0 && scythe)
        return HandOver(source, *scythe);
    if (save->hasSaw && observatory && observatory->ActiveForChapter() && IsTrunkStanding() && boneSaw)
        return HandOver(source, *boneSaw);
    return refuse("eSayNothingTable", "confused");
}

bool ConstructionTable::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    const auto knows = [](SkillType skill, int level) { return GameSave::GetResearchState(skill) >= level; };
    const bool isMaster = !villager || villager->SkillConstruction() >= GameSettings::masterSkillLevel;
    failure.clear();
    if (IsFilterWanted() && reservoir->GetBaseBuilt())
    {
        if (!isMaster)
            return Refuse(villager, failure, "constructionSkill", "eSayNotEnoughConstructionSkill");
        if (!knows(SkillType::farming, 5))
            return Refuse(villager, failure, "farmingTech", "eSayNotEnoughFarmingTech");
    }
    else if (GetHasHoneycomb() && !GetHasRib() && villager && villager->HasCarryingObject(cotton))
    {
        if (!knows(SkillType::research, 4))
            return Refuse(villager, failure, "researchTech", "eSayNotEnoughResearchTech");
        return knows(SkillType::crafting, 5) || Refuse(villager, failure, "craftingTech", "eSayNotEnoughCraftingTech");
    }
    if (GetHasRib() && !HasRoot())
    {
        if (IsSawWanted() && !knows(SkillType::construction, 4))
            return Refuse(villager, failure, "constructionTech", "eSayNotEnoughConstructionTech");
        if (!isMaster)
            return Refuse(villager, failure, "constructionSkill", "eSayNotEnoughConstructionSkill");
    }
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

bool ConstructionTable::MeetsCraftedObjectRequirement(Villager*, const std::string& item, std::string& message, bool)
{
    message.clear();
    return item == cotton && GetHasHoneycomb() && !GetHasWaterFilter();
}

void ConstructionTable::InteractionAborted(InteractiveObject*)
{
    if (std::exchange(bringingWaterFilter, false))
        UpdateState();
}

// The rib becomes what is needed now; false when it stays a rib.
bool ConstructionTable::MakeTool(Villager* source)
{
    if (HasRoot())
        save->hasAxe = true;
    else if (observatory && observatory->ActiveForChapter() && IsTrunkStanding() && bear && bear->GetIsAway() && source
        && source->IsDoingPlan("constructiontableboneSaw"))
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
    if (source && source->IsDoingPlan("beehiveMakeFilter") && GetHasHoneycomb() && !GetHasWaterFilter())
    {
        save->hasHoneycomb = false;
        save->hasWaterFilter = true;
        Change();
        return true;
    }
    if (source && source->IsDoingPlan("reservoirGiveWaterFilter"))
    {
        bringingWaterFilter = !bringingWaterFilter;
        if (bringingWaterFilter)
        {
            UpdateState();
            return true;
        }
        save->hasWaterFilter = false;
    }
    else if (!GetHasRib() || !MakeTool(source))
        return true;
    Change();
    UpdateObjectStatus();
    return true;
}
