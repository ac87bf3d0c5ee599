#pragma once
#include "world/InteractiveObject.h"

// The way into the survival game, once the village has its first buildings.
class SurvivalUnlockHammer : public InteractiveObject
{
public:
    void Appear() {}
};
