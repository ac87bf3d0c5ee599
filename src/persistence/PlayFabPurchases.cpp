// Items that are bought, used and awarded. The backend decides by its own data what an item costs and
// brings.
#include "data/DataStorage.h"
#include "foundation/DebugTool.h"
#include "foundation/events/CurrencyEvents.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/StoreEvents.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/BackendRequest.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveSales.h"
#include "persistence/PlayFabClientPlugin.h"
#include "persistence/ScriptArguments.h"
#include "persistence/Windows.h"
#include "store/StoreCatalogue.h"

#include <algorithm>

namespace
{
// The type alone selects the conversion, through FieldKindOf; a type that has no kind there
// doesn't compile.
template <class T>
T ReadAs(const Json& json)
{
    T value;
    ReadValue(FieldKindOf<T>::kind, json, &value);
    return value;
}
template <class T>
Json WriteAs(const T& value)
{
    return WriteValue(FieldKindOf<T>::kind, &value);
}

using ItemList = std::vector<std::shared_ptr<ServerInventoryItem>>;

// A reply is for the player and for a village, but not always for both: the village's share waits while it isn't
// open, and comes alone when it is opened later.
struct Share
{
    // The player's share is recognized by the key "inventory" being there, not by its content, so
    // an empty inventory still counts.
    explicit Share(const Json& reply) : reply(reply), ofVillage(GameSave::TakesDelivery(reply)), ofPlayer(reply.Has("inventory")) {}
    void TellInventory() const
    {
        if (ofPlayer)
            StoreCatalogue::TellInventory(reply["inventory"]);
    }
    void TellBalances() const
    {
        auto balances = ReadAs<std::map<std::string, int>>(reply["currencies"]);
        // Without the village's share just the LS balance is told: {FD: 7, LS: 40} becomes {LS:
        // 40}. The others belong to a village that isn't taking this delivery.
        if (!ofVillage)
            std::erase_if(balances, [](const auto& balance) { return balance.first != "LS"; });
        EventManager::Cloud::OnCurrenciesResponse(balances);
    }

    // A reference, so a Share must not outlive the reply it was made from.
    const Json& reply;
    const bool ofVillage, ofPlayer;
};

// What a purchase brought in the game's currencies. Where several sources name the same one, the last
// counts.
struct Gains
{
    int lavastones = 0, techpoints = 0, food = 0;

    void Take(const std::map<std::string, int>& amounts)
    {
        // Other codes are ignored. A std::map goes through capitals first, so if both "LS" and
        // "ls" are there, the amount of "ls" stays.
        for (const auto& [code, amount] : amounts)
        {
            if (code == "LS" || code == "ls")
                lavastones = amount;
            else if (code == "TP" || code == "tp")
                techpoints = amount;
            else if (code == "FD" || code == "fd")
                food = amount;
        }
    }
    void Leave(const Share& share)
    {
        // A bool counts as 0 or 1 here. If just the player's share has come, 10 lavastones, 5
        // techpoints and 20 food become 10, 0 and 0.
        lavastones *= share.ofPlayer;
        techpoints *= share.ofVillage;
        food *= share.ofVillage;
    }
};

void TriggerPurchaseFlag(const StoreItemDefinition& item)
{
    if (!item.triggerOnPurchase.empty())
        GameSave::TriggerOnce(item.triggerOnPurchase);
}
}

void PlayFabClientPlugin::HandlePurchaseItem(std::shared_ptr<const StoreItemDefinition> item)
{
    if (item)
        RunScript("PurchaseItem", ScriptArguments::ForPurchase(item.get(), GameSave::Discounts()), {});
}

void PlayFabClientPlugin::HandleCompletedPurchase(const Billing::Purchase& purchase, std::function<void(bool isRecorded)> done)
{
    // Without the plugin nothing is announced or sent, and the caller learns that the purchase
    // isn't recorded.
    if (!s_instance)
        return done(false);
    // Raised before the backend has answered, so this event doesn't mean that anything was
    // delivered; `done` tells that.
    EventManager::InAppPurchase::OnPurchaseSuccessful(purchase.productId, purchase.data, purchase.signature);
    // No discounts are passed, unlike in HandlePurchaseItem.
    Json argument = ScriptArguments::ForPurchase(DataStorage::GetStoreItem(purchase.productId).get(), {});
    argument.Set("purchase", purchase.id);
    BackendRequest::Ask(*s_instance, "RealPurchasedItem", argument, [done](const Json&) { done(true); }, [done](auto) { done(false); });
}

