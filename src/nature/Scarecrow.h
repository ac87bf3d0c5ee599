#pragma once
#include "world/InteractiveObject.h"

// Keeps the crows off the farm once it wears its pumpkin. While the island has none, nothing does.
class Scarecrow : public InteractiveObject
{
public:
    bool GetPumpkin() const { return false; }
};
