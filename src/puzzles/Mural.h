#pragma once
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

// A wall that is painted in the second chapter. While there is none, nobody has begun with it.
class Mural : public InteractiveObject
{
public:
    MuralPaintState GetState() const { return MuralPaintState::None; }
};
