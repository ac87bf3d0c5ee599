/*
 * Runs purchases against a purse of play money and keeps both in purchases.json. Initialize builds
 * the product list that BeginPurchase needs; after the player's confirmation, Answer takes the
 * price, writes the file and only then tells the listener. A purchase stays in m_paid until Finish
 * removes it, and until then it is told again at each Initialize. The listener is called through
 * Later and looked up at that moment, so one that was removed in between hears nothing.
 */
#include "services/SandboxBilling.h"

#include "engine/data/Files.h"
#include "engine/driver/Driver.h"
#include "services/Services.h"
#include "services/backend/BackendContent.h"

#include <random>

namespace
{
std::string FileOfPurchases()
{
    // An empty name means that nothing is kept; Keep counts that as success.
    return Services::DataFolder().empty() ? "" : Services::DataFolder() + "/purchases.json";
}

// In cents.
[[maybe_unused]] const bool told = Driver::Answer("playmoney",
                                       [](std::string_view) {
                                           const auto purse = Billing::Get().PlayMoney();
                                           return purse ? std::to_string(purse->cents) : "endless";
                                       })
    && Driver::Given("playmoney", [](std::string_view cents) {
           // The cast throws std::bad_cast while another kind of Billing is in use. Text that
           // doesn't begin with a number sets the purse to 0.
           dynamic_cast<SandboxBilling&>(Billing::Get()).SetPlayMoney(std::atoi(std::string(cents).c_str()));
       });

Billing::Purchase MakePurchase(const std::string& productId, const std::string& id)
{
    return {productId, id, Json::Object({{"productId", productId}, {"purchaseId", id}}).Dump(), "sandbox"};
}
}

std::unique_ptr<Billing> Billing::MakeDefault()
{
    return std::make_unique<SandboxBilling>();
}

SandboxBilling::SandboxBilling()
{
    // At first the file held a list of purchases and nothing else.
    const std::optional<std::string> content = ReadFile(FileOfPurchases());
    // A missing file reads as an empty list, so a first start isn't taken for a damaged file.
    const Json kept = Json::TryParse(content.value_or("[]"));
    if (!kept.IsList() && !kept["paid"].IsList())
        PutDamagedAside(FileOfPurchases());
    m_purse.Read(kept["purse"]);
    for (const Json& purchase : (kept.IsList() ? kept : kept["paid"]).Items())
        m_paid.push_back(MakePurchase(purchase["product"].AsText(), purchase["id"].AsText()));
    // Written at once: without a kept purse, the next start would hand out the first day's sum
    // again.
    if (m_purse.IsLimited() && !kept.Has("purse"))
        Keep(); // its days count from now on
}

bool SandboxBilling::Keep()
{
    Json paid = Json::List();
    for (const Purchase& purchase : m_paid)
        paid.Add(Json::Object({{"product", purchase.productId}, {"id", purchase.id}}));
    const Json kept = Json::Object({{"paid", paid}, {"purse", m_purse.Write()}});
    // Purse and purchases go out in one write, so the file can't hold a price taken without its
    // purchase.
    return FileOfPurchases().empty() || WriteFileSafely(FileOfPurchases(), kept.Dump());
}

void SandboxBilling::Start(const std::string&, std::function<void(const std::string& error)> started)
{
    Later([started] { started(""); });
}

void SandboxBilling::Initialize(Listener& listener, const std::vector<ProductId>& products)
{
    m_listener = &listener;
    m_products.clear();
    // Products that the catalogue doesn't know, or that have no RM price, are left out and can't
    // be bought. 499 cents become "$4.99" and 4990000.
    for (const ProductId& wanted : products)
        if (const CatalogueItem* item = BackendContent::Get().FindItem(wanted.id))
            for (const auto& [currency, cents] : item->prices)
                if (currency == "RM")
                    m_products.push_back({wanted.id, fmt::format("${}.{:02}", cents / 100, cents % 100), "USD", cents * 10'000ll});
    Later([this] {
        if (m_listener)
            m_listener->BillingReady(m_products);
        // Goes over a copy, because a listener may call Finish from within Purchased, which erases
        // from m_paid.
        for (const Purchase& purchase : std::vector(m_paid))
            Tell(purchase);
    });
}

void SandboxBilling::RemoveListener(Listener& listener)
{
    if (m_listener == &listener)
        m_listener = nullptr;
}

void SandboxBilling::BeginPurchase(const std::string& productId)
{
    const auto product = std::find_if(m_products.begin(), m_products.end(), [&](const Product& p) { return p.id == productId; });
    if (product == m_products.end())
        return Fail(productId, "ProductUnavailable");
    // Nobody pays again for what is paid and not yet delivered.
    if (const auto paid = std::ranges::find(m_paid, productId, &Purchase::productId); paid != m_paid.end())
        return Later([this, purchase = *paid] { Tell(purchase); });
    // With nobody to ask, the purchase can't be confirmed and counts as cancelled.
    if (!ask)
        return Fail(productId, cancelled);
    Later([this, product = *product] { ask(product, [this, id = product.id](bool confirmed) { Answer(id, confirmed); }); });
}

void SandboxBilling::Answer(const std::string& productId, bool confirmed)
{
    // Looked up anew by id, since Initialize may have refilled the list while the player was
    // deciding.
    const auto product = std::ranges::find(m_products, productId, &Product::id);
    // An unlimited purse pays nothing: the price counts as 0.
    const int price = product != m_products.end() && m_purse.IsLimited() ? product->PriceInCents() : 0;
    // A price above what is left ends like a refusal by the player, with nothing taken.
    if (!confirmed || price > m_purse.Left())
        return Fail(productId, cancelled);
    std::random_device random;
    const Purchase purchase = MakePurchase(productId, fmt::format("sandbox-{:08x}{:08x}", random(), random()));
    m_paid.push_back(purchase);
    m_purse.Take(price);
    if (!Keep())
    {
        // What couldn't be written must not count in memory either: the purchase goes and the
        // price comes back, before the listener hears of the failure.
        m_paid.pop_back();
        m_purse.Take(-price);
        return Fail(productId, "StorageFull");
    }
    Later([this, purchase] { Tell(purchase); });
}

std::optional<Billing::Purse> SandboxBilling::PlayMoney()
{
    return m_purse.IsLimited() ? std::optional(Purse{m_purse.Left(), m_purse.ADay(), m_purse.SecondsToNext()}) : std::nullopt;
}

void SandboxBilling::SetPlayMoney(int cents)
{
    // Takes the difference: with 500 left and 200 wanted it takes 300, with 100 left it takes -100
    // and so adds.
    m_purse.Take(m_purse.Left() - cents);
    Keep();
}

void SandboxBilling::Tell(const Purchase& purchase)
{
    if (m_listener)
        m_listener->Purchased(purchase);
}

void SandboxBilling::Finish(const Purchase& purchase)
{
    // Compares the purchase's id and not the product, so another purchase of the same product
    // stays.
    std::erase_if(m_paid, [&](const Purchase& paid) { return paid.id == purchase.id; });
    Keep();
}

void SandboxBilling::Fail(const std::string& productId, const std::string& reason)
{
    Later([this, productId, reason] {
        if (m_listener)
            m_listener->PurchaseFailed(productId, reason);
    });
}

std::vector<std::string> SandboxBilling::PaidPurchases(const std::string& productId) const
{
    std::vector<std::string> ids;
    for (const Purchase& purchase : m_paid)
        if (purchase.productId == productId)
            ids.push_back(purchase.id);
    return ids;
}
