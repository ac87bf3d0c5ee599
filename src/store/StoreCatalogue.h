#pragma once
#include "data/StoreItemDefinition.h"
#include "services/backend/BackendRecords.h"

// What comes from the backend's catalogue and inventory, as the game's records.
class StoreCatalogue
{
public:
    // Becomes a definition of its class and joins the others; items of unknown classes are for others.
    static void Add(const CatalogueItem& item);
    static std::shared_ptr<StoreItemDefinition> MakeStoreItem(const CatalogueItem& item);
    // What the backend goes by: the item's uses, and its own data as they stand there. None: it is not in the catalogue.
    static const CatalogueItem* Find(const std::string& id);

    // Tells everybody what the player owns on the backend.
    static void TellInventory(const std::vector<BackendInventoryItem>& items);
    static void TellInventory(const Json& items); // the same, from a script's reply
};
