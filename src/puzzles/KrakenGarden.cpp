/*
 * Leads the garden from a heap of rocks to full bloom, in steps kept in the save records of the
 * debris, the garden and its pots. The garden's base can't be built until the debris has no rocks
 * left; then it takes grass, fertilizer and water in that order. Each pot waits for the base and
 * climbs one GardenPotState per item. Watering starts a timed growth, which SubUpdate follows
 * until it is done. Garden and pots are tied both ways: pots ask for the base, and the garden
 * becomes a sight only when it has bloomed and no pot is missing.
 */
#include "puzzles/KrakenGarden.h"

#include "data/GameSettings.h"
#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/Utils.h"
#include "villagers/People.h"
#include "villagers/PeopleAtWork.h"
#include "world/Taking.h"

REGISTER_COMPONENT(KrakenDebris);
REGISTER_COMPONENT(KrakenGarden);
REGISTER_COMPONENT(KrakenGardenPot);

namespace
{
// Shared by the Takings rows and by the tests that compare item names, so that a row and its test
// can't drift apart.
constexpr const char *grass = "grass_resource", *clayPot = "claypot_resource", *soilForPots = "plantingsoil_resource";
constexpr const char *fertilizer = "fertilizer_resource", *water = "water_resource";

// What each step of a pot takes; its flower comes after the soil.
const char* NextItem(GardenPotState state)
{
    // The default covers PlantingSoil, whose flower depends on the pot and is handled by IsNext,
    // and Watered, after which nothing more is taken.
    switch (state)
    {
    case GardenPotState::Empty: return clayPot;
    case GardenPotState::ClayPot: return soilForPots;
    case GardenPotState::FlowerPlanted: return fertilizer;
    case GardenPotState::Fertilized: return water;
    default: return "";
    }
}

const char* MissingFlower(std::string_view pot)
{
    return pot == "rosepot"     ? "krakengardenNeedsRose"
        : pot == "lotuspot"     ? "krakengardenNeedsLotus"
        : pot == "tigerlilypot" ? "krakengardenNeedsTigerLily"
                                : "krakengardenNeedsBlackOrchid";
}

std::string BloomsIn(const Growth& growth) { return Utils::Localize("krakengardenTime", {Utils::SecondsToString(static_cast<int>(growth.TimeLeft()))}); }

// Without properties the growth gets the longest float as its duration, so in practice it doesn't
// finish.
Growth GrowthOf(const InteractiveObject& object, GameTime wateredAt)
{
    return {wateredAt, object.properties ? object.properties->rechargeTime : std::numeric_limits<float>::max()};
}
}

// ---- Rocks

std::span<const Reading> KrakenDebris::Readings()
{
    static constexpr Reading readings[] = {
        READING(KrakenDebris, "rocks used", GetRocksUsed),
        READING(KrakenDebris, "rocks left", GetRocksLeft),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void KrakenDebris::OnSaveLoaded()
{
    UpdateState();
}

int KrakenDebris::GetRocksUsed() const { return save->rocksUsed; }
// Without properties one rock counts as left, which keeps the garden waiting. With a starting
// count of 10, 3 used leave 7, and 12 used leave 0 rather than -2.
int KrakenDebris::GetRocksLeft() const { return properties ? std::max(0, properties->startingCount - save->rocksUsed) : 1; }

void KrakenDebris::UpdateState()
{
    if (!properties)
        return;
    // The displayed count and the real one are tested apart. If the display is at 0 while rocks
    // are left, the heap looks empty and can't be used, but it becomes a sight only when the real
    // count is 0.
    const bool isLeft = GetRocksLeftDisplay() > 0;
    if (mySprite)
        mySprite->sprite = isLeft ? "debris_full" : "debris_depleted";
    if (GetRocksLeft() == 0)
        BecomeSight();
    else
        SetUsable(isLeft);
}

std::string KrakenDebris::ObserveMessage() { return GetRocksLeft() > 0 ? InteractiveObject::ObserveMessage() : "krakendebrisGone"; }
std::string KrakenDebris::Introduction() const { return GetRocksLeft() > 0 ? InteractiveObject::Introduction() : Utils::Localize("krakendebrisGone"); }

void KrakenDebris::HandleArrived(const std::string&)
{
    ++save->rocksUsed;
    Save();
}

// ---- The garden

std::span<const Field> KrakenGarden::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(KrakenGarden, "krakenDebris", krakenDebris),
        FIELD(KrakenGarden, "rosePot", rosePot),
        FIELD(KrakenGarden, "lotusPot", lotusPot),
        FIELD(KrakenGarden, "tigerLilyPot", tigerLilyPot),
        FIELD(KrakenGarden, "blackOrchidPot", blackOrchidPot),
    };
    return fields;
}

