// What is reported and kept of purchases for real money.
#include "data/DataStorage.h"
#include "data/StoreItemDefinition.h"
#include "foundation/DebugTool.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSave.h"
#include "services/Attribution.h"
#include "services/SocialNetwork.h"

void AnalyticSystem::HandleStorePurchaseCompleted(const std::string& productId, const std::string& data, const std::string& signature)
{
    const auto item = DataStorage::GetStoreItem(productId);
    if (!item)
        return;
    GameSave::SetIAP(productId);
    GameSave::SetUSDSpent(GameSave::USDSpent() + item->usdAmount * 0.01f); // kept in cents
    const std::string price = fmt::format("{:.2f}", item->realAmount);
    Attribution::Get().Event("af_purchase",
        {{"af_currency", item->realCurrency}, {"af_revenue", price}, {"af_quantity", "1"}, {"af_content_id", productId}});
    Engagement::Get().StorePurchase(productId, item->realAmount, item->realCurrency, data, signature);
    const std::string name = productId.substr(productId.rfind('.') + 1); // "com.maker.game.lavastones1"
    if (name.empty())
        DebugTool::LogWarning("PURCHASE ID NOT CORRECTLY SPLIT");
    else
        ReportEvent("HFSG.IAP." + name,
            {{"numPurchase", static_cast<int>(GameSave::IAPs().size())}, {"isSale", DataStorage::GetItemSaleID(productId)},
                {"price", item->usdAmount * 0.01f}, {"sandbox", false}});
    SocialNetwork::Get().LogPurchase(item->realAmount, item->realCurrency, Json::Object({{"sku", productId}}));
    if (GameSave::IAPsLifetime().size() <= 1 && !GameSave::HasTriggeredOnce("FirstPurchase"))
    {
        GameSave::TriggerOnce("FirstPurchase");
        ReportUserData("firstpurchase", productId);
    }
    ReportUserData("purchaseCount", std::to_string(GameSave::IAPs().size()));
    ReportUserData("purchaseCountLifetime", std::to_string(GameSave::IAPsLifetime().size()));
}
