#pragma once
#include "world/InteractiveObject.h"

// Where pies are made and eaten. While the island has none, nothing lies on it.
class DinnerTable : public InteractiveObject
{
public:
    bool GetHasFish() const { return false; }
    bool GetHasUncookedFishPie() const { return false; }
    int GetCookedFishPie() const { return 0; }
};
