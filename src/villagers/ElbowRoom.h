#pragma once
#include "engine/math/Vector.h"

class Villager;

// Nobody stands in anybody, nor in a thing: places that others have taken, or are on their way to, are left to them.
namespace ElbowRoom
{
// The place itself, else the nearest free one that the villager may enter; when all are taken, the place itself.
Vector2 At(const Villager& villager, Vector2 place);
}
