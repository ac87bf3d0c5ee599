#pragma once
#include "services/Billing.h"

// Sells every real-money product of the catalogue for nothing, once the player has confirmed it. What isn't
// finished is kept in a file.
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

private:
    void Answer(const std::string& productId, bool confirmed);
    void Fail(const std::string& productId, const std::string& reason);
    void Tell(const Purchase& purchase);
    bool Keep() const;

    Listener* m_listener = nullptr;
    std::vector<Product> m_products;
    std::vector<Purchase> m_paid; // and not finished
};
