/*
 * Runs a garden of three beds through flooding, drying, cleaning, sowing, fertilizing and harvest.
 * What lasts is in the save: whether the garden is clean, and a SeedState and planting time for
 * each bed. Each loop over Beds reaches these through pointers to members, so the code is the same
 * for all crops. UpdateState turns the save into pictures and also ripens crops; whatever changes
 * the save calls it afterwards. The seed bag and the tree hole at the end only direct villagers,
 * and the bag takes its answers from the garden.
 */
#include "nature/GardenSpot.h"

#include "data/GameSettings.h"
#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "nature/AppleTreeGarden.h"
#include "nature/Gathering.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/NatureSaves.h"
#include "puzzles/Reservoir.h"
#include "villagers/People.h"
#include "world/CollisionPrintShape.h"
#include "world/Island.h"
#include "world/Taking.h"

REGISTER_COMPONENT(GardenSpot);
REGISTER_COMPONENT(SeedBag);
REGISTER_COMPONENT(GardenTreeHole);

namespace
{
constexpr const char* fertilizer = "fertilizer_resource";
// Stands for "no countdown is running". Code that shows or converts a time has to compare with it
// first.
constexpr float never = std::numeric_limits<float>::max();
}

// All that differs between the three beds.
struct GardenSpot::Bed
{
    CropType crop;
    const char* name; // in plans and texts
    const char* item;
    // The pointers below name a member, not an object: save.*bed.planted reads this garden's save,
    // and this->*bed.sprite this garden's picture. The table can therefore be constant and shared
    // by all gardens.
    SeedState (GardenSave::*state)() const;
    void (GardenSave::*setState)(SeedState);
    VillageTime GardenSave::*planted;
    bool GardenSave::*grownOnce;
    Vector2 GardenSpot::*hotspot;
    Ref<SpriteRenderer> GardenSpot::*sprite;
    Ref<SceneObject> GardenSpot::*seed;
    Ref<SceneObject> GardenSpot::*fertilizer;
};

// The order of the rows has an effect: FirstBed returns the earliest match, so seeds and
// fertilizer go to rhubarb before strawberry and to strawberry before blueberry.
const std::array<GardenSpot::Bed, 3>& GardenSpot::Beds()
{
    using G = GardenSpot;
    using S = GardenSave;
    static constexpr std::array<Bed, 3> beds = {{
        {CropType::Rhubarb, "Rhubarb", "rhubarb_resource", &S::RhubarbState, &S::SetRhubarbState, &S::rhubarbPlanted, &S::pzRhubarb, &G::rhubarbHotspot,
            &G::rhubarbSprite, &G::rhubarbSeed, &G::rhubarbFertilizer},
        {CropType::Strawberry, "Strawberry", "strawberries_resource", &S::StrawberryState, &S::SetStrawberryState, &S::strawberryPlanted, &S::pzStrawberry,
            &G::strawberryHotspot, &G::strawberrySprite, &G::strawberrySeed, &G::strawberryFertilizer},
        {CropType::Blueberry, "Blueberry", "blueberries_resource", &S::BlueberryState, &S::SetBlueberryState, &S::blueberryPlanted, &S::pzBlueberry,
            &G::blueberryHotspot, &G::blueberrySprite, &G::blueberrySeed, &G::blueberryFertilizer},
    }};
    return beds;
}

std::span<const Field> GardenSpot::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObject),
        FIELD(GardenSpot, "tree", tree),
        FIELD(GardenSpot, "spriteName", spriteName),
        FIELD(GardenSpot, "rhubarbHotspot", rhubarbHotspot),
        FIELD(GardenSpot, "strawberryHotspot", strawberryHotspot),
        FIELD(GardenSpot, "blueberryHotspot", blueberryHotspot),
        FIELD(GardenSpot, "rhubarbSprite", rhubarbSprite),
        FIELD(GardenSpot, "strawberrySprite", strawberrySprite),
        FIELD(GardenSpot, "blueberrySprite", blueberrySprite),
        FIELD(GardenSpot, "rhubarbSeed", rhubarbSeed),
        FIELD(GardenSpot, "strawberrySeed", strawberrySeed),
        FIELD(GardenSpot, "blueberrySeed", blueberrySeed),
        FIELD(GardenSpot, "rhubarbFertilizer", rhubarbFertilizer),
        FIELD(GardenSpot, "strawberryFertilizer", strawberryFertilizer),
        FIELD(GardenSpot, "blueberryFertilizer", blueberryFertilizer),
    };
    return fields;
}

