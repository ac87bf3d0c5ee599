/*
 * Lists what each nature and kitchen record stores, and works out the reminders and state changes
 * that go with some of them. Each table starts with its base's fields, so a record handled through
 * its base class is still written with what it inherits. Reminders() turns stored times into the
 * moments at which something is due; AppleTreeGardenSave builds on the result of
 * GatheringSourceSave. GardenSave's three setters share SetCrop, and IsVillagePoisoned looks its
 * record up in the island's collection instead of needing an object at hand.
 */
#include "persistence/NatureSaves.h"

#include "foundation/GameSystem.h"
#include "persistence/GameSaveObjects.h"

std::span<const Field> GatheringSourceSave::Fields()
{
    // BASE_FIELDS brings in the fields of InteractiveObjectSave. FieldTable() answers this table
    // alone, so without that row they would be neither written nor read.
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(GatheringSourceSave, "lastCollect", lastCollect),
        FIELD(GatheringSourceSave, "nextCollectTime", nextCollectTime),
    };
    return fields;
}

std::span<const Field> AppleTreeCraftSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(AppleTreeCraftSave, "hasRoot", hasRoot),
        FIELD(AppleTreeCraftSave, "deathTime", deathTime),
        FIELD(AppleTreeCraftSave, "started", started),
    };
    return fields;
}

std::span<const Field> AppleTreeGardenSave::Fields()
{
    // The base named here is GatheringSourceSave, whose own table includes the plain object's
    // fields, so lastCollect and nextCollectTime come along. It has to match the base given to
    // ObjectRecord; naming InteractiveObjectSave would drop the two collect values.
    static constexpr Field fields[] = {
        BASE_FIELDS(GatheringSourceSave),
        FIELD(AppleTreeGardenSave, "treePlanted", treePlanted),
    };
    return fields;
}

std::span<const Field> CoconutTreeSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(CoconutTreeSave, "coconutCount", coconutCount),
    };
    return fields;
}

std::span<const Field> CookingPotSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(CookingPotSave, "hasSoapy", hasSoapy),
        FIELD(CookingPotSave, "hasSpicy", hasSpicy),
        FIELD(CookingPotSave, "hasSweet", hasSweet),
        FIELD(CookingPotSave, "hasWater", hasWater),
        FIELD(CookingPotSave, "hasMixed", hasMixed),
        FIELD(CookingPotSave, "hasHeat", hasHeat),
        FIELD(CookingPotSave, "heatedAt", heatedAt),
    };
    return fields;
}

std::span<const Field> DinnerTableSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(DinnerTableSave, "hasDough", hasDough),
        FIELD(DinnerTableSave, "hasApple", hasApple),
        FIELD(DinnerTableSave, "hasRhubarb", hasRhubarb),
        FIELD(DinnerTableSave, "pieMade", pieMade),
        FIELD(DinnerTableSave, "pieCooked", pieCooked),
        FIELD(DinnerTableSave, "pieCookedOnce", pieCookedOnce),
        FIELD(DinnerTableSave, "stewBowls", stewBowls),
        FIELD(DinnerTableSave, "stewAllEaten", stewAllEaten),
        FIELD(DinnerTableSave, "hasFish", hasFish),
        FIELD(DinnerTableSave, "fishPie", fishPie),
        FIELD(DinnerTableSave, "fishPieCooked", fishPieCooked),
    };
    return fields;
}

std::span<const Field> FarmSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(FarmSave, "cropCount", cropCount),
    };
    return fields;
}

std::span<const Field> FirePitSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(GatheringSourceSave),
        FIELD(FirePitSave, "hasHusk", hasHusk),
        FIELD(FirePitSave, "hasWood", hasWood),
        FIELD(FirePitSave, "started", started),
        FIELD(FirePitSave, "hasDiamond", hasDiamond),
        FIELD(FirePitSave, "startedTime", startedTime),
    };
    return fields;
}

std::span<const Field> FlyingSquirrelSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(FlyingSquirrelSave, "born", born),
        FIELD(FlyingSquirrelSave, "lastDay", lastDay),
        FIELD(FlyingSquirrelSave, "lastFedAt", lastFedAt),
        FIELD(FlyingSquirrelSave, "growth", growth),
        FIELD(FlyingSquirrelSave, "health", health),
        FIELD(FlyingSquirrelSave, "lastAge", lastAge),
        FIELD(FlyingSquirrelSave, "impregnated", impregnated),
        FIELD(FlyingSquirrelSave, "isHoliday", isHoliday),
        FIELD(FlyingSquirrelSave, "nickname", nickname),
    };
    return fields;
}

std::span<const Field> GardenSave::Fields()
{
    // The states are stored as plain ints under names with a leading underscore. Those are the
    // stored names, so they stay as they are although callers use RhubarbState() and its like.
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(GardenSave, "_rhubarbState", _rhubarbState),
        FIELD(GardenSave, "_strawberryState", _strawberryState),
        FIELD(GardenSave, "_blueberryState", _blueberryState),
        FIELD(GardenSave, "pzRhubarb", pzRhubarb),
        FIELD(GardenSave, "pzStrawberry", pzStrawberry),
        FIELD(GardenSave, "pzBlueberry", pzBlueberry),
        FIELD(GardenSave, "rhubarbPlanted", rhubarbPlanted),
        FIELD(GardenSave, "strawberryPlanted", strawberryPlanted),
        FIELD(GardenSave, "blueberryPlanted", blueberryPlanted),
        FIELD(GardenSave, "cleaned", cleaned),
    };
    return fields;
}

