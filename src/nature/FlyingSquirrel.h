#pragma once
#include "world/InteractiveObject.h"

// A pet that wants to be fed. While there is none, nobody is hungry.
class FlyingSquirrel : public InteractiveObject
{
public:
    bool GetIsActive() const { return false; } // born and at home
    void DoFeed() {}
};
