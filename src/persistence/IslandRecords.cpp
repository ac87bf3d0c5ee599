/*
 * Gives the island's records their stored form and their few rules. Each Fields() table pairs
 * stored names with members; SendToSave writes a whole record under a village prefix plus a fixed
 * key, and Load reads it back from the same key. The methods that hand out a number, set the
 * chapter or change the offers send the record at once under VillageInPlay::prefix, so they belong
 * on the record of the village now played. For trades, RefreshTables asks GetTrade for new offers
 * and keeps just their ids, which TradesDone later takes off the list.
 */
#include "persistence/IslandRecords.h"

#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "data/TradeDefinitions.h"
#include "foundation/RandomExtensions.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveKeys.h"
#include "persistence/SaveReading.h"

std::span<const Field> IslandGenericSave::Fields()
{
    // The array is static because the returned span only points at it; a local one would be gone
    // when the caller reads it. The quoted names are text of their own, so a member can be renamed
    // as long as its quoted name stays.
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
        FIELD(IslandGenericSave, "thingsLeft", thingsLeft),
        FIELD(IslandGenericSave, "chapter", chapter),
        FIELD(IslandGenericSave, "showReview", showReview),
        FIELD(IslandGenericSave, "reviewTapped", reviewTapped),
    };
    return fields;
}

void IslandGenericSave::SendToSave(const std::string& prefix) const { GameSave::SendRecord(prefix + "islandGenericSave", *this); }

void IslandGenericSave::Load(const std::string& prefix, const SaveData& data) { SaveReading::Read(data, prefix + "islandGenericSave", *this); }

int IslandGenericSave::GetFreeVillagerUniqueID()
{
    // Hands out the old value and keeps the next: with 7 stored, the caller gets 7 and 8 is sent
    // to the save. Without sending it here, a reload could give the same number again.
    const int free = nextValidUniqueId++;
    SendToSave(VillageInPlay::prefix);
    return free;
}

void IslandGenericSave::SetChapter(int newChapter)
{
    chapter = newChapter;
    SendToSave(VillageInPlay::prefix);
}

std::span<const Field> TradesSave::Fields()
{
    static constexpr Field fields[] = {
        FIELD(TradesSave, "activeId", activeId),
        FIELD(TradesSave, "tradesDone", tradesDone),
    };
    return fields;
}

void TradesSave::SendToSave(const std::string& prefix) const { GameSave::SendRecord(prefix + "trades", *this); }

void TradesSave::Load(const std::string& prefix, const SaveData& data) { SaveReading::Read(data, prefix + "trades", *this); }

std::shared_ptr<const TradeDefinition> TradesSave::GetTrade(int level)
{
    const auto definition = DataStorage::GetTradeLevel(level);
    if (!definition)
        return nullptr;
    std::map<int, std::vector<std::string>> byGeneration;
    // Items without a crafting definition are left out before their generation is asked for. The
    // loop below draws from generations 0 to 3, so an item of a higher one is never picked.
    for (const std::string& id : definition->items)
        if (DataStorage::GetCraftingItem(id))
            byGeneration[DataStorage::GetCraftingItemGeneration(id)].push_back(id);
    auto trade = std::make_shared<TradeDefinition>();
    trade->techRequirement = definition->craftingTechRequired;
    // The position in this array is the generation: counts of 2, 1, 0, 0 take two items of
    // generation 0 and one of generation 1. Items already in the trade are passed to each draw as
    // the ones to avoid.
    const int counts[] = {definition->baseItems, definition->firstGenItems, definition->secondGenItems, definition->thirdGenItems};
    for (int generation = 0; generation < 4; ++generation)
        for (int i = 0; i < counts[generation]; ++i)
            // Fewer items than asked for: the trade is smaller.
            if (const std::string pick = RandomExtensions::GetRandomNot(byGeneration[generation], trade->items); !pick.empty())
                trade->items.push_back(pick);
    trade->id = Utils::ArrayToStringList(trade->items, ";");
    // The requirement becomes part of the id, so the same items with another requirement make
    // another trade. A requirement of 2 ends the id in ";-r2"; 0 adds nothing.
    if (trade->techRequirement > 0)
        trade->id += fmt::format(";-r{}", trade->techRequirement);
    return trade;
}

void TradesSave::RefreshTables()
{
    // Offers still open are dropped, not kept beside the new ones. A level without a definition
    // adds nothing, so a place in activeId need not equal the level.
    activeId.clear();
    for (int level = 0; level < 3; ++level)
        if (const auto trade = GetTrade(level))
            activeId.push_back(trade->id);
    SendToSave(VillageInPlay::prefix);
}

void TradesSave::TradesDone(const std::string& id)
{
    // An id that is not on offer changes and saves nothing, so reporting the same trade twice
    // counts once.
    if (std::find(activeId.begin(), activeId.end(), id) == activeId.end())
        return;
    // Only a trade that has a definition and is unique goes into tradesDone; the offer is removed
    // either way.
    if (const auto trade = DataStorage::GetTrade(id); trade && trade->uniqueTrade)
        tradesDone.push_back(id);
    std::erase(activeId, id);
    SendToSave(VillageInPlay::prefix);
}

std::span<const Field> DailyRewardsData::Fields()
{
    static constexpr Field fields[] = {
        FIELD(DailyRewardsData, "Day", Day),
        FIELD(DailyRewardsData, "TimeLastCollected", TimeLastCollected),
        FIELD(DailyRewardsData, "NumCheckIns", NumCheckIns),
        FIELD(DailyRewardsData, "NecklaceState", NecklaceState),
        FIELD(DailyRewardsData, "TotemState", TotemState),
    };
    return fields;
}
