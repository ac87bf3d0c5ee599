// Runs the backend's scripts for everybody, and takes the prices of what villages buy.
#include "foundation/EventManager.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSave.h"
#include "persistence/PlayFabClientPlugin.h"
#include "persistence/SaveController.h"
#include "screen/AlertPop.h"

namespace
{
constexpr const char* purchase = "iapBuy"; // the alert while one is under way

bool IsPurchase(const std::string& function) { return function == "PurchaseItem" || function == "RealPurchasedItem"; }
}

void PlayFabClientPlugin::HandleCloudScriptRequest(const std::string& function, const Json& argument)
{
    AddStep(Utils::Localize("CloudScript_Executing", {function}));
    const auto tellEnd = [this, isPurchase = IsPurchase(function), item = argument["item"]["id"].AsText(),
                             purchase = argument["purchase"].AsText()](bool worked) {
        if (!isPurchase)
            return;
        if (const auto recording = m_recordings.extract(purchase))
            recording.mapped()(worked);
        EndSales(m_salesEnded + 1);
        EventManager::Cloud::OnPurchaseEnded(item, worked);
    };
    m_salesBegun += IsPurchase(function);
    Backend::Get().ExecuteScript(function, argument, VillageInPlay::prefix,
        Expect<ScriptReply>(
            RequestKind::ServerScript, 1,
            [this, function, tellEnd](const ScriptReply& reply) {
                if (!reply.error)
                {
                    GameSave::TellReply(function, reply.result);
                    return tellEnd(reply.result["error"].AsText().empty());
                }
                Json logs = Json::List();
                for (const std::string& line : reply.logs)
                    logs.Add(line);
                RefuseScript(function, reply.error->name, reply.error->message + "\n\n" + logs.Dump(), reply.error->stackTrace);
                tellEnd(false);
            },
            [this, function, tellEnd](const BackendError& error, int index) {
                EventManager::Cloud::OnCloudScriptFailed(function);
                tellEnd(false);
                HandleError(error, RequestKind::ServerScript, index);
            }));
}

// The script has run and changed nothing.
void PlayFabClientPlugin::RefuseScript(const std::string& function, const std::string& error, const std::string& message, const std::string& details)
{
    EventManager::Cloud::OnCloudScriptFailed(function);
    EventManager::Cloud::OnGameServerError(error, message, details);
}

void PlayFabClientPlugin::HandleCloudScriptFailed(const std::string& function)
{
    if (function == "UpdateUserCurrency")
        EndCurrencySave(false);
    else if (IsPurchase(function))
        AlertPop::Hide(purchase);
}

void PlayFabClientPlugin::HandleCloudScriptResponse(const std::string& function, const Json& result)
{
    const bool isItems = IsPurchase(function) || function == "ConsumeItem" || function == "AwardItem";
    if (!isItems && function != "UpdateUserCurrency")
        return;
    if (const std::string& error = result["error"].AsText(); !error.empty())
        RefuseScript(function, isItems ? "Purchase Item Error" : "Update Currency Error", error, result.Dump());
    else if (function == "UpdateUserCurrency")
        EndCurrencySave(true, result);
    else if (function == "ConsumeItem")
        HandleConsumed(result);
    else if (function == "AwardItem")
        HandleAwarded(result);
    else
    {
        AlertPop::Hide(purchase);
        HandlePurchased(function, result);
    }
}

// ---- Payments

void PlayFabClientPlugin::OnceBalanceIsKnown(std::function<void(bool isKnown)> pay)
{
    if (!SaveController::CurrencyUpdatesPending())
        return pay(true);
    m_payments.push_back(std::move(pay));
    SaveController::ForceSave(false);
}

void PlayFabClientPlugin::HandleBalanceSaved()
{
    if (m_payments.empty())
        return;
    if (SaveController::CurrencyUpdatesPending())
        return SaveController::ForceSave(false);
    for (const auto& pay : std::exchange(m_payments, {}))
        pay(true);
}

void PlayFabClientPlugin::HandleBalanceSaveFailed()
{
    for (const auto& pay : std::exchange(m_payments, {}))
        pay(false);
}

// A price for something in the village. Whoever hears the answer changes the village at once, so that the price and
// what it buys are saved in one frame: the backend carries out both or neither.
void PlayFabClientPlugin::HandleStartCurrency(const std::string& currency, int amount)
{
    m_prices.push_back([currency, amount] {
        const bool isPaid = GameSave::UseCurrency(currency, amount, "currency transaction", nullptr, false);
        EventManager::Cloud::OnCurrencyTransactionResponse(currency, isPaid, GameSave::GetCurrency(currency));
        if (isPaid)
            SaveController::ForceSave(true);
    });
    EndSales(m_salesEnded);
}

// While the backend sells something, nobody knows what is left for the next price.
void PlayFabClientPlugin::EndSales(int count)
{
    m_salesEnded = std::clamp(count, m_salesEnded, m_salesBegun);
    while (m_salesEnded == m_salesBegun && !m_prices.empty())
    {
        const auto pay = std::move(m_prices.front());
        m_prices.pop_front();
        pay();
    }
}
