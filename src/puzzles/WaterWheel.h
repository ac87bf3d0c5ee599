#pragma once
#include "world/InteractiveObject.h"

// Frees the river. While there is none, the water is blocked.
class WaterWheel : public InteractiveObject
{
public:
    enum class State
    {
        WaterBlocked = 0,
        WheelBuilt = 5
    };
    State GetState() const { return State::WaterBlocked; }
};