std::span<const Reading> KrakenGarden::Readings()
{
    static constexpr Reading readings[] = {
        READING(KrakenGarden, "basebuilt", BaseBuilt),
        READING(KrakenGarden, "has grass", HasGrass),
        READING(KrakenGarden, "has rose", HasRose),
        READING(KrakenGarden, "has tigerlily", HasTigerLily),
        READING(KrakenGarden, "has lotus", HasLotus),
        READING(KrakenGarden, "has blackorchid", HasBlackOrchid),
        READING(KrakenGarden, "claypots", GetClayPotsPlaced),
        READING(KrakenGarden, "plantingsoil", GetPlantingSoilCount),
        READING(KrakenGarden, "fertilizer", GetFertilizerPlaced),
        READING(KrakenGarden, "water", GetWaterPlaced),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void KrakenGarden::OnSaveLoaded()
{
    UpdateState();
    SetZ(0);
}

bool KrakenGarden::BaseBuilt() const { return save->baseBuilt; }
bool KrakenGarden::HasGrass() const { return save->hasGrass; }
bool KrakenGarden::HasFertilizer() const { return save->hasFertilizer; }
bool KrakenGarden::HasWater() const { return save->hasWater; }
Growth KrakenGarden::Growing() const { return GrowthOf(*this, save->wateredAt); }

// Relies on the order of GardenPotState: everything after PlantingSoil has its flower in. The
// index isn't checked, so it must lie within Pots().
bool KrakenGarden::IsPlanted(size_t pot) const { return Pots()[pot] && Pots()[pot]->GetPotState() > GardenPotState::PlantingSoil; }

int KrakenGarden::GetPotStateCount(GardenPotState state) const
{
    // Counts pots that have reached the state or gone past it. A fertilized pot therefore also
    // counts for ClayPot and PlantingSoil, but not for Watered.
    return static_cast<int>(std::ranges::count_if(Pots(), [state](const KrakenGardenPot* pot) { return pot && pot->GetPotState() >= state; }));
}

void KrakenGarden::UpdateState()
{
    const bool hasGrown = Growing().IsDone();
    if (mySprite)
        mySprite->sprite = hasGrown ? "KrakenGarden_Flowers" : BaseBuilt() ? "KrakenGarden_base" : "KrakenGarden_Grass";
    // Until then it tells of the pots around it.
    if (hasGrown && PotsMissing() == 0)
        BecomeSight();
}

void KrakenGarden::SubUpdate()
{
    // The exchange has to stand first in the condition below, because it must store the new value
    // on every poll. With the two sides swapped, a growing garden would skip it, and the last
    // update after the end, which brings the flowers, would be missed.
    const bool isGrowing = Growing().HasBegun() && !Growing().IsDone();
    // Once more when it has just ended.
    if (std::exchange(m_wasGrowing, isGrowing) || isGrowing)
        UpdateState();
}

std::string KrakenGarden::State() const
{
    // Names the first obstacle in the order they must be cleared: rocks, base, then grass,
    // fertilizer and water. Missing pots come up only when the garden itself has everything.
    if (krakenDebris && krakenDebris->GetRocksLeft() > 0)
        return "krakengardenWaitForDebris";
    if (!BaseBuilt())
        return "krakengardenObs";
    if (HasGrass() && HasFertilizer() && HasWater())
        return PotsMissing() > 0 ? "krakengardenNeedPots" : "krakengardenTouched";
    return !HasGrass() ? "krakengardenNeedGrass" : !HasFertilizer() ? "krakengardenNeedFertilizer" : "krakengardenNeedWater";
}

std::string KrakenGarden::Introduction() const
{
    const Growth growth = Growing();
    // While it grows, the time left replaces the usual text. Missing pots are added around either
    // text once growth has begun, even after it has ended.
    const std::string told = growth.HasBegun() && !growth.IsDone() ? BloomsIn(growth) : InteractiveObject::Introduction();
    const bool asksForPots = growth.HasBegun() && PotsMissing() > 0;
    return asksForPots ? Utils::Localize("krakengardenPotsMissing", {told, std::to_string(PotsMissing())}) : told;
}

// ---- What it wants

std::string KrakenGarden::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    return BaseBuilt() ? "krakengardenMaintain" : "krakengardenBuild";
}

std::span<const Taking> KrakenGarden::Takings() const
{
    static constexpr Taking rows[] = {
        Takes<&KrakenGarden::IsWanted, &KrakenGarden::Add>(grass, "krakenGardenPlant"),
        Takes<&KrakenGarden::IsWanted, &KrakenGarden::Add>(fertilizer, "krakenGardenPour"),
        Takes<&KrakenGarden::IsWanted, &KrakenGarden::Add>(water, "krakenGardenPour"),
    };
    return rows;
}

bool KrakenGarden::IsWanted(const std::string& item) const
{
    if (!BaseBuilt())
        return false;
    // Each item waits for the one before it, so just one of the three is wanted at a time. The
    // last branch stands for water without testing the name, so a new row in Takings needs a
    // branch here and in Add.
    return item == grass ? !HasGrass() : item == fertilizer ? HasGrass() && !HasFertilizer() : HasFertilizer() && !HasWater();
}

// Picks the flag for the item and sets it. Water also stamps the time from which Growing counts,
// and that stamp must be in the record before Save.
void KrakenGarden::Add(const std::string& item)
{
    (item == grass ? save->hasGrass : item == fertilizer ? save->hasFertilizer : save->hasWater) = true;
    if (item == water)
        save->wateredAt = GameSystem::GetGameDateTime();
    Save();
    UpdateState();
}

// ---- Its base

bool KrakenGarden::Welcomes(Villager* villager)
{
    // Refuse needs somewhere to put its reason, but here only the answer matters. Once the base
    // stands the result is false, so InteractWithObject sends nobody any more.
    std::string failure;
    if (krakenDebris && krakenDebris->GetRocksLeft() > 0)
        return Refuse(villager, failure, "rocksLeft", "krakengardenWaitForDebris");
    return !BaseBuilt() && InteractiveObject::Welcomes(villager);
}

bool KrakenGarden::InteractWithObject(Vector3, InteractiveObject* other, bool userInteraction)
{
    Villager* villager = AsVillager(other);
    return villager && Welcomes(villager) && SendTo(villager, this, {.byPlayer = userInteraction});
}

bool KrakenGarden::AdvanceState(Villager*)
{
    // Checked again on the spot: with rocks left, the work ends without a base.
    if (krakenDebris && krakenDebris->GetRocksLeft() > 0)
        return true;
    save->baseBuilt = true;
    UpdateState();
    Save();
    return true;
}

// ---- Pots

std::span<const Field> KrakenGardenPot::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(KrakenGardenPot, "krakenGarden", krakenGarden),
        FIELD(KrakenGardenPot, "pot", pot),
        FIELD(KrakenGardenPot, "soil", soil),
        FIELD(KrakenGardenPot, "flower", flower),
    };
    return fields;
}

