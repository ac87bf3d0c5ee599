#include "puzzles/KrakenGarden.h"

#include "data/GameSettings.h"
#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/GameInputControl.h"
#include "foundation/Utils.h"
#include "villagers/Villager.h"

REGISTER_COMPONENT(KrakenDebris);
REGISTER_COMPONENT(KrakenGarden);
REGISTER_COMPONENT(KrakenGardenPot);

namespace
{
constexpr const char *grass = "grass_resource", *clayPot = "claypot_resource", *soilForPots = "plantingsoil_resource";
constexpr const char *fertilizer = "fertilizer_resource", *water = "water_resource";

// In the order of the garden's places.
constexpr const char* names[] = {"Grass", "Rose", "Lotus", "TigerLily", "BlackOrchid"};

// What each step of a pot takes; its flower comes after the soil.
const char* NextItem(GardenPotState state)
{
    switch (state)
    {
    case GardenPotState::Empty: return clayPot;
    case GardenPotState::ClayPot: return soilForPots;
    case GardenPotState::FlowerPlanted: return fertilizer;
    case GardenPotState::Fertilized: return water;
    default: return "";
    }
}

std::string BloomsIn(const Growth& growth) { return Utils::Localize("krakengardenTime", {Utils::SecondsToString(static_cast<int>(growth.TimeLeft()))}); }

Growth GrowthOf(const InteractiveObject& object, DateTime wateredAt)
{
    return {wateredAt, object.properties ? object.properties->rechargeTime : std::numeric_limits<float>::max(), GameSystem::GetGameDateTime()};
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

void KrakenDebris::LoadInteractiveObjectSave(const std::string& id)
{
    saveRef = LoadRecord<KrakenDesbrisSave>(id);
    UpdateState();
}

int KrakenDebris::GetRocksUsed() const { return saveRef ? saveRef->rocksUsed : 0; }
int KrakenDebris::GetRocksLeft() const { return saveRef && properties ? std::max(0, properties->startingCount - saveRef->rocksUsed) : 1; }

void KrakenDebris::UpdateState()
{
    if (!properties)
        return;
    const bool isLeft = GetRocksLeftDisplay() > 0;
    if (mySprite)
        mySprite->sprite = isLeft ? "debris_full" : "debris_depleted";
    SetUsable(isLeft);
}

bool KrakenDebris::AdvanceState(Villager*)
{
    ++debrisCarrying;
    UpdateState();
    return true;
}

void KrakenDebris::HandleDebrisUsed()
{
    if (!saveRef)
        return;
    ++saveRef->rocksUsed;
    debrisCarrying = std::max(0, debrisCarrying - 1);
    Save();
    UpdateState();
}

void KrakenDebris::InteractionAborted(InteractiveObject* other)
{
    const Villager* villager = dynamic_cast<Villager*>(other);
    if (!villager || !villager->HasCarryingObject("krakenrockdebris"))
        return;
    debrisCarrying = std::max(0, debrisCarrying - 1);
    UpdateState();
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

void KrakenGarden::LoadInteractiveObjectSave(const std::string& id)
{
    saveRef = LoadRecord<KrakenGardenSave>(id);
    UpdateState();
    SetZ(0);
}

bool KrakenGarden::BaseBuilt() const { return saveRef && saveRef->baseBuilt; }
bool KrakenGarden::HasGrass() const { return saveRef && saveRef->hasGrass; }
bool KrakenGarden::HasFertilizer() const { return saveRef && saveRef->hasFertilizer; }
bool KrakenGarden::HasWater() const { return saveRef && saveRef->hasWater; }
Growth KrakenGarden::Growing() const { return GrowthOf(*this, saveRef ? saveRef->wateredAt : DateTime()); }

const KrakenGardenPot* KrakenGarden::Pot(size_t place) const
{
    const KrakenGardenPot* const pots[places] = {nullptr, rosePot.Get(), lotusPot.Get(), tigerLilyPot.Get(), blackOrchidPot.Get()};
    return pots[place];
}

bool KrakenGarden::IsPlanted(size_t pot) const
{
    const KrakenGardenPot* its = Pot(pot + 1);
    return its && its->GetPotState() > GardenPotState::PlantingSoil;
}

int KrakenGarden::GetPotStateCount(GardenPotState state) const
{
    int count = 0;
    for (size_t place = ground + 1; place < places; ++place)
        count += Pot(place) && Pot(place)->GetPotState() >= state;
    return count;
}

void KrakenGarden::UpdateState()
{
    const bool hasGrown = Growing().IsDone();
    if (mySprite)
        mySprite->sprite = hasGrown ? "KrakenGarden_Flowers" : BaseBuilt() ? "KrakenGarden_base" : "KrakenGarden_Grass";
    if (hasGrown)
        DisablePointOfInterest(true);
}

void KrakenGarden::SubUpdate()
{
    const bool isGrowing = Growing().HasBegun() && !Growing().IsDone();
    // Once more when it has just ended.
    if (std::exchange(m_wasGrowing, isGrowing) || isGrowing)
        UpdateState();
}

std::string KrakenGarden::ObserveMessage()
{
    if (!BaseBuilt() || (HasGrass() && HasFertilizer() && HasWater()))
        return InteractiveObject::ObserveMessage();
    return !HasGrass() ? "krakengardenNeedGrass" : !HasFertilizer() ? "krakengardenNeedFertilizer" : "krakengardenNeedWater";
}

void KrakenGarden::TouchStart(GameInputControl* handler)
{
    if (const Growth growth = Growing(); growth.HasBegun() && !growth.IsDone())
        Report(BloomsIn(growth));
    if (handler)
        handler->SkipThisObject();
}

// ---- What it wants, and where

bool KrakenGarden::IsFree(size_t place, const Villager* villager) const
{
    const Ref<Villager>& other = m_takingItemTo[place];
    return !other || other == villager;
}

bool KrakenGarden::Wants(size_t place, const std::string& item) const
{
    if (place != ground)
        return Pot(place) && Pot(place)->Wants(item);
    return (item == grass && !HasGrass()) || (item == fertilizer && HasGrass() && !HasFertilizer()) || (item == water && HasFertilizer() && !HasWater());
}

size_t KrakenGarden::FindPlace(const Villager* villager, const std::string& item) const
{
    size_t place = ground;
    while (place < places && !(IsFree(place, villager) && Wants(place, item)))
        ++place;
    return place;
}

bool KrakenGarden::MeetsCraftedObjectRequirement(Villager* villager, const std::string& item, std::string&, bool)
{
    return BaseBuilt() && FindPlace(villager, item) < places;
}

bool KrakenGarden::NeedsNoSkill(const std::string& item) const
{
    return item == grass || Wants(ground, item);
}

bool KrakenGarden::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    if (villager && villager->SkillFarming() < GameSettings::masterSkillLevel)
        for (const std::string& item : villager->GetCarryingObjectIds())
            if (item.ends_with("_resource") && !NeedsNoSkill(item))
                return Refuse(villager, failure, "farmingSkill", "eSayNotEnoughFarmingSkill");
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

std::string KrakenGarden::DecidePlan(Villager* source, Refusal& refusal, bool)
{
    refusal = {};
    const std::vector<std::string> carried = source ? source->GetCarryingObjectIds() : std::vector<std::string>();
    const std::string item = carried.empty() ? "" : carried.front();
    const size_t place = item.empty() ? places : FindPlace(source, item);
    if (place == places)
        return BaseBuilt() ? "krakengardenMaintain" : "krakengardenBuild";
    m_takingItemTo[place] = source;
    const char* work = item == clayPot ? "ClayPot" : item == soilForPots ? "PlantingSoil" : item == fertilizer ? "Fertilize" : item == water ? "Water" : "Plant";
    return fmt::format("krakenGarden{}{}", work, names[place]);
}

void KrakenGarden::InteractionAborted(InteractiveObject* other)
{
    for (Ref<Villager>& villager : m_takingItemTo)
        if (villager.Get() == other)
            villager.Clear();
}

void KrakenGarden::HandleItemArrived(const KrakenGardenPot& pot)
{
    for (size_t place = ground + 1; place < places; ++place)
        if (Pot(place) == &pot)
            m_takingItemTo[place].Clear();
}

void KrakenGarden::HandleGive(Villager* source, const std::string& item)
{
    if (m_takingItemTo[ground] == source)
        m_takingItemTo[ground].Clear();
    if (!BaseBuilt())
        return;
    if (item == grass)
        saveRef->hasGrass = true;
    else if (item == fertilizer && HasGrass())
        saveRef->hasFertilizer = true;
    else if (item == water && HasFertilizer())
    {
        saveRef->hasWater = true;
        saveRef->wateredAt = GameSystem::GetGameDateTime();
    }
    else
        return;
    Save();
    UpdateState();
}

// ---- Its base

bool KrakenGarden::Welcomes(Villager* villager)
{
    std::string failure;
    if (krakenDebris && krakenDebris->GetRocksLeft() > 0)
        return Refuse(villager, failure, "rocksLeft", "krakengardenWaitForDebris");
    return !BaseBuilt() && InteractiveObject::Welcomes(villager);
}

bool KrakenGarden::InteractWithObject(Vector3, InteractiveObject* other, bool userInteraction)
{
    Villager* villager = dynamic_cast<Villager*>(other);
    return villager && Welcomes(villager) && villager->SetCurrentObject(this, {.byPlayer = userInteraction});
}

bool KrakenGarden::AdvanceState(Villager*)
{
    if (!saveRef || (krakenDebris && krakenDebris->GetRocksLeft() > 0))
        return true;
    saveRef->baseBuilt = true;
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

void KrakenGardenPot::LoadInteractiveObjectSave(const std::string& id)
{
    saveRef = LoadRecord<KrakenGardenPotSave>(id);
    UpdateState();
}

Growth KrakenGardenPot::Growing() const { return GrowthOf(*this, saveRef ? saveRef->wateredAt : DateTime()); }

void KrakenGardenPot::UpdateState()
{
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
        DisablePointOfInterest(true);
}

void KrakenGardenPot::SubUpdate()
{
    const bool isGrowing = Growing().HasBegun() && !Growing().IsDone();
    if (std::exchange(m_wasGrowing, isGrowing) || isGrowing)
        UpdateState();
}

void KrakenGardenPot::TouchStart(GameInputControl* handler)
{
    if (const Growth growth = Growing(); growth.HasBegun() && !growth.IsDone())
        Report(BloomsIn(growth));
    if (handler)
        handler->SkipThisObject();
}

// What somebody who comes here without anything learns.
const char* KrakenGardenPot::Missing() const
{
    switch (GetPotState())
    {
    case GardenPotState::Empty: return "krakengardenNoPot";
    case GardenPotState::ClayPot: return "krakengardenEmptyPot";
    case GardenPotState::PlantingSoil: return "krakengardenFullPot";
    case GardenPotState::FlowerPlanted: return "krakengardenPlanted";
    case GardenPotState::Fertilized: return "krakengardenFertilized";
    default: return nullptr;
    }
}

std::string KrakenGardenPot::ObserveString(Villager* source)
{
    return Missing() ? Missing() : InteractiveObject::ObserveString(source);
}

std::string KrakenGardenPot::DecidePlan(Villager*, Refusal& refusal, bool)
{
    refusal = {};
    if (Growing().IsDone())
        return "krakengardenMaintain";
    refusal = Missing() ? Refusal{Missing(), "bad_action"} : Refusal{"eSayConfused", "confused"};
    return {};
}

bool KrakenGardenPot::Wants(const std::string& item) const
{
    if (GetPotState() == GardenPotState::PlantingSoil)
        return item == identifier.substr(0, identifier.size() - std::string_view("pot").size()) + "_resource";
    return !item.empty() && item == NextItem(GetPotState());
}

bool KrakenGardenPot::MeetsCraftedObjectRequirement(Villager*, const std::string& item, std::string&, bool)
{
    return krakenGarden && krakenGarden->BaseBuilt() && GetPotState() <= GardenPotState::PlantingSoil && Wants(item);
}

void KrakenGardenPot::HandleGive(Villager*, const std::string& item)
{
    if (saveRef && Wants(item))
        saveRef->SetPotState(static_cast<GardenPotState>(static_cast<int>(GetPotState()) + 1));
    if (krakenGarden)
        krakenGarden->HandleItemArrived(*this);
    UpdateState();
    Save();
}