void PlayFabClientPlugin::HandleConsumeItem(std::shared_ptr<ServerInventoryItem> item)
{
    if (item)
        RunScript("ConsumeItem", ScriptArguments::ForUse(*item), {});
}

void PlayFabClientPlugin::HandleAwardItem(std::vector<std::string>& items, const std::string& deed)
{
    RunScript("AwardItem", Json::Object({{"items", WriteAs(items)}, {"for", deed}}), {});
}

// ---- Replies

void PlayFabClientPlugin::HandlePurchased(const std::string& function, const Json& result)
{
    const Share share(result);
    ItemList items = ReadAs<ItemList>(result["items"]);
    Gains gains;
    std::shared_ptr<const StoreItemDefinition> bought;
    for (const auto& item : items)
    {
        // Overwritten on each pass: after the loop it is the store item of the last entry, or null
        // if that one is unknown or the list is empty. The code below relies on this.
        bought = DataStorage::GetStoreItem(item->ItemId);
        if (!bought)
            continue;
        gains.Take(bought->rewards);
        if (share.ofVillage)
            TriggerPurchaseFlag(*bought);
        // Reported with the player's share, so a village's share that comes alone later doesn't
        // count the purchase twice.
        if (share.ofPlayer && !bought->currency.empty())
            AnalyticSystem::VirtualCurrencyPurchase(bought->id, bought->currency, bought->cost, 1);
    }
    // Taken after the rewards and therefore replaces them: a reward of 10 LS and a bonus of 15 LS
    // give 15, not 25.
    gains.Take(ReadAs<Currencies>(result["bonuses"]));
    const std::string& sku = result["sku"].AsText();
    std::string paidWith = result["appliedcurrency"].AsText();
    if (function == "RealPurchasedItem" && !sku.empty())
    {
        // For real money the item named by the sku takes the place of the last one in the list,
        // and its rewards replace amounts taken so far in the same currency.
        paidWith = "RM";
        bought = DataStorage::GetStoreItem(sku);
        if (bought)
            gains.Take(bought->rewards);
    }
    // If the item brings others, the first of them sets off its own purchase flag, too.
    if (share.ofVillage && bought && !bought->itemRewards.empty())
        if (const auto content = DataStorage::GetStoreItem(bought->itemRewards.front()))
            TriggerPurchaseFlag(*content);

    // Told before OnItemsPurchased, so the inventory is up to date when that event goes out.
    share.TellInventory();
    DataStorage::CompleteSale(result["sale"].AsText());
    if (share.ofVillage)
        DataStorage::AwardGameBonuses(ReadAs<std::vector<std::string>>(result["gameBonuses"]));
    EventManager::Cloud::OnItemsPurchased(items);
    share.TellBalances();
    // Must follow the last Take, which would bring back what is set to 0 here. Analytics and the
    // reward window below then count just the shares delivered now.
    gains.Leave(share);
    AnalyticSystem::VirtualCurrencyGiven("LS", gains.lavastones);
    AnalyticSystem::VirtualCurrencyGiven("TP", gains.techpoints);
    AnalyticSystem::VirtualCurrencyGiven("FD", gains.food);
    if (gains.lavastones + gains.techpoints + gains.food > 0)
        Windows::showReward(gains.lavastones, gains.techpoints, gains.food);
    if (!paidWith.empty())
        EventManager::System::OnCurrencySpent(paidWith);
}

void PlayFabClientPlugin::HandleConsumed(const Json& result)
{
    DebugTool::Log("ITEM CONSUMED {}", result["sku"].AsText());
    const Share share(result);
    share.TellInventory();
    ItemList items = ReadAs<ItemList>(result["items"]);
    // The use is announced with the village's share, the inventory with the player's; so an
    // inventory can be told while the use is not yet announced.
    if (share.ofVillage)
        EventManager::Cloud::OnItemsConsumed(items);
    share.TellBalances();
}

void PlayFabClientPlugin::HandleAwarded(const Json& result)
{
    DebugTool::Log("ITEMS AWARDED {}", result["skus"].Dump());
    // Not split into shares: inventory and items are told whichever village is open.
    StoreCatalogue::TellInventory(result["inventory"]);
    auto awarded = ReadAs<std::vector<std::string>>(result["skus"]);
    EventManager::Cloud::OnItemAwarded(awarded);
}
