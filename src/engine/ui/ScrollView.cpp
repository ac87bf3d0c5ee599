/*
 * Moves a content rectangle behind a view by drag, wheel, bars or calls. The offset is how far the
 * view's upper left corner lies inside the content, growing to the right and downwards; `Range` is
 * its largest resting value and `Position` the same as a part from 0 to 1. The offset is measured
 * from the content and written back as a change of its anchored position. `LateUpdate` measures
 * the speed during a drag, afterwards lets the content glide or return inside, and brings the bars
 * up to date.
 */
#include "engine/ui/ScrollView.h"

#include "engine/time/Time.h"

REGISTER_COMPONENT(ScrollView);

std::span<const Field> ScrollView::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ScrollView, "content", content),
        FIELD(ScrollView, "viewport", viewport),
        FIELD(ScrollView, "horizontal", horizontal),
        FIELD(ScrollView, "vertical", vertical),
        FIELD(ScrollView, "glide", glide),
        FIELD(ScrollView, "wheelStep", wheelStep),
        FIELD(ScrollView, "horizontalBar", horizontalBar),
        FIELD(ScrollView, "verticalBar", verticalBar),
    };
    return fields;
}

namespace
{
Vector2 Clamped(Vector2 offset, Vector2 range)
{
    return {std::clamp(offset.x, 0.0f, range.x), std::clamp(offset.y, 0.0f, range.y)};
}
}

// ---- Where the content is

LayoutRect* ScrollView::View() const
{
    return viewport ? viewport.Get() : LayoutRect::On(Object());
}

Vector2 ScrollView::Range() const
{
    if (!content || !View())
        return {};
    const Vector2 more = content->Size() - View()->Size();
    return {std::max(more.x, 0.0f), std::max(more.y, 0.0f)};
}

Vector2 ScrollView::Offset() const
{
    if (!content || !View())
        return {};
    const Rect window = View()->Local();
    const Rect inner = content->Local();
    const Vector2 place = content->Object().LocalPosition();
    // Compares edges in one space, which holds when the content is a direct child of the view's
    // object. A content edge at -250 and a view edge at -200 give 50.
    return {window.Left() - (place.x + inner.Left()), place.y + inner.Top() - window.Top()};
}

void ScrollView::SetOffset(Vector2 offset)
{
    if (!content)
        return;
    const Vector2 change = offset - Offset();
    // Scrolling right moves the content left, scrolling down moves it up; a locked axis stays as
    // it is.
    content->SetAnchoredPosition(content->AnchoredPosition() + Vector2{horizontal ? -change.x : 0, vertical ? change.y : 0});
}

Vector2 ScrollView::Position() const
{
    const Vector2 range = Range(), offset = Offset();
    const auto part = [](float value, float whole) { return whole > 0 ? std::clamp(value / whole, 0.0f, 1.0f) : 0; };
    return {part(offset.x, range.x), part(offset.y, range.y)};
}

void ScrollView::SetPosition(Vector2 position)
{
    m_speed = {};
    SetOffset(Clamped(position * Range(), Range()));
    ShowBars();
}

void ScrollView::Show(const LayoutRect& element)
{
    if (!View())
        return;
    const Rect window = View()->Local();
    const Rect bounds = element.WorldBounds();
    const Vector2 low = View()->ToLocal(bounds.Min()), high = View()->ToLocal(bounds.Max());
    Vector2 offset = Offset();
    // Where an element sticks out on both sides, its left and its top edge win.
    if (low.x < window.Left())
        offset.x -= window.Left() - low.x;
    else if (high.x > window.Right())
        offset.x += high.x - window.Right();
    if (high.y > window.Top())
        offset.y -= high.y - window.Top();
    else if (low.y < window.Bottom())
        offset.y += window.Bottom() - low.y;
    m_speed = {};
    SetOffset(Clamped(offset, Range()));
    ShowBars();
}

// ---- Movement

void ScrollView::OnBeginDrag(PointerEvent& event)
{
    if (!View())
        return;
    m_isDragged = true;
    m_dragFrom = View()->ToLocal(event.World());
    m_offsetFrom = Offset();
}

