#include "services/backend/scripts/ServerScripts.h"

ServerScript FindServerScript(std::string_view name)
{
    static constexpr std::pair<std::string_view, ServerScript> scripts[] = {
        {"AdWatched", AdWatched},
        {"AwardItem", AwardItem},
        {"ConsumeItem", ConsumeItem},
        {"ConvertCurrencies", ConvertCurrencies},
        {"Deeplinking", Deeplinking},
        {"DeleteInventory", DeleteInventory},
        {"DeleteVillage", DeleteVillage},
        {"DeleteVillageV2", DeleteVillageV2},
        {"PurchaseItem", PurchaseItem},
        {"RealPurchasedItem", RealPurchasedItem},
        {"RevokeInventoryItem", RevokeInventoryItem},
        {"UpdatePlayerStatistic", UpdatePlayerStatistic},
        {"UpdateUserCurrency", UpdateUserCurrency},
    };
    for (const auto& [known, script] : scripts)
        if (known == name)
            return script;
    return nullptr;
}

const CatalogueItem& ScriptCall::Item() const
{
    const std::string& id = argument["item"]["id"].AsText();
    const CatalogueItem* item = player.Content().FindItem(id);
    if (!item)
        throw ScriptRefusal{"the item \"" + id + "\" is unknown"};
    return *item;
}

Json WriteItems(const std::vector<BackendInventoryItem>& items)
{
    Json list = Json::List();
    for (const BackendInventoryItem& item : items)
        list.Add(ToJson(item));
    return list;
}
