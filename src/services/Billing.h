#pragma once
#include "services/Service.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

struct BillingProduct
{
    std::string id;
    std::string priceText;   // as the player reads it: "$0.99"
    std::string currency;    // ISO code
    int64_t priceMicros = 0; // millionths of the currency unit, so that no cent is lost in rounding

    double Price() const { return static_cast<double>(priceMicros) / 1e6; }
    int PriceInCents() const { return static_cast<int>(priceMicros / 10'000); }
};

// Real-money purchases. The default is a sandbox: it asks the player to confirm each purchase, says
// that no money is involved, and takes none.
class Billing : public Service<Billing>
{
public:
    struct ProductId
    {
        std::string id;
        bool consumable = true;
    };
    using Product = BillingProduct;
    struct Purchase
    {
        std::string productId;
        std::string id; // of this one purchase
        std::string data;
        std::string signature;
    };
    static constexpr const char* cancelled = "UserCancelled"; // the reason when the player said no

    // The shop in the game. Its operations are called on later frames only.
    class Listener
    {
    public:
        virtual ~Listener() = default;
        virtual void BillingReady(const std::vector<Product>& products) = 0;
        virtual void BillingFailed(const std::string& reason) = 0;
        // Paid. Told again after each Initialize until it is finished.
        virtual void Purchased(const Purchase& purchase) = 0;
        virtual void PurchaseFailed(const std::string& productId, const std::string& reason) = 0;
    };

    static std::unique_ptr<Billing> MakeDefault();

    // The service layer comes first; `started` gets an empty text, or what went wrong.
    virtual void Start(const std::string& environment, std::function<void(const std::string& error)> started) = 0;
    virtual void Initialize(Listener& listener, const std::vector<ProductId>& products) = 0;
    virtual void RemoveListener(Listener& listener) = 0;
    virtual const std::vector<Product>& Products() const = 0;
    // One that is paid and not finished is told again instead.
    virtual void BeginPurchase(const std::string& productId) = 0;
    // The goods are delivered for good.
    virtual void Finish(const Purchase& purchase) = 0;
    // What the player has left to spend, where only play money is paid; none: as much as they like.
    struct Purse
    {
        int cents = 0;
        int aDay = 0; // so much comes in
        double secondsToNext = 0;
    };
    virtual std::optional<Purse> PlayMoney() { return std::nullopt; }
    // For the backend, which believes no client: the ids of a product's purchases that are paid and not finished.
    virtual std::vector<std::string> PaidPurchases(const std::string& productId) const = 0;

    // Shows the sandbox's question; the game's alerts set it. Without it every purchase is cancelled.
    static inline std::function<void(const Product& product, std::function<void(bool confirmed)> answer)> ask;
};
