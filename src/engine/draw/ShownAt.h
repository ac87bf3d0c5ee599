#pragma once
#include "engine/core/SceneObject.h"

// Whether the pictures and figures of an object, and of all that hangs on it, show something at a point of
// the world, or a finger's breadth of it. Shadows, smoke and light show nothing that could be grasped.
bool IsShownAt(const SceneObject& object, Vector2 point);
