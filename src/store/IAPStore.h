#pragma once
#include "engine/core/Component.h"
#include "services/Billing.h"

// Sells for real money: tells the billing service what there is, takes over its prices, and hands each paid
// purchase to the backend. A purchase is closed only when the backend has recorded it, so that one which was
// paid when the program ended is delivered after the next start.
//
// Who wants to buy raises InAppPurchase.Purchase and hears the end as PurchaseRequest does.
class IAPStore : public Component, private Billing::Listener
{
public:
    static bool Exists() { return static_cast<bool>(s_instance); }
    static bool IsInitialized() { return s_instance && s_instance->m_isReady; }

    void Awake() override;
    void OnDestroy() override;

private:
    void BillingReady(const std::vector<Billing::Product>& products) override;
    void BillingFailed(const std::string& reason) override;
    void Purchased(const Billing::Purchase& purchase) override;
    void PurchaseFailed(const std::string& productId, const std::string& reason) override;

    Routine Initialize();
    void HandlePurchaseRequest(const std::string& productId);
    // The game's question for play money.
    static void Ask(const Billing::Product& product, std::function<void(bool confirmed)> answer);

    static inline Ref<IAPStore> s_instance;
    bool m_isReady = false;
    bool m_hasAnswer = false; // of the billing service, good or bad
    std::string m_buying;     // one at a time
};
