// Balances: lavastones belong to the account and to the backend, tech points and food to the village.
#include "data/DataStorage.h"
#include "data/JsonDefinitions.h"
#include "engine/core/SceneObject.h"
#include "foundation/DebugTool.h"
#include "foundation/events/CurrencyEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/VillageInPlay.h"
#include "persistence/CurrencyFeedback.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveKeys.h"
#include "persistence/GameSaveStore.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"
#include "survival/AfflictionController.h"

#include <limits>

namespace
{
// The balance under this key lies in the store itself and can be read without a village. Balances
// under other keys lie in the village's currencies.
constexpr const char* lavastone = "LS";

// The sum is made in 64 bits and then held within the range of int, so a balance of 2147483647
// plus 1 stays 2147483647 instead of wrapping round to a negative number.
int Sum(int balance, int amount)
{
    const int64_t sum = int64_t{balance} + amount;
    return static_cast<int>(std::clamp<int64_t>(sum, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

// A currency without an entry gets the largest int, which no int balance can exceed, so the cap in
// GainCurrency doesn't apply to it.
int Maximum(const std::string& currency)
{
    const auto& maxima = DataStorage::MainControl().CurrenciesMaximum;
    const auto found = maxima.find(currency);
    return found == maxima.end() ? std::numeric_limits<int>::max() : found->second;
}

void ShowChange(const std::string& currency, int amount, bool spending, SceneObject* source, bool convertForHolder)
{
    CurrencyFeedback::Changed.Raise({currency, amount, spending, source, convertForHolder});
}

// True if the change has a scene object or the registered function says so for this currency;
// without a registered function only the object counts. GainCurrency and UseCurrency raise the
// closing event themselves when this is false, so that it isn't told twice.
bool DisplayTellsEnd(const std::string& currency, SceneObject* source)
{
    return source || (CurrencyFeedback::displayTellsEnd && CurrencyFeedback::displayTellsEnd(currency));
}
}

// The lookup uses find and not the index operator, which would create an entry at 0. UseCurrency
// takes a missing entry to mean that there is nothing to spend.
int GameSave::GetCurrency(const std::string& currency)
{
    if (currency == lavastone)
        return Get().lavastones;
    if (!HasVillage())
        return 0;
    const auto found = Village().currencies.find(currency);
    return found == Village().currencies.end() ? 0 : found->second;
}

// With a maximum of 500 and a balance of 480 this gives 20. It turns negative if the balance is
// above the maximum.
int GameSave::RoomForCurrency(const std::string& currency) { return Sum(Maximum(currency), -GetCurrency(currency)); }

void GameSave::GainCurrency(const std::string& currency, int amount, const std::string&, SceneObject* destination, bool alreadySaved,
    bool convertForHolder)
{
    if (!Exists())
    {
        DebugTool::LogError("Couldn't find currency {}", currency);
        return;
    }
    const bool isLavastone = currency == lavastone;
    if (!isLavastone && !HasVillage())
        return;
    // The milestone counts the amount as it was passed in, before the cap below can lower it.
    if (!isLavastone && currency.starts_with('F'))
        AfflictionController::UpdateMilestoneValues(SurvivalMilestone::Stat::FoodGathered, amount);

    // The reference lets one path serve both kinds of balance. For a village currency the index
    // operator creates the entry at 0 on the first gain.
    int& balance = isLavastone ? Get().lavastones : Village().currencies[currency];
    const int before = balance;
    balance = Sum(balance, amount);
    // The amount is cut to what really fits, so that the display shows the true change. With a
    // maximum of 500, a balance of 480 and a gain of 50, the sum of 530 becomes 500 and the amount
    // 20.
    if (const int maximum = Maximum(currency); balance > maximum)
    {
        amount = maximum - before;
        balance = maximum;
        if (amount <= 0)
        {
            // At the maximum nothing is shown or written, but the closing event is still raised
            // for those who wait for the gain to end.
            EventManager::System::OnCurrencyEarned(currency);
            return;
        }
    }
    ShowChange(currency, amount, false, destination, convertForHolder);
    // One copy serves the writing and the event, so both give the same number even if something
    // called in between changes the balance.
    const int after = balance;
    if (isLavastone)
        SaveController::UpdateCurrency(currency, after, alreadySaved);
    else
        SendJson(VillageKey("currencies"), Village().currencies);
    EventManager::System::OnCurrencyUpdated(currency, after);
    // Otherwise the display or the floating number tells when it has stopped.
    if (!DisplayTellsEnd(currency, destination))
        EventManager::System::OnCurrencyEarned(currency);
    // The caller's flag leaves out only this save; the new balance has been passed on above in
    // either case.
    if (!alreadySaved)
        SaveController::SaveGame();
}

// Spending is all or nothing: if the balance is too small, false comes back before anything is
// changed, shown or written. The result must be checked before the goods are handed over.
bool GameSave::UseCurrency(const std::string& currency, int amount, const std::string& reason, SceneObject* destination, bool convertForHolder)
{
    if (!Exists())
    {
        DebugTool::LogError("Couldn't find currency {}", currency);
        return false;
    }
    const bool isLavastone = currency == lavastone;
    // Testing for the entry keeps the index operator below from creating one. A village currency
    // that has no entry is therefore refused, even for an amount of 0.
    if (!isLavastone && (!HasVillage() || !Village().currencies.contains(currency)))
        return false;
    int& balance = isLavastone ? Get().lavastones : Village().currencies[currency];
    // A balance equal to the amount is enough and ends at 0.
    if (balance < amount)
        return false;
    balance = Sum(balance, -amount);
    const int after = balance;
    ShowChange(currency, amount, true, destination, convertForHolder);
    if (isLavastone)
        SaveController::UpdateCurrency(currency, after, false);
    else
        SendJson(VillageKey("currencies"), Village().currencies);
    EventManager::System::OnCurrencyUpdated(currency, after);
    // The reason goes no further than this event. Listeners hear of the new balance first, then of
    // the spending, and last of its end, if the display doesn't tell that.
    EventManager::System::OnCurrencyPreSpent(currency, amount, reason);
    if (!DisplayTellsEnd(currency, destination))
        EventManager::System::OnCurrencySpent(currency);
    SaveController::SaveGame();
    return true;
}

// Writes the value as it is: no maximum is applied, no change is shown, and neither the earned nor
// the spent event is raised. Listeners get only the updated balance.
void GameSave::SetCurrency(const std::string& currency, int value)
{
    if (!Exists())
    {
        DebugTool::LogError("Couldn't find currency {}\namount: {}", currency, value);
        return;
    }
    if (currency == lavastone)
    {
        Get().lavastones = value;
        SaveController::UpdateCurrency(currency, value, false);
    }
    else
    {
        if (!HasVillage())
            return;
        if (currency.starts_with('F'))
            AfflictionController::UpdateMilestoneValues(SurvivalMilestone::Stat::FoodGathered, value);
        Village().currencies[currency] = value;
        SendJson(VillageKey("currencies"), Village().currencies);
    }
    EventManager::System::OnCurrencyUpdated(currency, value);
    SaveController::SaveGame();
}

// Only the difference is booked, through UseCurrency or GainCurrency, so their cap, display,
// events and save apply. A balance of 100 times 0.5 spends 50. A balance of 7 times 1.5 gives
// 10.5, cut to 10, and gains 3. If the result equals the old balance, nothing happens.
void GameSave::MulitplyCurrency(const std::string& currency, float mult, const std::string& reason)
{
    if (!Exists())
    {
        DebugTool::LogError("Couldn't find currency {}", currency);
        return;
    }
    if (currency != lavastone && (!HasVillage() || !Village().currencies.contains(currency)))
        return;
    const int old = GetCurrency(currency);
    const int changed = static_cast<int>(static_cast<float>(old) * mult);
    if (changed < old)
        UseCurrency(currency, old - changed, reason, nullptr, false);
    else if (changed > old)
        GainCurrency(currency, changed - old, "", nullptr, false, false);
}

// The summary records the plain amount, the balance gets it with the bonus, cut to a whole number:
// 5 with a bonus of 1.5 records 5 and gains 7. The reason and the source are not used.
void GameSave::IncrementTechPoints(int amount, const std::string&, SceneObject*, bool alreadySaved)
{
    if (!Exists())
        return;
    if (amount > 0)
        SetSummaryStat(StatDefinition("Stat_TP", static_cast<float>(amount)));
    GainCurrency("TP", static_cast<int>(static_cast<float>(amount) * AfflictionController::BonusTechPoints()), "", nullptr, alreadySaved, false);
}

// Works as IncrementTechPoints does, but needs an open village even for the summary, and lets the
// display convert the amount for its holder.
void GameSave::IncrementFood(int amount, const std::string&, SceneObject*, bool alreadySaved)
{
    if (!HasVillage())
        return;
    if (amount > 0)
        SetSummaryStat(StatDefinition("Stat_FoodGain", static_cast<float>(amount)));
    GainCurrency("FD", static_cast<int>(static_cast<float>(amount) * AfflictionController::BonusFood()), "", nullptr, alreadySaved, true);
}

// ---- What the backend grants to a village: taken exactly once, whenever the program ends. Each delivery has a number;
// the village saves the numbers with what they brought, and the backend offers the others again.

bool GameSave::TakesDelivery(const Json& reply)
{
    // A reply without a number isn't a numbered grant, so there is nothing to compare and it is
    // accepted, even without a village.
    if (!reply.Has("delivery"))
        return true;
    // Amounts alone are there before anybody gets hungry; people and potions need a village that lives.
    const bool isForTheLiving = reply.Has("items") || reply.Has("gameGifts");
    // HasVillage must come first, since the last test reads the village's own list. A number
    // already in that list means that its goods were taken before.
    return HasVillage() && reply["village"].AsText() == VillageInPlay::prefix
        && (!isForTheLiving || (VillageInPlay::ready && !IsNewVillage()))
        && std::ranges::find(Village().deliveries, reply["delivery"].AsInt()) == Village().deliveries.end();
}

void GameSave::TellReply(const std::string& script, const Json& reply)
{
    // Decided before the listeners run, because what they do could change the answer.
    const bool isDelivery = reply.Has("delivery") && TakesDelivery(reply);
    EventManager::Cloud::OnCloudScriptResponse(script, reply);
    if (!isDelivery)
        return;
    // The number is noted only after the listeners have had the reply. A listener that asks
    // TakesDelivery would otherwise be told that the goods were already taken. The save below
    // follows both steps, so goods and number go out together.
    Village().deliveries.push_back(reply["delivery"].AsInt());
    SendJson(VillageKey("deliveries"), Village().deliveries);
    SaveController::SaveGame();
}
