/*
 * Takes the followed object's position through its own camera to the screen, and from there
 * through the canvas's camera to the place where this object is put. Setup has to find the canvas,
 * the object and its camera first; until then LateUpdate does nothing.
 */
#include "screen/fitting/WorldToCanvasPositioner.h"

#include "engine/core/Log.h"
#include "foundation/LayoutUtils.h"

REGISTER_COMPONENT(WorldToCanvasPositioner);

void WorldToCanvasPositioner::Setup(SceneObject* follow, const Vector3& offset)
{
    m_canvas = Canvas::Of(Object());
    if (!m_canvas)
        return Log::Error("Couldn't find a canvas for us! we're not in right parent? {}", Object().Parent() ? Object().Parent()->name : "");
    // Without an object, an earlier target and its offset stay in force.
    if (!follow)
        return;
    m_follow = follow;
    m_offset = offset;
    m_followCamera = LayoutUtils::GetCameraForObject(*follow);
}

void WorldToCanvasPositioner::LateUpdate()
{
    if (!m_canvas || !m_follow || !m_followCamera)
        return;
    const Vector2 screen = m_followCamera->WorldToScreen(m_follow->Position() + m_offset);
    const Vector2 place = m_canvas->ViewCamera().ScreenToWorld(screen);
    // The canvas's z replaces the converted one, so the element stays at the canvas's depth.
    Object().SetPosition({place.x, place.y, m_canvas->Object().Position().z});
}
