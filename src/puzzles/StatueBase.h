#pragma once
#include "world/InteractiveObject.h"

// One of the three statues that strike the kraken once each holds its glass.
class StatueBase : public InteractiveObject
{
public:
    bool GetRevealed() const { return false; }
    bool GetPartA() const { return false; }
    float GetPartARevealedFor() const { return 0; } // seconds
    bool GetPartB() const { return false; }
    bool GetPartC() const { return false; }
    void ActivatePartC() {}
    bool GetHasGlass() const { return false; }
    void ChargeUp() {}
    void StopCharging() {}
    void StrikeKraken() {} // a bolt from the glass to the kraken
    void StopBolt() {}
};
