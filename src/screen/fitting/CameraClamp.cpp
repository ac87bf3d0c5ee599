/*
 * Moves a child camera to this object's position in LateUpdate, but holds it back at the edges of
 * m_bound. The object itself may go beyond them.
 */
#include "screen/fitting/CameraClamp.h"

REGISTER_COMPONENT(CameraClamp);

std::span<const Field> CameraClamp::Fields()
{
    static constexpr Field fields[] = {FIELD(CameraClamp, "camera", m_camera), FIELD(CameraClamp, "bound", m_bound)};
    return fields;
}

void CameraClamp::LateUpdate()
{
    if (!m_camera)
        m_camera = Object().GetInChildren<::Camera>(true);
    if (!m_camera)
        return;
    // In a part that is narrower than the view the lower edge counts first.
    const auto limit = [](float value, float low, float high) { return value < low ? low : value > high ? high : value; };
    const Vector3 wanted = Object().Position();
    // The camera's centre keeps half a view away from the edges: a bound from 0 to 100 and a half
    // width of 20 leave it 20 to 80.
    const float halfWidth = m_camera->halfHeight * m_camera->Aspect();
    m_camera->Object().SetPosition({limit(wanted.x, m_bound.Left() + halfWidth, m_bound.Right() - halfWidth),
        limit(wanted.y, m_bound.Bottom() + m_camera->halfHeight, m_bound.Top() - m_camera->halfHeight), wanted.z});
}
