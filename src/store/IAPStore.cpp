/*
 * Links the billing service, the catalogue and the backend for purchases with real money. Once the
 * player is logged in and the catalogue has items, it starts the service and takes over the
 * products that come back. Buy then holds one purchase at a time until Purchased or PurchaseFailed
 * leads to End, which frees the place and tells the caller.
 */
#include "store/IAPStore.h"

#include "data/DataStorage.h"
#include "data/StoreItemDefinition.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "foundation/events/StoreEvents.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/PlayFabClientPlugin.h"
#include "screen/AlertPop.h"
#include "store/CatalogueText.h"

REGISTER_COMPONENT(IAPStore);

namespace
{
constexpr const char* environment = "production";
constexpr double patience = 10; // seconds for the billing service to get ready; a later answer counts all the same
}

void IAPStore::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    // Set before Initialize starts the service, so that the question is in place from the first
    // purchase on.
    Billing::ask = &IAPStore::Ask;
    EventManager::InAppPurchase::Purchase.Subscribe(this, &IAPStore::HandlePurchaseRequest);
    StartRoutine(Initialize());
}

void IAPStore::OnDestroy()
{
    Billing::Get().RemoveListener(*this);
}

// ---- Getting ready

Routine IAPStore::Initialize()
{
    // What was paid before may be delivered at once, so the player has to be known.
    while (!BaseClientPlugin::LoggedIn() || DataStorage::StoreItems().empty())
        co_await NextFrame();
    std::vector<Billing::ProductId> products;
    for (const auto& item : DataStorage::StoreItems())
        if (item->currency == "RM")
            products.push_back({item->id, item->consumable});
    AnalyticSystem::ReportEvent("IAP.INIT");
    // The answer may come after this component has gone, so the Ref is looked at before use.
    Billing::Get().Start(environment, [self = Ref<IAPStore>(this), products](const std::string& error) {
        if (!error.empty())
            Log::Error("The billing service can't start: {}", error);
        else if (self)
            Billing::Get().Initialize(*self, products);
    });
    co_await Seconds(patience);
    // An error from Start only goes to the log and doesn't set m_hasAnswer, so it shows up here as
    // well.
    if (!m_hasAnswer)
        AnalyticSystem::ReportEvent("IAP.INIT_TIMEOUT");
}

void IAPStore::BillingReady(const std::vector<Billing::Product>& products)
{
    DataStorage::UpdateStoreIAPs(products);
    m_isReady = m_hasAnswer = true;
    AnalyticSystem::ReportEvent("HFSG.IAP.INIT_SUCCESS");
}

void IAPStore::BillingFailed(const std::string& reason)
{
    m_isReady = false;
    m_hasAnswer = true;
    AnalyticSystem::ReportEvent("IAP.INIT_FAILED", "reason", reason);
}

// ---- Buying

void IAPStore::Buy(Component& owner, const std::string& productId, Ended ended)
{
    // Refused at once are a missing instance, a service that isn't ready, a second purchase while
    // one is running, and an unknown product. The caller still hears of it through ended.
    if (!s_instance || !s_instance->m_isReady || !s_instance->m_buying.empty() || !DataStorage::GetStoreItem(productId))
    {
        EventManager::InAppPurchase::OnPurchaseFailed(productId, s_instance && s_instance->m_isReady ? "ProductUnavailable" : "IAPStore not initialized");
        return ended(PurchaseRequest::Refusal::Failed);
    }
    // All three are set before BeginPurchase, since the outcome is matched against m_buying and
    // passed on through m_ended.
    s_instance->m_buying = productId;
    s_instance->m_buyer = &owner;
    s_instance->m_ended = std::move(ended);
    Billing::Get().BeginPurchase(productId);
}

// By a link, which nobody waits behind.
void IAPStore::HandlePurchaseRequest(const std::string& productId) { Buy(*this, productId, [](auto) {}); }

void IAPStore::End(std::optional<PurchaseRequest::Refusal> refusal)
{
    // The state is emptied before the callback runs, so the callback may start the next purchase
    // at once. A buyer that has gone isn't called, and a second End finds nothing to call.
    m_buying.clear();
    if (const Ended ended = std::exchange(m_ended, {}); ended && m_buyer)
        ended(refusal);
}

void IAPStore::Ask(const Billing::Product& product, std::function<void(bool confirmed)> answer)
{
    const auto item = DataStorage::GetStoreItem(product.id);
    // Without a known item or a dialog to ask with, the answer is no, so the asker isn't left
    // waiting.
    if (!item || !AlertPop::Exists())
        return answer(false);
    const std::string name = CatalogueText(item->name, item->locName, item->id + "_name");
    const auto purse = Billing::Get().PlayMoney();
    // 1234 cents become $12.34 and 205 become $2.05, as the cents are padded to two digits.
    const auto dollars = [](int cents) { return fmt::format("${}.{:02}", cents / 100, cents % 100); };
    // With 300 cents in the purse a price of 499 stops here, while one of 300 goes on to the
    // question. Without a purse no limit is checked.
    if (purse && purse->cents < product.PriceInCents())
    {
        AlertPop::ShowAlert("playMoneySpent", "AP_PlayMoney_Spent_Title",
            Utils::Localize("AP_PlayMoney_Spent_Msg",
                {product.priceText, dollars(purse->cents), dollars(purse->aDay), Utils::SecondsToString(static_cast<int>(purse->secondsToNext))}));
        return answer(false);
    }
    const std::string message = purse ? Utils::Localize("AP_PlayMoney_Purse", {dollars(purse->cents), dollars(purse->aDay)}) : "AP_PlayMoney_Msg";
    AlertPop::ShowYesNo("playMoney", Utils::Localize("AP_PlayMoney_Title", {name, product.priceText}), message, "AP_Buy",
        [answer = std::move(answer)](const std::string&, int button) { answer(button == 0); });
}

void IAPStore::Purchased(const Billing::Purchase& purchase)
{
    // One that was paid before may be told again while the player buys something else.
    const bool isAwaited = purchase.productId == m_buying;
    // isAwaited is settled before the request, since m_buying may have changed when the backend
    // replies.
    PlayFabClientPlugin::HandleCompletedPurchase(purchase, [self = Ref<IAPStore>(this), purchase, isAwaited](bool isRecorded) {
        // This doesn't look at self, so a recorded purchase is closed even if the component has
        // gone meanwhile.
        if (isRecorded)
            Billing::Get().Finish(purchase);
        // What isn't recorded yet is offered to the backend again.
        if (self && isAwaited)
            self->End(isRecorded ? std::nullopt : std::optional(PurchaseRequest::Refusal::Delayed));
    });
}

void IAPStore::PurchaseFailed(const std::string& productId, const std::string& reason)
{
    const bool isCancelled = reason == Billing::cancelled;
    if (isCancelled)
        EventManager::InAppPurchase::OnPurchaseCancelled(productId);
    else
        EventManager::InAppPurchase::OnPurchaseFailed(productId, reason);
    End(isCancelled ? PurchaseRequest::Refusal::Cancelled : PurchaseRequest::Refusal::Failed);
}
