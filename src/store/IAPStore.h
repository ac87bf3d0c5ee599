#pragma once
#include "engine/core/Component.h"
#include "services/Billing.h"
#include "store/PurchaseRequest.h"

// Sells for real money: tells the billing service what there is, takes over its prices, and hands each paid
// purchase to the backend. A purchase is closed only when the backend has recorded it, so that one which was
// paid when the program ended is delivered after the next start.
class IAPStore : public Component, private Billing::Listener
{
public:
    static bool Exists() { return static_cast<bool>(s_instance); }
    static bool IsInitialized() { return s_instance && s_instance->m_isReady; }

    // `ended` hears why nothing came, or none once everything is delivered; unless its owner has gone.
    using Ended = std::function<void(std::optional<PurchaseRequest::Refusal>)>;
    static void Buy(Component& owner, const std::string& productId, Ended ended);

    void Awake() override;
    void OnDestroy() override;

private:
    void BillingReady(const std::vector<Billing::Product>& products) override;
    void BillingFailed(const std::string& reason) override;
    void Purchased(const Billing::Purchase& purchase) override;
    void PurchaseFailed(const std::string& productId, const std::string& reason) override;

    Routine Initialize();
    void HandlePurchaseRequest(const std::string& productId);
    void End(std::optional<PurchaseRequest::Refusal> refusal);
    // The game's question for play money.
    static void Ask(const Billing::Product& product, std::function<void(bool confirmed)> answer);

    static inline Ref<IAPStore> s_instance;
    bool m_isReady = false;
    bool m_hasAnswer = false; // of the billing service, good or bad
    std::string m_buying;     // one at a time
    Ref<Component> m_buyer;
    Ended m_ended;
};
