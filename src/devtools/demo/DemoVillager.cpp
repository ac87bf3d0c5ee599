/*
 * Turns a single short tap on the ground into a goal and moves the figure there frame by frame,
 * with the clip and the facing that suit the way. TakeTap runs first in Update, so a new goal
 * takes effect in the same frame.
 */
#include "devtools/demo/DemoVillager.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "engine/ui/InterfaceEvents.h"
#include "world/IslandDepth.h"

REGISTER_COMPONENT(DemoVillager);

std::span<const Field> DemoVillager::Fields()
{
    static constexpr Field fields[] = {
        FIELD(DemoVillager, "speed", speed),
        FIELD(DemoVillager, "mark", mark),
    };
    return fields;
}

void DemoVillager::Update()
{
    TakeTap();
    if (!m_goal)
        return Show("idle");
    const Vector2 way = *m_goal - Vector2(Object().Position());
    const float step = speed * Time::DeltaTime();
    // A step that would reach or pass the goal lands on it: at speed 90 and 0.02 s the step is
    // 1.8, so a goal 1 unit away is taken exactly.
    const Vector2 next = way.Length() <= step ? *m_goal : Vector2(Object().Position()) + way.Normalized() * step;
    Object().SetPosition({next.x, next.y, IslandDepth(next.y)});
    FigureRenderer& figure = *Object().Get<FigureRenderer>();
    // On a nearly upright way the figure keeps the side it faced.
    if (std::abs(way.x) > 1)
        figure.flipX = way.x < 0;
    // Who walks away is seen from behind.
    Show(way.y > std::abs(way.x) ? "walk_up" : "walk");
    // The exact comparison holds because the last step copies the goal.
    if (next == *m_goal)
        m_goal.reset();
}

void DemoVillager::TakeTap()
{
    constexpr float threshold = 10; // pixels
    if (Input::Touches().size() != 1)
        return;
    const Touch& touch = Input::Touches().front();
    if (touch.phase == Touch::Phase::Began)
    {
        m_pressed = touch.position;
        m_mayBeTap = !InterfaceEvents::IsOverInterface(touch.position);
    }
    // Once the finger has strayed 10 pixels or more, the touch stays no tap even if it returns.
    m_mayBeTap &= (touch.position - m_pressed).Length() < threshold;
    const Camera* camera = Camera::Main();
    if (touch.phase != Touch::Phase::Ended || !m_mayBeTap || !camera)
        return;
    m_goal = camera->ScreenToWorld(touch.position);
    if (!mark)
        return;
    mark->Object().SetPosition({m_goal->x, m_goal->y, 0});
    mark->Play();
}

void DemoVillager::Show(std::string_view clip)
{
    Object().Get<FigureRenderer>()->clip = clip;
}
