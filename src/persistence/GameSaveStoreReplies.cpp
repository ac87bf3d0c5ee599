// What replies of server scripts bring: grants, and what a deep link opened.
#include "data/DataStorage.h"
#include "engine/app/Links.h"
#include "engine/text/PlainText.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/events/StoreEvents.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/FacebookController.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveStore.h"
#include "services/StoreReview.h"

// Only two functions are answered here; a reply to any other has no effect beyond the delivery
// test.
void GameSaveStore::HandleCloudScript(const std::string& function, const Json& result)
{
    // The village may not live yet. What was brought for it is offered again, without the rest of this reply, which
    // counts now and only once.
    if (result.Has("delivery") && !GameSave::TakesDelivery(result))
        EventManager::Cloud::OnCloudScriptRequest("ConvertCurrencies", Json());
    if (function == "ConvertCurrencies")
    {
        std::map<std::string, int> currencies;
        for (const auto& [code, value] : result["currencies"].Members())
            currencies[code] = value.AsInt();
        HandleCurrenciesUpdated(currencies);
        // Only a reply that carries the list replaces the deliveries still waiting; one without it
        // leaves them as they are.
        if (result.Has("deliveries"))
            HandleOpenDeliveries(result);
    }
    else if (function == "Deeplinking" && result.IsObject())
        HandleDeepLink(result);
}

namespace
{
// The tab of the first item whose id contains the word, in any case; else the word itself.
std::string FindStoreTab(const std::string& word)
{
    // Both sides are lowered, so "Gem" finds an id such as "big_gems". An empty word would match
    // the first item, so callers pass only words that hold something.
    for (const auto& item : DataStorage::StoreItems())
        if (ToLower(item->id).find(ToLower(word)) != std::string::npos)
            return item->tab;
    return word;
}
}

// Each part of the reply is looked at by itself, so one link can bring several things at once.
void GameSaveStore::HandleDeepLink(const Json& reply)
{
    for (const Json& bonus : reply["bonus"].Items())
        account.bonuses.push_back(Rewards::Bonus::Read(bonus));
    for (const Json& discount : reply["discount"].Items())
        account.discounts.push_back(Rewards::Discount::Read(discount));
    std::vector<Rewards::Bonus> gifts;
    for (const Json& gift : reply["gameGifts"].Items())
        gifts.push_back(Rewards::Bonus::Read(gift));
    // Gifts need a village that takes the delivery, while the bonuses and discounts above go to
    // the account and don't wait for one.
    if (!gifts.empty() && GameSave::TakesDelivery(reply))
        DataStorage::AwardGameBonusesFromDeepLink(gifts);
    if (reply["fbsignin"].AsBool() && !FacebookController::LoggedIn())
        FacebookController::Login();
    if (reply["rategame"].AsBool())
        StoreReview::Get().Ask("Enjoying the game?", "If you like our game let us know!");
    if (const std::string& wanted = reply["openstore"].AsText(); !wanted.empty())
        EventManager::Store::OnOpenStore(FindStoreTab(wanted), "deeplink");
    // The routine waits before it opens the link, so the parts below are dealt with first.
    if (const std::string& url = reply["url"].AsText(); !url.empty())
        StartRoutine(DelayLink(url));
    TextParameters properties;
    for (const Json& entry : reply["userprop"].Items())
        properties.emplace_back(entry["property"].AsText(), entry["value"].AsText());
    AnalyticSystem::UpdateUserProperties(properties);
    if (reply["itemgranted"].AsBool())
    {
        // This flag only says that something was granted; the two requests ask for what it was.
        EventManager::Cloud::OnCurrenciesAndServerInventoryRequest();
        EventManager::Cloud::OnCloudScriptRequest("ConvertCurrencies", Json());
    }
    if (const std::string& event = reply["eventTrigger"].AsText(); !event.empty())
        AnalyticSystem::ReportEvent(event);
    for (const Json& sale : reply["saleTriggers"].Items())
        EventManager::Store::OnStartSaleDeepLink(sale.AsText());
    if (const std::string& product = reply["purchase"].AsText(); !product.empty())
        EventManager::InAppPurchase::OnPurchase(product);
}

// The address is taken by value because the routine outlives the call: a reference would point
// into a reply that may be gone after the wait.
Routine GameSaveStore::DelayLink(std::string url)
{
    co_await EndOfFrame();
    co_await Seconds(1);
    Links::Open(url);
}

void GameSaveStore::HandleOpenDeliveries(const Json& reply)
{
    // Numbers the village doesn't hold are passed over.
    for (const Json& number : reply["closed"].Items())
        std::erase(GameSave::Village().deliveries, number.AsInt());
    m_openDeliveries = reply["deliveries"].Items();
    TakeOpenDeliveries();
}

void GameSaveStore::TakeOpenDeliveries()
{
    // The member is emptied before the walk, so refused deliveries go into a fresh list and not
    // into the one being walked, which would break the loop. Of three deliveries with the second
    // refused, only the second is left for the next call.
    for (const Json& delivery : std::exchange(m_openDeliveries, {}))
        if (GameSave::TakesDelivery(delivery["result"]))
            GameSave::TellReply(delivery["script"].AsText(), delivery["result"]); // as if the answer had just come
        else
            m_openDeliveries.push_back(delivery);
}
