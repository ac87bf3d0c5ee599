#pragma once
#include "world/InteractiveObject.h"

// One of the three statues that strike the kraken once each holds its glass.
class StatueBase : public InteractiveObject
{
public:
    bool GetHasGlass() const { return false; }
    void ChargeUp() {}
    void StopCharging() {}
    void StrikeKraken() {} // a bolt from the glass to the kraken
    void StopBolt() {}
};
