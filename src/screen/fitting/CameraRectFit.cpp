/*
 * Works out the camera's view in world units, less the borders, and hands it to Fit() of the
 * derived class. Start and Update both ask for this, but it is done only when viewport, screen
 * size, borders or what HasChanged() looks at are new.
 */
#include "screen/fitting/CameraRectFit.h"

#include "foundation/LayoutUtils.h"

std::span<const Field> CameraRectFit::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CameraRectFit, "camera", m_camera),
        FIELD(CameraRectFit, "borderLeft", borderLeft),
        FIELD(CameraRectFit, "borderRight", borderRight),
        FIELD(CameraRectFit, "borderTop", borderTop),
        FIELD(CameraRectFit, "borderBottom", borderBottom),
    };
    return fields;
}

::Camera* CameraRectFit::ViewCamera()
{
    if (!m_camera)
        m_camera = LayoutUtils::GetCameraForObject(Object());
    return m_camera.Get();
}

void CameraRectFit::FitIfNeeded()
{
    const ::Camera* camera = ViewCamera();
    if (!camera)
        return;
    // Both checks store what they compare, so both must run each time: were one skipped, its
    // change would cause a second fit a frame later.
    const bool isViewNew = m_fitted.IsOutdated({camera->viewport, Screen::Size(), {borderLeft, borderBottom, borderRight, borderTop}});
    if (!HasChanged() && !isViewNew)
        return;
    const Rect view = camera->WorldRect();
    // Borders are shares of the view: 0.1 at the left of one 20 wide takes off 2.
    const Vector2 low = view.Min() + Vector2(borderLeft, borderBottom) * view.Size();
    Fit(Rect::FromCorners(low, view.Max() - Vector2(borderRight, borderTop) * view.Size()));
}
