/*
 * Turns a press or drag into a part from 0 to 1 of a line and lets the control make a value of it.
 * PartAt measures the pointer, Follow passes the result to SetValue, and that redraws through Show
 * and Stretch before it tells the listeners. Values set by code take the same way from SetValue
 * on.
 */
#include "engine/ui/Slider.h"

REGISTER_COMPONENT(Slider);
REGISTER_COMPONENT(ScrollBar);

// ---- What both share

std::span<const Field> SlideControl::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Selectable),
        FIELD(SlideControl, "direction", direction),
        FIELD(SlideControl, "handle", handle),
    };
    return fields;
}

void SlideControl::Stretch(LayoutRect& rectangle, float begin, float end) const
{
    // The pair is built before either is assigned, so both use the old values: 0 to 0.3 becomes
    // 0.7 to 1.
    if (direction == SlideDirection::RightToLeft || direction == SlideDirection::TopToBottom)
        std::tie(begin, end) = std::pair(1 - end, 1 - begin);
    const bool wide = direction == SlideDirection::LeftToRight || direction == SlideDirection::RightToLeft;
    rectangle.SetAnchors(wide ? Vector2{begin, rectangle.AnchorMin().y} : Vector2{rectangle.AnchorMin().x, begin},
        wide ? Vector2{end, rectangle.AnchorMax().y} : Vector2{rectangle.AnchorMax().x, end});
}

float SlideControl::PartAt(const PointerEvent& event) const
{
    const LayoutRect* line = handle ? handle->Parent() : LayoutRect::On(Object());
    if (!line)
        return 0;
    const Rect area = line->Local();
    // Counted from the area's lower left: with a width of 200 from -100, a point at 50 gives 0.75,
    // or 0.25 from right to left.
    const Vector2 point = line->ToLocal(event.World()) - area.Min();
    const bool wide = direction == SlideDirection::LeftToRight || direction == SlideDirection::RightToLeft;
    const float length = wide ? area.width : area.height;
    const float part = length > 0 ? std::clamp((wide ? point.x : point.y) / length, 0.0f, 1.0f) : 0;
    return direction == SlideDirection::RightToLeft || direction == SlideDirection::TopToBottom ? 1 - part : part;
}

void SlideControl::OnPointerDown(PointerEvent& event)
{
    Selectable::OnPointerDown(event);
    m_isHeld = IsInteractable();
    if (!m_isHeld)
        return;
    // Grab goes first, as a scroll bar's Follow needs the distance noted there.
    Grab(PartAt(event));
    Follow(PartAt(event));
}

void SlideControl::OnDrag(PointerEvent& event)
{
    if (m_isHeld && IsInteractable())
        Follow(PartAt(event));
}

// ---- Slider

std::span<const Field> Slider::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(SlideControl),
        FIELD(Slider, "value", m_value),
        FIELD(Slider, "low", m_low),
        FIELD(Slider, "high", m_high),
        FIELD(Slider, "wholeNumbers", m_wholeNumbers),
        FIELD(Slider, "fill", fill),
        FIELD(Slider, "onChanged", onChanged),
    };
    return fields;
}

std::span<const Operation> Slider::Operations()
{
    static constexpr Operation operations[] = {OPERATION(Slider, SetValue)};
    return operations;
}

void Slider::SetValue(float value)
{
    // Low may be above high, for a slider that runs downwards; std::clamp needs them in order.
    value = std::clamp(m_wholeNumbers ? std::round(value) : value, std::min(m_low, m_high), std::max(m_low, m_high));
    // An unchanged value raises nothing, so a listener may set the same value again without a
    // loop.
    if (value == m_value)
        return;
    m_value = value;
    Show();
    Changed.Raise(value);
    BoundCall::RunAll(Object(), onChanged, value);
}

void Slider::Show() const
{
    // Also right for a reversed range: 4 between 10 and 0 gives 0.6. Equal ends would divide by
    // zero.
    const float part = m_high != m_low ? std::clamp((m_value - m_low) / (m_high - m_low), 0.0f, 1.0f) : 0;
    if (handle)
        Stretch(*handle, part, part);
    if (fill)
        Stretch(*fill, 0, part);
}

// ---- Scroll bar

std::span<const Field> ScrollBar::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(SlideControl),
        FIELD(ScrollBar, "value", m_value),
        FIELD(ScrollBar, "size", m_size),
    };
    return fields;
}

void ScrollBar::SetValue(float value)
{
    value = std::clamp(value, 0.0f, 1.0f);
    if (value == m_value)
        return;
    m_value = value;
    Show();
    Changed.Raise(value);
}

void ScrollBar::SetSize(float size)
{
    m_size = std::clamp(size, 0.05f, 1.0f);
    Show();
}

void ScrollBar::Grab(float part)
{
    // The handle's beginning only travels over 1 - size. At value 0.5 and size 0.2 it covers 0.4
    // to 0.6; a press at 0.55 keeps a distance of 0.05, so the handle does not jump.
    const float middle = m_value * (1 - m_size) + m_size / 2;
    // A press beside the handle brings it there.
    m_grabbedAt = std::abs(part - middle) <= m_size / 2 ? part - middle : 0;
}

void ScrollBar::Follow(float part)
{
    // Undoes the sum in Grab: (0.55 - 0.05 - 0.1) / 0.8 is 0.5 again. A handle that fills the line
    // has nowhere to go, and the division would be by zero.
    if (m_size < 1)
        SetValue((part - m_grabbedAt - m_size / 2) / (1 - m_size));
}

void ScrollBar::Show() const
{
    if (handle)
        Stretch(*handle, m_value * (1 - m_size), m_value * (1 - m_size) + m_size);
}
