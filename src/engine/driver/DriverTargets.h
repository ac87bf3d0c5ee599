#pragma once
#include "engine/math/Vector.h"

#include <string_view>

class SceneObject;

// Where on the screen a script touches.
namespace DriverTargets
{
// For `"a visible text"`, an object's name or `x,y`. Throws Driver::Failure when there is nothing of
// this kind, or when it is out of sight.
Vector2 PointOf(std::string_view target);
// Names of the labels that reach over an edge of the screen, or whose text is too large for them; "none".
std::string Misfits();
// The number of visible labels that show the text.
int CountTexts(std::string_view text);
}
