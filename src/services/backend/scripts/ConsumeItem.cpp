#include "services/backend/scripts/ServerScripts.h"

// Takes one use of an item; one without a count is used up as a whole.
Json ConsumeItem(ScriptCall& call)
{
    const auto item = call.player.FindInstance(call.argument["item"]["ItemInstanceId"].AsText());
    if (!item)
        throw ScriptRefusal{"there is no such item to use"};
    const BackendInventoryItem left = call.player.Use(*item, 1);
    return Json::Object({{"items", WriteItems({left})}, {"inventory", WriteItems(call.player.Inventory())},
        {"currencies", call.player.HandOver()}, {"error", ""}, {"sku", item->itemId}});
}
