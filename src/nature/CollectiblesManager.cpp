/*
 * Turns an acquired item into the collectibles that require it: those missing from the inventory
 * are granted, marked as unviewed and reported, and listeners are told once at the end, if there
 * were any.
 */
#include "nature/CollectiblesManager.h"

#include "data/CollectibleDefinitions.h"
#include "data/DataStorage.h"
#include "foundation/events/IslandEvents.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveCrafting.h"
#include "persistence/GameSaveInventory.h"

REGISTER_COMPONENT(CollectiblesManager);

void CollectiblesManager::ItemAcquired(const std::string& itemId)
{
    // Searched first and granted afterwards, so that a grant can't change what the search finds.
    DefinitionList<CollectibleItemDefinition> found;
    for (const auto& item : DataStorage::CollectibleItems())
        if (item->requiredItem == itemId && !GameSave::GetInventoryItem(item->id))
            found.push_back(item);
    for (const auto& item : found)
    {
        GameSave::GainItem(item->id, "collectible", 1);
        GameSave::AddUnviewedCollectible(item->id);
        // Counted after GainItem, so this find is included: the third of a collection reports 3.
        AnalyticSystem::ReportEvent("HFSG.COLLECTIBLES.COLLECTIBLE_FOUND",
            {{"itemID", item->id}, {"collectionID", item->collection}, {"collected", GetNumAcquiredInCollection(item->collection)}});
    }
    if (!found.empty())
        EventManager::Game::OnCollectiblesUpdated();
}

int CollectiblesManager::GetNumAcquiredInCollection(const std::string& collectionId)
{
    const auto& items = DataStorage::CollectibleItems();
    return static_cast<int>(std::count_if(items.begin(), items.end(),
        [&collectionId](const auto& item) { return item->collection == collectionId && GameSave::GetItemCount(item->id) > 0; }));
}