std::span<const Field> GoldpanSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(GoldpanSave, "activated", activated),
        FIELD(GoldpanSave, "nuggets", nuggets),
        FIELD(GoldpanSave, "used", used),
    };
    return fields;
}

std::span<const Field> OvenSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(OvenSave, "started", started),
        FIELD(OvenSave, "item", item),
        FIELD(OvenSave, "result", result),
        FIELD(OvenSave, "time", time),
        FIELD(OvenSave, "hot", hot),
    };
    return fields;
}

std::span<const Field> RiverbassSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(RiverbassSave, "lastShown", lastShown),
    };
    return fields;
}

std::span<const Field> ScarecrowHaySave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(ScarecrowHaySave, "cuttedAt", cuttedAt),
    };
    return fields;
}

std::span<const Field> ScarecrowPumpkinSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(ScarecrowPumpkinSave, "planted", planted),
        FIELD(ScarecrowPumpkinSave, "fertilizedAt", fertilizedAt),
        FIELD(ScarecrowPumpkinSave, "carved", carved),
    };
    return fields;
}

std::span<const Field> ScarecrowSave::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(InteractiveObjectSave),
        FIELD(ScarecrowSave, "deadBranches", deadBranches),
        FIELD(ScarecrowSave, "straw", straw),
        FIELD(ScarecrowSave, "ropes", ropes),
        FIELD(ScarecrowSave, "pumpkinHead", pumpkinHead),
    };
    return fields;
}

std::span<const Field> SnakeNestSave::Fields()
{
    // The collect times come along through GatheringSourceSave, though the nest gives no reminder
    // from them.
    static constexpr Field fields[] = {
        BASE_FIELDS(GatheringSourceSave),
        FIELD(SnakeNestSave, "moved", moved),
        FIELD(SnakeNestSave, "eggsPlaced", eggsPlaced),
        FIELD(SnakeNestSave, "hasPoisoned", hasPoisoned),
        FIELD(SnakeNestSave, "hasAntidote", hasAntidote),
    };
    return fields;
}

std::vector<Reminder> GatheringSourceSave::Reminders() const
{
    // An unset lastCollect means there is nothing to wait for. Otherwise one reminder falls
    // nextCollectTime seconds after it: collected at second 1000 with 600 to wait gives 1600. The
    // result is not compared with the present, so it may already lie in the past.
    return lastCollect.IsSet() ? std::vector<Reminder>{{"LNResourceReady", lastCollect.AddSeconds(nextCollectTime)}} : std::vector<Reminder>{};
}

// The tree itself has to grow before its apples do.
std::vector<Reminder> AppleTreeGardenSave::Reminders() const
{
    // The base is named in full to get the plain collect rule; without it the method would call
    // itself.
    std::vector<Reminder> apples = GatheringSourceSave::Reminders();
    // Without a planted tree a collect time left in the record must not announce apples.
    if (!treePlanted.IsSet())
        return {};
    // Moves each reminder to the later of the two moments. If a tree needs 900 seconds, apples due
    // at 1600 on a tree planted at 1200 are announced at 2100; planted at 500, they stay at 1600.
    // Naming the type lets std::max convert both arguments, which it could not do while deducing
    // from two different types.
    for (Reminder& reminder : apples)
        reminder.at = std::max<decltype(reminder.at)>(reminder.at, treePlanted.AddSeconds(GameSettings::gardenDrySeconds));
    return apples;
}

std::vector<Reminder> FlyingSquirrelSave::Reminders() const
{
    // Before birth there is no reminder of either kind, even if other times are set.
    if (!born.IsSet())
        return {};
    // Hunger counts from the later of birth and last meal: born on day 3 and last fed on day 5, it
    // is hungry on day 6.
    std::vector<Reminder> reminders{{"LNFlyingSquirrelHungry", std::max(born, lastFedAt).AddDays(1)}};
    // A coming birth adds a second reminder and leaves the one for hunger in place.
    if (impregnated.IsSet())
        reminders.push_back({"LNFlyingSquirrelBirth", impregnated.AddSeconds(GameSettings::flyingSquirrelBirthTime)});
    return reminders;
}

bool SnakeNestSave::IsVillagePoisoned()
{
    // The cast gives null both for a missing record and for one of another kind, and either counts
    // as not poisoned.
    const auto nest = std::dynamic_pointer_cast<SnakeNestSave>(GameSave::InteractiveObjects().GetObject("snakenest"));
    // The antidote outweighs the poison: with both flags set the answer is false, so a cure need
    // not clear hasPoisoned.
    return nest && nest->hasPoisoned && !nest->hasAntidote;
}

// The references let one rule serve three crops. The state, flag and time passed in have to belong
// to the same crop, as nothing here can tell them apart.
void GardenSave::SetCrop(int& stored, bool& grown, VillageTime& planted, SeedState state)
{
    // Setting the state a crop already has does nothing. Without this, a second Fertilized would
    // overwrite the planting time with the present.
    if (stored == static_cast<int>(state))
        return;
    stored = static_cast<int>(state);
    // Going through 1, 2 and 3 stamps the time at 2 and raises the flag at 3. Empty and Seeded
    // touch neither, so a cleared crop keeps its flag and its old time. Only the record in memory
    // changes here.
    if (state == SeedState::Grown)
        grown = true;
    else if (state == SeedState::Fertilized)
        planted = GameSystem::GetVillageDateTime();
}
