/*
 * Collects ingredients for a fruit pie and a fish pie, has them mixed and sent to the oven, and
 * feeds villagers with what comes back and with stew. Deliveries go from Takings through IsWanted
 * to Add. Work is chosen by DecidePlan and done in AdvanceState, while pies that are carried away
 * are offered by Holds and struck off in HandleArrived. All of it rests on flags and counters in
 * the save, from which UpdateState derives what is shown.
 */
#include "nature/DinnerTable.h"

#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/OptionalParts.h"
#include "nature/CookingPot.h"
#include "nature/OvenSpot.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/NatureSaves.h"
#include "puzzles/QuestCreatures.h"
#include "puzzles/StatueBase.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/Taking.h"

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
// This and IsBearHere aren't opposites: without a bear, or before its chapter, both are false.
// Choose between them by what should happen then.
bool DinnerTable::IsBearAway() const { return bear && bear->GetIsAway(); }
bool DinnerTable::IsBearHere() const { return bear && bear->ActiveForChapter() && !bear->GetIsAway(); }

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
    // The save still counts a raw pie while somebody carries it, until HandleArrived, so the
    // carried one has to be hidden separately.
    SetShown(pieUncooked, (GetHasUncookedPie() || GetHasUncookedFishPie()) && Away("uncooked_pie") == 0);
    SetShown(pieCooked, GetCookedPie() > 0 || Keeps("fish_pie"));
    // Bowls beyond the objects set in the scene are still counted and eaten, but not shown.
    for (size_t i = 0; i < stewBowls.size(); ++i)
        SetShown(stewBowls[i], static_cast<int>(i) < GetStewBowls());
}

std::string DinnerTable::State() const
{
    static constexpr struct
    {
        std::string_view plan;
        const char* text;
    } works[] = {{"giveBearPie", "tableBearPie"}, {"cookPie", "tableRawPie"}, {"makePie", "tableAllForPie"}};
    Refusal refusal;
    // Asked without a villager, so the answer describes the table itself. With no plan, the reason
    // for the refusal becomes the text; eating ends up as "tableServed".
    const std::string plan = DecidePlan(nullptr, refusal);
    for (const auto& work : works)
        if (plan == work.plan)
            return work.text;
    // A pie for the people doesn't hide what the bear's still lacks.
    if (plan == "eatPie" && IsBearHere() && GetHasDough() != GetHasFish() && IsWanted(GetHasDough() ? "riverbassfish" : dough))
        return GetHasDough() ? "tableNeedsFish" : "tableNeedsDough";
    return plan.empty() ? refusal.reason : "tableServed";
}

// ---- What is brought, and taken away

std::span<const Taking> DinnerTable::Takings() const
{
    static constexpr Taking rows[] = {
        Takes<&DinnerTable::IsWanted, &DinnerTable::Add>(dough, "dinnertable-dough"),
        Takes<&DinnerTable::IsWanted, &DinnerTable::Add>("riverbassfish"),
        Takes<&DinnerTable::IsWanted, &DinnerTable::Add>(apple, "dinnertable-apple"),
        Takes<&DinnerTable::IsWanted, &DinnerTable::Add>(rhubarb, "dinnertable-rhubarb"),
        Takes<&DinnerTable::IsWanted, &DinnerTable::Add>(CookingPot::stew),
        Takes<&DinnerTable::IsWanted, &DinnerTable::Add>("cooked_pie"),
        Takes<&DinnerTable::IsWanted, &DinnerTable::Add>("fish_pie"),
    };
    return rows;
}

bool DinnerTable::Bakes(const char* pie) const { return oven && oven->GetResultItem() == pie; }

bool DinnerTable::IsWanted(const std::string& item) const
{
    // A pie counts from mixing until its last piece is eaten, the time in the oven included, so no
    // ingredients are gathered for a second one of its kind.
    const bool hasFruitPie = HasFruitPie() || Bakes("cooked_pie"), hasFishPie = HasFishPie() || Bakes("fish_pie");
    // Both pies need dough. With a fruit pie in the oven and no fish pie, dough is still wanted if
    // the bear is here, but not if it is away or absent.
    if (item == dough)
        return !GetHasDough() && (!hasFruitPie || (IsBearHere() && !hasFishPie));
    if (item == apple)
        return !GetHasApple() && !hasFruitPie;
    if (item == rhubarb)
        return !GetHasRhubarb() && !hasFruitPie;
    // Only a bear that is away stops this; fish is also taken when there is no bear yet.
    if (item == "riverbassfish")
        return !GetHasFish() && !hasFishPie && !IsBearAway();
    // A baked one has room beside one that isn't, or the full oven and the table would wait for each other.
    if (item == "cooked_pie")
        return GetCookedPie() == 0;
    if (item == "fish_pie")
        return GetCookedFishPie() == 0;
    // Stew is welcome however many bowls are left; anything unknown is turned down.
    return item == CookingPot::stew;
}

