#include "services/backend/scripts/ServerScripts.h"

// Spends premium currency. The client takes "amount" for the new balance, whatever the outcome.
Json ConfirmTransaction(ScriptCall& call)
{
    const std::string& currency = call.argument["currency"].AsText();
    const int64_t price = call.argument["amount"].AsWhole();
    const int balance = currency == "LS" ? call.player.Balance(currency) : 0;
    const bool success = currency == "LS" && price >= 0 && price <= balance;
    if (success)
        call.player.Change(currency, -price);
    return Json::Object({{"currency", currency}, {"success", success}, {"amount", success ? balance - price : balance}});
}
