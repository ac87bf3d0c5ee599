#pragma once
#include "world/InteractiveObject.h"

// From here the player sends the eagle round the island, and everybody works faster for a while. While there is
// none, the eagle stays where it is.
class EagleOfSpeedPerch : public InteractiveObject
{
public:
    bool SpeedUpActivated() const { return speedUpDuration > 0; }

    float speedUpDuration = 0; // seconds left
};
