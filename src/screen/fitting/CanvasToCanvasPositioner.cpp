/*
 * Lays this element over a rectangle of another canvas by way of the screen: from the world of one
 * camera to pixels, and from there to the world of the other. Setup() has to name the rectangle
 * first; LateUpdate() then follows it each frame and does nothing while a canvas or the parent is
 * absent.
 */
#include "screen/fitting/CanvasToCanvasPositioner.h"

#include "foundation/DebugTool.h"

REGISTER_COMPONENT(CanvasToCanvasPositioner);

void CanvasToCanvasPositioner::Setup(LayoutRect* follow, Vector2 offset)
{
    if (!m_canvas)
        if (Canvas* canvas = Canvas::Of(Object()))
            m_canvas = canvas->Root();
    if (!m_canvas)
        return DebugTool::LogError("Couldn't find a canvas for us! we're not in right parent? {}", Object().Parent() ? Object().Parent()->name : "");
    if (!follow)
        return;
    m_follow = follow;
    m_offset = offset;
    LayoutRect& own = Object().GetOrAdd<LayoutRect>();
    own.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    own.SetPivot({0.5f, 0.5f});
}

void CanvasToCanvasPositioner::LateUpdate()
{
    Canvas* other = m_follow ? Canvas::Of(m_follow->Object()) : nullptr;
    if (!m_canvas || !other || !Object().Parent())
        return;
    const ::Camera& from = other->ViewCamera();
    const ::Camera& to = m_canvas->ViewCamera();
    const auto convert = [&](Vector2 place) { return to.ScreenToWorld(from.WorldToScreen(place)); };
    const Rect followed = m_follow->WorldBounds();
    const Rect wanted = Rect::FromCorners(convert(followed.Min()), convert(followed.Max()));
    // An empty rectangle would make the scale below a division by zero.
    if (followed.width <= 0 || followed.height <= 0)
        return;

    // The same scale as the other one, so that what lies on it is as large.
    const Vector3 theirs = m_follow->Object().Scale();
    // If 200 units there are 100 here, a scale of 1 becomes 0.5 and the size 100 / 0.5 = 200, as
    // many as the original has. Under a parent of scale 0.5 the local scale is then 1.
    const Vector2 scale{theirs.x * wanted.width / followed.width, theirs.y * wanted.height / followed.height};
    const Vector3 above = Object().Parent()->Scale();
    Object().SetLocalScale({scale.x / above.x, scale.y / above.y, 1});
    Object().GetOrAdd<LayoutRect>().SetSize({wanted.width / scale.x, wanted.height / scale.y});
    // Half the offset counts, in the parent's scale: 10 under a scale of 0.5 moves the centre by
    // 2.5.
    const Vector2 centre = wanted.Centre() + m_offset * 0.5f * Vector2(above);
    Object().SetPosition({centre.x, centre.y, Object().Position().z});
}
