#include "services/backend/scripts/ServerScripts.h"

namespace
{
// A present, by the id of its catalogue item.
bool GiveFreely(ScriptCall& call, std::string_view id)
{
    const CatalogueItem* item = call.player.Content().FindItem(id);
    if (!item || !call.player.Content().IsFreeToGive(*item))
    {
        call.logs.push_back("not given: " + std::string(id));
        return false;
    }
    call.player.Give(*item);
    return true;
}

// What "gifts.json" promises for a code. The reply takes its words as they stand there.
void OpenCode(ScriptCall& call, const std::string& code, Json& reply)
{
    const Json& gift = call.player.Content().gifts[code];
    if (!gift.IsObject() || (gift["once"].AsBool() && !call.player.Once("code:" + code)))
        return;
    for (const auto& [word, value] : gift.Members())
        if (word != "once" && word != "items")
            reply.Set(word, value);
    for (const Json& discount : gift["discount"].Items())
        call.player.GrantDiscount(discount["sku"].AsText(), discount["percentage"].AsFloat());
    for (const Json& sale : gift["saleTriggers"].Items())
        call.player.StartSale(sale.AsText());
    for (const Json& id : gift["items"].Items())
        if (GiveFreely(call, id.AsText()))
            reply.Set("itemgranted", true);
}
}

// Answers a link or a code: "gift^" and an item, "salestart^" and a sale, an item alone, or a word
// of "gifts.json".
Json Deeplinking(ScriptCall& call)
{
    const std::string& link = call.argument.AsText();
    Json reply = Json::Object({{"deeplink", link}, {"itemgranted", false}});
    const auto after = [&link](std::string_view start) { return std::string_view(link).substr(start.size()); };

    if (link.starts_with("gift^"))
        reply.Set("itemgranted", GiveFreely(call, after("gift^")));
    else if (link.starts_with("salestart^"))
    {
        const CatalogueItem* sale = call.player.Content().FindItem(after("salestart^"));
        if (sale && sale->itemClass == "sales")
        {
            call.player.StartSale(sale->itemId);
            reply.Set("saleTriggers", Json::List({sale->itemId}));
        }
    }
    else if (call.player.Content().FindItem(link))
        reply.Set("itemgranted", GiveFreely(call, link));
    else
        OpenCode(call, link, reply);
    if (reply.Has("gameGifts"))
    {
        // Only they are the village's: nobody wants the same link to open twice.
        Json goods = Json::Object({{"deeplink", link}, {"gameGifts", reply["gameGifts"]}});
        call.player.Deliver(call.village, call.script, goods);
        for (const char* word : {"delivery", "village"})
            reply.Set(word, goods[word]);
    }
    return reply;
}
