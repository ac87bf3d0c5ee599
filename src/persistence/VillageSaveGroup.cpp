/*
 * Gathers all that is saved of one village and builds it in a single step. The constructor makes
 * the batched collections first, then reads the single records, and at last mends the numbers by
 * which villagers and graves are told apart. Without a prefix the collections are tied to no key,
 * and without data they begin empty. ForgetLife later empties those that belong to one run of the
 * village.
 */
#include "persistence/VillageSaveGroup.h"

#include "data/GameSettings.h"
#include "persistence/OwedRecords.h"
#include "persistence/SaveReading.h"

#include <set>

namespace
{
// How many records share a batch, in units of the tuning value, and how many batches a load looks for.
template <class Collection>
Collection Stored(const std::optional<std::string>& prefix, const char* name, int units, const SaveData* data, int batches)
{
    // With a tuning value of 4 and 5 units, 20 records share a batch. Changing either moves
    // records to other batches.
    const int size = GameSettings::villagerSaveBatchCount * units;
    if (!prefix)
        return Collection(size);
    return data ? Collection(size, *prefix + name, false, *data, batches) : Collection(size, *prefix + name, false);
}
}

// The numbers in each line are the units for a batch and the batches to look for. Status reports
// get no prefix and no data, so they begin empty at each start.
VillageSaveGroup::VillageSaveGroup(const std::optional<std::string>& stored, const SaveData* data)
    : triggerOnces(Stored<decltype(triggerOnces)>(stored, "triggerOnces", 6, data, 10)),
      villagers(Stored<decltype(villagers)>(stored, "villagers", 1, data, 20)),
      interactiveObjects(Stored<decltype(interactiveObjects)>(stored, "intObjects", 5, data, 30)),
      statusReports(GameSettings::villagerSaveBatchCount),
      tombStones(Stored<decltype(tombStones)>(stored, "tombStones", 5, data, 20)),
      inventoryItems(Stored<decltype(inventoryItems)>(stored, "inventory", 10, data, 20)),
      craftingProgress(Stored<decltype(craftingProgress)>(stored, "craftingProgress", 3, data, 30)),
      reincarnations(Stored<decltype(reincarnations)>(stored, "reincarnations", 10, data, 10)),
      craftingAttempts(Stored<decltype(craftingAttempts)>(stored, "craftingAttempts", 6, data, 10)),
      unviewedCollectibles(Stored<decltype(unviewedCollectibles)>(stored, "unviewedCollectibles", 6, data, 10)),
      afflictionSaves(Stored<decltype(afflictionSaves)>(stored, "afflictions", 1, data, 10))
{
    // A new village keeps the defaults, and there is nothing to mend.
    if (!data)
        return;
    using SaveReading::Read;
    const std::string prefix = stored.value_or("");
    Read(*data, prefix + "villageStarted", villageStarted);
    Read(*data, prefix + "villagerLastSave", lastSave);
    Read(*data, prefix + "pausedTime", simulationPausedTime);
    Read(*data, prefix + "numRevives", numRevives);
    Read(*data, prefix + "totemSaves", totemSaves);
    // An older form kept all flags under one key.
    if (std::vector<std::string> flags; triggerOnces.Count() == 0 && Read(*data, prefix + "triggerOnces", flags))
        for (const std::string& flag : flags)
            triggerOnces.Add(flag);
    Read(*data, prefix + "dailyRewardsData", dailyRewardsData);
    islandGenericSave.Load(prefix, *data);
    // The volcano needs the island that it destroys, and begins again.
    if (triggerOnces.Contains(OwedRecords::FlagOf(OwedRecords::eruption)))
        islandGenericSave.chapter = 1;
    tradesSave.Load(prefix, *data);
    puzzleProgressSave.Load(prefix, *data);
    Read(*data, prefix + "researchStates", researchStates);
    Read(*data, prefix + "currencies", currencies);
    Read(*data, prefix + "deliveries", deliveries);
    // Has to come last: it compares the loaded villagers with the graves and raises the island's
    // counter, which a later Load would overwrite.
    MendNumbers();
}

// Flags, unviewed collectibles, status reports and the single records, such as research and
// currencies, aren't touched.
void VillageSaveGroup::ForgetLife()
{
    villagers.Clear();
    interactiveObjects.Clear();
    tombStones.Clear();
    inventoryItems.Clear();
    craftingProgress.Clear();
    craftingAttempts.Clear();
    reincarnations.Clear();
    afflictionSaves.Clear();
}

// Repairs three things after a load: a counter that lags behind, villagers who share an id, and
// villagers who are both alive and buried.
void VillageSaveGroup::MendNumbers()
{
    int& next = islandGenericSave.nextValidUniqueId;
    std::map<int, std::string> buried;
    for (const auto& grave : tombStones.GetObjects())
    {
        // With unique ids up to 7 on graves and 9 among villagers, the counter ends at 10 or stays
        // where it was if higher.
        next = std::max(next, grave->uniqueId + 1);
        buried[grave->uniqueId] = grave->name;
    }
    std::set<int> ids;
    std::vector<std::shared_ptr<VillagerSave>> doubles;
    for (const auto& villager : villagers.GetObjects())
    {
        next = std::max(next, villager->uniqueId + 1);
        // The first villager with an id keeps it. The others wait until all ids are known, or a
        // new number could be one that a later villager holds.
        if (villager->id < 0 || !ids.insert(villager->id).second)
            doubles.push_back(villager);
    }
    // Takes the lowest free number: with 0, 1 and 3 in use, the first double gets 2 and the next
    // 4. The insert both tests a number and claims it.
    for (const auto& villager : doubles)
        for (villager->id = 0; !ids.insert(villager->id).second;)
            ++villager->id;
    // Goes through a copy, since RemoveObject changes the list. Unique id and name must both
    // agree, and negative ids don't count because -1 stands for none.
    for (const auto& villager : std::vector(villagers.GetObjects()))
        if (const auto grave = buried.find(villager->uniqueId); grave != buried.end() && grave->first >= 0 && grave->second == villager->name)
            villagers.RemoveObject(*villager);
}
