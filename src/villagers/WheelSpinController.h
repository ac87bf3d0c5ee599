#pragma once
#include "engine/core/Component.h"

// The wheel that gives a necklace, opened from the panel of a villager. While there is none, nothing opens.
class WheelSpinController : public Component
{
public:
    void Open() {}
    void Hide() {}
    bool Showing() const { return false; }
    bool Transitioning() const { return false; } // opens, closes or spins
};
