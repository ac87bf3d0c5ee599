#include "services/backend/scripts/Purchases.h"

// Sells an item for a currency of the game. Of the client's request only the item's id counts, and
// which of its price reductions it knows of.
Json PurchaseItem(ScriptCall& call)
{
    const CatalogueItem& item = call.Item();
    const auto price = call.player.Content().PriceOf(item);
    if (!price || price->first == "RM")
        throw ScriptRefusal{"this item is not sold for a currency of the game"};
    const auto& [currency, fullPrice] = *price;

    // One that the client does not know yet would make the price differ from what the player saw.
    float discount = 0;
    for (const Json& known : call.argument["discounts"].Items())
        if (known["sku"].AsText() == item.itemId)
        {
            discount = std::clamp(known["percentage"].AsFloat(), 0.0f, call.player.DiscountFor(item.itemId));
            break;
        }
    const int cost = static_cast<int>(std::ceil((100 - discount) * static_cast<float>(fullPrice) * 0.01f));
    if (currency == "LS" && call.player.Balance("LS") < cost)
        throw ScriptRefusal{"not enough " + currency};
    call.player.Change(currency, -cost);

    Json reply = Sell(call, item);
    reply.Set("discount", discount);
    reply.Set("appliedcurrency", currency);
    reply.Set("appliedcost", cost);
    return reply;
}