// The last branch takes whatever is left over for stew, so a new item in Takings needs its own
// branch here as well as in IsWanted. Stew adds to what is there: 2 bowls left become 5, while a
// pie sets its pieces to the full number.
void DinnerTable::Add(const std::string& item)
{
    if (item == dough)
        save->hasDough = true;
    else if (item == apple)
        save->hasApple = true;
    else if (item == rhubarb)
        save->hasRhubarb = true;
    else if (item == "riverbassfish")
        save->hasFish = true;
    else if (item == "fish_pie")
        save->fishPieCooked = GameSettings::piePieces;
    else if (item == "cooked_pie")
    {
        save->pieCookedOnce = true;
        save->pieCooked = GameSettings::piePieces;
    }
    else
        save->stewBowls += 3;
    Change();
}

int DinnerTable::Holds(const std::string& thing) const
{
    // The answer is 1 at most, even if a raw fruit pie and a raw fish pie are both here. Baked
    // fruit pie isn't offered, because it is eaten at the table.
    return thing == "uncooked_pie" ? GetHasUncookedPie() || GetHasUncookedFishPie() : thing == "fish_pie" && GetCookedFishPie() > 0;
}

void DinnerTable::HandleArrived(const std::string& thing)
{
    // The fish pie goes as a whole, whatever number of pieces is left. For raw pies the fish pie
    // comes first, which must agree with GetPieToCook, or the wrong flag would be cleared.
    if (thing == "fish_pie")
        save->fishPieCooked = 0;
    else
        // The one that the oven has asked for.
        (GetHasUncookedFishPie() ? save->fishPie : save->pieMade) = false;
    Save();
}

// ---- Work

bool DinnerTable::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    constexpr int fishPieResearch = 4;
    failure.clear();
    // Stew and fruit pie on the table are open to everyone: this return skips the tests for
    // crowding, skill and research below.
    if (GetStewBowls() > 0 || GetCookedPie() > 0)
        return true;
    // The villager may already be counted among those at the table, so it is subtracted: with 1
    // counted and that one being the villager, others is 0.
    const int others = VillagerInteractingCount() - VillagerIsInteractingWith(villager);
    // Mixing and carrying off is for one villager at a time. Full hands are exempt, so a delivery
    // isn't held up by the one at work.
    if (villager && others > 0 && !HasFullHands(villager))
    {
        failure = "eTooManyInteraction";
        Think(villager, "eTooManyInteractionThe", Identifier());
        return false;
    }
    if (villager && GetHasDough() && GetHasFish() && SkillOf(villager, SkillType::farming) < GameSettings::masterSkillLevel)
        return Refuse(villager, failure, "farmingSkill", "eSayNotEnoughFarmingSkill");
    if (GetHasUncookedFishPie() && GameSave::GetResearchState(SkillType::farming) < fishPieResearch)
        return Refuse(villager, failure, "farmingTech", "eSayNotEnoughFarmingTech");
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

// The member pointer names the counter to lower, so stew and both pies share this code. It stops
// at 0, and Change comes last to save and show the new count.
void DinnerTable::Eat(Villager* eater, int DinnerTableSave::*food, const Lesson& lesson)
{
    (*save).*food = std::max((*save).*food - 1, 0);
    Learn(eater, SkillType::farming, lesson.farming);
    Learn(eater, SkillType::crafting, lesson.crafting);
    Learn(eater, SkillType::healing, lesson.healing);
    Learn(eater, SkillType::research, lesson.research);
    Change();
}

