#pragma once
#include "world/InteractiveObject.h"

// Where traders land. While there are none, nobody mends them.
class Docks : public InteractiveObject
{
public:
    int GetWoodNeededToFix() const { return 1; }
};
