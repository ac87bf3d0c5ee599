#include "nature/CookingPot.h"

#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "nature/DinnerTable.h"
#include "nature/FoodPrepTable.h"
#include "persistence/NatureSaves.h"
#include "villagers/Villager.h"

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

float CookingPot::GetTimeUntilReady() const
{
    return Growth{save->heatedAt, properties ? properties->rechargeTime : 0}.TimeLeft();
}

void CookingPot::Change()
{
    Save();
    UpdateState();
}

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
    const bool isOfInterest = isCooked || HasAllHerbs() || GetHasMixed();
    if (isOfInterest && !isPointOfInterest)
        EnablePOI();
    else if (!isOfInterest)
        DisablePointOfInterest(false);
    SetShown(boilingBubbles, GetHasMixed() && GetHasHeat() && isCooked && !serving);
    if (mySprite)
        mySprite->sprite = serving   ? "FirePit-Cooking Pot_Empty"
            : GetHasMixed() && GetHasHeat() ? "FirePit-Cooking Pot"
            : GetHasMixed()                 ? "FirePit-CookingPot_Stew_NoFire"
            : GetHasWater()                 ? "FirePit-CookingPot_Water"
                                            : "FirePit-Cooking-Pot_Empty";
    if (foodPrepTable)
        foodPrepTable->UpdateState();
}

void CookingPot::SubUpdate()
{
    if (GetHasHeat() && !serving)
        UpdateState();
}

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

void CookingPot::HandleGive(Villager* source, const std::string& item)
{
    const struct
    {
        const char* item;
        bool CookingPotSave::*flag;
        bool isWanted;
    } gifts[] = {
        {"soapyherb", &CookingPotSave::hasSoapy, !GetHasSoapyHerb()},
        {"spicyherb", &CookingPotSave::hasSpicy, !GetHasSpicyHerb()},
        {"sweetherb", &CookingPotSave::hasSweet, !GetHasSweetHerb()},
        {water, &CookingPotSave::hasWater, HasAllHerbs() && !GetHasWater()},
        {heatingRock, &CookingPotSave::hasHeat, GetHasMixed() && !GetHasHeat()},
    };
    for (const auto& gift : gifts)
    {
        if (item != gift.item)
            continue;
        if (gift.isWanted)
        {
            *save.*gift.flag = true;
            if (item == heatingRock)
                save->heatedAt = GameSystem::GetVillageDateTime();
            Change();
        }
        else if (source)
        {
            source->SetIdlePlan("confused", true);
            source->ShowBubble("bad_action");
        }
    }
}

std::string CookingPot::DecidePlan(Villager* source, Refusal& refusal, bool fromHut)
{
    refusal = {};
    if (fromHut)
        return source && source->HasCarryingObject(water) && !GetHasWater() ? "cookingpotWater" : "";
    if (GetHasHeat() && GetTimeUntilReady() > 0)
        refusal = {"cookingpotStewNotReady", "clock"};
    else if (GetHasHeat())
        return "cookingpotServe";
    else if (GetHasMixed())
        refusal = {"cookingpotNeedHeat", "bad_action"};
    else
        refusal = {GetHasWater() ? "cookingpotNeedMix" : "cookingpotNeedWater", "bad_action"};
    return {};
}

void CookingPot::InteractionAborted(InteractiveObject*)
{
    serving = false;
    UpdateState();
}

bool CookingPot::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    failure.clear();
    const bool brings = villager
        && ((villager->HasCarryingObject(water) && !GetHasWater()) || (villager->HasCarryingObject(heatingRock) && GetHasMixed() && !GetHasHeat()));
    return brings || InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

bool CookingPot::MeetsCraftedObjectRequirement(Villager*, const std::string& item, std::string& message, bool)
{
    message.clear();
    return item == water && HasAllHerbs() && !GetHasWater();
}

bool CookingPot::AdvanceState(Villager* source)
{
    if (GetTimeUntilReady() > 0)
        return true;
    if (!std::exchange(serving, true))
    {
        UpdateState();
        return true;
    }
    if (dinnerTable)
        dinnerTable->HandleGive(source, "stew");
    serving = save->hasHeat = save->hasMixed = false;
    save->heatedAt = {};
    Change();
    return true;
}
