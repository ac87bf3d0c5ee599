#pragma once
#include "engine/math/Vector.h"

class BoxCollider;
class SceneObject;

// Places for small things, which nobody could see or take behind something else.
namespace OpenGround
{
// Whether something other than this object takes touches there.
bool IsTaken(Vector2 spot, const SceneObject* except = nullptr);
// By chance, in an area where something shows up now and then.
Vector2 DrawSpot(const BoxCollider& area);
}
