#include "services/backend/scripts/ServerScripts.h"

// Gives what the game has promised for a deed, and takes what was used up for it: once for each name, however often it
// is asked. Whoever asks again hears the same. The client reads no balances from this reply, so their tech points and
// food wait for "ConvertCurrencies".
Json AwardItem(ScriptCall& call)
{
    const std::string& deed = call.argument["for"].AsText();
    const bool isDue = deed.empty() || call.player.Once(Account::deeds + deed);
    for (const Json& id : isDue ? call.argument["takes"].Items() : std::vector<Json>())
        for (const BackendInventoryItem& item : call.player.Inventory())
            if (item.itemId == id.AsText())
                call.player.Use(item, 1);
    std::vector<BackendInventoryItem> given;
    Json awarded = Json::List();
    for (const Json& id : call.argument["items"].Items())
    {
        const CatalogueItem* item = call.player.Content().FindItem(id.AsText());
        if (!item || !call.player.Content().IsFreeToGive(*item))
        {
            call.logs.push_back("not awarded: " + id.AsText());
            continue;
        }
        if (isDue)
            std::ranges::move(call.player.Give(*item), std::back_inserter(given));
        awarded.Add(id);
    }
    return Json::Object({{"items", WriteItems(given)}, {"inventory", WriteItems(call.player.Inventory())},
        {"currencies", Json::Object({{"LS", call.player.Balance("LS")}})}, {"error", ""}, {"skus", awarded}});
}
