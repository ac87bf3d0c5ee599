#pragma once
#include "world/InteractiveObject.h"

// The village's fire. While the island has none, nothing burns.
class FirePit : public InteractiveObject
{
public:
    bool GetStarted() const { return false; } // burns
    void Extinguish() {}
};
