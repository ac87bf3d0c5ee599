/*
 * Maps the names of scripts to functions and holds the helpers that scripts share. A caller looks
 * a script up, then runs it with a ScriptCall; the script gets its item through Item, which ends
 * it with a refusal if the id is unknown.
 */
#include "services/backend/scripts/ServerScripts.h"

namespace
{
// A script needs a row here as well as its declaration in the header, or it can't be found. Names
// must match exactly, capitals included.
constexpr std::pair<std::string_view, ServerScript> scripts[] = {
    {"AdWatched", AdWatched},
    {"AwardItem", AwardItem},
    {"CheckPurchase", CheckPurchase},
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
}

ServerScript FindServerScript(std::string_view name)
{
    for (const auto& [known, script] : scripts)
        if (known == name)
            return script;
    return nullptr;
}

std::vector<std::string_view> ServerScriptNames()
{
    std::vector<std::string_view> names;
    for (const auto& [name, script] : scripts)
        names.push_back(name);
    return names;
}

const CatalogueItem& ScriptCall::Item() const
{
    // Only the id is taken from the argument; price and contents come from the player's content
    // data.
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