void ScrollView::OnDrag(PointerEvent& event)
{
    if (!m_isDragged || !View())
        return;
    // Counted from the start of the drag, so that the slowing past the ends doesn't add up from
    // event to event.
    const Vector2 moved = View()->ToLocal(event.World()) - m_dragFrom;
    const Vector2 wanted = m_offsetFrom + Vector2{-moved.x, moved.y};
    const Vector2 inside = Clamped(wanted, Range());
    // Past the ends the content follows ever more slowly.
    const auto give = [](float over, float size) { return over / (1 + std::abs(over) / std::max(size / 2, 1.0f)); };
    // In a view of 400, pulling 200 too far shows 200 / (1 + 1) = 100; the excess stays below half
    // the view.
    const Vector2 size = View()->Size();
    SetOffset(inside + Vector2{give(wanted.x - inside.x, size.x), give(wanted.y - inside.y, size.y)});
}

void ScrollView::OnEndDrag(PointerEvent&)
{
    // The speed is kept, so that `LateUpdate` lets the content glide on.
    m_isDragged = false;
}

void ScrollView::OnScroll(PointerEvent&, float notches)
{
    // The wheel scrolls sideways only when the vertical axis is locked.
    const Vector2 step = vertical ? Vector2{0, -notches * wheelStep} : Vector2{-notches * wheelStep, 0};
    m_speed = {};
    SetOffset(Clamped(Offset() + step, Range()));
}

void ScrollView::LateUpdate()
{
    const float seconds = Time::UnscaledDeltaTime();
    const Vector2 offset = Offset();
    if (m_isDragged)
    {
        // Smooths the speed: a frame of 1/60 s goes a third of the way to the new value. A frame
        // without duration would divide by zero.
        if (seconds > 0)
            m_speed = Lerp(m_speed, (offset - m_lastOffset) / seconds, std::min(seconds * 20, 1.0f));
    }
    else
    {
        const Vector2 inside = Clamped(offset, Range());
        // Past an end the way back shrinks exponentially, 100 units to about 25 in 0.1 s, and the
        // last half unit is skipped. Inside, `glide` is the part of the speed that is left after a
        // second.
        const auto step = [&](float from, float to, float& speed) {
            if (from != to)
            {
                speed = 0;
                return std::abs(from - to) < 0.5f ? to : to + (from - to) * std::exp(-seconds * 14);
            }
            speed = std::abs(speed) < 5 ? 0 : speed * std::pow(glide, seconds);
            return from + speed * seconds;
        };
        const Vector2 next{step(offset.x, inside.x, m_speed.x), step(offset.y, inside.y, m_speed.y)};
        if (next != offset)
            SetOffset(next);
    }
    m_lastOffset = Offset();
    ShowBars();
}

// ---- Bars

void ScrollView::OnEnable()
{
    for (const Ref<ScrollBar>& bar : {horizontalBar, verticalBar})
        if (bar)
            bar->Changed.Subscribe(this, &ScrollView::BarMoved);
    m_lastOffset = Offset();
}

void ScrollView::OnDisable()
{
    for (const Ref<ScrollBar>& bar : {horizontalBar, verticalBar})
        if (bar)
            bar->Changed.Unsubscribe(this, &ScrollView::BarMoved);
    m_isDragged = false;
    m_speed = {};
}

void ScrollView::ShowBars()
{
    const Vector2 position = Position(), range = Range();
    const Vector2 size = View() ? View()->Size() : Vector2{};
    // While the bars are set from here, `BarMoved` must not take their events for the user's and
    // scroll again.
    m_movesBars = true;
    const auto show = [](const Ref<ScrollBar>& bar, float value, float more, float length) {
        if (!bar)
            return;
        bar->Object().SetActive(more > 0.5f);
        if (const float part = length / (length + more); part != bar->Size())
            bar->SetSize(part);
        bar->SetValue(value);
    };
    show(horizontalBar, position.x, range.x, size.x);
    show(verticalBar, position.y, range.y, size.y);
    m_movesBars = false;
    if (position == m_shown)
        return;
    // Stored before the event, so that a listener causing another `ShowBars` at this position
    // doesn't raise it again.
    m_shown = position;
    Changed.Raise(position);
}

void ScrollView::BarMoved(float)
{
    // An axis without a bar keeps its current position.
    if (!m_movesBars)
        SetPosition({horizontalBar ? horizontalBar->Value() : Position().x, verticalBar ? verticalBar->Value() : Position().y});
}
