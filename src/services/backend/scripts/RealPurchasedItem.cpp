#include "services/backend/scripts/Purchases.h"

// Gives what was bought for real money: once for each purchase that the shop confirms.
Json RealPurchasedItem(ScriptCall& call)
{
    const CatalogueItem& item = call.Item();
    for (const std::string& purchase : call.paidPurchases)
        if (call.player.Once("purchase:" + purchase))
        {
            Json reply = Sell(call, item);
            reply.Set("appliedcurrency", "RM");
            return reply;
        }
    throw ScriptRefusal{"the shop knows of no such purchase"};
}
