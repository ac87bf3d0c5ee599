#pragma once
#include "world/InteractiveObject.h"

// Brings clear water back to the island in its second chapter. While there is none, it isn't finished.
class Reservoir : public InteractiveObject
{
public:
    bool GetHasFinished() const { return false; }
};
