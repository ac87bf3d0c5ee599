/*
 * Keeps the progress of the island's quest objects as plain records of flags, counters and times,
 * whose starting values stand for an object nobody has worked on yet. Each record hands itself to
 * ObjectRecord with InteractiveObjectSave as the base, carries a `type` string and declares a
 * static Fields() table of its members. Progress in named steps is held as an int, and small
 * accessors cast it to and from an enum without checking the range. The enumerators' order is
 * therefore part of the data: a step inserted in the middle gives another meaning to numbers
 * already held.
 */
#pragma once
#include "engine/data/Field.h"
#include "foundation/ClockTime.h"
#include "persistence/InteractiveObjectSave.h"
#include "persistence/Reminding.h"

// What the island's quest objects keep between sessions.

struct AnvilSave : ObjectRecord<AnvilSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "Anvil";
    bool hasLavaDrop = false;
    bool hasMetal = false;
    bool hasGoldNuggets = false;
    bool hasOre = false;

    // Returns a view and no copy, so the table behind it must have static storage. A member that
    // is to be kept needs an entry there as well as its declaration here.
    static std::span<const Field> Fields();
};

struct BearSave : ObjectRecord<BearSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "Bear";
    bool eatenPie = false;

    static std::span<const Field> Fields();
};

struct ChristmasLightbulbSave : ObjectRecord<ChristmasLightbulbSave, InteractiveObjectSave>
{
    // Not quite the name of the struct: whoever looks for this record by its type must use this
    // string, with the s.
    static constexpr std::string_view type = "ChristmasLightbulbs";
    int lightCount = 0;
    // The count alone can't tell whether a prize that was reached has also been handed out, so
    // each of the three has a flag of its own.
    bool firstPrizeCollected = false;
    bool secondPrizeCollected = false;
    bool thirdPrizeCollected = false;
    DateTime begun; // when it was first saved, by the server's clock: tells which winter it is of

    static std::span<const Field> Fields();
};

struct ConstructionTableSave : ObjectRecord<ConstructionTableSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "ConstructionTable";
    bool hasRib = false;
    bool hasAxe = false;
    bool hasScythe = false;
    bool hasSaw = false;
    bool hasHoneycomb = false;
    bool hasWaterFilter = false;

    static std::span<const Field> Fields();
};

struct CrackObjectSave : ObjectRecord<CrackObjectSave, InteractiveObjectSave>
{
    // Differs from the struct's name. Renaming one to match the other changes the identity of the
    // record, not just its spelling.
    static constexpr std::string_view type = "CrackSource";
    // Times of the village clock, while the garden pot's wateredAt is a GameTime. The two are
    // separate types, and Reminder keeps them apart in a variant too.
    VillageTime lastShown;
    VillageTime lastChecked;

    static std::span<const Field> Fields();
};

struct DigsiteSave : ObjectRecord<DigsiteSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "Digsite";
    bool revealed = false;
    bool exploded = false;

    static std::span<const Field> Fields();
};

struct KrakenDesbrisSave : ObjectRecord<KrakenDesbrisSave, InteractiveObjectSave>
{
    // Spelt otherwise than the struct; the string is what counts as the type.
    static constexpr std::string_view type = "KrakenDebris";
    int rocksUsed = 0;

    static std::span<const Field> Fields();
};

// Held as a number in KrakenGardenPotSave::_potState, from 0 for Empty to 5 for Watered. With a
// new step before FlowerPlanted, a pot held as 3 would no longer be read as one with a flower; a
// step added at the end disturbs nothing.
enum class GardenPotState
{
    Empty,
    ClayPot,
    PlantingSoil,
    FlowerPlanted,
    Fertilized,
    Watered
};

struct KrakenGardenPotSave : ObjectRecord<KrakenGardenPotSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "KrakenGardenPot";
    GameTime wateredAt;
    // Zero is GardenPotState::Empty, so a new record starts as an empty place.
    int _potState = 0;

    static std::span<const Field> Fields();

    // The cast checks nothing: a number outside 0 to 5 comes back as a state without a name, which
    // a switch over the enumerators would pass by.
    GardenPotState PotState() const { return static_cast<GardenPotState>(_potState); }
    // Use this instead of writing _potState, which would leave wateredAt as it was.
    void SetPotState(GardenPotState state); // watering stamps the time by the game clock
};

struct KrakenGardenSave : ObjectRecord<KrakenGardenSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "KrakenGarden";
    bool baseBuilt = false;
    bool hasGrass = false;
    bool hasFertilizer = false;
    bool hasWater = false;
    GameTime wateredAt;

    static std::span<const Field> Fields();
};

struct KrakenStatueSave : ObjectRecord<KrakenStatueSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "KrakenStatue";
    // Delivered and placed are told apart, as an eye can have been brought and still wait for its
    // place in the statue.
    bool eye1Delivered = false;
    bool eye2Delivered = false;
    bool eye1Placed = false;
    bool eye2Placed = false;
    bool hasOil = false;
    bool oilFire = false;

    static std::span<const Field> Fields();
};

struct LabStorageSave : ObjectRecord<LabStorageSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "LabStorage";
    bool necklacePart1 = false;
    bool necklacePart2 = false;
    bool necklacePart3 = false;

    static std::span<const Field> Fields();
};

