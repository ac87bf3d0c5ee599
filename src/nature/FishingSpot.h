#pragma once
#include "world/InteractiveObject.h"

// Where villagers fish, once the village knows enough about finding food.
class FishingSpot : public InteractiveObject
{
public:
    void OnPropertiesLoaded() override { UpdateState(); }
    void UpdateState() override;
    const char* DisabledThought() const override { return "fishingpoleUseless"; }
};
