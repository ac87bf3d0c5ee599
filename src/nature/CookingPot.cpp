/*
 * Runs a pot of stew through its stages, which are kept as flags in the save: herbs, water,
 * mixing, a hot rock, cooking time and serving. Takings offers the ingredients, with Lacks
 * deciding whether one is wanted now and Add setting its flag; HandleMixed and HandleArrived move
 * the pot on and clear what has been used up. UpdateState derives the pictures from the flags, and
 * DecidePlan tells a villager to serve or what is still needed.
 */
#include "nature/CookingPot.h"

#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "nature/DinnerTable.h"
#include "nature/FoodPrepTable.h"
#include "persistence/NatureSaves.h"
#include "world/Taking.h"

REGISTER_COMPONENT(CookingPot);

namespace
{
constexpr const char* water = "water_resource";
constexpr const char* heatingRock = "heatingrock";
}

std::span<const Field> CookingPot::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(CookingPot, "foodPrepTable", foodPrepTable),
        FIELD(CookingPot, "dinnerTable", dinnerTable),
        FIELD(CookingPot, "boilingBubbles", boilingBubbles),
    };
    return fields;
}

std::span<const Reading> CookingPot::Readings()
{
    static constexpr Reading readings[] = {
        READING(CookingPot, "has water", GetHasWater),
        READING(CookingPot, "has soapyherb", GetHasSoapyHerb),
        READING(CookingPot, "has spicyherb", GetHasSpicyHerb),
        READING(CookingPot, "has sweetherb", GetHasSweetHerb),
        READING(CookingPot, "ready to mix", GetIsReadyToMix),
        READING(CookingPot, "has mixed", GetHasMixed),
        READING(CookingPot, "has heat", GetHasHeat),
        READING(CookingPot, "time until ready", GetTimeUntilReady),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

bool CookingPot::GetHasSoapyHerb() const { return save->hasSoapy; }
bool CookingPot::GetHasSpicyHerb() const { return save->hasSpicy; }
bool CookingPot::GetHasSweetHerb() const { return save->hasSweet; }
bool CookingPot::GetHasWater() const { return save->hasWater; }
bool CookingPot::GetHasMixed() const { return save->hasMixed; }
bool CookingPot::GetHasHeat() const { return save->hasHeat; }
bool CookingPot::GetIsReadyToMix() const { return HasAllHerbs() && GetHasWater() && !GetHasMixed(); }

// Counts from the moment the rock went in; without properties the cooking time is 0.
float CookingPot::GetTimeUntilReady() const
{
    return Growth{save->heatedAt, properties ? properties->rechargeTime : 0}.TimeLeft();
}

void CookingPot::Change()
{
    Save();
    UpdateState();
}

// The ingredients are used up and their flags cleared, so from here on hasMixed alone stands for
// the stew.
void CookingPot::HandleMixed()
{
    save->hasSoapy = save->hasSpicy = save->hasSweet = save->hasWater = false;
    save->hasMixed = true;
    Change();
}

// ---- Looks

void CookingPot::UpdateState()
{
    const bool isCooked = GetTimeUntilReady() <= 0;
    // Waiting for water with the herbs in, waiting for heat, and being cooked all draw attention.
    const bool isOfInterest = isCooked || HasAllHerbs() || GetHasMixed();
    if (isOfInterest && !isPointOfInterest)
        EnablePOI();
    else if (!isOfInterest)
        BecomeSight();
    SetShown(boilingBubbles, GetHasMixed() && GetHasHeat() && isCooked && !IsServed());
    // The first match wins, from the latest stage back to the earliest. Herbs without water still
    // show the empty pot, as no picture depends on them.
    if (mySprite)
        mySprite->sprite = IsServed()       ? "FirePit-Cooking Pot_Empty"
            : GetHasMixed() && GetHasHeat() ? "FirePit-Cooking Pot"
            : GetHasMixed()                 ? "FirePit-CookingPot_Stew_NoFire"
            : GetHasWater()                 ? "FirePit-CookingPot_Water"
                                            : "FirePit-Cooking-Pot_Empty";
    if (foodPrepTable)
        foodPrepTable->UpdateState();
}

// Cooking ends by the clock and not by a call, so the looks are checked again while the pot is
// hot.
void CookingPot::SubUpdate()
{
    if (GetHasHeat() && !IsServed())
        UpdateState();
}

std::string CookingPot::State() const
{
    const std::string why = Disabled ? DisabledThought() : WhyNoWork();
    return why.empty() ? "Soup_Done" : why;
}

// The time is reported for as long as heatedAt is set, which ends when HandleArrived clears it.
// Seconds are rounded to the nearest, so 89.6 is shown as 90.
void CookingPot::TouchStart(GameInputControl* handler)
{
    if (save->heatedAt.IsSet())
    {
        const float left = GetTimeUntilReady();
        Report(left > 0 ? Utils::Localize("Soup_ReadyIn", {Utils::SecondsToString(static_cast<int>(std::nearbyint(left)))}) : Utils::Localize("Soup_Done"));
    }
    InteractiveObject::TouchStart(handler);
}

// ---- Work

namespace
{
// Whatever isn't listed falls through to the heat flag, so a new ingredient needs a case here as
// well as a row in Takings, or adding it would count as heating the pot.
bool CookingPotSave::*PartFor(const std::string& item)
{
    return item == "soapyherb" ? &CookingPotSave::hasSoapy
        : item == "spicyherb"  ? &CookingPotSave::hasSpicy
        : item == "sweetherb"  ? &CookingPotSave::hasSweet
        : item == water        ? &CookingPotSave::hasWater
                               : &CookingPotSave::hasHeat;
}
}

std::span<const Taking> CookingPot::Takings() const
{
    static constexpr Taking rows[] = {
        Takes<&CookingPot::Lacks, &CookingPot::Add>("soapyherb"),
        Takes<&CookingPot::Lacks, &CookingPot::Add>("spicyherb"),
        Takes<&CookingPot::Lacks, &CookingPot::Add>("sweetherb"),
        Takes<&CookingPot::Lacks, &CookingPot::Add>(water, "cookingpotWater"),
        Takes<&CookingPot::Lacks, &CookingPot::Add>(heatingRock),
    };
    return rows;
}

// Herbs may come in any order, since it is their time whatever else is in. A thing whose flag is
// set is no longer lacking: the rock is wanted once the stew is mixed, and not again after Add.
bool CookingPot::Lacks(const std::string& item) const
{
    // Water comes last, and heat when all is mixed.
    const bool isTime = item == water ? HasAllHerbs() : item != heatingRock || GetHasMixed();
    return isTime && !((*save).*PartFor(item));
}

void CookingPot::Add(const std::string& item)
{
    (*save).*PartFor(item) = true;
    // The start time must be in place before Change, which saves it and works out the looks from
    // it.
    if (item == heatingRock)
        save->heatedAt = GameSystem::GetVillageDateTime();
    Change();
}

// Yields 1 for finished stew and 0 for everything else; the heat flag is asked too, so that an
// unheated pot doesn't count.
int CookingPot::Holds(const std::string& thing) const { return thing == stew && GetHasHeat() && GetTimeUntilReady() <= 0; }

// With the herb and water flags already cleared by HandleMixed, this brings the pot back to its
// first stage.
void CookingPot::HandleArrived(const std::string&)
{
    save->hasHeat = save->hasMixed = false;
    save->heatedAt = {};
    Save();
}

// An empty plan means there is nothing to do, and the refusal then says why. It is reset first so
// that no old reason remains beside a plan.
std::string CookingPot::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    if (Keeps(stew))
        return "cookingpotServe";
    if (GetHasHeat())
        refusal = IsServed() ? Refusal{"eTooManyInteractionThe", "bad_action"} : Refusal{"cookingpotStewNotReady", "clock"};
    else if (GetHasMixed())
        refusal = {"cookingpotNeedHeat", "bad_action"};
    else
        refusal = {GetHasWater() ? "cookingpotNeedMix" : HasAllHerbs() ? "cookingpotNeedOnlyWater" : "cookingpotNeedWater", "bad_action"};
    return {};
}