namespace
{
using Crop = GardenSpot::CropType;
// A Reading holds a plain function that gets only the component, so the crop is fixed as a
// template argument, with one instance for each.
template <Crop crop>
Json StateOf(Component& garden)
{
    // The state's number picks the name, so this list must keep the order of SeedState. A number
    // past the end gives "unknown" and doesn't read beyond the array.
    constexpr const char* names[] = {"Empty", "Seeded", "Fertilized", "Grown"};
    const size_t state = static_cast<size_t>(static_cast<GardenSpot&>(garden).GetState(crop));
    return Json(state < std::size(names) ? names[state] : "unknown");
}
template <Crop crop>
Json TimeUntilGrown(Component& garden)
{
    return Json(static_cast<GardenSpot&>(garden).GetTimeUntilGrown(crop));
}
template <Crop crop>
Json HasGrownOnce(Component& garden)
{
    return Json(static_cast<GardenSpot&>(garden).GetPuzzle(crop));
}
}

std::span<const Reading> GardenSpot::Readings()
{
    static constexpr Reading readings[] = {
        READING(GardenSpot, "cleaned", GetCleaned),
        READING(GardenSpot, "tree planted", GetTreePlanted),
        READING(GardenSpot, "time until dry", GetTimeUntilDry),
        Reading{"rhubarb state", StateOf<Crop::Rhubarb>},
        Reading{"strawberry state", StateOf<Crop::Strawberry>},
        Reading{"blueberry state", StateOf<Crop::Blueberry>},
        Reading{"rhubarb time until grown", TimeUntilGrown<Crop::Rhubarb>},
        Reading{"strawberry time until grown", TimeUntilGrown<Crop::Strawberry>},
        Reading{"blueberry time until grown", TimeUntilGrown<Crop::Blueberry>},
        Reading{"puzzle rhubarb", HasGrownOnce<Crop::Rhubarb>},
        Reading{"puzzle strawberry", HasGrownOnce<Crop::Strawberry>},
        Reading{"puzzle blueberry", HasGrownOnce<Crop::Blueberry>},
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

void GardenSpot::OnSaveLoaded()
{
    // Crops whose time ran out before loading are turned to Grown here, provided the garden is
    // usable.
    UpdateState();
}

// ---- What puzzles and others ask

float GardenSpot::GetTimeUntilDry() const { return tree ? tree->GetTimeUntilGrown() : never; }
bool GardenSpot::GetTreePlanted() const { return tree && tree->GetTreePlanted(); }
bool GardenSpot::GetCleaned() const { return save->cleaned; }

// A crop without a row, such as None, counts as Empty.
SeedState GardenSpot::GetState(CropType crop) const
{
    for (const Bed& bed : Beds())
        if (bed.crop == crop)
            return (*save.*bed.state)();
    return SeedState::Empty;
}

// Only a fertilized bed has a countdown; an empty or seeded one answers never. The result can be 0
// while the saved state is still Fertilized, because the change to Grown is left to UpdateState.
float GardenSpot::GetTimeUntilGrown(CropType crop) const
{
    const SeedState state = GetState(crop);
    if (state == SeedState::Grown)
        return 0;
    for (const Bed& bed : Beds())
        if (bed.crop == crop && state == SeedState::Fertilized)
            return std::max(0.0f, Growth{*save.*bed.planted, GameSettings::gardenCropGrowSeconds}.TimeLeft());
    return never;
}

// Reads a flag kept apart from the bed's state, so emptying the bed in GiveHarvest doesn't touch
// it here.
bool GardenSpot::GetPuzzle(CropType crop) const
{
    for (const Bed& bed : Beds())
        if (bed.crop == crop)
            return *save.*bed.grownOnce;
    return false;
}

const GardenSpot::Bed* GardenSpot::FirstBed(SeedState state) const
{
    for (const Bed& bed : Beds())
        if (GetState(bed.crop) == state)
            return &bed;
    return nullptr;
}

bool GardenSpot::HasEmptyBed() const { return FirstBed(SeedState::Empty) != nullptr; }

// Only ripe beds compete, however near another one is. With hotspots 10 and 20 units away the
// squares 100 and 400 are compared, which gives the same order without a root. None when nothing
// is ripe.
GardenSpot::CropType GardenSpot::GetClosestCrop(const Vector3& point) const
{
    CropType closest = CropType::None;
    float least = never;
    for (const Bed& bed : Beds())
    {
        const Vector2 place = Vector2(Object().Position()) + this->*bed.hotspot;
        const float distance = (place - Vector2(point)).SquareLength();
        if (GetState(bed.crop) == SeedState::Grown && distance < least)
        {
            closest = bed.crop;
            least = distance;
        }
    }
    return closest;
}

// ---- Looks

std::vector<SpriteRenderer*> GardenSpot::GetSpritesForOverlay(Vector3 position)
{
    // None matches no row, so without a ripe bed, or without a picture for it, the base class
    // decides.
    const CropType closest = GetClosestCrop(position);
    for (const Bed& bed : Beds())
        if (bed.crop == closest && this->*bed.sprite)
            return {(this->*bed.sprite).Get()};
    return InteractiveObject::GetSpritesForOverlay(position);
}

void GardenSpot::UpdateState()
{
    // All three conditions are needed before a crop may ripen or be seen.
    const bool usable = GetTreePlanted() && IsDry() && GetCleaned();
    growing = false;
    for (const Bed& bed : Beds())
    {
        // Ripening happens here and not by an event. While time is left, growing is set so that
        // SubUpdate calls again; once it is up, the new state is saved at once and the lines below
        // already show it.
        if (usable && GetState(bed.crop) == SeedState::Fertilized)
        {
            if (GetTimeUntilGrown(bed.crop) > 0)
                growing = true;
            else
            {
                (*save.*bed.setState)(SeedState::Grown);
                Save();
            }
        }
        // In an unusable garden the beds only look empty; their saved states are left alone.
        const SeedState state = usable ? GetState(bed.crop) : SeedState::Empty;
        SetShown(this->*bed.seed, state == SeedState::Seeded);
        SetShown(this->*bed.fertilizer, state == SeedState::Fertilized);
        SetShown(this->*bed.sprite, state == SeedState::Grown);
    }
    // Without a planted tree the garden counts as flooded, whatever IsDry says. The exchange below
    // stores this value and returns the previous one, so the ground is printed as grass only on
    // the change from flooded to dry, not on each refresh.
    const bool isFlooded = !GetTreePlanted() || !IsDry();
    if (mySprite)
        mySprite->sprite = fmt::format("Garden-{}{}", spriteName, isFlooded ? "Flooded" : GetCleaned() ? "Clean" : "Dirty");
    // Whoever crosses it wades for as long as it is under water.
    if (collisionPrintShape && std::exchange(m_isUnderWater, isFlooded) && !isFlooded)
        collisionPrintShape->CustomPrint({{"shallow_water", "grass"}});
}

void GardenSpot::SubUpdate()
{
    // While a crop grows, each call refreshes the garden. Otherwise refreshing goes on only until
    // the garden is first seen dry; dried then ends it, so later changes must call UpdateState
    // themselves.
    if (growing)
        return UpdateState();
    if (dried || !GetTreePlanted())
        return;
    dried = IsDry();
    UpdateState();
}

std::string GardenSpot::State() const
{
    // Mud comes before everything else, then a ripe bed. Only after these is WhyNoWork asked, and
    // its empty answer also means the ordinary text.
    if (GetTreePlanted() && IsDry() && !GetCleaned())
        return "gardenMuddy";
    if (FirstBed(SeedState::Grown))
        return "gardenObs";
    const std::string why = WhyNoWork();
    return why.empty() ? "gardenObs" : why;
}

void GardenSpot::TouchStart(GameInputControl* handler)
{
    if (GetTreePlanted() && GetCleaned())
    {
        std::string report;
        for (const Bed& bed : Beds())
        {
            const float left = GetTimeUntilGrown(bed.crop);
            // Comparing with exactly 0 works because GetTimeUntilGrown returns 0 itself or cuts
            // negative times to it. A rhubarb bed with 125.4 seconds left gives
            // "Garden_Rhubarb_Time" and 125 seconds.
            const char* state = left == 0 ? "Ready" : left < never ? "Time" : GetState(bed.crop) == SeedState::Seeded ? "NeedFertilizer" : "NeedSeed";
            // The time is converted only when it is below never, since the largest float doesn't
            // fit into an int.
            report += (report.empty() ? "" : " ") + Utils::Localize(fmt::format("Garden_{}_{}", bed.name, state),
                {left < never ? Utils::SecondsToString(static_cast<int>(std::nearbyint(left))) : ""});
        }
        Report(report);
    }
    InteractiveObject::TouchStart(handler);
}

Vector2 GardenSpot::GetStandPoint(Villager*)
{
    // The first place serves until the tree is planted, the second afterwards. If the scene has
    // too few, the result is a default Vector2.
    const size_t index = GetTreePlanted() ? 1 : 0;
    return index < standPoints.size() ? standPoints[index] : Vector2();
}

// ---- Work

std::span<const Taking> GardenSpot::Takings() const
{
    // Both rows share their methods, which tell seeds from fertilizer by the item's name.
    static constexpr Taking rows[] = {
        Takes<&GardenSpot::IsWanted, &GardenSpot::Add>("gardenseeds"),
        Takes<&GardenSpot::IsWanted, &GardenSpot::Add>(fertilizer, "gardenFertilize"),
    };
    return rows;
}

// The answer is the number of beds that can still use the item: with two empty and one seeded it
// is 2 for seeds and 1 for fertilizer. A dirty or wet garden wants nothing.
int GardenSpot::IsWanted(const std::string& item) const
{
    if (!GetCleaned() || !IsDry())
        return 0;
    const SeedState lacksIt = item == fertilizer ? SeedState::Seeded : SeedState::Empty;
    return static_cast<int>(std::ranges::count_if(Beds(), [&](const Bed& bed) { return GetState(bed.crop) == lacksIt; }));
}

void GardenSpot::Add(const std::string& item)
{
    const bool isFertilizer = item == fertilizer;
    // FirstBed must find a bed here, so Add relies on IsWanted having been above 0 for the same
    // item. One call moves one bed one stage on.
    const Bed* bed = FirstBed(isFertilizer ? SeedState::Seeded : SeedState::Empty);
    ((*save).*bed->setState)(isFertilizer ? SeedState::Fertilized : SeedState::Seeded);
    Save();
    UpdateState();
}

// The questions follow the order of the work: tree, drying, cleaning, and then the beds. An empty
// plan comes with a refusal that says what is lacking.
std::string GardenSpot::DecidePlan(const Villager* source, Refusal& refusal) const
{
    refusal = {};
    const auto refuse = [&refusal](const char* reason, const char* icon = "bad_action") {
        refusal = {reason, icon};
        return std::string();
    };
    if (!GetTreePlanted())
        return refuse("eGardenTooDirty");
    if (!IsDry())
        return refuse("eGardenDrying");
    if (!GetCleaned())
        return "gardenClean";
    const bool anyEmpty = HasEmptyBed(), anySeeded = FirstBed(SeedState::Seeded), anyGrown = FirstBed(SeedState::Grown);
    // Reached only by a garden with nothing but empty beds, so there is nothing to tend or harvest
    // yet.
    if (anyEmpty && !anySeeded && !anyGrown && !FirstBed(SeedState::Fertilized))
        return refuse("eGardenNeedsMoreSeeds");
    // A seeded bed asks for fertilizer before an empty one asks for seeds, but a ripe bed holds
    // this back so that it can still be harvested.
    if (anySeeded && !anyGrown)
        return refuse("eGardenNeedsMoreFertilizer");
    // This is empty when nothing is ripe or the villager has no recorded drop place, and the
    // decision then goes on below.
    if (const std::string harvest = DecideHarvest(source); !harvest.empty())
        return harvest;
    if (anyEmpty)
        return refuse("eGardenNeedsMoreSeeds");
    // Only a garden without empty beds gets this far. The cast gives null if the target is missing
    // or of another type, which counts as an unfinished reservoir; after chapter 1 that leads to
    // "gardenWaterC2".
    const auto* reservoir = dynamic_cast<Reservoir*>(Island::GetTarget("reservoir"));
    return GameSave::IslandGeneric().chapter <= 1 || (reservoir && reservoir->GetHasFinished()) ? "gardenWater" : "gardenWaterC2";
}

// The ripe bed on which the villager was dropped.
std::string GardenSpot::DecideHarvest(const Villager* source) const
{
    // The map links each villager to the place of the last drop. Without an entry the crop stays
    // None, which matches no bed, so no harvest is planned.
    const auto dropped = originalDropPositions.find(source);
    const CropType closest = dropped == originalDropPositions.end() ? CropType::None : GetClosestCrop(dropped->second);
    for (const Bed& bed : Beds())
        if (bed.crop == closest)
            return fmt::format("gardenHarvest{}", bed.name);
    return {};
}

bool GardenSpot::InteractWithObject(Vector3 place, InteractiveObject* other, bool userInteraction)
{
    if (!InteractiveObject::InteractWithObject(place, other, userInteraction))
        return false;
    // Only a drop that the base class accepted is recorded, and a later one by the same villager
    // replaces it.
    if (Villager* villager = AsVillager(other))
        originalDropPositions[villager] = place;
    return true;
}

void GardenSpot::InteractionAborted(InteractiveObject* other)
{
    // An old drop place must not choose the bed on a later visit.
    originalDropPositions.erase(AsVillager(other));
    InteractiveObject::InteractionAborted(other);
}

bool GardenSpot::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    // Cleaning is children's work, all else that of adults.
    const bool needsChild = IsDry() && !GetCleaned();
    const bool isAdult = IsAdult(villager);
    // Without a villager both age tests are passed over and the base class decides alone.
    if (villager && needsChild && isAdult)
        return Refuse(villager, failure, "tooOld", "eSayTooOld");
    if (villager && !needsChild && !isAdult)
        return Refuse(villager, failure, "tooYoung", "eSayTooYoung");
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}

bool GardenSpot::AdvanceState(Villager*)
{
    // Several children may finish cleaning; those after the first find it done and cause no
    // further save.
    if (save->cleaned || !IsDry())
        return true;
    save->cleaned = true;
    Save();
    UpdateState();
    return true;
}

void GardenSpot::GiveHarvest(CropType crop, Villager* villager, int bonus)
{
    // Several may have worked at it, and whoever was done first has it.
    if (GetState(crop) != SeedState::Grown)
        return ShowRefusal(villager, "bad_action", "eSayFasterOnes");
    for (const Bed& bed : Beds())
    {
        // Without properties there is no yield to work out, so the bed stays ripe. Otherwise it is
        // emptied before anything is handed out, and the next villager to finish gets the refusal
        // above.
        if (!properties || bed.crop != crop)
            continue;
        (*save.*bed.setState)(SeedState::Empty);
        // With a bonus of 1 and a yield of 3 the count is 4: four pictures pop up, but the
        // inventory is credited once, with 4.
        const int count = bonus + Gathering::Yield(*properties);
        for (int i = 0; i < count; ++i)
            Gathering::PopUpOrPicture(bed.item, villager);
        GameSave::GainItem(bed.item, "resource", count);
        Save();
        UpdateState();
    }
}

// ---- Seeds and the hole

std::span<const Field> SeedBag::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject), FIELD(SeedBag, "garden", garden)};
    return fields;
}

