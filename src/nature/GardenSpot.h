#pragma once
#include "world/InteractiveObject.h"

// The garden with its three beds. While the island has none, nothing grows there.
class GardenSpot : public InteractiveObject
{
public:
    enum class CropType : int
    {
        None = 0,
        Rhubarb = 1,
        Strawberry = 2,
        Blueberry = 3
    };
    bool GetCleaned() const { return false; }
    bool GetTreePlanted() const { return false; }
    // Empties the bed; the villager gets what it bore and the bonus.
    void GiveHarvest(CropType /*crop*/, Villager* /*villager*/, int /*bonus*/) {}
};
