#pragma once
#include "engine/math/Vector.h"

class BoxCollider;

// Where in its area something that lies on the ground shows up.
namespace GrowingArea
{
// By chance, though not where it would lie behind something else and couldn't be taken.
Vector2 DrawSpot(const BoxCollider& area);
}
