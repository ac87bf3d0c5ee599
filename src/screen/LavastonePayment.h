#pragma once
#include "engine/core/Component.h"

#include <functional>

// A price in lavastones, which the backend holds: a member of whoever sells something. Whoever taps twice pays
// once, and each owner hears the answer to its own request only, however many wait at the same time.
class LavastonePayment
{
public:
    // One of the two is called while the owner lives. Without `onRefused` the player hears how much is missing.
    void Ask(Component& owner, int price, std::function<void()> onPaid, std::function<void()> onRefused = {});
    bool IsOut() const { return m_isOut; }

private:
    bool m_isOut = false;
};
