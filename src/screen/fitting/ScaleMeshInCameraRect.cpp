/*
 * Centres the mesh in the area and stretches it to the area's size, width and height each by its
 * own factor.
 */
#include "screen/fitting/ScaleMeshInCameraRect.h"

#include "engine/draw/MeshRenderer.h"

REGISTER_COMPONENT(ScaleMeshInCameraRect);

void ScaleMeshInCameraRect::Fit(const Rect& area)
{
    const MeshRenderer* mesh = Object().Get<MeshRenderer>();
    if (!mesh)
        return;
    Object().SetPosition({area.Centre().x, area.Centre().y, Object().Position().z});
    // Back to 1 before measuring, as the world bounds include the scale: a mesh 2 wide in an area
    // of 10 gets 5, but measured at that scale it would get 10 / 10 = 1 the next time.
    Object().SetLocalScale({1, 1, Object().LocalScale().z});
    const Vector2 own = mesh->WorldBounds().Size();
    if (own.x > 0 && own.y > 0)
        Object().SetLocalScale({area.width / own.x, area.height / own.y, Object().LocalScale().z});
}
