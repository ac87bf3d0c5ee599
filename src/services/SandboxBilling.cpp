#include "services/SandboxBilling.h"

#include "services/backend/BackendContent.h"

#include <random>

std::unique_ptr<Billing> Billing::MakeDefault()
{
    return std::make_unique<SandboxBilling>();
}

void SandboxBilling::Start(const std::string&, std::function<void(const std::string& error)> started)
{
    Later([started] { started(""); });
}

void SandboxBilling::Initialize(Listener& listener, const std::vector<ProductId>& products)
{
    m_listener = &listener;
    m_products.clear();
    for (const ProductId& wanted : products)
        if (const CatalogueItem* item = BackendContent::Get().FindItem(wanted.id))
            for (const auto& [currency, cents] : item->prices)
                if (currency == "RM")
                    m_products.push_back({wanted.id, fmt::format("${}.{:02}", cents / 100, cents % 100), "USD", cents * 10'000ll});
    Later([this] {
        if (m_listener)
            m_listener->BillingReady(m_products);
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
    if (!ask)
        return Fail(productId, "UserCancelled");
    Later([this, product = *product] { ask(product, [this, id = product.id](bool confirmed) { Answer(id, confirmed); }); });
}

void SandboxBilling::Answer(const std::string& productId, bool confirmed)
{
    if (!confirmed)
        return Fail(productId, "UserCancelled");
    std::random_device random;
    const std::string purchaseId = fmt::format("sandbox-{:08x}{:08x}", random(), random());
    m_paid[productId].push_back(purchaseId);
    Later([this, purchase = Purchase{productId, Json::Object({{"productId", productId}, {"purchaseId", purchaseId}}).Dump(), "sandbox"}] {
        if (m_listener)
            m_listener->Purchased(purchase);
    });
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
    const auto found = m_paid.find(productId);
    return found == m_paid.end() ? std::vector<std::string>() : found->second;
}