void KrakenGardenPot::OnSaveLoaded()
{
    UpdateState();
}

Growth KrakenGardenPot::Growing() const { return GrowthOf(*this, save->wateredAt); }

void KrakenGardenPot::UpdateState()
{
    // Pot and soil stay visible from their step on, but the flower appears only after watering.
    // Its scale follows the growth's share on all axes, so a quarter of the time gives a quarter
    // of the size.
    const bool isWatered = GetPotState() == GardenPotState::Watered;
    SetShown(pot, GetPotState() >= GardenPotState::ClayPot);
    SetShown(soil, GetPotState() >= GardenPotState::PlantingSoil);
    SetShown(flower, isWatered);
    if (!isWatered)
        return;
    const Growth growth = Growing();
    if (flower)
        flower->SetLocalScale({growth.Share(), growth.Share(), growth.Share()});
    if (growth.IsDone())
        BecomeSight();
}

void KrakenGardenPot::SubUpdate()
{
    const bool isGrowing = Growing().HasBegun() && !Growing().IsDone();
    if (std::exchange(m_wasGrowing, isGrowing) || isGrowing)
        UpdateState();
}

std::string KrakenGardenPot::Introduction() const
{
    const Growth growth = Growing();
    return growth.HasBegun() && !growth.IsDone() ? BloomsIn(growth) : InteractiveObject::Introduction();
}

