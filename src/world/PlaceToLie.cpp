/*
 * Finds a visible spot near a place by first moving it to dry land and then down past whatever
 * hides it.
 */
#include "world/PlaceToLie.h"

#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/input/BoxCollider.h"
#include "world/CollisionPrintShape.h"
#include "world/MapController.h"

namespace
{
Vector3 OnLand(Vector3 place)
{
    const TileNode* land = MapController::GetNearestDryTileAt(place);
    // A place that is already on a dry tile keeps its exact position instead of jumping to the
    // tile's; so does one for which no land is found.
    return land && land != MapController::GetTileAt(place) ? Vector3(land->GetWorldPosition()) : place;
}

// Only what stands firmly: people and crabs walk on.
const BoxCollider* FindBefore(Vector2 place)
{
    for (const BoxCollider* box : BoxCollider::At(place, Layers::Mask("Default")))
        if (box->Object().Get<CollisionPrintShape>() && box->Object().Position().y < place.y)
            return box;
    return nullptr;
}
}

Vector3 PlaceToLie(Vector3 place)
{
    constexpr float step = 4;
    constexpr int mostInARow = 5;
    place = OnLand(place);
    // Each round goes 4 units below what hides the place. The limit ends the search where land
    // puts it back behind the same thing.
    for (int i = 0; i < mostInARow; ++i)
        if (const BoxCollider* hiding = FindBefore(Vector2(place)))
            place = OnLand({place.x, hiding->Object().Position().y - step, place.z});
    return place;
}
