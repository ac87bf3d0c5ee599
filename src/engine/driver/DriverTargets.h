#pragma once
#include "engine/math/Vector.h"

#include <optional>
#include <string_view>

class SceneObject;

// Where on the screen a script touches.
namespace DriverTargets
{
// For `"a visible text"`, an object's name or `x,y`. Throws Driver::Failure when there is nothing of
// this kind, or when it is out of sight.
Vector2 PointOf(std::string_view target);
// The same when it may be out of sight.
Vector2 AnyPointOf(std::string_view target);
// Whether something of the interface lies over it and would take the touch.
bool IsCovered(std::string_view target);
// Whether it is an element of the interface that isn't to be seen, or takes no touch, yet or any more.
bool IsOutOfReach(std::string_view target);
// Elements that the game touches the world through, as its lessons do; none when unset.
inline bool (*letsThrough)(const SceneObject& element) = nullptr;
// What becomes of the dragged object if it is let go at that place of the world.
enum class Drop
{
    OnTarget,
    PastSomebody, // the target gets it, though somebody stands there who may want it in the next moment
    Elsewhere,    // something else of the island gets it, or nothing
    OnPasserBy    // somebody else gets it
};
inline Drop (*dropAt)(SceneObject& dragged, const SceneObject& target, Vector2 place) = nullptr; // unset: on its target
// Where on the target the drop gets there more surely than where it is now; none when nowhere, or when nobody is in its way.
std::optional<Vector2> SurerPlaceToDrop(std::string_view dragged, std::string_view target);
bool IsPasserByBelow(std::string_view dragged, std::string_view target); // who would get it now
// Name of what keeps the touch there from an object of the world; empty: nothing does.
std::string HinderedBy(std::string_view target, Vector2 point);
// Path of the element of the interface that takes a touch there; empty: none does.
std::string TakerOf(Vector2 point);
// A spot near the middle of the screen where a finger takes hold of the view.
Vector2 FreeSpot();
// Names of the labels that reach over an edge of the screen, or whose text is too large for them; "none".
std::string Misfits();
std::string SmallPrint(); // labels with letters that are hard to read
// Where an object of the world stands on the screen; none for anything else.
std::optional<Vector2> PlaceOf(std::string_view target);
// The same of the middle of its world, which moves only with the view.
std::optional<Vector2> PlaceOfWorld(std::string_view target);
// The number of visible labels that show the text.
int CountTexts(std::string_view text);
}
