#pragma once
#include "world/InteractiveObject.h"

// Where villagers fish, once the village knows enough about finding food.
class FishingSpot : public InteractiveObject
{
public:
    void OnPropertiesLoaded() override;
    std::string ObserveMessage() override { return Disabled ? DisabledThought() : InteractiveObject::ObserveMessage(); }
    const char* DisabledThought() const override { return "fishingpoleUseless"; }

protected:
    std::string Introduction() const override;
};
