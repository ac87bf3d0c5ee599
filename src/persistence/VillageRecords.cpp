/*
 * Holds the tables that tie the members of the village's smaller records to their names in the
 * save. Each Fields function returns a view of a constant table, and the generic JSON code walks
 * it, so the records need no reading or writing code of their own. The quoted names are the stored
 * form: changing one parts the member from what was saved under the old name, while the C++ member
 * beside it can be renamed freely.
 */
#include "persistence/VillageRecords.h"

// Age is missing here because it is worked out from the two dates. A new member needs a line in
// this table and, if it comes from the villager, another in TombStoneSave::Of.
std::span<const Field> TombStoneSave::Fields()
{
    // Static storage keeps the table alive after the return, since a span doesn't own what it
    // shows. The same holds for the tables below.
    static constexpr Field fields[] = {
        FIELD(TombStoneSave, "id", id),
        FIELD(TombStoneSave, "uniqueId", uniqueId),
        FIELD(TombStoneSave, "sourceId", sourceId),
        FIELD(TombStoneSave, "name", name),
        FIELD(TombStoneSave, "skills", skills),
        FIELD(TombStoneSave, "birthDate", birthDate),
        FIELD(TombStoneSave, "deathDate", deathDate),
        FIELD(TombStoneSave, "gender", gender),
        FIELD(TombStoneSave, "causeOfDeath", causeOfDeath),
        FIELD(TombStoneSave, "necklace", necklace),
        FIELD(TombStoneSave, "headSkin", headSkin),
        FIELD(TombStoneSave, "torsoSkin", torsoSkin),
        FIELD(TombStoneSave, "legSkin", legSkin),
        FIELD(TombStoneSave, "hatSkin", hatSkin),
        FIELD(TombStoneSave, "hairSkin", hairSkin),
        FIELD(TombStoneSave, "reincarnation", reincarnation),
        FIELD(TombStoneSave, "listIndex", listIndex),
    };
    return fields;
}

// One record for the whole island, so a change to any member sends all of them again.
std::span<const Field> IslandGenericSave::Fields()
{
    // nextValidUniqueId has to be among them: a counter that began again at 0 after a restart
    // could give a villager a number that is already taken.
    static constexpr Field fields[] = {
        FIELD(IslandGenericSave, "islandEventTimer", islandEventTimer),
        FIELD(IslandGenericSave, "islandEventLast", islandEventLast),
        FIELD(IslandGenericSave, "islandCropTimer", islandCropTimer),
        FIELD(IslandGenericSave, "islandRainStartTimer", islandRainStartTimer),
        FIELD(IslandGenericSave, "islandRainFor", islandRainFor),
        FIELD(IslandGenericSave, "islandRainIntensity", islandRainIntensity),
        FIELD(IslandGenericSave, "islandEventToTrigger", islandEventToTrigger),
        FIELD(IslandGenericSave, "lastIslandEvents", lastIslandEvents),
        FIELD(IslandGenericSave, "nextValidUniqueId", nextValidUniqueId),
        FIELD(IslandGenericSave, "frogCount", frogCount),
        FIELD(IslandGenericSave, "infestationBegan", infestationBegan),
        FIELD(IslandGenericSave, "infestationLastTrigger", infestationLastTrigger),
        FIELD(IslandGenericSave, "lastInfestationCheck", lastInfestationCheck),
        FIELD(IslandGenericSave, "firstHeron", firstHeron),
        FIELD(IslandGenericSave, "firstLemur", firstLemur),
        FIELD(IslandGenericSave, "nextWheelSpin", nextWheelSpin),
        FIELD(IslandGenericSave, "previewWheelSpin", previewWheelSpin),
        FIELD(IslandGenericSave, "crackWinnings", crackWinnings),
        FIELD(IslandGenericSave, "chapter", chapter),
        FIELD(IslandGenericSave, "showReview", showReview),
        FIELD(IslandGenericSave, "reviewTapped", reviewTapped),
    };
    return fields;
}

// Trades on offer are kept as ids alone. GetTrade builds such an id from the picked items and the
// required tech level, so the id itself tells what the random choice was.
std::span<const Field> TradesSave::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TradesSave, "activeId", activeId),
        FIELD(TradesSave, "tradesDone", tradesDone),
    };
    return fields;
}

// listIndex is stored with the item because it decides the batch: the index divided by the number
// of records in a batch.
std::span<const Field> InventoryItem::Fields()
{
    static constexpr Field fields[] = {
        FIELD(InventoryItem, "listIndex", listIndex),
        FIELD(InventoryItem, "id", id),
        FIELD(InventoryItem, "count", count),
        FIELD(InventoryItem, "type", type),
    };
    return fields;
}

