#pragma once
#include "engine/core/Component.h"

#include <functional>
#include <optional>

struct StoreItemDefinition;

// A purchase, from the tap until the goods are there, for lavastones and real money alike. A member of
// whatever sells:
//
//     m_purchase.Ask(*this, item, [this] { ShowWhatWasBought(); });
//
// Who taps twice buys once. It ends with any outcome, and after some seconds without one; what was paid for arrives
// all the same.
class PurchaseRequest
{
public:
    enum class Refusal
    {
        NotEnough, // of the currency; nobody was asked
        Cancelled, // by the player
        Failed,    // nothing was bought and nothing was paid
        Delayed    // no answer; if it went through, the goods come by themselves
    };
    // Everything is delivered when `onBought` is called. A refusal is told to the player, unless there is
    // an `onRefused`, which may do so with Tell.
    void Ask(Component& owner, std::shared_ptr<StoreItemDefinition> item, std::function<void()> onBought,
        std::function<void(Refusal)> onRefused = {});
    bool IsOut() const { return m_isOut; }

    static void Tell(Refusal refusal, const StoreItemDefinition& item);

private:
    bool m_isOut = false;
};
