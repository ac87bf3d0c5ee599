/*
 * Lists the stored fields of the quest objects' saves, and holds the few rules that go beyond
 * storing. Each table begins with the fields of InteractiveObjectSave and then names its own. The
 * lavastone generator works out from its times when it is ready and gives that out as a reminder.
 * The observatory and the garden pot change their state through setters, which keep a second field
 * in step with it; writing the state number directly would pass that by.
 */
#include "persistence/QuestSaves.h"

#include "foundation/GameSystem.h"

std::span<const Field> AnvilSave::Fields()
{
    // Static, because the span that is returned only points to the table: a local array would be
    // gone by then. The same holds for each table below.
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(AnvilSave, "hasLavaDrop", hasLavaDrop),
        FIELD(AnvilSave, "hasMetal", hasMetal),
        FIELD(AnvilSave, "hasGoldNuggets", hasGoldNuggets),
        FIELD(AnvilSave, "hasOre", hasOre),
    };
    return fields;
}

std::span<const Field> BearSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(BearSave, "eatenPie", eatenPie),
    };
    return fields;
}

// Each prize has a flag of its own beside lightCount, so the count alone doesn't tell what was
// collected.
std::span<const Field> ChristmasLightbulbSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(ChristmasLightbulbSave, "lightCount", lightCount),
        FIELD(ChristmasLightbulbSave, "firstPrizeCollected", firstPrizeCollected),
        FIELD(ChristmasLightbulbSave, "secondPrizeCollected", secondPrizeCollected),
        FIELD(ChristmasLightbulbSave, "thirdPrizeCollected", thirdPrizeCollected),
        FIELD(ChristmasLightbulbSave, "begun", begun),
    };
    return fields;
}

std::span<const Field> ConstructionTableSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(ConstructionTableSave, "hasRib", hasRib),
        FIELD(ConstructionTableSave, "hasAxe", hasAxe),
        FIELD(ConstructionTableSave, "hasScythe", hasScythe),
        FIELD(ConstructionTableSave, "hasSaw", hasSaw),
        FIELD(ConstructionTableSave, "hasHoneycomb", hasHoneycomb),
        FIELD(ConstructionTableSave, "hasWaterFilter", hasWaterFilter),
    };
    return fields;
}

std::span<const Field> CrackObjectSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(CrackObjectSave, "lastShown", lastShown),
        FIELD(CrackObjectSave, "lastChecked", lastChecked),
    };
    return fields;
}

std::span<const Field> DigsiteSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(DigsiteSave, "revealed", revealed),
        FIELD(DigsiteSave, "exploded", exploded),
    };
    return fields;
}

std::span<const Field> KrakenDesbrisSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(KrakenDesbrisSave, "rocksUsed", rocksUsed),
    };
    return fields;
}

// The two belong together: SetPotState writes the state and, for Watered, the time.
std::span<const Field> KrakenGardenPotSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(KrakenGardenPotSave, "wateredAt", wateredAt),
        FIELD(KrakenGardenPotSave, "_potState", _potState),
    };
    // The quoted text, underscore included, is the stored name. Changing it would part the field
    // from what older saves hold.
    return fields;
}

// This wateredAt is the garden's own; SetPotState touches only the one of its pot.
std::span<const Field> KrakenGardenSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(KrakenGardenSave, "baseBuilt", baseBuilt),
        FIELD(KrakenGardenSave, "hasGrass", hasGrass),
        FIELD(KrakenGardenSave, "hasFertilizer", hasFertilizer),
        FIELD(KrakenGardenSave, "hasWater", hasWater),
        FIELD(KrakenGardenSave, "wateredAt", wateredAt),
    };
    return fields;
}

// Delivered and placed are stored separately for each eye, so a save can hold an eye that was
// brought but not yet set in.
std::span<const Field> KrakenStatueSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(KrakenStatueSave, "eye1Delivered", eye1Delivered),
        FIELD(KrakenStatueSave, "eye2Delivered", eye2Delivered),
        FIELD(KrakenStatueSave, "eye1Placed", eye1Placed),
        FIELD(KrakenStatueSave, "eye2Placed", eye2Placed),
        FIELD(KrakenStatueSave, "hasOil", hasOil),
        FIELD(KrakenStatueSave, "oilFire", oilFire),
    };
    return fields;
}

std::span<const Field> LabStorageSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(LabStorageSave, "necklacePart1", necklacePart1),
        FIELD(LabStorageSave, "necklacePart2", necklacePart2),
        FIELD(LabStorageSave, "necklacePart3", necklacePart3),
    };
    return fields;
}

// ReadyAt uses the two times; daysUsed has no part in it.
std::span<const Field> LavastoneGeneratorSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(LavastoneGeneratorSave, "boughtTime", boughtTime),
        FIELD(LavastoneGeneratorSave, "lastCollected", lastCollected),
        FIELD(LavastoneGeneratorSave, "daysUsed", daysUsed),
    };
    return fields;
}

// One day after the later of purchase and last collection: bought on the 3rd and collected on the
// 5th at 10:00, it is ready on the 6th at 10:00. Before the first collection the purchase must
// win, so an unset time has to compare as earlier than a set one. Without a purchase the answer is
// an unset time.
GameTime LavastoneGeneratorSave::ReadyAt() const { return boughtTime.IsSet() ? std::max(boughtTime, lastCollected).AddDays(1) : GameTime(); }

