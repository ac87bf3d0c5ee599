#pragma once
#include "engine/core/Component.h"

#include <functional>

// A price in lavastones, which the backend holds. Whoever taps twice pays once; who has too few is
// sent to the store.
class LavastonePayment
{
public:
    // `onPaid` is called while the owner lives.
    void Ask(Component& owner, int price, std::function<void()> onPaid);

private:
    bool m_isOut = false;
};