void DinnerTable::EatStew(Villager* eater)
{
    if (GetStewBowls() == 0)
        return; // others were faster
    // Has to be tested before Eat lowers the count: 1 here means that this villager takes the last
    // bowl.
    if (GetStewBowls() == 1)
    {
        save->stewAllEaten = true;
        if (redStatue)
            redStatue->ActivatePartA();
    }
    Eat(eater, &DinnerTableSave::stewBowls, {3, 3, 3, 3});
}

void DinnerTable::EatPie(Villager* eater)
{
    // Fruit pie goes first. Fish pie teaches more: 10 farming and 5 crafting instead of 3 each.
    if (GetCookedPie() > 0)
        Eat(eater, &DinnerTableSave::pieCooked, {3, 3, 3, 3});
    else if (GetCookedFishPie() > 0)
        Eat(eater, &DinnerTableSave::fishPieCooked, {10, 5, 3, 3});
}

// The order is the priority: full hands rule out everything, then ready food comes before the
// bear's pie, and that before cooking. No plan means an empty string with the reason in refusal.
std::string DinnerTable::DecidePlan(const Villager* source, Refusal& refusal) const
{
    refusal = {};
    if (HasFullHands(source))
    {
        refusal = {"eSayHandsAreFull", "bad_action"};
        return {};
    }
    if (GetStewBowls() > 0)
        return "eatStew";
    // People get the fish pie only once the bear is away; until then it is kept for "giveBearPie".
    if (GetCookedPie() > 0 || (GetCookedFishPie() > 0 && IsBearAway()))
        return "eatPie";
    return Keeps("fish_pie") ? "giveBearPie" : DecideCooking(refusal);
}

std::string DinnerTable::DecideCooking(Refusal& refusal) const
{
    // A raw pie holds up further mixing: until the oven is hot and empty, the answer is to wait,
    // even if the next ingredients are complete.
    if (Keeps("uncooked_pie"))
    {
        if (oven && oven->GetFurnaceHot() && !oven->GetFurnaceLoaded())
            return "cookPie";
        refusal = {"pieNeedsHotOven", "clock"};
        return {};
    }
    // Each flag counts as 0 or 1. Dough and apple make 2, which isn't enough, whereas dough with
    // fish is complete by itself.
    const int ingredients = GetHasDough() + GetHasApple() + GetHasRhubarb();
    if ((GetHasDough() && GetHasFish()) || ingredients == 3)
        return "makePie";
    const std::string missing = WhatIsMissing();
    // The icon depends on how the text's key begins: "tablePieBakes" and "tablePieBaked" get the
    // clock, "tableFishWhileOven" doesn't. A renamed key can change the icon.
    refusal = {missing, missing.starts_with("tablePie") ? "clock" : "bad_action"}; // for the oven one only waits
    return {};
}

// Only what the table takes; what is in the oven comes before a second pie.
const char* DinnerTable::WhatIsMissing() const
{
    const bool isFruitPieInOven = Bakes("cooked_pie"), isFishPieInOven = Bakes("fish_pie");
    if (GetHasFish() && IsWanted(dough))
        return "tableNeedsDough";
    const bool awaitsFish = GetHasDough() && IsBearHere() && !isFishPieInOven;
    // Bakes is true only if oven is set, so it can be used here without another test.
    if (isFruitPieInOven || isFishPieInOven)
        return awaitsFish ? "tableFishWhileOven" : oven->GetTimeUntilReady() < 0 ? "tablePieBaked" : "tablePieBakes";
    return awaitsFish ? "tableNeedsFish" : GetHasDough() || GetHasApple() || GetHasRhubarb() ? "eSayNotEnoughIngredients" : "tableFeedback";
}

// Whoever isn't eating mixes at most one pie per call. If all four ingredients lie here and there
// is no fruit pie, that one is made and uses up the dough; the fish stays for a later pie. If
// nothing fits any more, the call changes nothing and still returns true.
bool DinnerTable::AdvanceState(Villager* source)
{
    if (IsDoing(source, "eatStew"))
        EatStew(source);
    else if (IsDoing(source, "eatPie"))
        EatPie(source);
    else if (!HasFruitPie() && save->hasDough && save->hasApple && save->hasRhubarb)
    {
        save->hasDough = save->hasApple = save->hasRhubarb = false;
        save->pieMade = true;
        Change();
    }
    else if (!HasFishPie() && save->hasDough && save->hasFish)
    {
        save->hasDough = save->hasFish = false;
        save->fishPie = true;
        Change();
    }
    return true;
}