std::vector<Reminder> LavastoneGeneratorSave::Reminders() const
{
    // The purchase is checked here too, since ReadyAt would otherwise put an unset time into the
    // reminder. The time is passed on even when it has already gone by.
    return boughtTime.IsSet() ? std::vector<Reminder>{{"LNLavastoneGenerator", ReadyAt()}} : std::vector<Reminder>{};
}

std::span<const Field> MuralSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(MuralSave, "_state", _state),
        FIELD(MuralSave, "redPaint", redPaint),
        FIELD(MuralSave, "bluePaint", bluePaint),
        FIELD(MuralSave, "greenPaint", greenPaint),
    };
    return fields;
}

std::span<const Field> ObjectStateChangeSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(ObjectStateChangeSave, "complete", complete),
    };
    return fields;
}

// `finished` is stored beside the trunk's state and not derived from it on loading; SetTrunkState
// sets it when the trunk is hoisted.
std::span<const Field> ObservatorySave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(ObservatorySave, "framing", framing),
        FIELD(ObservatorySave, "_treeTrunkState", _treeTrunkState),
        FIELD(ObservatorySave, "sunIdol", sunIdol),
        FIELD(ObservatorySave, "moonIdol", moonIdol),
        FIELD(ObservatorySave, "hasMirror", hasMirror),
        FIELD(ObservatorySave, "mirrorPolish", mirrorPolish),
        FIELD(ObservatorySave, "mirrorPlaced", mirrorPlaced),
        FIELD(ObservatorySave, "finished", finished),
    };
    return fields;
}

std::span<const Field> OilWaterSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(OilWaterSave, "cemented", cemented),
    };
    return fields;
}

std::span<const Field> PedestalSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(PedestalSave, "repaired", repaired),
    };
    return fields;
}

std::span<const Field> PickupObjectSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(PickupObjectSave, "used", used),
    };
    return fields;
}

std::span<const Field> PondCoverSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(PondCoverSave, "state", state),
    };
    return fields;
}

std::span<const Field> ReservoirSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(ReservoirSave, "woodPiece", woodPiece),
        FIELD(ReservoirSave, "damBuilt", damBuilt),
        FIELD(ReservoirSave, "topTrenchDug", topTrenchDug),
        FIELD(ReservoirSave, "bottomTrenchDug", bottomTrenchDug),
        FIELD(ReservoirSave, "baseProgress", baseProgress),
        FIELD(ReservoirSave, "oreCollected", oreCollected),
        FIELD(ReservoirSave, "oreUsed", oreUsed),
        FIELD(ReservoirSave, "leadPipe", leadPipe),
        FIELD(ReservoirSave, "waterFilter", waterFilter),
        FIELD(ReservoirSave, "damRemoved", damRemoved),
        FIELD(ReservoirSave, "wheelBuilt", wheelBuilt),
        FIELD(ReservoirSave, "pinInstalled", pinInstalled),
    };
    return fields;
}

// Each part has two fields, one for itself and one for its being revealed, and a save keeps both.
std::span<const Field> StatueBaseSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(StatueBaseSave, "revealed", revealed),
        FIELD(StatueBaseSave, "partA", partA),
        FIELD(StatueBaseSave, "partARevealed", partARevealed),
        FIELD(StatueBaseSave, "partB", partB),
        FIELD(StatueBaseSave, "partBRevealed", partBRevealed),
        FIELD(StatueBaseSave, "partC", partC),
        FIELD(StatueBaseSave, "partCRevealed", partCRevealed),
        FIELD(StatueBaseSave, "hasGlass", hasGlass),
    };
    return fields;
}

std::span<const Field> TreeOfLifeSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(TreeOfLifeSave, "hasBraid", hasBraid),
        FIELD(TreeOfLifeSave, "mossCleared", mossCleared),
    };
    return fields;
}

std::span<const Field> WallRubySave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(WallRubySave, "inWall", inWall),
        FIELD(WallRubySave, "fetched", fetched),
    };
    return fields;
}

std::span<const Field> WaterWheelSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(WaterWheelSave, "_state", _state),
    };
    return fields;
}

// Reaching `hoisted` also finishes the observatory. Nothing here takes that back: a later change
// to another state leaves `finished` true.
void ObservatorySave::SetTrunkState(TreeTrunkState state)
{
    if (state == TrunkState())
        return;
    // Stored as a plain number, so the enumerators of TreeTrunkState must keep their values or
    // older saves would mean another state.
    _treeTrunkState = static_cast<int>(state);
    if (state == TreeTrunkState::hoisted)
        finished = true;
}

// Notes the time when the pot becomes Watered. Leaving that state keeps the old time, so wateredAt
// alone doesn't say that the pot is watered now.
void KrakenGardenPotSave::SetPotState(GardenPotState state)
{
    // Without this, setting Watered again would start the time anew: a pot watered at 8:00 and set
    // again at 9:00 keeps 8:00. It has to leave the state first to get a new time.
    if (state == PotState())
        return;
    // Written as a number, with the same need for stable enumerators as the trunk's state.
    _potState = static_cast<int>(state);
    // Taken from the game's clock, whereas CraftingProgress::Create uses the village's; times of
    // the two shouldn't be compared without care.
    if (state == GardenPotState::Watered)
        wateredAt = GameSystem::GetGameDateTime();
}
