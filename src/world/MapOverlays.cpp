/*
 * Gives an object the depth that IslandDepth finds for its y, plus an offset, and leaves its x and
 * y alone.
 */
#include "world/MapOverlays.h"

#include "engine/core/SceneObject.h"
#include "world/IslandDepth.h"

REGISTER_COMPONENT(MapOverlays);

std::span<const Field> MapOverlays::Fields()
{
    static constexpr Field fields[] = {FIELD(MapOverlays, "offset", offset)};
    return fields;
}

void MapOverlays::SetZ(float depthOffset)
{
    const Vector3 place = Object().Position();
    Object().SetPosition({place.x, place.y, IslandDepth(place.y) + depthOffset});
}
