#include "nature/DinnerTable.h"

#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "nature/OvenSpot.h"
#include "persistence/GameSave.h"
#include "persistence/NatureSaves.h"
#include "puzzles/QuestCreatures.h"
#include "puzzles/StatueBase.h"
#include "villagers/Villager.h"

REGISTER_COMPONENT(DinnerTable);

namespace
{
constexpr const char *dough = "dough_resource", *apple = "apple_resource", *rhubarb = "rhubarb_resource";
}

std::span<const Field> DinnerTable::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(DinnerTable, "doughResource", doughResource),
        FIELD(DinnerTable, "appleResource", appleResource),
        FIELD(DinnerTable, "rhubarbResource", rhubarbResource),
        FIELD(DinnerTable, "pieUncooked", pieUncooked),
        FIELD(DinnerTable, "pieCooked", pieCooked),
        FIELD(DinnerTable, "fish", fish),
        FIELD(DinnerTable, "stewBowls", stewBowls),
        FIELD(DinnerTable, "oven", oven),
        FIELD(DinnerTable, "redStatue", redStatue),
        FIELD(DinnerTable, "bear", bear),
    };
    return fields;
}

std::span<const Reading> DinnerTable::Readings()
{
    static constexpr Reading readings[] = {
        READING(DinnerTable, "has dough", GetHasDough),
        READING(DinnerTable, "has apple", GetHasApple),
        READING(DinnerTable, "has rhubarb", GetHasRhubarb),
        READING(DinnerTable, "has fish", GetHasFish),
        READING(DinnerTable, "has uncooked pie", GetHasUncookedPie),
        READING(DinnerTable, "has uncooked fish pie", GetHasUncookedFishPie),
        READING(DinnerTable, "cooked pie pieces", GetCookedPie),
        Reading{"has cooked pie", [](Component& object) { return Json(static_cast<DinnerTable&>(object).GetCookedPie() > 0); }},
        READING(DinnerTable, "has cooked fish pie", GetCookedFishPie),
        READING(DinnerTable, "has cooked pie once", GetCookedPieOnce),
        READING(DinnerTable, "stew bowl", GetStewBowls),
        READING(DinnerTable, "stew all eaten", GetStewAllEaten),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void DinnerTable::OnSaveLoaded()
{
    UpdateState();
}

bool DinnerTable::GetHasDough() const { return save->hasDough; }
bool DinnerTable::GetHasApple() const { return save->hasApple; }
bool DinnerTable::GetHasRhubarb() const { return save->hasRhubarb; }
bool DinnerTable::GetHasFish() const { return save->hasFish; }
bool DinnerTable::GetHasUncookedPie() const { return save->pieMade; }
bool DinnerTable::GetHasUncookedFishPie() const { return save->fishPie; }
int DinnerTable::GetCookedPie() const { return save->pieCooked; }
int DinnerTable::GetCookedFishPie() const { return save->fishPieCooked; }
bool DinnerTable::GetCookedPieOnce() const { return save->pieCookedOnce; }
int DinnerTable::GetStewBowls() const { return save->stewBowls; }
bool DinnerTable::GetStewAllEaten() const { return save->stewAllEaten; }
bool DinnerTable::IsBearAway() const { return bear && bear->GetIsAway(); }

void DinnerTable::Change()
{
    Save();
    UpdateState();
}

void DinnerTable::UpdateState()
{
    SetShown(doughResource, GetHasDough());
    SetShown(appleResource, GetHasApple());
    SetShown(rhubarbResource, GetHasRhubarb());
    SetShown(fish, GetHasFish());
    SetShown(pieUncooked, (GetHasUncookedPie() || GetHasUncookedFishPie()) && !(oven && oven->GetLoadedItem() == "uncooked_pie"));
    SetShown(pieCooked, GetCookedPie() > 0 || GetCookedFishPie() > 0);
    for (size_t i = 0; i < stewBowls.size(); ++i)
        SetShown(stewBowls[i], static_cast<int>(i) < GetStewBowls());
}

void DinnerTable::PieGivenToBear()
{
    save->fishPieCooked = 0;
    Change();
}

// ---- What is brought

void DinnerTable::HandleGive(Villager*, const std::string& item)
{
    DinnerTableSave& table = *save;
    const bool wantsFishPie = !HasFishPie() && !IsBearAway();
    if (item == "stew")
        table.stewBowls = 3;
    else if (item == dough && !table.hasDough && (!HasFruitPie() || (bear && bear->ActiveForChapter() && !HasFishPie())))
        table.hasDough = true;
    else if (item == apple && !HasFruitPie() && !table.hasApple)
        table.hasApple = true;
    else if (item == rhubarb && !HasFruitPie() && !table.hasRhubarb)
        table.hasRhubarb = true;
    else if (item == "cooked_pie" && !HasFruitPie())
    {
        table.pieCookedOnce = true;
        table.pieCooked = GameSettings::piePieces;
    }
    else if (item == "fish_pie" && wantsFishPie)
        table.fishPieCooked = GameSettings::piePieces;
    else if (item == "riverbassfish" && wantsFishPie)
        table.hasFish = true;
    else
        return;
    Change();
}

bool DinnerTable::MeetsCraftedObjectRequirement(Villager*, const std::string& item, std::string& message, bool defaultTrue)
{
    message.clear();
    if (HasFruitPie() || HasFishPie() || (oven && oven->GetResultItem() == "cooked_pie"))
        return defaultTrue;
    return (item == dough && !GetHasDough()) || (item == apple && !GetHasApple()) || (item == rhubarb && !GetHasRhubarb()) || defaultTrue;
}

// ---- Work

bool DinnerTable::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    constexpr int fishPieResearch = 4;
    failure.clear();
    if (GetStewBowls() > 0 || GetCookedPie() > 0)
        return true;
    const int others = VillagerInteractingCount() - VillagerIsInteractingWith(villager);
    if (villager && others > 0 && !villager->IsCarryingObjects())
    {
        failure = "eTooManyInteraction";
        villager->SetCurrentThought("eTooManyInteractionThe", villager->Identifier(), Identifier());
        return false;
    }
    if (villager && GetHasDough() && GetHasFish() && villager->SkillFarming() < GameSettings::masterSkillLevel)
        return Refuse(villager, failure, "farmingSkill", "eSayNotEnoughFarmingSkill");
    if (GetHasUncookedFishPie() && GameSave::GetResearchState(SkillType::farming) < fishPieResearch)
        return Refuse(villager, failure, "farmingTech", "eSayNotEnoughFarmingTech");
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

std::string DinnerTable::Eat(Villager* source, int DinnerTableSave::*food, const Lesson& lesson, const char* plan)
{
    *save.*food = std::max(*save.*food - 1, 0);
    if (source)
    {
        source->ModifySkill(SkillType::farming, lesson.farming);
        source->ModifySkill(SkillType::crafting, lesson.crafting);
        source->ModifySkill(SkillType::healing, lesson.healing);
        source->ModifySkill(SkillType::research, lesson.research);
    }
    Change();
    return plan;
}

std::string DinnerTable::DecidePlan(Villager* source, Refusal& refusal, bool)
{
    refusal = {};
    const auto brings = [source](const char* item) { return source && source->HasCarryingObject(item); };
    if (brings(dough) && !GetHasDough())
        return "dinnertable-dough";
    if (brings(apple) && !GetHasApple())
        return "dinnertable-apple";
    if (brings(rhubarb) && !GetHasRhubarb())
        return "dinnertable-rhubarb";
    if (source && source->IsCarryingObjects())
    {
        refusal = {"eSayHandsAreFull", "bad_action"};
        return {};
    }
    if (GetStewBowls() > 0)
    {
        if (GetStewBowls() == 1)
        {
            save->stewAllEaten = true;
            if (redStatue)
                redStatue->ActivatePartA();
        }
        return Eat(source, &DinnerTableSave::stewBowls, {3, 3, 3, 3}, "eatStew");
    }
    if (GetCookedPie() > 0)
        return Eat(source, &DinnerTableSave::pieCooked, {3, 3, 3, 3}, "eatPie");
    if (GetCookedFishPie() > 0 && IsBearAway())
        return Eat(source, &DinnerTableSave::fishPieCooked, {10, 5, 3, 3}, "eatPie");
    if (GetCookedFishPie() > 0)
    {
        SetShown(pieCooked, false);
        return "giveBearPie";
    }
    return DecideCooking(refusal);
}

std::string DinnerTable::DecideCooking(Refusal& refusal)
{
    if (GetHasUncookedPie() || GetHasUncookedFishPie())
    {
        servingFishPie = GetHasUncookedFishPie();
        if (!oven || !oven->GetFurnaceHot() || oven->GetFurnaceLoaded())
        {
            refusal = {"pieNeedsHotOven", "bad_action"};
            return {};
        }
        SetShown(pieUncooked, false);
        return "cookPie";
    }
    const int ingredients = GetHasDough() + GetHasApple() + GetHasRhubarb();
    if ((GetHasDough() && GetHasFish()) || ingredients == 3)
        return "makePie";
    refusal = {ingredients > 0 ? "eSayNotEnoughIngredients" : "tableFeedback", "bad_action"};
    return {};
}

void DinnerTable::InteractionAborted(InteractiveObject*)
{
    UpdateState();
    if (bear && GetCookedFishPie() > 0 && !IsBearAway())
        bear->UpdateState();
}

bool DinnerTable::AdvanceState(Villager* source)
{
    DinnerTableSave& table = *save;
    // The pie that the oven has taken leaves the table, whatever else lies ready there.
    if (source && source->IsDoingPlan("cookPie"))
        (servingFishPie ? table.fishPie : table.pieMade) = false;
    else if (!HasFruitPie() && table.hasDough && table.hasApple && table.hasRhubarb)
    {
        table.hasDough = table.hasApple = table.hasRhubarb = false;
        table.pieMade = true;
    }
    else if (!HasFishPie() && table.hasDough && table.hasFish)
    {
        table.hasDough = table.hasFish = false;
        table.fishPie = true;
    }
    else
        return true;
    Change();
    return true;
}
