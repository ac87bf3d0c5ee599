/*
 * Places the object so that its collider's box lies in the area that CameraRectFit hands over. The
 * base class decides when to do it, and a changed anchor counts too, through HasChanged().
 */
#include "screen/fitting/AnchorColliderInCamera.h"

#include "engine/input/BoxCollider.h"
#include "foundation/DebugTool.h"

REGISTER_COMPONENT(AnchorColliderInCamera);

std::span<const Field> AnchorColliderInCamera::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(CameraRectFit),
        FIELD(AnchorColliderInCamera, "horizontal", horizontal),
        FIELD(AnchorColliderInCamera, "vertical", vertical),
    };
    return fields;
}

void AnchorColliderInCamera::Fit(const Rect& area)
{
    const BoxCollider* collider = Object().Get<BoxCollider>();
    if (!collider)
        return DebugTool::LogError("Couldn't find a collider!");
    const Vector2 box = collider->WorldRect().Size();
    // The anchor shares out the room left over, and half the box leads to its centre: in an area
    // from 0 to 10 a box 2 wide gets 1, 5 and 9 for 0, 0.5 and 1.
    const Vector2 place = area.Min() + Vector2(horizontal, vertical) * (area.Size() - box) + box / 2;
    Object().SetPosition({place.x, place.y, Object().Position().z});
}
