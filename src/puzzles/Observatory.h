#pragma once
#include "world/InteractiveObject.h"

// Where the village studies the sky. While there is none, nobody works there.
class Observatory : public InteractiveObject
{
public:
    bool GetFinished() const { return false; }
    bool IsTreeTrunkStanding() const { return true; } // in its way
};
