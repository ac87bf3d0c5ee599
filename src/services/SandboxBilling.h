#pragma once
#include "services/Billing.h"
#include "services/PlayMoney.h"

// Sells every real-money product of the catalogue for play money, once the player has confirmed it. The purse and what
// isn't finished are kept in one file, so that a price and what was paid for never part.
class SandboxBilling final : public Billing
{
public:
    SandboxBilling();
    void Start(const std::string& environment, std::function<void(const std::string& error)> started) override;
    void Initialize(Listener& listener, const std::vector<ProductId>& products) override;
    void RemoveListener(Listener& listener) override;
    const std::vector<Product>& Products() const override { return m_products; }
    void BeginPurchase(const std::string& productId) override;
    void Finish(const Purchase& purchase) override;
    std::vector<std::string> PaidPurchases(const std::string& productId) const override;
    std::optional<Purse> PlayMoney() override;
    void SetPlayMoney(int cents);

private:
    void Answer(const std::string& productId, bool confirmed);
    void Fail(const std::string& productId, const std::string& reason);
    void Tell(const Purchase& purchase);
    bool Keep();

    Listener* m_listener = nullptr;
    std::vector<Product> m_products;
    std::vector<Purchase> m_paid; // and not finished
    ::PlayMoney m_purse;
};
