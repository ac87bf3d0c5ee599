#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

// Frees the river. While there is none, the water is blocked.
class WaterWheel : public InteractiveObject
{
public:
    WaterWheelStates GetState() const { return WaterWheelStates::WaterBlocked; }
};
