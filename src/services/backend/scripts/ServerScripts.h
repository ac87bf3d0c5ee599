#pragma once
#include "services/backend/Account.h"

// The scripts that the game asks the backend to run, by name. ServerScripts.cpp holds the table; each
// script has a file of its own.
struct ScriptCall
{
    const std::string& script;
    Account& player;
    const Json& argument;                          // null when there was none
    const std::string& village;                    // gets what is granted
    const std::vector<std::string>& paidPurchases; // of the item in the argument, as the shop confirms them
    std::vector<std::string>& logs;

    // The item that the argument names under "item", by the backend's own data.
    const CatalogueItem& Item() const;
};

// Thrown by a script: the reply says only why, and nothing was changed.
struct ScriptRefusal
{
    std::string reason;
};

using ServerScript = Json (*)(ScriptCall& call);

// None for an unknown name.
ServerScript FindServerScript(std::string_view name);

std::vector<std::string_view> ServerScriptNames();

// What several replies have in common.
Json WriteItems(const std::vector<BackendInventoryItem>& items);

Json AdWatched(ScriptCall& call);
Json AwardItem(ScriptCall& call);
Json CheckPurchase(ScriptCall& call);
Json ConsumeItem(ScriptCall& call);
Json ConvertCurrencies(ScriptCall& call);
Json Deeplinking(ScriptCall& call);
Json DeleteInventory(ScriptCall& call);
Json DeleteVillage(ScriptCall& call);
Json DeleteVillageV2(ScriptCall& call);
Json PurchaseItem(ScriptCall& call);
Json RealPurchasedItem(ScriptCall& call);
Json RevokeInventoryItem(ScriptCall& call);
Json UpdatePlayerStatistic(ScriptCall& call);
Json UpdateUserCurrency(ScriptCall& call);
