#pragma once
#include "world/InteractiveObject.h"

// A wall that is painted in the second chapter. While there is none, nobody has begun with it.
class Mural : public InteractiveObject
{
public:
    enum class State
    {
        Cracked,
        CrackFilled,
        Primed
    };
    State GetState() const { return State::Cracked; }
};
