#pragma once
#include "engine/core/Component.h"

#include <functional>

struct StoreItemDefinition;

// A purchase, from the tap until the goods are there, for lavastones and real money alike. A member of
// whatever sells:
//
//     m_purchase.Ask(*this, item, [this] { ShowWhatWasBought(); });
//
// Who taps twice buys once. The request hears of its own item only, and ends with any outcome, after some
// seconds without one, and when its owner is switched off; what was paid for arrives all the same.
class PurchaseRequest : public Living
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
    bool IsOut() const { return m_run.IsRunning(); }

    static void Tell(Refusal refusal, const StoreItemDefinition& item);

private:
    Routine Run(std::shared_ptr<StoreItemDefinition> item, std::function<void()> onBought, std::function<void(Refusal)> onRefused);
    Routine WaitForAnswer();
    void HandleEnded(const std::string& itemId, bool worked);
    void HandlePaid(const std::string& itemId, const std::string& data, const std::string& signature);
    void HandleFailed(const std::string& itemId, const std::string& reason);
    void HandleCancelled(const std::string& itemId);

    enum class State
    {
        Asking, // the player, whether to pay real money
        Paid,   // or asked to be; the backend has the word
        Bought,
        Refused
    };
    RoutineHandle m_run;
    std::string m_itemId;
    bool m_isReal = false; // money
    State m_state = State::Asking;
    Refusal m_refusal = Refusal::Failed;
};
