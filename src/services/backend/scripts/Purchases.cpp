/*
 * Turns a purchase into goods. CheckSale first refuses what the player has no use for and settles
 * which sale applies; only then does Sell give the bonuses of the item and of that sale, and last
 * the item itself. The rules of both come from the JSON text in their customData, so a change of
 * the catalogue changes what happens here. Whether the purchase is paid already decides if an
 * ended sale is refused or merely passed over.
 */
#include "services/backend/scripts/Purchases.h"

#include "engine/text/PlainText.h"

namespace
{
// Text that isn't a whole number yields the fallback, so a bonus such as "LS^abc" changes the
// balance by 0.
int ToCount(const std::string& text, int fallback = 0)
{
    const Json number = Json::TryParse(text);
    return number.GetKind() == Json::Kind::Whole ? number.AsInt() : fallback;
}

// The sale that the player was shown. What it promised and can't be given any more isn't left out: nothing is sold
// then, unless it is paid already.
const CatalogueItem* FindSale(const ScriptCall& call, const CatalogueItem& item, bool isPaid)
{
    const Json& claimed = call.argument["item"];
    if (!claimed["saleActive"].AsBool())
        return nullptr;
    // The client only names the sale; its terms are read from the catalogue. An unknown id leaves
    // this null, which the first test of "covers" catches.
    const CatalogueItem* sale = call.player.Content().FindItem(claimed["saleInfo"]["id"].AsText());
    const Json data = Json::TryParse(sale ? sale->customData : "");
    const std::string tab = Json::TryParse(item.customData)["tab"].AsText();
    // The empty tab is ruled out because an item without a tab would otherwise match a sale that
    // names none.
    const bool covers = sale && sale->itemClass == "sales"
        && (data["affectedIap"].AsText() == item.itemId || data["replaceWithIap"].AsText() == item.itemId
            || (!tab.empty() && data["affectedTab"].AsText() == tab));
    // A one-time sale stops counting once Sell has left its mark, even for a paid purchase, which
    // then goes on without the sale's bonuses.
    if (covers && call.player.IsSaleRunning(sale->itemId, isPaid ? 0 : data["time"].AsInt())
        && (!data["oneTimeBuy"].AsBool() || !call.player.WasGranted(Account::soldOnce + sale->itemId)))
        return sale;
    if (!isPaid)
        throw ScriptRefusal{"this sale is over"};
    return nullptr;
}

// Of some things a second one would be of no use, in whatever it comes.
bool IsUseless(const ScriptCall& call, const CatalogueItem& item)
{
    // Only an explicit false makes an item unique; without the flag it can be bought again. One
    // useless piece makes the whole bundle useless, at any depth, while unknown pieces are passed
    // over.
    const Json consumable = Json::TryParse(item.customData)["consumable"];
    return (consumable.IsBool() && !consumable.AsBool() && call.player.Owns(item.itemId))
        || std::ranges::any_of(item.containedItems, [&](const std::string& id) {
               const CatalogueItem* contained = call.player.Content().FindItem(id);
               return contained && IsUseless(call, *contained);
           });
}
}

const CatalogueItem* CheckSale(const ScriptCall& call, const CatalogueItem& item, bool isPaid)
{
    if (IsUseless(call, item))
        throw ScriptRefusal{"this item can be owned only once"};
    return FindSale(call, item, isPaid);
}

Json Sell(ScriptCall& call, const CatalogueItem& item, bool isPaid)
{
    const CatalogueItem* sale = CheckSale(call, item, isPaid);
    if (sale)
        call.player.Once(Account::soldOnce + sale->itemId);
    Json bonuses = Json::Object(), gameBonuses = Json::List();
    std::vector<BackendInventoryItem> given;
    for (const CatalogueItem* source : {&item, sale})
        for (const Json& bonus : Json::TryParse(source ? source->customData : "")["bonus"].Items())
        {
            const std::vector<std::string> pieces = SplitWords(bonus.AsText(), '^'); // "LS^50", "gift^Totem1^3"
            if (pieces.size() < 2)
                continue;
            if (pieces[0] == "LS" || pieces[0] == "TP" || pieces[0] == "FD")
            {
                call.player.Change(pieces[0], ToCount(pieces[1]));
                // Adds up, since item and sale may both bring the same currency: "LS^50" and
                // "LS^20" are reported as 70.
                bonuses.Set(pieces[0], bonuses[pieces[0]].AsInt() + ToCount(pieces[1]));
            }
            else if (pieces[0] == "gift")
            {
                // "gift^Totem1^3" gives three, "gift^Totem1" one; a gift that the catalogue
                // doesn't know is skipped.
                if (const CatalogueItem* gift = call.player.Content().FindItem(pieces[1]))
                    std::ranges::move(call.player.Give(*gift, pieces.size() > 2 ? ToCount(pieces[2]) : 1), std::back_inserter(given));
            }
            else
                gameBonuses.Add(bonus); // villagers and the like come from the game itself
        }
    // The item itself stands last: the client reads its one-time flag there.
    std::ranges::move(call.player.Give(item), std::back_inserter(given));

    Json reply = Json::Object({{"items", WriteItems(given)}, {"currencies", call.player.TakeCurrencies()}, {"bonuses", bonuses}, {"gameBonuses", gameBonuses},
        {"sale", sale ? sale->itemId : ""}, {"error", ""}, {"sku", item.itemId}});
    // At this point the reply holds only what this sale gave; the whole inventory is added
    // afterwards for the caller.
    call.player.Deliver(call.village, call.script, reply);
    reply.Set("inventory", WriteItems(call.player.Inventory()));
    return reply;
}
