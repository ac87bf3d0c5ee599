/*
 * Takes a purchase from the check of the balance to its outcome. Both kinds ask the backend first:
 * for real money that is only a check, after which IAPStore makes the sale, while for the rest the
 * reply already means bought. Once the request is out, each path leads to end, which calls one of
 * the two callbacks.
 */
#include "store/PurchaseRequest.h"

#include "persistence/BackendRequest.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveSales.h"
#include "persistence/ScriptArguments.h"
#include "screen/AlertPop.h"
#include "store/IAPStore.h"
#include "store/Shortage.h"

void PurchaseRequest::Ask(Component& owner, std::shared_ptr<const StoreItemDefinition> item, std::function<void()> onBought,
    std::function<void(Refusal)> onRefused)
{
    if (!item || m_isOut)
        return;
    if (!onRefused)
        onRefused = [item](Refusal refusal) { Tell(refusal, *item); };
    const bool isReal = item->currency == "RM"; // money
    // Too little is refused before m_isOut is set and without a request. A balance of 50 is enough
    // for a price of 50.
    if (!isReal && GameSave::GetCurrency(item->currency) < GameSave::CalculateDiscount(item->id, item->cost))
        return onRefused(Refusal::NotEnough);
    m_isOut = true;
    // This object is a member of its owner, so it lives as long as that.
    const auto end = [this, onBought = std::move(onBought), onRefused = std::move(onRefused)](std::optional<Refusal> refusal) {
        // Freed before the callbacks, so that they may ask again at once.
        m_isOut = false;
        refusal ? onRefused(*refusal) : onBought();
    };
    // Money is asked for only when the goods can be given.
    BackendRequest::Ask(
        owner, isReal ? "CheckPurchase" : "PurchaseItem", ScriptArguments::ForPurchase(item.get(), GameSave::Discounts()),
        [self = &owner, item, isReal, end](const Json&) { isReal ? IAPStore::Buy(*self, item->id, end) : end({}); },
        [isReal, end](BackendRequest::Failure failure) {
            // Real money hasn't been asked for yet, so here a failure means that nothing was paid.
            // For other currencies only a refusal is certain; after any other failure the goods
            // may still come.
            end(isReal || failure == BackendRequest::Failure::Refused ? Refusal::Failed : Refusal::Delayed);
        });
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
