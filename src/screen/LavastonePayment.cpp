#include "screen/LavastonePayment.h"

#include "persistence/BackendRequest.h"
#include "store/Shortage.h"

void LavastonePayment::Ask(Component& owner, int price, std::function<void()> onPaid, std::function<void()> onRefused)
{
    if (std::exchange(m_isOut, true))
        return;
    // This object is a member of its owner, so it lives as long as that.
    BackendRequest::Ask(owner, "ConfirmTransaction", Json::Object({{"currency", "LS"}, {"amount", price}}),
        [this, onPaid = std::move(onPaid)](const Json&) {
            m_isOut = false;
            onPaid();
        },
        [this, price, onRefused = std::move(onRefused)](auto) {
            m_isOut = false;
            onRefused ? onRefused() : Shortage::Tell("LS", price);
        });
}
