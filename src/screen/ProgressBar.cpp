/*
 * Shows a fraction as the size or the image fill of a meter and lets a pointer drag it. Setters
 * only store and mark the meter; LateUpdate draws it, so several changes in a frame cost one
 * drawing. Fraction and value are converted into each other while start and end differ. Dragging
 * goes through SetPercent, so listeners hear of it just as they hear of changes by code.
 */
#include "screen/ProgressBar.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/ui/Image.h"
#include "foundation/DebugTool.h"

REGISTER_COMPONENT(ProgressBar);

std::span<const Field> ProgressBar::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ProgressBar, "meter", m_meter),
        FIELD(ProgressBar, "padding", m_padding),
        FIELD(ProgressBar, "origin", m_origin),
        FIELD(ProgressBar, "useFill", m_useFill),
        FIELD(ProgressBar, "minSize", m_minSize),
        FIELD(ProgressBar, "percent", m_percent),
        FIELD(ProgressBar, "startValue", m_start),
        FIELD(ProgressBar, "endValue", m_end),
        FIELD(ProgressBar, "value", m_value),
        FIELD(ProgressBar, "interactible", m_interactible),
    };
    return fields;
}

// ---- Look

void ProgressBar::SetMeter(LayoutRect* meter)
{
    m_meter = meter;
    UpdateMeter();
}

void ProgressBar::SetPadding(const Padding& padding)
{
    m_padding = padding;
    UpdateMeter();
}

void ProgressBar::SetOrigin(Edge origin)
{
    m_origin = origin;
    UpdateMeter();
}

void ProgressBar::SetUseFillMethod(bool useFill)
{
    m_useFill = useFill;
    UpdateMeter();
}

void ProgressBar::SetMinimumSize(float size)
{
    m_minSize = size;
    UpdateMeter();
}

// ---- Fraction and value

float ProgressBar::percent() const
{
    return std::clamp(m_percent, 0.0f, 1.0f);
}

void ProgressBar::SetPercent(float percent)
{
    if (percent == m_percent)
        return;
    // Stored as given and clamped on reading: 1.5 is kept, but percent() and the value derived
    // from it use 1.
    m_percent = percent;
    // In a range from 10 to 30, a fraction of 0.25 gives the value 15. Without a range the value
    // stays.
    if (HasRange())
        m_value = m_start + (m_end - m_start) * this->percent();
    UpdateMeter();
    Tell();
}

void ProgressBar::FollowValue()
{
    // Callers check HasRange first, as equal ends would divide by zero. A falling range works too:
    // from 10 to 0, the value 4 gives 0.6. The value itself isn't clamped.
    m_percent = std::clamp((m_value - m_start) / (m_end - m_start), 0.0f, 1.0f);
    UpdateMeter();
}

void ProgressBar::SetValue(float value)
{
    if (value == m_value)
        return;
    m_value = value;
    // Without a range the value is kept in silence; the fraction follows once a range is set.
    if (!HasRange())
        return;
    FollowValue();
    Tell();
}

void ProgressBar::SetStartValue(float value)
{
    if (value == m_start)
        return;
    m_start = value;
    if (!HasRange())
        return;
    FollowValue();
    Tell();
}

void ProgressBar::SetEndValue(float value)
{
    m_end = value;
    if (HasRange())
        FollowValue();
}

// ---- Drawing

void ProgressBar::OnEnable()
{
    if (!m_rectTransform)
        m_rectTransform = LayoutRect::On(Object());
    // The layout around the bar settles first.
    m_toUpdate = 2;
}

void ProgressBar::LateUpdate()
{
    // A count of 1 draws in this frame, a count of 2 in the next unless UpdateMeter cuts it to 1.
    if (m_toUpdate >= 1 && --m_toUpdate == 0)
        Draw();
}

void ProgressBar::Draw()
{
    if (!m_meter || !m_rectTransform)
        return;
    const Rect own = m_rectTransform->Local();
    if (m_useFill && DrawFilled(own))
        return;
    const bool wide = m_origin == Edge::Left || m_origin == Edge::Right;
    const float span = wide ? own.width - m_padding.left - m_padding.right : own.height - m_padding.top - m_padding.bottom;
    // With a width of 100, paddings of 5 and a minimum of 10, the span is 90 and half the fraction
    // gives 10 + 80 * 0.5 = 50.
    m_meter->SetInsetFromEdge(m_origin, m_padding.left, m_minSize + (span - m_minSize) * percent());
}

