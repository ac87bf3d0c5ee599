/*
 * Builds the JSON arguments for purchase and use scripts, adding the village prefix to both. For a
 * purchase it also collects the item's bonuses, parsed from text and filtered by what the store
 * knows.
 */
#include "persistence/ScriptArguments.h"

#include "data/DataStorage.h"
#include "data/StoreItemDefinition.h"
#include "foundation/DebugTool.h"
#include "foundation/VillageInPlay.h"

namespace
{
template <class T>
Json WriteAs(const T& value)
{
    return WriteValue(FieldKindOf<T>::kind, &value);
}

// The bonuses of an item and of its sale. A gift that the store does not know is left out.
std::vector<Rewards::Bonus> GatherBonuses(const StoreItemDefinition& item)
{
    std::vector<std::string> texts = item.bonus;
    // Sale bonuses count only while the sale is active and has its info; two of the item and one
    // of the sale give three, the item's first.
    if (item.saleActive && item.saleInfo)
        texts.insert(texts.end(), item.saleInfo->saleData.bonus.begin(), item.saleInfo->saleData.bonus.end());
    std::vector<Rewards::Bonus> bonuses;
    for (const std::string& text : texts)
    {
        Rewards::Bonus bonus = DataStorage::ParseBonusString(text);
        // Only gifts are looked up in the store; other rewards pass unchecked.
        if (bonus.rewardItem != "gift" || DataStorage::GetStoreItem(bonus.itemType))
            bonuses.push_back(std::move(bonus));
        else
            DebugTool::Log("PLAYFAB CAN'T AWARD THIS {}", bonus.itemType);
    }
    return bonuses;
}
}

Json ScriptArguments::ForPurchase(const StoreItemDefinition* item, const std::vector<Rewards::Discount>& discounts)
{
    // Without an item the keys stay: "item" is null and "bonuses" an empty list, while the
    // discounts are still written.
    return Json::Object({{"item", item ? ToJson(*item) : Json()}, {"discounts", WriteAs(discounts)},
        {"bonuses", WriteAs(item ? GatherBonuses(*item) : std::vector<Rewards::Bonus>())}, {"villagePrefix", VillageInPlay::prefix}});
}

Json ScriptArguments::ForUse(const ServerInventoryItem& item)
{
    return Json::Object({{"item", ToJson(item)}, {"villagePrefix", VillageInPlay::prefix}});
}