// Also derives from Reminding, so that its reminders can be asked for through that base by code
// that doesn't know this type.
struct LavastoneGeneratorSave : ObjectRecord<LavastoneGeneratorSave, InteractiveObjectSave>, Reminding
{
    static constexpr std::string_view type = "LavastoneGenerator";
    GameTime boughtTime;
    GameTime lastCollected;
    int daysUsed = 0;

    static std::span<const Field> Fields();
    // Test for that date before comparing with the present: it would pass for a moment long gone,
    // and a generator without an owner for one that is ready.
    GameTime ReadyAt() const; // the zero date: nobody owns it
    std::vector<Reminder> Reminders() const override;
};

// Held as a number in MuralSave::_state: 0 is None and 3 is Painted. The order must stay as it is
// for numbers already held.
enum class MuralPaintState
{
    None,
    CrackFilled,
    Primed,
    Painted
};

struct MuralSave : ObjectRecord<MuralSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "Mural";
    int _state = 0;
    bool redPaint = false;
    bool bluePaint = false;
    bool greenPaint = false;

    static std::span<const Field> Fields();

    MuralPaintState MuralState() const { return static_cast<MuralPaintState>(_state); }
    // Stores the bare number, so Primed becomes 2 and MuralState() turns it back. The paint flags
    // are not touched, and a step backwards is accepted like one forwards.
    void SetMuralState(MuralPaintState state) { _state = static_cast<int>(state); }
};

struct ObjectStateChangeSave : ObjectRecord<ObjectStateChangeSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "ObjectStateChange";
    bool complete = false;

    static std::span<const Field> Fields();
};

// The number in ObservatorySave::_treeTrunkState, from 0 for normal to 4 for hoisted.
enum class TreeTrunkState
{
    normal,
    cut,
    moved,
    cogPlaced,
    hoisted
};

struct ObservatorySave : ObjectRecord<ObservatorySave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "Observatory";
    int framing = 0;
    int _treeTrunkState = 0;
    bool sunIdol = false;
    bool moonIdol = false;
    bool hasMirror = false;
    int mirrorPolish = 0;
    bool mirrorPlaced = false;
    // A flag beside _treeTrunkState. Writing that number directly leaves this one behind, so the
    // trunk's state should change through SetTrunkState().
    bool finished = false;

    static std::span<const Field> Fields();

    TreeTrunkState TrunkState() const { return static_cast<TreeTrunkState>(_treeTrunkState); }
    // With the telescope hoisted, the observatory is finished.
    void SetTrunkState(TreeTrunkState state);
};

struct OilWaterSave : ObjectRecord<OilWaterSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "OilWater";
    int cemented = 0;

    static std::span<const Field> Fields();
};

struct PedestalSave : ObjectRecord<PedestalSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "Pedestal";
    bool repaired = false;

    static std::span<const Field> Fields();
};

struct PickupObjectSave : ObjectRecord<PickupObjectSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "PickupObject";
    bool used = false;

    static std::span<const Field> Fields();
};

struct PondCoverSave : ObjectRecord<PondCoverSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "PondCover";
    int state = 0;

    static std::span<const Field> Fields();
};

struct ReservoirSave : ObjectRecord<ReservoirSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "Reservoir";
    int woodPiece = 0;
    bool damBuilt = false;
    int topTrenchDug = 0;
    int bottomTrenchDug = 0;
    int baseProgress = 0;
    bool oreCollected = false;
    bool oreUsed = false;
    bool leadPipe = false;
    bool waterFilter = false;
    bool damRemoved = false;
    // Numbers, though the names of this one and the next sound like flags: a test for truth takes
    // one step for the whole.
    int wheelBuilt = 0;
    int pinInstalled = 0;

    static std::span<const Field> Fields();
};

struct StatueBaseSave : ObjectRecord<StatueBaseSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "StatueBase";
    bool revealed = false;
    // Every part has its own flag and its own time, so the record prescribes no order in which A,
    // B and C come to light.
    bool partA = false;
    VillageTime partARevealed;
    bool partB = false;
    VillageTime partBRevealed;
    bool partC = false;
    VillageTime partCRevealed;
    bool hasGlass = false;

    static std::span<const Field> Fields();
};

struct TreeOfLifeSave : ObjectRecord<TreeOfLifeSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "TreeOfLife";
    bool hasBraid = false;
    bool mossCleared = false;

    static std::span<const Field> Fields();
};

struct WallRubySave : ObjectRecord<WallRubySave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "WallRuby";
    // Starts true, unlike the other flags in these records: the untouched ruby is in the wall.
    // With this and `fetched` both false it is neither there nor on its way.
    bool inWall = true;
    bool fetched = false; // out of the wall, on its way or where its carrier was stopped

    static std::span<const Field> Fields();
};

// Held as a number in WaterWheelSave::_state, from 0 for WaterBlocked to 5 for WheelBuilt. The
// centre pieces count as two steps, 3 and 4.
enum class WaterWheelStates
{
    WaterBlocked,
    WoodOrganized,
    BaseBuilt,
    OneCenterPiece,
    TwoCenterPiece,
    WheelBuilt
};

struct WaterWheelSave : ObjectRecord<WaterWheelSave, InteractiveObjectSave>
{
    static constexpr std::string_view type = "WaterWheel";
    int _state = 0;

    static std::span<const Field> Fields();

    WaterWheelStates State() const { return static_cast<WaterWheelStates>(_state); }
    // Takes over whatever state it is given; that steps come in order is up to the caller.
    void SetState(WaterWheelStates state) { _state = static_cast<int>(state); }
};
