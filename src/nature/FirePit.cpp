#include "nature/FirePit.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameSystem.h"
#include "nature/CookingPot.h"
#include "persistence/GameSave.h"
#include "persistence/NatureSaves.h"
#include "puzzles/StatueBase.h"
#include "villagers/Villager.h"

REGISTER_COMPONENT(FirePit);
REGISTER_COMPONENT(RockPile);
REGISTER_COMPONENT(HeatingRock);

namespace
{
constexpr const char* water = "water_resource";
constexpr double hoursToDiamond = 65;
}

std::span<const Field> FirePit::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(ResourceGeneratingSpot),
        FIELD(FirePit, "fireEffect", fireEffect),
        FIELD(FirePit, "diamond", diamond),
        FIELD(FirePit, "heatingRock", heatingRock),
        FIELD(FirePit, "blueStatueBase", blueStatueBase),
    };
    return fields;
}

std::span<const Reading> FirePit::Readings()
{
    static constexpr Reading readings[] = {
        READING(FirePit, "has husk", GetHasHusk),
        READING(FirePit, "has wood", GetHasWood),
        READING(FirePit, "started", GetStarted),
        READING(FirePit, "is heating", GetIsHeating),
    };
    return readings;
}

void FirePit::LoadInteractiveObjectSave(const std::string& id)
{
    saveRef = LoadSourceRecord<FirePitSave>(id);
    if (saveRef->started && !saveRef->startedTime.IsSet())
        saveRef->startedTime = GameSave::VillageStartedDate().date;
    SetZ(0);
    StopHeating();
    UpdateState();
}

bool FirePit::GetHasHusk() const { return saveRef && saveRef->hasHusk; }
bool FirePit::GetHasWood() const { return saveRef && saveRef->hasWood; }
bool FirePit::GetStarted() const { return saveRef && saveRef->started; }

bool FirePit::HasBurntLongEnough() const
{
    return saveRef && saveRef->startedTime.IsSet() && (GameSystem::GetGameDateTime() - saveRef->startedTime).TotalHours() >= hoursToDiamond;
}

void FirePit::UpdateState()
{
    SetShown(fireEffect, GetStarted());
    SetShown(diamond, saveRef && saveRef->hasDiamond && !carryingDiamond);
    if (mySprite)
        mySprite->sprite = fmt::format("FirePit-FirePit_{}", GetHasHusk() + 2 * GetHasWood());
}

void FirePit::Change()
{
    Save();
    UpdateState();
}

void FirePit::Extinguish()
{
    if (!saveRef)
        return;
    saveRef->started = false;
    Change();
}

void FirePit::StopHeating()
{
    isHeatingRock = false;
    SetShown(heatingRock, false);
}

// ---- The diamond

bool FirePit::IsDiamondReady() const
{
    if (!saveRef || !blueStatueBase || blueStatueBase->GetPartB() || !blueStatueBase->GetRevealed())
        return false;
    return (saveRef->started || saveRef->hasDiamond) && HasBurntLongEnough();
}

void FirePit::HandleDiamondGiven()
{
    if (!saveRef || !saveRef->hasDiamond)
        return;
    saveRef->hasDiamond = carryingDiamond = false;
    Change();
}

bool FirePit::MeetsCraftedObjectRequirement(Villager*, const std::string& item, std::string& message, bool defaultTrue)
{
    message.clear();
    const bool waits = blueStatueBase && blueStatueBase->GetRevealed() && !blueStatueBase->GetPartB();
    return item == water && waits && GetStarted() && HasBurntLongEnough() ? true : defaultTrue;
}

bool FirePit::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    failure.clear();
    return (villager && villager->HasCarryingObject(water)) || InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

// ---- Work

void FirePit::HandleGive(Villager* source, const std::string& item)
{
    if (!saveRef)
        return;
    if (item == "coldrock")
        return HeatRock(source);
    if (item == "coconuthusk")
    {
        saveRef->hasHusk = true;
        GameSave::TriggerOnce("FirePit-Husk");
    }
    else if (item == "drywood")
    {
        saveRef->hasWood = true;
        GameSave::TriggerOnce("FirePit-DryWood");
        if (saveRef->started)
        {
            MakeAvailable();
            Generate();
        }
    }
    else if (item == water)
    {
        saveRef->started = false;
        saveRef->hasDiamond = true;
    }
    Change();
}

void FirePit::HeatRock(Villager* source)
{
    if (GetStarted() && !isHeatingRock)
    {
        isHeatingRock = true;
        SetShown(heatingRock, true);
        return;
    }
    ShowRefusal(source, "bad_action", "eNeedFire");
}

std::string FirePit::DecidePlan(Villager* source, Refusal& refusal, bool)
{
    refusal = {};
    if (source && source->HasCarryingObject(water) && blueStatueBase && !blueStatueBase->GetPartB())
        return "firePitExtinguish";
    if (!GetStarted() && diamond && diamond->IsActiveSelf())
        return "firepitDiamond";
    if (!GetStarted() && GetHasHusk() && GetHasWood())
        return "firepitStart";
    if (!GetHasHusk())
        refusal = {"firePitNoHusk", "confused"};
    else if (!GetHasWood())
        refusal = {"firePitNoWood", "confused"};
    return {};
}

bool FirePit::AdvanceState(Villager* source)
{
    if (!GetHasHusk() || !GetHasWood())
        return true;
    if (isHeatingRock)
        StopHeating();
    else if (saveRef->hasDiamond && source && source->IsDoingPlan("firepitDiamond"))
    {
        carryingDiamond = true;
        UpdateState();
    }
    else if (!GetStarted())
        Light();
    return true;
}

void FirePit::Light()
{
    if (!saveRef->startedTime.IsSet())
        saveRef->startedTime = GameSystem::GetGameDateTime();
    saveRef->hasDiamond = false;
    saveRef->started = true;
    GameSave::TriggerOnce("FirePit-Fire");
    Change();
}

void FirePit::InteractionAborted(InteractiveObject* other)
{
    StopHeating();
    const Villager* villager = dynamic_cast<Villager*>(other);
    if (!villager || !villager->HasCarryingObject("diamond"))
        return;
    carryingDiamond = false;
    UpdateState();
}

// ---- Stones

std::span<const Field> RockPile::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(RockPile, "firePit", firePit),
        FIELD(RockPile, "cookingPot", cookingPot),
    };
    return fields;
}

std::string RockPile::DecidePlan(Villager*, Refusal& refusal, bool)
{
    refusal = {};
    if (firePit && firePit->GetStarted())
        return cookingPot && cookingPot->GetHasMixed() && !cookingPot->GetHasHeat() ? "heatingrockPot" : "heatingrockOven";
    refusal = {"rockpileNoFire", "bad_action"};
    return {};
}

void RockPile::InteractionAborted(InteractiveObject*)
{
    if (firePit)
        firePit->StopHeating();
}
