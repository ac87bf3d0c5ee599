#include "services/backend/scripts/ServerScripts.h"

// Gives rewards that the game has promised, once for each deed that it names. The client reads no balances from this
// reply, so their tech points and food wait for "ConvertCurrencies".
Json AwardItem(ScriptCall& call)
{
    std::vector<BackendInventoryItem> given;
    Json awarded = Json::List();
    const std::string& deed = call.argument["for"].AsText();
    const bool isDue = deed.empty() || call.player.Once(Account::deeds + deed);
    for (const Json& id : isDue ? call.argument["items"].Items() : std::vector<Json>())
    {
        const CatalogueItem* item = call.player.Content().FindItem(id.AsText());
        if (!item || !call.player.Content().IsFreeToGive(*item))
        {
            call.logs.push_back("not awarded: " + id.AsText());
            continue;
        }
        std::ranges::move(call.player.Give(*item), std::back_inserter(given));
        awarded.Add(id);
    }
    return Json::Object({{"items", WriteItems(given)}, {"inventory", WriteItems(call.player.Inventory())},
        {"currencies", Json::Object({{"LS", call.player.Balance("LS")}})}, {"error", ""}, {"skus", awarded}});
}
