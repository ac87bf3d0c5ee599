#include "services/backend/scripts/Purchases.h"

namespace
{
// "LS^50", "gift^Totem1^3"; empty pieces do not count.
std::vector<std::string> Split(const std::string& text)
{
    std::vector<std::string> pieces;
    std::istringstream stream(text);
    for (std::string piece; std::getline(stream, piece, '^');)
        if (!piece.empty())
            pieces.push_back(piece);
    return pieces;
}

int ToCount(const std::string& text, int fallback = 0)
{
    const Json number = Json::TryParse(text);
    return number.GetKind() == Json::Kind::Whole ? number.AsInt() : fallback;
}

// The sale that the client says is running, if there is such a sale and it covers the item.
Json FindSale(const ScriptCall& call, const CatalogueItem& item)
{
    const Json& claimed = call.argument["item"];
    const CatalogueItem* sale = claimed["saleActive"].AsBool() ? call.player.Content().FindItem(claimed["saleInfo"]["id"].AsText()) : nullptr;
    if (!sale || sale->itemClass != "sales")
        return {};
    const Json data = Json::TryParse(sale->customData);
    const std::string tab = Json::TryParse(item.customData)["tab"].AsText();
    const bool covers = data["affectedIap"].AsText() == item.itemId || data["replaceWithIap"].AsText() == item.itemId
        || (!tab.empty() && data["affectedTab"].AsText() == tab);
    return covers ? data : Json();
}
}

Json Sell(ScriptCall& call, const CatalogueItem& item)
{
    const Json data = Json::TryParse(item.customData);
    const Json& consumable = data["consumable"];
    if (consumable.IsBool() && !consumable.AsBool() && call.player.Owns(item.itemId))
        throw ScriptRefusal{"this item can be owned only once"};

    Json bonuses = Json::Object();
    std::vector<BackendInventoryItem> given;
    for (const Json& source : {data, FindSale(call, item)})
        for (const Json& bonus : source["bonus"].Items())
        {
            const std::vector<std::string> pieces = Split(bonus.AsText());
            if (pieces.size() < 2)
                continue;
            if (pieces[0] == "LS" || pieces[0] == "TP" || pieces[0] == "FD")
            {
                call.player.Change(pieces[0], ToCount(pieces[1]));
                bonuses.Set(pieces[0], bonuses[pieces[0]].AsInt() + ToCount(pieces[1]));
            }
            else if (pieces[0] == "gift")
                if (const CatalogueItem* gift = call.player.Content().FindItem(pieces[1]))
                    std::ranges::move(call.player.Give(*gift, pieces.size() > 2 ? ToCount(pieces[2]) : 1), std::back_inserter(given));
            // The others (villagers and the like) are given by the game itself.
        }
    // The item itself stands last: the client reads its one-time flag there.
    std::ranges::move(call.player.Give(item), std::back_inserter(given));

    return Json::Object({{"items", WriteItems(given)}, {"inventory", WriteItems(call.player.Inventory())},
        {"currencies", call.player.HandOver()}, {"bonuses", bonuses}, {"error", ""}, {"sku", item.itemId}});
}
