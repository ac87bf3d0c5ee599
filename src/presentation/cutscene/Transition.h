#pragma once
#include "engine/core/Routine.h"
#include "engine/time/Time.h"

#include <functional>

namespace Cutscene
{
// Shows a change bit by bit: `show` gets the part that is done, at last 1, also when it takes no time.
inline Routine Transition(float seconds, std::function<void(float)> show)
{
    const double start = Time::Running();
    for (double passed = 0; passed < seconds; passed = Time::Running() - start)
    {
        show(static_cast<float>(passed / seconds));
        co_await NextFrame();
    }
    show(1);
}
}