// False when the meter is no image; its size shows the fraction then.
bool ProgressBar::DrawFilled(const Rect& own)
{
    Image* image = m_meter->Object().Get<Image>();
    if (!image)
    {
        DebugTool::LogError("Couldn't use fill method, meter doesn't have an image component.\nReverting to normal.");
        // Clears the flag and marks the meter again, so the next LateUpdate draws it by size.
        // Returning true ends the present Draw.
        SetUseFillMethod(false);
        return true;
    }
    const bool wide = m_origin == Edge::Left || m_origin == Edge::Right;
    const bool fromStart = m_origin == Edge::Left || m_origin == Edge::Bottom;
    image->kind = Image::Kind::Filled;
    image->fillMethod = wide ? Image::Fill::Horizontal : Image::Fill::Vertical;
    image->fillOrigin = fromStart ? Image::Origin::Start : Image::Origin::End;
    const Vector2 size = m_meter->Size();
    // At least 1, because it divides below and a meter may have no size yet.
    const float length = std::max(wide ? size.x : size.y, 1.0f);
    const float ownLength = wide ? own.width : own.height;
    // Padding on the side where the fill begins; right and top origins swap the two.
    float near = wide ? m_padding.left : m_padding.bottom;
    float far = wide ? m_padding.right : m_padding.top;
    if (!fromStart)
        std::swap(near, far);
    // Both limits are shares of the meter's own length. For a bar and meter of 100 with paddings
    // of 5 and a minimum of 10 they are 0.15 and 0.95, so half the fraction fills 0.55.
    const float empty = (m_minSize + near) / length;
    const float full = (ownLength - far) / length;
    image->fillAmount = empty + (full - empty) * percent();
    return true;
}

// ---- Dragging

void ProgressBar::Update()
{
    // Also catches a bar resized by its layout, which no setter reports.
    if (m_rectTransform && m_rectTransform->Size() != m_lastSize)
    {
        m_lastSize = m_rectTransform->Size();
        UpdateMeter();
    }
    if (m_dragging)
        FollowPointer();
}

void ProgressBar::OnPointerDown(PointerEvent& event)
{
    // A second press during a drag is ignored, so the first one's camera stays.
    if (!m_interactible || m_dragging)
        return;
    // Kept for the whole drag, since Update follows the pointer without an event at hand.
    m_eventCamera = event.camera;
    m_dragging = true;
    FollowPointer();
}

void ProgressBar::OnPointerUp(PointerEvent&)
{
    if (!m_dragging)
        return;
    // Takes the last position before the drag ends.
    FollowPointer();
    m_dragging = false;
}

void ProgressBar::FollowPointer()
{
    if (!m_rectTransform || !m_eventCamera)
        return;
    const Rect own = m_rectTransform->Local();
    // Measured from the rectangle's minimum corner, wherever its pivot lies.
    const Vector2 point = m_rectTransform->ToLocal(m_eventCamera->ScreenToWorld(Input::PointerPosition())) - own.Min();
    float position = 0, empty = 0, full = 0;
    switch (m_origin)
    {
    case Edge::Left:
        // Half the minimum size is added so the pointer holds the middle of that piece. With width
        // 100, paddings 5 and minimum 10, a pointer at 50 gives 55 between 15 and 95, which is
        // 0.5.
        position = point.x + m_minSize / 2;
        empty = m_minSize + m_padding.left;
        full = own.width - m_padding.right;
        break;
    case Edge::Right:
        position = point.x - m_minSize / 2;
        // Here empty lies above full, and both differences turn negative: a pointer at 50 gives
        // (45 - 85) / (5 - 85) = 0.5.
        empty = own.width - m_padding.right - m_minSize;
        full = m_padding.right;
        break;
    case Edge::Top:
        position = point.y + m_minSize / 2;
        empty = own.height - m_padding.top - m_minSize;
        full = m_padding.bottom;
        break;
    case Edge::Bottom:
        position = point.y - m_minSize / 2;
        empty = m_minSize + m_padding.bottom;
        full = own.height - m_padding.top;
        break;
    }
    // A bar with no room between empty and full counts as 0 instead of dividing by zero.
    SetPercent(empty == full ? 0 : std::clamp((position - empty) / (full - empty), 0.0f, 1.0f));
}
