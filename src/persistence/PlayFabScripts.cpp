// Runs the backend's scripts for everybody, and takes the prices of what villages buy.
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/PlayFabClientPlugin.h"
#include "persistence/SaveController.h"

namespace
{
// Both count as sales in SendScript and end in HandlePurchased, but only PurchaseItem makes
// RunScript wait for the balance.
bool IsPurchase(const std::string& function) { return function == "PurchaseItem" || function == "RealPurchasedItem"; }
}

// Goes one of three ways: ConfirmTransaction is settled here by TakePrice and sends no script,
// PurchaseItem waits until no currency change is pending, and the rest is sent at once.
void PlayFabClientPlugin::RunScript(const std::string& function, const Json& argument, const Asker& asker)
{
    if (function == "ConfirmTransaction")
        return TakePrice(argument["currency"].AsText(), argument["amount"].AsInt(), asker);
    // A null reply stands for failure of whatever sort. The captures are copies, since the reply
    // comes after RunScript has returned.
    const auto answer = [function, asker](const Json* reply) {
        if (!reply)
            EventManager::Cloud::OnCloudScriptFailed(function);
        if (asker.answer)
            asker.answer(reply);
    };
    const auto send = [this, function, argument, asker, answer] { SendScript(function, argument, asker.village.value_or(VillageInPlay::prefix), answer); };
    if (function != "PurchaseItem")
        return send();
    // If the balance can't be saved, no script is sent, and the asker hears null as after a failed
    // one.
    OnceBalanceIsKnown([send, answer](bool isKnown) { isKnown ? send() : answer(nullptr); });
}

void PlayFabClientPlugin::SendScript(const std::string& function, const Json& argument, const std::string& village, const std::function<void(const Json* reply)>& answer)
{
    AddStep(Utils::Localize("CloudScript_Executing"));
    const bool isSale = IsPurchase(function);
    // Counted before the request leaves, so that a price asked for meanwhile stays in m_prices. A
    // script that sells nothing adds 0.
    m_salesBegun += isSale;
    const auto end = [this, isSale, answer](const Json* reply) {
        if (isSale)
            EndSales(m_salesEnded + 1);
        answer(reply);
    };
    Backend::Get().ExecuteScript(function, argument, village,
        Expect<ScriptReply>(
            RequestKind::ServerScript, 1,
            [function, end](const ScriptReply& reply) {
                if (!reply.error)
                {
                    // Told before `end`, which may let waiting prices through: they are taken
                    // after the game save has heard the result. A result with an error text of its
                    // own passes here too, but its asker gets null.
                    GameSave::TellReply(function, reply.result);
                    return end(reply.result["error"].AsText().empty() ? &reply.result : nullptr);
                }
                Json logs = Json::List();
                for (const std::string& line : reply.logs)
                    logs.Add(line);
                EventManager::Cloud::OnGameServerError(reply.error->name, reply.error->message + "\n\n" + logs.Dump(), reply.error->stackTrace);
                end(nullptr);
            },
            [this, end](const BackendError& error, int index) {
                // A failed request ends its sale as well; otherwise m_salesEnded would stay behind
                // m_salesBegun and the prices would go on waiting.
                end(nullptr);
                HandleError(error, RequestKind::ServerScript, index);
            }));
}

void PlayFabClientPlugin::HandleCloudScriptResponse(const std::string& function, const Json& result)
{
    if (const std::string& error = result["error"].AsText(); !error.empty())
        EventManager::Cloud::OnGameServerError(function, error, result.Dump());
    else if (function == "ConsumeItem")
        HandleConsumed(result);
    else if (function == "AwardItem")
        HandleAwarded(result);
    else if (IsPurchase(function))
        HandlePurchased(function, result);
}

// ---- Payments

void PlayFabClientPlugin::OnceBalanceIsKnown(std::function<void(bool isKnown)> pay)
{
    // Pays at once when nothing is pending. Otherwise the payment waits in m_payments until
    // HandleBalanceSaved or HandleBalanceSaveFailed takes it out.
    if (!SaveController::CurrencyUpdatesPending())
        return pay(true);
    m_payments.push_back(std::move(pay));
    SaveBalance();
}

// A lesson puts off saving, but nobody waits half a minute for what was bought during one.
void PlayFabClientPlugin::SaveBalance() { SaveController::ForceSave(!SaveController::SaveForceLocked()); }

void PlayFabClientPlugin::HandleBalanceSaved()
{
    if (m_payments.empty())
        return;
    // The balance may have changed again while it was being saved. Then the payments stay queued
    // for another round.
    if (SaveController::CurrencyUpdatesPending())
        return SaveBalance();
    // The list is emptied before the first call, so a payment that queues another one doesn't
    // disturb this loop.
    for (const auto& pay : std::exchange(m_payments, {}))
        pay(true);
}

void PlayFabClientPlugin::HandleBalanceSaveFailed()
{
    for (const auto& pay : std::exchange(m_payments, {}))
        pay(false);
}

void PlayFabClientPlugin::HandleStartCurrency(const std::string& currency, int amount) { TakePrice(currency, amount, {}); }

// A price for something in the village. Whoever hears the answer changes the village at once, so that the price and
// what it buys are saved together: the backend carries out both or neither.
void PlayFabClientPlugin::TakePrice(const std::string& currency, int amount, const Asker& asker)
{
    // Queued even when no sale is open; the EndSales below then runs it before TakePrice returns.
    m_prices.push_back([currency, amount, asker] {
        if (asker.isThere && !asker.isThere())
            return; // nobody would give the goods
        const bool isPaid = GameSave::UseCurrency(currency, amount, "currency transaction", nullptr, false);
        const int balance = GameSave::GetCurrency(currency);
        EventManager::Cloud::OnCurrencyTransactionResponse(currency, isPaid, balance);
        const Json reply = Json::Object({{"currency", currency}, {"success", isPaid}, {"amount", balance}});
        if (asker.answer)
            asker.answer(isPaid ? &reply : nullptr);
        if (isPaid)
            SaveController::ForceSave(true);
    });
    // Passing the present count ends no sale, it only lets the queue run if it may.
    EndSales(m_salesEnded);
}

// While the backend sells something, nobody knows what is left for the next price.
void PlayFabClientPlugin::EndSales(int count)
{
    // Keeps m_salesEnded from falling or passing m_salesBegun. With 3 begun and 1 ended,
    // EndSales(2) leaves the prices waiting, EndSales(3) frees them, and EndSales(4) would still
    // give 3.
    m_salesEnded = std::clamp(count, m_salesEnded, m_salesBegun);
    while (m_salesEnded == m_salesBegun && !m_prices.empty())
    {
        // Taken off the queue before it runs, because its answer may call TakePrice and so come
        // back into this loop. The counts are compared anew each time, as it may also begin a
        // sale.
        const auto pay = std::move(m_prices.front());
        m_prices.pop_front();
        pay();
    }
}
