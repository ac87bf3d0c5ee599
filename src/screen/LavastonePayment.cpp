#include "screen/LavastonePayment.h"

#include "engine/core/SceneObject.h"
#include "foundation/EventManager.h"
#include "store/Shortage.h"

#include <deque>

namespace
{
// An answer doesn't say whose it is, so one price at a time is with the backend, and the others wait here.
class PaymentQueue : public Component
{
public:
    struct Request
    {
        Ref<Component> owner;
        int price = 0;
        std::function<void(bool isPaid)> answer;
    };

    static PaymentQueue& Get()
    {
        // Gone with the game that made it, as its answers are.
        static Ref<PaymentQueue> current;
        if (!current)
            current = SceneObject::Create("PaymentQueue").Add<PaymentQueue>();
        return *current;
    }
    void Awake() override
    {
        Object().SurviveSceneLoads();
        EventManager::Cloud::CurrencyTransactionResponse.Subscribe(this, &PaymentQueue::HandleResponse);
    }
    void Add(Request request)
    {
        m_requests.push_back(std::move(request));
        if (m_requests.size() == 1)
            Send();
    }

private:
    void Send() { EventManager::Cloud::OnCurrencyTransactionRequest("LS", m_requests.front().price); }
    void HandleResponse(const std::string& currency, bool success, int)
    {
        if (currency != "LS" || m_requests.empty())
            return;
        const Request answered = std::move(m_requests.front());
        m_requests.pop_front();
        // What its owner asks for in turn stands behind those that wait already.
        const bool isLast = m_requests.empty();
        if (answered.owner)
            answered.answer(success);
        // Whoever has gone meanwhile buys nothing more.
        while (!isLast && !m_requests.empty() && !m_requests.front().owner)
            m_requests.pop_front();
        if (!isLast && !m_requests.empty())
            Send();
    }

    std::deque<Request> m_requests; // the first is with the backend
};
}

void LavastonePayment::Ask(Component& owner, int price, std::function<void()> onPaid, std::function<void()> onRefused)
{
    if (std::exchange(m_isOut, true))
        return;
    // This object is a member of its owner, so it lives as long as that.
    PaymentQueue::Get().Add({&owner, price, [this, price, onPaid = std::move(onPaid), onRefused = std::move(onRefused)](bool isPaid) {
                                 m_isOut = false;
                                 if (isPaid)
                                     onPaid();
                                 else if (onRefused)
                                     onRefused();
                                 else
                                     Shortage::Tell("LS", price);
                             }});
}