// What somebody who comes here without anything learns.
const char* KrakenGardenPot::Missing() const
{
    // The base comes before the pot's own needs, since IsNext takes nothing without it. Null means
    // that nothing is missing, which is so once the pot is watered; callers must test for it
    // before making a string.
    if (krakenGarden && !krakenGarden->BaseBuilt())
        return "krakengardenNeedsBase";
    switch (GetPotState())
    {
    case GardenPotState::Empty: return "krakengardenNoPot";
    case GardenPotState::ClayPot: return "krakengardenEmptyPot";
    case GardenPotState::PlantingSoil: return MissingFlower(identifier);
    case GardenPotState::FlowerPlanted: return "krakengardenPlanted";
    case GardenPotState::Fertilized: return "krakengardenFertilized";
    default: return nullptr;
    }
}

std::string KrakenGardenPot::State() const { return Missing() ? Missing() : Growing().IsDone() ? "krakengardenTouched" : "krakengardenGrowing"; }

std::string KrakenGardenPot::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    // A pot in bloom can be tended. Before that, a visitor with empty hands hears what is missing,
    // or is just confused when the pot only needs time.
    if (Growing().IsDone())
        return "krakengardenMaintain";
    refusal = Missing() ? Refusal{Missing(), "bad_action"} : Refusal{"eSayConfused", "confused"};
    return {};
}

std::span<const Taking> KrakenGardenPot::Takings() const
{
    // Every pot lists all four flowers, but IsNext compares with a single name, so at most one row
    // applies at a time. A row for an item that neither NextItem nor Flower names would have no
    // effect.
    static constexpr Taking rows[] = {
        Takes<&KrakenGardenPot::IsNext, &KrakenGardenPot::Advance>(clayPot, "krakenGardenLift"),
        Takes<&KrakenGardenPot::IsNext, &KrakenGardenPot::Advance>(soilForPots, "krakenGardenPour"),
        Takes<&KrakenGardenPot::IsNext, &KrakenGardenPot::Advance>("rose_resource", "krakenGardenPlant"),
        Takes<&KrakenGardenPot::IsNext, &KrakenGardenPot::Advance>("lotus_resource", "krakenGardenPlant"),
        Takes<&KrakenGardenPot::IsNext, &KrakenGardenPot::Advance>("tigerlily_resource", "krakenGardenPlant"),
        Takes<&KrakenGardenPot::IsNext, &KrakenGardenPot::Advance>("blackorchid_resource", "krakenGardenPlant"),
        Takes<&KrakenGardenPot::IsNext, &KrakenGardenPot::Advance>(fertilizer, "krakenGardenPour"),
        Takes<&KrakenGardenPot::IsNext, &KrakenGardenPot::Advance>(water, "krakenGardenPour"),
    };
    return rows;
}

// Cuts the last three letters off: "tigerlilypot" has 12, so 9 remain and give
// "tigerlily_resource". The pot's identifier in the scene must therefore be the flower's name
// followed by "pot".
std::string KrakenGardenPot::Flower() const { return identifier.substr(0, identifier.size() - std::string_view("pot").size()) + "_resource"; }

bool KrakenGardenPot::IsNext(const std::string& item) const
{
    return krakenGarden && krakenGarden->BaseBuilt() && item == (GetPotState() == GardenPotState::PlantingSoil ? Flower() : NextItem(GetPotState()));
}

bool KrakenGardenPot::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    // Master farming is asked only of somebody who brings what the pot wants now; others go on to
    // the general check.
    if (villager && WantedFrom(*villager) && SkillOf(villager, SkillType::farming) < GameSettings::masterSkillLevel)
        return Refuse(villager, failure, "farmingSkill", "eSayNotEnoughFarmingSkill");
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

void KrakenGardenPot::Advance()
{
    // Moves up exactly one step and relies on the order of the enum. IsNext guards the upper end,
    // as no item in Takings fits a watered pot.
    save->SetPotState(static_cast<GardenPotState>(static_cast<int>(GetPotState()) + 1));
    Save();
    UpdateState();
    // The garden may have bloomed already and then no longer updates by itself, so the pot has to
    // prompt it to see whether it can become a sight.
    if (krakenGarden)
        krakenGarden->UpdateState();
}
