#pragma once
#include "world/InteractiveObject.h"

// Its eggs can poison the ponds. While the island has none, the water is clear.
class SnakeNest : public InteractiveObject
{
public:
    bool GetHasPoisoned() const { return false; }
    bool GetHasAntidote() const { return false; }
};
