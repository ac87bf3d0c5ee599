// What is reported and kept of purchases, and of what the player owns.
#include "data/DataStorage.h"
#include "data/StoreItemDefinition.h"
#include "foundation/DebugTool.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveProfile.h"
#include "services/Attribution.h"
#include "services/SocialNetwork.h"
#include "store/GoodRules.h"

namespace
{
// "lavastones1" of "com.maker.game.lavastones1".
std::string LastPart(const std::string& id)
{
    // Dots at the end are cut off first: for "a.b." `end` is 3, `dot` is 1, and "b" is left. An id
    // without dots comes back whole, because npos + 1 wraps round to 0. The same wrapping makes
    // `end` 0 for an id of nothing but dots, which gives an empty text.
    const size_t end = id.find_last_not_of('.') + 1;
    const size_t dot = id.substr(0, end).rfind('.');
    return id.substr(dot + 1, end - dot - 1);
}

// A totem that the rules give no reason against can still be bought, so the set isn't complete. A
// totem the store doesn't list is passed over and doesn't stand in the way.
bool OwnsAllTotems()
{
    for (const char* totem : {"Totem1", "Totem2", "Totem3", "Totem4", "Totem5"})
        if (const auto good = DataStorage::GetStoreItem(totem); good && GoodRules::WhyNot(*good).empty())
            return false;
    return true;
}
}

// Runs on PurchaseSuccessful. A product the store data doesn't know is neither kept nor reported.
void AnalyticSystem::HandleStorePurchaseCompleted(const std::string& productId, const std::string& data, const std::string& signature)
{
    const auto item = DataStorage::GetStoreItem(productId);
    if (!item)
        return;
    // The save is changed before the reports, which read the lists of purchases from it further
    // down.
    GameSave::SetIAP(productId);
    GameSave::SetUSDSpent(GameSave::USDSpent() + item->usdAmount * 0.01f); // kept in cents

    // Always two decimals, so 4.5 becomes "4.50". This is the amount in the player's own currency,
    // while the event below carries dollars.
    const std::string price = fmt::format("{:.2f}", item->realAmount);
    Attribution::Get().Event("af_purchase",
        {{"af_currency", item->realCurrency}, {"af_revenue", price}, {"af_quantity", "1"}, {"af_content_id", productId}});
    Engagement::Get().StorePurchase(productId, item->realAmount, item->realCurrency, data, signature);

    // Only the event needs the short name. If it is empty, the other services and the properties
    // are still served.
    const std::string name = LastPart(productId);
    if (name.empty())
        DebugTool::LogWarning("PURCHASE ID NOT CORRECTLY SPLIT");
    else
        ReportEvent("HFSG.IAP." + name,
            {{"numPurchase", static_cast<int>(GameSave::IAPs().size())}, {"isSale", DataStorage::GetItemSaleID(productId)},
                {"price", item->usdAmount * 0.01f}, {"sandbox", false}});
    SocialNetwork::Get().LogPurchase(item->realAmount, item->realCurrency, Json::Object({{"sku", productId}}));

    // Both conditions matter: the list keeps a player with several purchases from passing for a
    // new buyer, and the flag keeps the same first purchase from being told twice.
    if (GameSave::IAPsLifetime().size() <= 1 && !GameSave::HasTriggeredOnce("FirstPurchase"))
    {
        GameSave::TriggerOnce("FirstPurchase");
        ReportUserData("firstpurchase", productId);
    }
    ReportUserData("purchaseCount", std::to_string(GameSave::IAPs().size()));
    ReportUserData("purchaseCountLifetime", std::to_string(GameSave::IAPsLifetime().size()));
}

// One item may lead to several reports: for villagers, for each currency it holds, and for each
// totem or squirrel among its rewards. An unknown item is logged and skipped, and the rest go on.
void AnalyticSystem::HandleItemsPurchased(std::vector<std::shared_ptr<ServerInventoryItem>>& items)
{
    for (const auto& bought : items)
    {
        const auto good = DataStorage::GetStoreItem(bought->ItemId);
        if (!good)
        {
            DebugTool::LogError("Bad item id trying to report? {}", bought->ItemId);
            continue;
        }
        const Json::Member sale{"isSale", DataStorage::GetItemSaleID(good->id)};
        const std::string name = LastPart(good->id);
        if (good->id == "com.kxr.hfsg.villagers1" || good->id == "com.kxr.hfsg.villagersElf1")
            ReportEvent("HFSG.ECONOMY.BUY_VILLAGERS", {sale});
        // A bundle with both food and tech points is reported once for each of them, under the
        // same short name.
        for (const auto& [currency, kind] : {std::pair{"FD", "FOOD"}, {"TP", "TECHPOINTS"}})
            if (good->rewards.contains(currency))
                ReportEvent(fmt::format("HFSG.ECONOMY.BUY_{}_{}", kind, name), {sale});
        bool isTotem = false;
        // Many a good is itself what the buyer gets.
        const std::vector<std::string> things = good->itemRewards.empty() ? std::vector{GoodRules::Thing(*good)} : good->itemRewards;
        for (const std::string& reward : things)
        {
            // A totem must have the word at the start of its id, a squirrel may have it anywhere.
            // Other rewards get no report here.
            const char* kind = reward.starts_with("Totem") ? "TOTEM" : reward.find("FlyingSquirrel") != std::string::npos ? "FLYINGSQUIRREL" : nullptr;
            if (!kind)
                continue;
            // The name and the count are those of the good that was bought, not of the single
            // reward.
            ReportEvent(fmt::format("HFSG.ECONOMY.BUY_{}_{}", kind, name), {sale, {"count", GameSave::GetServerInventoryItemCount(good->id)}});
            isTotem |= reward.starts_with("Totem");
        }
        // Asked after all rewards are through, so a good with several totems raises it once. The
        // look through the store comes last, when the simpler tests have passed.
        if (isTotem && !GameSave::HasTriggeredOnce("AllTotem") && OwnsAllTotems())
        {
            ReportEvent("HFSG.TOTEMS.ALL_TOTEMS_PURCHASED");
            GameSave::TriggerOnce("AllTotem");
        }
    }
}

// A currency missing from the answer is left out, so it isn't mistaken for a balance of zero. If
// none is there, the empty list is dropped by UpdateUserProperties.
void AnalyticSystem::HandleBalances(std::map<std::string, int>& balances)
{
    TextParameters properties;
    for (const auto& [currency, property] : {std::pair{"LS", "lavastoneBalance"}, {"TP", "techPointBalance"}, {"FD", "foodBalance"}})
        if (const auto balance = balances.find(currency); balance != balances.end())
            properties.emplace_back(property, std::to_string(balance->second));
    UpdateUserProperties(properties);
}
