#include "store/PurchaseRequest.h"

#include "engine/time/Time.h"
#include "foundation/EventManager.h"
#include "persistence/GameSave.h"
#include "screen/AlertPop.h"
#include "store/Shortage.h"

namespace
{
constexpr const char* waiting = "iapBuy";
constexpr double moment = 1;    // seconds without an answer that nobody minds
constexpr double patience = 15; // until the player may go on without one

// Only a purchase that takes its time shows that it is under way.
class WaitingAlert
{
public:
    ~WaitingAlert()
    {
        if (m_shows)
            AlertPop::Hide(waiting);
    }
    void Show()
    {
        if (!std::exchange(m_shows, true))
            AlertPop::ShowBlocker(waiting, "AP_Transaction_Title", "AP_Transaction_Msg");
    }

private:
    bool m_shows = false;
};
}

void PurchaseRequest::Ask(Component& owner, std::shared_ptr<StoreItemDefinition> item, std::function<void()> onBought,
    std::function<void(Refusal)> onRefused)
{
    if (!item || IsOut())
        return;
    if (!onRefused)
        onRefused = [item](Refusal refusal) { Tell(refusal, *item); };
    if (item->currency != "RM" && GameSave::GetCurrency(item->currency) < GameSave::CalculateDiscount(item->id, item->cost))
        return onRefused(Refusal::NotEnough);
    m_run = owner.StartRoutine(Run(std::move(item), std::move(onBought), std::move(onRefused)));
}

Routine PurchaseRequest::Run(std::shared_ptr<StoreItemDefinition> item, std::function<void()> onBought, std::function<void(Refusal)> onRefused)
{
    using Text = const std::string&;
    m_itemId = item->id;
    const ScopedSubscription<PurchaseRequest, Text, bool> ended(EventManager::Cloud::PurchaseEnded, this, &PurchaseRequest::HandleEnded);
    const ScopedSubscription<PurchaseRequest, Text, Text, Text> paid(
        EventManager::InAppPurchase::PurchaseSuccessful, this, &PurchaseRequest::HandlePaid);
    const ScopedSubscription<PurchaseRequest, Text, Text> failed(EventManager::InAppPurchase::PurchaseFailed, this, &PurchaseRequest::HandleFailed);
    const ScopedSubscription<PurchaseRequest, Text> cancelled(EventManager::InAppPurchase::PurchaseCancelled, this, &PurchaseRequest::HandleCancelled);
    m_isReal = item->currency == "RM";
    if (m_isReal)
    {
        m_state = State::Asking;
        EventManager::InAppPurchase::OnPurchase(item->id);
        while (m_state == State::Asking)
            co_await NextFrame();
    }
    else
    {
        m_state = State::Paid;
        EventManager::Cloud::OnPurchaseItem(item);
    }
    co_await WaitForAnswer();
    if (m_state == State::Bought)
        onBought();
    else
        onRefused(m_state == State::Refused ? m_refusal : Refusal::Delayed);
}

Routine PurchaseRequest::WaitForAnswer()
{
    WaitingAlert alert;
    const double start = Time::UnscaledRunning();
    while (m_state == State::Paid && Time::UnscaledRunning() - start < patience)
    {
        if (Time::UnscaledRunning() - start >= moment)
            alert.Show();
        co_await NextFrame();
    }
    if (m_state != State::Paid)
        co_return;
    // The backend may have sold it unheard: what the player owns and what the village is owed say so.
    EventManager::Cloud::OnCurrenciesAndServerInventoryRequest();
    EventManager::Cloud::OnCloudScriptRequest("ConvertCurrencies", Json());
}

// ---- Answers

void PurchaseRequest::HandleEnded(const std::string& itemId, bool worked)
{
    if (itemId != m_itemId)
        return;
    // Real money that the backend hasn't recorded yet is offered to it again.
    m_refusal = m_isReal && m_state == State::Paid ? Refusal::Delayed : Refusal::Failed;
    m_state = worked ? State::Bought : State::Refused;
}

void PurchaseRequest::HandlePaid(const std::string& itemId, const std::string&, const std::string&)
{
    if (itemId == m_itemId && m_state == State::Asking)
        m_state = State::Paid;
}

void PurchaseRequest::HandleFailed(const std::string& itemId, const std::string&)
{
    HandleEnded(itemId, false);
}

void PurchaseRequest::HandleCancelled(const std::string& itemId)
{
    HandleEnded(itemId, false);
    if (itemId == m_itemId)
        m_refusal = Refusal::Cancelled;
}

void PurchaseRequest::Tell(Refusal refusal, const StoreItemDefinition& item)
{
    if (refusal == Refusal::NotEnough)
        Shortage::Tell(item.currency, GameSave::CalculateDiscount(item.id, item.cost));
    else if (refusal != Refusal::Cancelled)
    {
        const std::string text = refusal == Refusal::Failed ? "AP_Store_Failed" : "AP_Store_Delayed";
        AlertPop::ShowAlert("failed", text + "_Title", text + "_Msg");
    }
}