// Tells whether the garden is ready for sowing at all; whether a bed is free is asked separately.
// A true result also guarantees that garden is set, which the callers below rely on.
bool SeedBag::IsOfUse() const
{
    return garden && garden->GetTreePlanted() && garden->GetTimeUntilDry() <= 0 && garden->GetCleaned();
}

void SeedBag::UpdateState()
{
    // IsOfUse has to come first, as it keeps HasEmptyBed from being called on a missing garden.
    const bool shown = IsOfUse() && garden->HasEmptyBed();
    if (mySprite)
        mySprite->SetEnabled(shown);
    // SetUsable is called only on a change, not on each refresh.
    if (shown != isPointOfInterest)
        SetUsable(shown);
}

std::string SeedBag::DecidePlan(const Villager*, Refusal& refusal) const
{
    refusal = {};
    // The two refusals differ: either the garden isn't ready, or it is ready and has no empty bed.
    if (!IsOfUse())
        refusal = {"seedBagNoGarden", "confused"};
    else if (!garden->HasEmptyBed())
        refusal = {"seedBagPlanted", "confused"};
    else
        return "gardenSeeds";
    return {};
}

std::string GardenTreeHole::DecidePlan(const Villager*, Refusal& refusal) const
{
    // No condition is tested: whoever comes to the hole is refused and told that a seed is needed,
    // and no plan begins here.
    refusal = {"treeHoleNeedSeed", "bad_action"};
    return {};
}
