#include "services/SandboxBilling.h"

#include "engine/data/Files.h"
#include "services/Services.h"
#include "services/backend/BackendContent.h"

#include <random>

namespace
{
std::string FileOfPurchases()
{
    return Services::DataFolder().empty() ? "" : Services::DataFolder() + "/purchases.json";
}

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
    const std::optional<std::string> content = ReadFile(FileOfPurchases());
    const Json kept = Json::TryParse(content.value_or("[]"));
    if (!kept.IsList())
        PutDamagedAside(FileOfPurchases());
    for (const Json& purchase : kept.Items())
        m_paid.push_back(MakePurchase(purchase["product"].AsText(), purchase["id"].AsText()));
}

bool SandboxBilling::Keep() const
{
    Json paid = Json::List();
    for (const Purchase& purchase : m_paid)
        paid.Add(Json::Object({{"product", purchase.productId}, {"id", purchase.id}}));
    return FileOfPurchases().empty() || WriteFileSafely(FileOfPurchases(), paid.Dump());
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
    if (!ask)
        return Fail(productId, cancelled);
    Later([this, product = *product] { ask(product, [this, id = product.id](bool confirmed) { Answer(id, confirmed); }); });
}

void SandboxBilling::Answer(const std::string& productId, bool confirmed)
{
    if (!confirmed)
        return Fail(productId, cancelled);
    std::random_device random;
    const Purchase purchase = MakePurchase(productId, fmt::format("sandbox-{:08x}{:08x}", random(), random()));
    m_paid.push_back(purchase);
    if (!Keep())
    {
        m_paid.pop_back();
        return Fail(productId, "StorageFull");
    }
    Later([this, purchase] { Tell(purchase); });
}

void SandboxBilling::Tell(const Purchase& purchase)
{
    if (m_listener)
        m_listener->Purchased(purchase);
}

void SandboxBilling::Finish(const Purchase& purchase)
{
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
