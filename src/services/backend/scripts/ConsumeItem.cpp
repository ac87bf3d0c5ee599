#include "services/backend/scripts/ServerScripts.h"

// Takes one use of an item; one without a count is used up as a whole. What an item "pays", it pays with each use.
Json ConsumeItem(ScriptCall& call)
{
    const auto item = call.player.FindInstance(call.argument["item"]["ItemInstanceId"].AsText());
    if (!item)
        throw ScriptRefusal{"there is no such item to use"};
    const BackendInventoryItem left = call.player.Use(*item, 1);
    const CatalogueItem* definition = call.player.Content().FindItem(item->itemId);
    const Json custom = Json::TryParse(definition ? definition->customData : "");
    for (const auto& [currency, amount] : custom["pays"].Members())
        call.player.Change(currency, amount.AsInt());
    Json reply = Json::Object({{"items", WriteItems({left})}, {"currencies", call.player.TakeCurrencies()}, {"error", ""}, {"sku", item->itemId}});
    // What it does, it does in the village.
    call.player.Deliver(call.village, call.script, reply);
    reply.Set("inventory", WriteItems(call.player.Inventory()));
    return reply;
}
