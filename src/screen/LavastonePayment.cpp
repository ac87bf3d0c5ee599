#include "screen/LavastonePayment.h"

#include "foundation/EventManager.h"

void LavastonePayment::Ask(Component& owner, int price, std::function<void()> onPaid)
{
    if (std::exchange(m_isOut, true))
        return;
    // This object is a member of its owner, so it lives as long as the subscription.
    EventManager::Cloud::CurrencyTransactionResponse.Subscribe(&owner,
        [this, &owner, onPaid = std::move(onPaid)](const std::string& currency, bool success, int) {
            if (currency != "LS")
                return;
            EventManager::Cloud::CurrencyTransactionResponse.UnsubscribeAll(&owner);
            m_isOut = false;
            if (success)
                onPaid();
            else
                EventManager::Store::OnOpenStore("LavaStone", "storeFront");
        });
    EventManager::Cloud::OnCurrencyTransactionRequest("LS", price);
}
