// One-time flags, the backend's title data, sales, and what deep links bring.
#include "data/DataStorage.h"
#include "engine/app/Links.h"
#include "engine/text/PlainText.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/events/StoreEvents.h"
#include "foundation/events/TriggerEvents.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/FacebookController.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveSales.h"
#include "persistence/GameSaveStore.h"
#include "persistence/SaveController.h"
#include "services/StoreReview.h"

#include <cmath>

SaveList<std::string>& GameSave::TriggerOnces() { return Village().triggerOnces; }
bool GameSave::HasTriggeredOnce(const std::string& trigger) { return TriggerOnces().Contains(trigger); }

void GameSave::TriggerOnce(const std::string& trigger)
{
    if (!HasVillage())
        return;
    if (HasTriggeredOnce(trigger))
    {
        EventManager::Game::OnFlagTriggered(trigger, true);
        return;
    }
    TriggerOnces().Add(trigger);
    EventManager::Game::OnFlagTriggered(trigger, false);
    SaveController::SaveGame();
}

// ---- Title data

void GameSaveStore::HandleCustomTitleData(std::map<std::string, std::string>& values) { account.titleFlags = values; }
bool GameSave::HasTitleFlag(const std::string& id) { return Get().titleFlags.contains(id); }
std::string GameSave::TitleFlag(const std::string& id, const std::string& defaultValue) { return HasTitleFlag(id) ? Get().titleFlags[id] : defaultValue; }

bool GameSave::TitleFlagBool(const std::string& id, bool defaultValue)
{
    return HasTitleFlag(id) ? ParseFlag(TitleFlag(id, "")).value_or(false) : defaultValue;
}

int GameSave::TitleFlagInt(const std::string& id, int defaultValue) { return ParseWhole(TitleFlag(id, "")).value_or(defaultValue); }
float GameSave::TitleFlagFloat(const std::string& id, float defaultValue) { return ParseFraction(TitleFlag(id, "")).value_or(defaultValue); }

std::vector<std::string> GameSave::TitleFlagStringList(const std::string& id)
{
    std::vector<std::string> list;
    const Json stored = Json::TryParse(TitleFlag(id, ""));
    for (const Json& item : stored.Items())
        list.push_back(item.AsText());
    return list;
}

bool GameSave::SetTitleFlag(const std::string& id, const std::string& newValue)
{
    if (!HasTitleFlag(id))
        return false;
    Get().titleFlags[id] = newValue;
    return true;
}

// ---- Sales and discounts

std::vector<std::shared_ptr<SaleProgress>>& GameSave::Sales() { return Get().sales; }
std::vector<Rewards::Bonus>& GameSave::Bonuses() { return Get().bonuses; }
std::vector<Rewards::Discount>& GameSave::Discounts() { return Get().discounts; }

std::shared_ptr<SaleProgress> GameSave::GetSaleProgressSave(const std::string& id)
{
    for (const auto& sale : Sales())
        if (sale->id == id)
            return sale;
    return nullptr;
}

void GameSave::SetSaleProgressSave(std::shared_ptr<SaleProgress> saleInfo)
{
    if (!Exists())
        return;
    const auto same = std::find_if(Sales().begin(), Sales().end(), [&](const auto& sale) { return sale->id == saleInfo->id; });
    if (same != Sales().end())
        *same = std::move(saleInfo);
    else
    {
        Sales().push_back(std::move(saleInfo));
        const bool isAnyActive = std::any_of(Sales().begin(), Sales().end(), [](const auto& sale) { return !sale->completed; });
        AnalyticSystem::ReportUserData("saleActive", isAnyActive ? "true" : "false");
    }
    SendJson("sales", Sales());
    SaveController::SaveGame();
}

std::string GameSave::GetDeepLinkSales()
{
    std::string ids;
    for (const auto& sale : Sales())
        if (sale->fromLink && !sale->completed)
            ids += sale->id + ",";
    return ids;
}

int GameSave::CalculateDiscount(const std::string& id, int price)
{
    for (const Rewards::Discount& discount : Discounts())
        if (discount.sku == id)
            return static_cast<int>(std::ceil((100.0f - discount.percentage) * static_cast<float>(price) * 0.01f));
    return price;
}

std::string GameSave::RemoveEscaped(std::string_view literal)
{
    std::string text;
    for (size_t i = 1; i + 1 < literal.size(); ++i)
    {
        // What follows a backslash stands for itself.
        if (literal[i] == '\\' && i + 2 < literal.size())
            ++i;
        text += literal[i];
    }
    return text;
}

// ---- Replies of server scripts

void GameSaveStore::HandleCloudScript(const std::string& function, const Json& result)
{
    // The village may not live yet, and nobody offers it again before the next start.
    if (result.Has("delivery") && !GameSave::TakesDelivery(result))
        m_openDeliveries.push_back(Json::Object({{"script", function}, {"result", result}}));
    if (function == "ConvertCurrencies")
    {
        std::map<std::string, int> currencies;
        for (const auto& [code, value] : result["currencies"].Members())
            currencies[code] = value.AsInt();
        HandleCurrenciesUpdated(currencies);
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
    for (const auto& item : DataStorage::StoreItems())
        if (ToLower(item->id).find(ToLower(word)) != std::string::npos)
            return item->tab;
    return word;
}
}

void GameSaveStore::HandleDeepLink(const Json& reply)
{
    for (const Json& bonus : reply["bonus"].Items())
        account.bonuses.push_back(Rewards::Bonus::Read(bonus));
    for (const Json& discount : reply["discount"].Items())
        account.discounts.push_back(Rewards::Discount::Read(discount));
    std::vector<Rewards::Bonus> gifts;
    for (const Json& gift : reply["gameGifts"].Items())
        gifts.push_back(Rewards::Bonus::Read(gift));
    if (!gifts.empty() && GameSave::TakesDelivery(reply))
        DataStorage::AwardGameBonusesFromDeepLink(gifts);
    if (reply["fbsignin"].AsBool() && !FacebookController::LoggedIn())
        FacebookController::Login();
    if (reply["rategame"].AsBool())
        StoreReview::Get().Ask("Enjoying the game?", "If you like our game let us know!");
    if (const std::string& wanted = reply["openstore"].AsText(); !wanted.empty())
        EventManager::Store::OnOpenStore(FindStoreTab(wanted), "deeplink");
    if (const std::string& url = reply["url"].AsText(); !url.empty())
        StartRoutine(DelayLink(url));
    TextParameters properties;
    for (const Json& entry : reply["userprop"].Items())
        properties.emplace_back(entry["property"].AsText(), entry["value"].AsText());
    AnalyticSystem::UpdateUserProperties(properties);
    if (reply["itemgranted"].AsBool())
    {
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

Routine GameSaveStore::DelayLink(std::string url)
{
    co_await EndOfFrame();
    co_await Seconds(1);
    Links::Open(url);
}
