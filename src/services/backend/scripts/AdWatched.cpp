#include "services/backend/scripts/ServerScripts.h"

// Pays for a watched advertisement. What the campaign promises counts; only the tech points of
// the campaign that goes by the village's needs come with the request.
Json AdWatched(ScriptCall& call)
{
    const std::string& id = call.argument["campaign_id"].AsText();
    Json promised;
    for (const CatalogueItem& item : call.player.Content().catalogue)
        if (const Json data = item.itemClass == "ad" ? Json::TryParse(item.customData) : Json(); data.IsObject() && data["id"].AsText() == id)
        {
            promised = data["rewards"].IsObject() ? data["rewards"] : Json::Object();
            for (const auto& [code, amount] : item.containedCurrencies)
                promised.Set(code, amount);
            for (const std::string& contained : item.containedItems)
                promised.Set(contained, promised[contained].AsInt() + 1);
        }
    if (promised.IsNull())
        throw ScriptRefusal{"there is no campaign \"" + id + "\""};

    const Json& sent = call.argument["rewards"];
    const Json computed = sent.IsText() ? Json::TryParse(sent.AsText()) : sent;
    if (const Json* amount = computed.Find("TP"); amount && id == "ADC003")
        promised.Set("TP", static_cast<int>(std::clamp(amount->AsDouble(), 0.0, 1e6)));

    Json currencies = Json::Object(), ofVillage = Json::Object();
    Json items = Json::List();
    for (const auto& [reward, amount] : promised.Members())
        if (reward == "LS" || reward == "TP" || reward == "FD")
        {
            if (reward == "LS")
                call.player.Change("LS", amount.AsInt());
            else
                ofVillage.Set(reward, amount.AsInt());
            currencies.Set(reward, amount.AsInt());
        }
        else if (const CatalogueItem* item = call.player.Content().FindItem(reward); item && call.player.Content().IsFreeToGive(*item))
        {
            call.player.Give(*item, amount.AsInt(1));
            items.Add(reward);
        }
    Json reply = Json::Object({{"id", id}, {"currencies", currencies}, {"items", items}, {"success", true}, {"error", ""}});
    if (ofVillage.Size() > 0)
    {
        // If this reply is lost, the village takes them with the next look at its deliveries.
        Json goods = Json::Object({{"currencies", ofVillage}});
        call.player.Deliver(call.village, "ConvertCurrencies", goods);
        for (const char* word : {"delivery", "village"})
            reply.Set(word, goods[word]);
    }
    return reply;
}
