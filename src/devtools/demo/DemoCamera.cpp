/*
 * Turns touches and the wheel into camera movement. Update zooms first, then either lets the view
 * glide on or follows the first touch. Both ways, and ZoomAt too, end in Move, which keeps the
 * view inside the area. m_glide and m_pans carry a drag from one frame to the next.
 */
#include "devtools/demo/DemoCamera.h"

#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "engine/ui/InterfaceEvents.h"

REGISTER_COMPONENT(DemoCamera);

std::span<const Field> DemoCamera::Fields()
{
    static constexpr Field fields[] = {
        FIELD(DemoCamera, "area", area),
        FIELD(DemoCamera, "nearest", nearest),
        FIELD(DemoCamera, "farthest", farthest),
    };
    return fields;
}

void DemoCamera::Update()
{
    // Unscaled, so the view still moves while game time is slowed or stopped.
    const float seconds = Time::UnscaledDeltaTime();
    const auto touches = Input::Touches();
    const Camera& camera = *Object().Get<Camera>();
    // A wheel value of 1 multiplies the half height by 0.88 and so zooms in; -1 gives about 1.14.
    if (Input::Wheel() != 0)
        ZoomAt(Input::PointerPosition(), std::pow(0.88f, Input::Wheel()));
    if (touches.size() == 2)
    {
        const Vector2 apart = touches[0].position - touches[1].position;
        // Taking back both deltas gives the gap of the previous frame. If it was 80 and is 100
        // now, the factor is 0.8 and the view comes closer.
        const Vector2 before = apart - touches[0].delta + touches[1].delta;
        ZoomAt((touches[0].position + touches[1].position) / 2, before.Length() / std::max(apart.Length(), 1.0f));
    }
    if (touches.empty())
    {
        Move(m_glide * seconds);
        // The power makes the slowing independent of the frame rate: 2 percent of the speed is
        // left after a second.
        m_glide *= std::pow(0.02f, seconds);
        return;
    }
    const Touch& touch = touches.front();
    // Decided once when the touch begins, so a drag that started on the interface doesn't pan
    // after leaving it.
    if (touch.phase == Touch::Phase::Began)
        m_pans = !InterfaceEvents::IsOverInterface(touch.position);
    m_glide = {};
    if (!m_pans)
        return;
    // The difference of two converted points cancels the camera's own position. It is taken
    // backwards, so the world follows the finger.
    const Vector2 step = camera.ScreenToWorld({}) - camera.ScreenToWorld(touch.delta);
    if (touch.phase == Touch::Phase::Moved)
        Move(step);
    else if (touch.phase == Touch::Phase::Ended)
        m_glide = step / std::max(seconds, 0.001f);
}

void DemoCamera::ZoomAt(Vector2 screen, float factor)
{
    Camera& camera = *Object().Get<Camera>();
    // What is under the finger stays there.
    const Vector2 before = camera.ScreenToWorld(screen);
    camera.halfHeight = std::clamp(camera.halfHeight * factor, nearest, farthest);
    // The point is converted again with the new height, and the view shifts by the difference.
    Move(before - camera.ScreenToWorld(screen));
}

void DemoCamera::Move(Vector2 step)
{
    const Vector2 half = Object().Get<Camera>()->WorldRect().Size() / 2;
    const Vector3 now = Object().Position();
    // A view wider than the area makes low exceed high, which std::clamp doesn't allow, so the
    // middle is taken: half a width of 1100 in an area from 0 to 2048 gives 1100 and 948, hence
    // 1024.
    const auto inside = [](float value, float low, float high) { return low > high ? (low + high) / 2 : std::clamp(value, low, high); };
    Object().SetPosition({inside(now.x + step.x, area.Left() + half.x, area.Right() - half.x),
        inside(now.y + step.y, area.Bottom() + half.y, area.Top() - half.y), now.z});
}
