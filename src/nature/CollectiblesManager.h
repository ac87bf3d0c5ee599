#pragma once
#include "engine/core/Component.h"

#include <string>

// Finds that turn up on the island, and the collections that they complete.
class CollectiblesManager final : public Component
{
public:
    // Finds every collectible that asks for this item and that the village hasn't got.
    static void ItemAcquired(const std::string& itemId);
    static int GetNumAcquiredInCollection(const std::string& collectionId);
};
