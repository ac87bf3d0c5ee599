/*
 * Keeps a fire's husk, wood, burning state, first lighting and diamond in the save and draws the
 * pit from them. What villagers bring goes through IsWanted() and then Add(), while DecidePlan()
 * and AdvanceState() lead from a filled pit to a burning one. A stone being heated is remembered
 * in memory alone, so loading ends the heating. The rock pile at the end holds no state: it picks
 * a plan by looking at the fire and the cooking pot, and hands an abort on to the fire.
 */
#include "nature/FirePit.h"

#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameSystem.h"
#include "nature/CookingPot.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/NatureSaves.h"
#include "puzzles/StatueBase.h"
#include "villagers/People.h"
#include "world/Taking.h"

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

void FirePit::OnSaveLoaded()
{
    ResourceGeneratingSpot::OnSaveLoaded();
    // A fire is told by the game's clock, which agreed with the village's when that was founded.
    if (save->started && !save->startedTime.IsSet())
        save->startedTime = {GameSave::VillageStartedDate().date}; // when both clocks still told the same
    SetZ(0);
    StopHeating();
    UpdateState();
}

bool FirePit::GetHasHusk() const { return save->hasHusk; }
bool FirePit::GetHasWood() const { return save->hasWood; }
bool FirePit::GetStarted() const { return save->started; }
bool FirePit::HasDiamond() const { return save->hasDiamond; }

// Counts from the first lighting, not the latest: Light() keeps a time that is already set and
// Extinguish() leaves it alone. Lit at hour 0, put out at hour 10 and lit again at hour 60, the
// fire has burnt long enough at hour 65.
bool FirePit::HasBurntLongEnough() const
{
    return save->startedTime.IsSet() && (GameSystem::GetGameDateTime() - save->startedTime).TotalHours() >= hoursToDiamond;
}

void FirePit::UpdateState()
{
    SetShown(fireEffect, GetStarted());
    SetShown(diamond, Keeps("diamond"));
    // The picture's number is 0 for an empty pit, 1 with husk, 2 with wood and 3 with both.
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
    // Husk, wood and the time of the first lighting stay. Unlike water in Add(), this lays no
    // diamond.
    save->started = false;
    Change();
}

void FirePit::StopHeating()
{
    isHeatingRock = false;
    SetShown(heatingRock, false);
}

// The first match wins: a diamond hides the wish for water, and that hides the plainer states.
std::string FirePit::State() const
{
    if (Keeps("diamond"))
        return "firepitDiamondObs";
    if (IsWanted(water))
        return "firepitGleams";
    const std::string why = WhyNoWork();
    return !why.empty() ? why : GetStarted() ? "firepitBurningObs" : "firepitReadyObs";
}

// ---- The diamond

bool FirePit::IsDiamondReady() const
{
    if (!blueStatueBase || blueStatueBase->GetPartB() || !blueStatueBase->GetRevealed())
        return false;
    // Water clears started and sets hasDiamond in one step, so either has to count here. With
    // started alone the answer would turn false as soon as the fire is out.
    return (save->started || save->hasDiamond) && HasBurntLongEnough();
}

// ---- Work

std::span<const Taking> FirePit::Takings() const
{
    // The rows share one pair of methods that tell items apart by name. A new row without its own
    // branch in Add() would end up in the last one, which puts the fire out.
    static constexpr Taking rows[] = {
        Takes<&FirePit::IsWanted, &FirePit::Add>("coldrock"),
        Takes<&FirePit::IsWanted, &FirePit::Add>("coconuthusk"),
        Takes<&FirePit::IsWanted, &FirePit::Add>("drywood"),
        Takes<&FirePit::IsWanted, &FirePit::Add>(water, "firePitExtinguish"),
    };
    return rows;
}

bool FirePit::IsWanted(const std::string& item) const
{
    if (item == "coldrock")
        return GetStarted() && !isHeatingRock;
    // Nobody puts the fire out without a reason.
    const bool waits = blueStatueBase && blueStatueBase->GetRevealed() && !blueStatueBase->GetPartB();
    // Husk and dry wood are welcome even when the pit has them already. Water is wanted only while
    // a revealed base lacks its part B and the fire burns and has reached its 65 hours.
    return item != water || (waits && GetStarted() && HasBurntLongEnough());
}

void FirePit::Add(const std::string& item, Villager* giver)
{
    if (item == "coldrock")
    {
        // Nothing about the stone is saved, so this branch returns before Change().
        isHeatingRock = true;
        m_heater = RefTo(giver);
        SetShown(heatingRock, true);
        return;
    }
    if (item == "coconuthusk")
    {
        save->hasHusk = true;
        GameSave::TriggerOnce("FirePit-Husk");
    }
    else if (item == "drywood")
    {
        save->hasWood = true;
        GameSave::TriggerOnce("FirePit-DryWood");
        // Wood on a burning fire also generates at once; on a cold pit it is merely stored.
        if (save->started)
        {
            MakeAvailable();
            Generate();
        }
    }
    else
    {
        save->started = false;
        save->hasDiamond = true;
    }
    Change();
}

void FirePit::HandleArrived(const std::string&)
{
    // Until this call Holds() goes on counting the diamond.
    save->hasDiamond = false;
    Save();
}

std::string FirePit::DecidePlan(const Villager*, Refusal& refusal) const
{
    // A pit that already burns with both husk and wood gets neither a plan nor a refusal. When
    // both are missing, the husk is named first.
    refusal = {};
    if (Keeps("diamond"))
        return "firepitDiamond";
    if (!GetStarted() && GetHasHusk() && GetHasWood())
        return "firepitStart";
    if (!GetHasHusk())
        refusal = {"firePitNoHusk", "confused"};
    else if (!GetHasWood())
        refusal = {"firePitNoWood", "confused"};
    return {};
}

bool FirePit::AdvanceState(Villager*)
{
    if (!GetHasHusk() || !GetHasWood())
        return true;
    // A stone goes first: the fire had to burn when it was taken in, so this step ends the heating
    // and leaves the fire as it is.
    if (isHeatingRock)
        StopHeating();
    else if (!GetStarted())
        Light();
    return true;
}

void FirePit::Light()
{
    if (!save->startedTime.IsSet())
        save->startedTime = GameSystem::GetGameDateTime();
    save->started = true;
    GameSave::TriggerOnce("FirePit-Fire");
    Change();
}

void FirePit::InteractionAborted(InteractiveObject* other)
{
    // Others come and go while somebody's stone lies in the fire.
    if (!m_heater || AsVillager(other) == m_heater)
        StopHeating();
}

const char* FirePit::WhyNotTaken(const std::string& item) const { return item == "coldrock" ? "eNeedFire" : InteractiveObject::WhyNotTaken(item); }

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

std::string RockPile::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    // The soup comes first, but only while the pot is mixed and still cold. Without a pot the
    // stone goes to the oven.
    if (firePit && firePit->GetStarted())
        return cookingPot && cookingPot->GetHasMixed() && !cookingPot->GetHasHeat() ? "heatingrockPot" : "heatingrockOven";
    refusal = {"rockpileNoFire", "bad_action"};
    return {};
}

void RockPile::InteractionAborted(InteractiveObject* other)
{
    if (firePit)
        firePit->InteractionAborted(other);
}
