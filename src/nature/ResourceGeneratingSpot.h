#pragma once
#include "world/InteractiveObject.h"

// A place that brings forth things by itself, time and again. While the island has none, no potion
// finds anything to hurry on there.
class ResourceGeneratingSpot : public InteractiveObject
{
public:
    virtual bool CanApplyGatherPotion() { return false; }
    virtual bool CanGenerate() { return true; } // it is ready
    void MakeAvailable() {}                     // at once, by a potion
};
