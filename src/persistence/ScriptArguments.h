#pragma once
#include "data/Rewards.h"

struct ServerInventoryItem;
struct StoreItemDefinition;

// What scripts of the backend want to know.
class ScriptArguments
{
public:
    // "PurchaseItem" and "RealPurchasedItem"; none where the catalogue has lost the item.
    static Json ForPurchase(const StoreItemDefinition* item, const std::vector<Rewards::Discount>& discounts);
    // "ConsumeItem".
    static Json ForUse(const ServerInventoryItem& item);
};
