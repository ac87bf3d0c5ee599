#pragma once
#include "world/InteractiveObject.h"

// Where things are made. It can be repaired once the science board holds its plans.
class CraftHut : public InteractiveObject
{
public:
    bool HasPlans() const { return false; }
};
