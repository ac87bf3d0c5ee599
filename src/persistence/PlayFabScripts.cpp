// Runs the backend's scripts for everybody, and payments that the backend has to confirm.
#include "foundation/DebugTool.h"
#include "foundation/EventManager.h"
#include "foundation/GameControlAccess.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/CurrencyFeedback.h"
#include "persistence/GameSave.h"
#include "persistence/PlayFabClientPlugin.h"
#include "persistence/SaveController.h"
#include "screen/AlertPop.h"

namespace
{
constexpr const char* transaction = "currencyTransaction"; // the alert while a payment is under way
constexpr const char* purchase = "iapBuy";                 // the store's
constexpr int alertWidth = 600;

bool IsPurchase(const std::string& function) { return function == "PurchaseItem" || function == "RealPurchasedItem"; }
}

void PlayFabClientPlugin::HandleCloudScriptRequest(const std::string& function, const Json& argument)
{
    AddStep(Utils::Localize("CloudScript_Executing", {function}));
    const auto tellEnd = [isPurchase = IsPurchase(function), item = argument["item"]["id"].AsText()](bool worked) {
        if (isPurchase)
            EventManager::Cloud::OnPurchaseEnded(item, worked);
    };
    Backend::Get().ExecuteScript(function, argument,
        Expect<ScriptReply>(
            RequestKind::ServerScript, 1,
            [this, function, tellEnd](const ScriptReply& reply) {
                if (!reply.error)
                {
                    EventManager::Cloud::OnCloudScriptResponse(function, reply.result);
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
    if (function == "ConfirmTransaction")
        FailTransaction();
    else if (function == "UpdateUserCurrency")
        EventManager::Save::OnCurrenciesSaveFailed();
    else if (IsPurchase(function))
        AlertPop::Hide(purchase);
}

void PlayFabClientPlugin::HandleCloudScriptResponse(const std::string& function, const Json& result)
{
    if (function == "ConfirmTransaction")
        return HandleTransaction(result);
    const bool isItems = IsPurchase(function) || function == "ConsumeItem" || function == "AwardItem";
    if (!isItems && function != "UpdateUserCurrency")
        return;
    if (const std::string& error = result["error"].AsText(); !error.empty())
        RefuseScript(function, isItems ? "Purchase Item Error" : "Update Currency Error", error, result.Dump());
    else if (function == "UpdateUserCurrency")
        HandleCurrenciesSaved(result);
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

void PlayFabClientPlugin::HandleStartCurrency(const std::string& currency, int amount)
{
    AlertPop::ShowBlocker(transaction, "AP_Transaction_Title", "AP_Transaction_Msg", {}, false, alertWidth);
    startCurrencyCurrency = currency;
    startCurrencyAmount = amount;
    OnceBalanceIsKnown([this](bool isKnown) { isKnown ? SendTransaction() : FailTransaction(); });
}

void PlayFabClientPlugin::SendTransaction()
{
    EventManager::Cloud::OnCloudScriptRequest("ConfirmTransaction",
        Json::Object({{"currency", startCurrencyCurrency}, {"amount", startCurrencyAmount}, {"villagePrefix", VillageInPlay::prefix}}));
}

// Nothing was paid, and whoever waits goes on with the balance as it was.
void PlayFabClientPlugin::FailTransaction()
{
    AlertPop::Hide(transaction);
    EventManager::Cloud::OnCurrencyTransactionResponse(startCurrencyCurrency, false, GameSave::GetCurrency(startCurrencyCurrency));
}

void PlayFabClientPlugin::HandleTransaction(const Json& result)
{
    AlertPop::Hide(transaction);
    if (!result.IsObject())
    {
        SaveController::LockSave("bad response from currency spending");
        DebugTool::LogError("Bad response from currency spending!");
        return AlertPop::ShowAlert("badResponse", "AP_Transaction_Error_Title", "AP_Transaction_Error_Msg",
            [](const std::string&, int) { GameControlAccess::ResetGame(); }, true, alertWidth);
    }
    const std::string currency = result["currency"].AsText();
    if (currency.empty())
        return;
    const int balance = result["amount"].AsInt();
    const bool success = result["success"].AsBool();
    DebugTool::LogWarning("CURRENCY RESPONSE {} {} {}", currency, balance, success ? "True" : "False");
    Currencies balances{{currency, balance}};
    EventManager::Cloud::OnCurrenciesResponse(balances);
    if (success)
    {
        DebugTool::LogWarning("CURRENCY RESPONSE SUCCESS {} {}", currency, balance);
        EventManager::System::OnCurrencyPreSpent(currency, balance, "currency transaction");
        if (!CurrencyFeedback::displayTellsEnd || !CurrencyFeedback::displayTellsEnd(currency))
            EventManager::System::OnCurrencySpent(currency);
    }
    EventManager::System::OnCurrencyUpdated(currency, balance);
    EventManager::Cloud::OnCurrencyTransactionResponse(currency, success, balance);
}
