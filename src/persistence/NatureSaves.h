/*
 * Declares the records for gathering spots, plants, animals and kitchen objects. ObjectRecord
 * takes each struct's type and Fields() and supplies registration, cloning and the check of the
 * kind, so stored text leads back to the right struct. Records derived from GatheringSourceSave
 * inherit its collect times and its reminders, which they may override. The values given to
 * members are what a fresh record starts with. A new kind needs a type word of its own and a table
 * that begins with the fields of the same base that it names to ObjectRecord.
 */
#pragma once
#include "engine/data/Field.h"
#include "foundation/ClockTime.h"
#include "persistence/InteractiveObjectSave.h"
#include "persistence/Reminding.h"
#include "data/GameSettings.h"

// What gathering spots, gardens, trees and kitchens keep between sessions.

struct GatheringSourceSave : ObjectRecord<GatheringSourceSave, InteractiveObjectSave>, Reminding
{
    // The word that stored records of this kind carry as their objectType. It has to differ from
    // that of the other records, and changing it cuts stored records off unless the old word is
    // still known.
    static constexpr std::string_view type = "GatherSource";
    VillageTime lastCollect;
    // Seconds to wait after lastCollect, not a moment in time.
    float nextCollectTime = 0;

    static std::span<const Field> Fields();
    std::vector<Reminder> Reminders() const override;
};

struct AppleTreeCraftSave : ObjectRecord<AppleTreeCraftSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "AppleTreeCraft";
    bool hasRoot = true;
    VillageTime deathTime;
    bool started = false;

    static std::span<const Field> Fields();
};

// Counts as a gathering source too: Accepts() uses dynamic_cast, so a GatheringSourceSave accepts
// this record, but this one refuses a plain GatheringSourceSave.
struct AppleTreeGardenSave : ObjectRecord<AppleTreeGardenSave, GatheringSourceSave>
{
    static constexpr std::string_view type = "AppleTreeGarden";
    // While this is unset, Reminders() answers nothing, whatever lastCollect says.
    VillageTime treePlanted;

    static std::span<const Field> Fields();
    std::vector<Reminder> Reminders() const override;
};

struct CoconutTreeSave : ObjectRecord<CoconutTreeSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "coconuttree";
    // A fresh tree takes its count from the settings; after that the count is stored with the
    // record.
    int coconutCount = GameSettings::coconutStartingAmount;

    static std::span<const Field> Fields();
};

// Nothing here ties the flags together; which of them may be set at once is up to the code that
// sets them.
struct CookingPotSave : ObjectRecord<CookingPotSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "CookingPot";
    bool hasSoapy = false;
    bool hasSpicy = false;
    bool hasSweet = false;
    bool hasWater = false;
    bool hasMixed = false;
    bool hasHeat = false;
    VillageTime heatedAt;

    static std::span<const Field> Fields();
};

struct DinnerTableSave : ObjectRecord<DinnerTableSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "DinnerTable";
    bool hasDough = false;
    bool hasApple = false;
    bool hasRhubarb = false;
    bool pieMade = false;
    int pieCooked = 0;
    bool pieCookedOnce = false;
    int stewBowls = 0;
    bool stewAllEaten = false;
    bool hasFish = false;
    bool fishPie = false;
    int fishPieCooked = 0;

    static std::span<const Field> Fields();
};

struct FarmSave : ObjectRecord<FarmSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "farm";
    int cropCount = 0;

    static std::span<const Field> Fields();
};

// Does not override Reminders(), so once lastCollect is set the pit reports LNResourceReady like a
// plain gathering source.
struct FirePitSave : ObjectRecord<FirePitSave, GatheringSourceSave>
{
    static constexpr std::string_view type = "FirePit";
    bool hasHusk = false;
    bool hasWood = false;
    bool started = false;
    bool hasDiamond = false;
    // A GameTime, while the inherited lastCollect is a VillageTime; compare it only with times of
    // its own kind.
    GameTime startedTime;

    static std::span<const Field> Fields();
};