// The id is the villager's unique id and also the key, so there is one count for each villager.
std::span<const Field> ReincarnationTracking::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ReincarnationTracking, "listIndex", listIndex),
        FIELD(ReincarnationTracking, "id", id),
        FIELD(ReincarnationTracking, "reincarnationCount", reincarnationCount),
    };
    return fields;
}

std::span<const Field> CraftingProgress::Fields()
{
    // "started" may be an unset date, for crafting that was created but not begun.
    static constexpr Field fields[] = {
        FIELD(CraftingProgress, "listIndex", listIndex),
        FIELD(CraftingProgress, "id", id),
        FIELD(CraftingProgress, "items", items),
        FIELD(CraftingProgress, "started", started),
        FIELD(CraftingProgress, "time", time),
        FIELD(CraftingProgress, "rushed", rushed),
    };
    return fields;
}

// SurvivalGameSave has the toll as a member, so this table describes a nested object within that
// record and not a key of its own.
std::span<const Field> AfflictionToll::Fields()
{
    static constexpr Field fields[] = {FIELD(AfflictionToll, "huts", huts), FIELD(AfflictionToll, "food", food), FIELD(AfflictionToll, "dead", dead)};
    return fields;
}

std::span<const Field> SurvivalGameSave::Fields()
{
    // The spelling of "nextAffliciton" is part of the stored form and has to stay for saved
    // scenarios to be read.
    static constexpr Field fields[] = {
        FIELD(SurvivalGameSave, "scenario", scenario),
        FIELD(SurvivalGameSave, "activeAffliction", activeAffliction),
        FIELD(SurvivalGameSave, "startTime", startTime),
        FIELD(SurvivalGameSave, "endTime", endTime),
        FIELD(SurvivalGameSave, "nextAffliciton", nextAffliciton),
        FIELD(SurvivalGameSave, "afflictionsDone", afflictionsDone),
        FIELD(SurvivalGameSave, "multiplier", multiplier),
        FIELD(SurvivalGameSave, "complete", complete),
        FIELD(SurvivalGameSave, "lastInvasiveAttack", lastInvasiveAttack),
        FIELD(SurvivalGameSave, "lastHiddenAttack", lastHiddenAttack),
        FIELD(SurvivalGameSave, "lastVillagerDeath", lastVillagerDeath),
        FIELD(SurvivalGameSave, "lastStructureDestroyed", lastStructureDestroyed),
        FIELD(SurvivalGameSave, "toll", toll),
        FIELD(SurvivalGameSave, "told", told),
        FIELD(SurvivalGameSave, "days", days),
        FIELD(SurvivalGameSave, "daysBefore", daysBefore),
        FIELD(SurvivalGameSave, "untoldRanks", untoldRanks),
    };
    return fields;
}

// Kept under a key without a village prefix, so these flags belong to the player and not to one
// village.
std::span<const Field> UserInfo::Fields()
{
    static constexpr Field fields[] = {
        FIELD(UserInfo, "isTester", isTester),
        FIELD(UserInfo, "isPOI", isPOI),
    };
    return fields;
}

std::span<const Field> DailyRewardsData::Fields()
{
    // The names begin with capitals, unlike those of the other records, and must keep them to
    // match what is stored.
    static constexpr Field fields[] = {
        FIELD(DailyRewardsData, "Day", Day),
        FIELD(DailyRewardsData, "TimeLastCollected", TimeLastCollected),
        FIELD(DailyRewardsData, "NumCheckIns", NumCheckIns),
        FIELD(DailyRewardsData, "NecklaceState", NecklaceState),
        FIELD(DailyRewardsData, "TotemState", TotemState),
    };
    return fields;
}

// The id names the tutorial and serves as its key, while listIndex is only its place in the list.
std::span<const Field> TutorialSave::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TutorialSave, "id", id),
        FIELD(TutorialSave, "step", step),
        FIELD(TutorialSave, "active", active),
        FIELD(TutorialSave, "done", done),
        FIELD(TutorialSave, "listIndex", listIndex),
    };
    return fields;
}

std::span<const Field> MilestoneSave::Fields()
{
    // The rank is stored beside the value, so a reader gets it without working it out from
    // currentValue.
    static constexpr Field fields[] = {
        FIELD(MilestoneSave, "stat", stat),
        FIELD(MilestoneSave, "rank", rank),
        FIELD(MilestoneSave, "currentValue", currentValue),
    };
    return fields;
}
