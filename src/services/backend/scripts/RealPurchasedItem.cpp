#include "services/backend/scripts/Purchases.h"

// Gives what was bought for real money: once for each purchase that the shop confirms, however often it is told.
Json RealPurchasedItem(ScriptCall& call)
{
    const CatalogueItem& item = call.Item();
    const std::string& purchase = call.argument["purchase"].AsText();
    if (std::ranges::find(call.paidPurchases, purchase) == call.paidPurchases.end())
        throw ScriptRefusal{"the shop knows of no such purchase"};
    if (!call.player.Once("purchase:" + purchase))
        return Json::Object({{"inventory", WriteItems(call.player.Inventory())}, {"currencies", call.player.TakeCurrencies()}, {"error", ""}});
    Json reply = Sell(call, item, true);
    reply.Set("appliedcurrency", "RM");
    return reply;
}