// Takes on Reminding directly, because InteractiveObjectSave has no reminders to inherit.
struct FlyingSquirrelSave : ObjectRecord<FlyingSquirrelSave, InteractiveObjectSave>, Reminding
{
    static constexpr std::string_view type = "FlyingSquirrel";
    VillageTime born;
    VillageTime lastDay;
    VillageTime lastFedAt;
    int growth = 0;
    int health = 100;
    // Starts below zero, so a fresh record differs even from an age of 0.
    int lastAge = -1;
    // While this is set, Reminders() also announces a birth, flyingSquirrelBirthTime seconds after
    // it.
    VillageTime impregnated;
    bool isHoliday = false;
    std::string nickname;

    static std::span<const Field> Fields();
    std::vector<Reminder> Reminders() const override;
};

// GardenSave stores these as numbers, from Empty as 0 to Grown as 3. A new state put in between
// would shift the later ones and change what stored gardens mean.
enum class SeedState
{
    Empty,
    Seeded,
    Fertilized,
    Grown
};

struct GardenSave : ObjectRecord<GardenSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "Garden";
    // Change the three states through the setters below; writing the number directly would skip
    // the time and the flag that SetCrop looks after.
    int _rhubarbState = 0;
    int _strawberryState = 0;
    int _blueberryState = 0;
    // Raised at Grown and not lowered by a later state, so it tells that the crop has grown at
    // least once.
    bool pzRhubarb = false;
    bool pzStrawberry = false;
    bool pzBlueberry = false;
    // Stamped when the crop becomes Fertilized, not when it is seeded.
    VillageTime rhubarbPlanted;
    VillageTime strawberryPlanted;
    VillageTime blueberryPlanted;
    bool cleaned = false;

    static std::span<const Field> Fields();

    // Setting a state also stamps the planting time and, once grown, the crop's puzzle flag.
    SeedState RhubarbState() const { return static_cast<SeedState>(_rhubarbState); }
    SeedState StrawberryState() const { return static_cast<SeedState>(_strawberryState); }
    SeedState BlueberryState() const { return static_cast<SeedState>(_blueberryState); }
    void SetRhubarbState(SeedState state) { SetCrop(_rhubarbState, pzRhubarb, rhubarbPlanted, state); }
    void SetStrawberryState(SeedState state) { SetCrop(_strawberryState, pzStrawberry, strawberryPlanted, state); }
    void SetBlueberryState(SeedState state) { SetCrop(_blueberryState, pzBlueberry, blueberryPlanted, state); }

private:
    static void SetCrop(int& stored, bool& grown, VillageTime& planted, SeedState state);
};

struct GoldpanSave : ObjectRecord<GoldpanSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "Goldpan";
    bool activated = false;
    int nuggets = 0;
    bool used = false;

    static std::span<const Field> Fields();
};

struct OvenSave : ObjectRecord<OvenSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "Oven";
    VillageTime started;
    std::string item;
    std::string result;
    float time = 0;
    bool hot = false;

    static std::span<const Field> Fields();
};

struct RiverbassSave : ObjectRecord<RiverbassSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "Riverbass";
    VillageTime lastShown;

    static std::span<const Field> Fields();
};

struct ScarecrowHaySave : ObjectRecord<ScarecrowHaySave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "ScarecrowHay";
    VillageTime cuttedAt;

    static std::span<const Field> Fields();
};

struct ScarecrowPumpkinSave : ObjectRecord<ScarecrowPumpkinSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "ScarecrowPumpkin";
    bool planted = false;
    VillageTime fertilizedAt;
    bool carved = false;

    static std::span<const Field> Fields();
};

struct ScarecrowSave : ObjectRecord<ScarecrowSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "Scarecrow";
    int deadBranches = 0;
    int straw = 0;
    int ropes = 0;
    bool pumpkinHead = false;

    static std::span<const Field> Fields();
};

struct SnakeNestSave : ObjectRecord<SnakeNestSave, GatheringSourceSave>
{
    static constexpr std::string_view type = "SnakeNest";
    bool moved = false;
    VillageTime eggsPlaced;
    bool hasPoisoned = false;
    bool hasAntidote = false;

    static std::span<const Field> Fields();
    // The empty list hides the collect reminder that GatheringSourceSave would give.
    std::vector<Reminder> Reminders() const override { return {}; } // only the rain opens it
    // Asks the village's record, which keeps its first name when the nest is moved and renamed.
    static bool IsVillagePoisoned();
};
