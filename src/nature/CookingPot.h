#pragma once
#include "world/InteractiveObject.h"

// Where stew is cooked. While the island has none, no herbs are in it.
class CookingPot : public InteractiveObject
{
public:
    bool GetHasSoapyHerb() const { return false; }
    bool GetHasSpicyHerb() const { return false; }
    bool GetHasSweetHerb() const { return false; }
    bool GetIsReadyToMix() const { return false; } // three herbs and water, not yet mixed
    void HandleMixed() {}
};
