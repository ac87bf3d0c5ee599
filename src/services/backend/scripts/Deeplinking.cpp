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
void OpenCode(ScriptCall& call, const std::string& code, bool isOfStory, Json& reply)
{
    const Json& gift = call.player.Content().gifts[code];
    // A story may bring its present again to who starts all over; a code from outside is used up for good.
    const std::string mark = (isOfStory ? Account::deeds : "") + ("code:" + code);
    if (!gift.IsObject() || (gift["once"].AsBool() && !call.player.Once(mark)))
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
// of "gifts.json". With the name of a deed, {"link": ..., "for": ...}, it gives only once for that name.
Json Deeplinking(ScriptCall& call)
{
    const std::string& deed = call.argument["for"].AsText();
    const std::string& link = deed.empty() ? call.argument.AsText() : call.argument["link"].AsText();
    Json reply = Json::Object({{"deeplink", link}, {"itemgranted", false}});
    const auto after = [&link](std::string_view start) { return std::string_view(link).substr(start.size()); };

    const bool isSale = link.starts_with("salestart^"); // begins once in any case
    if (!isSale && !deed.empty() && !call.player.Once(Account::deeds + deed))
        // Whoever asks again hasn't heard what was given, and looks for it then.
        reply.Set("itemgranted", true);
    else if (link.starts_with("gift^"))
        reply.Set("itemgranted", GiveFreely(call, after("gift^")));
    else if (isSale)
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
        OpenCode(call, link, !deed.empty() && !call.argument["fromOutside"].AsBool(), reply);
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
