#pragma once
#include "world/InteractiveObject.h"

// The oil on the water that the volcano leaves.
class WaterOil : public InteractiveObject
{
public:
    void FadeIn() {}
};
