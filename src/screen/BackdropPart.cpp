/*
 * Moves and turns its object over the parent's picture, in steps of unscaled time, scaled as the
 * picture is when it covers its area.
 */
#include "screen/BackdropPart.h"

#include "engine/time/Time.h"
#include "engine/ui/Image.h"

REGISTER_COMPONENT(BackdropPart);

std::span<const Field> BackdropPart::Fields()
{
    static constexpr Field fields[] = {
        FIELD(BackdropPart, "place", m_place),
        FIELD(BackdropPart, "sway", m_sway),
        FIELD(BackdropPart, "turn", m_turn),
        FIELD(BackdropPart, "seconds", m_seconds),
        FIELD(BackdropPart, "stepsPerSecond", m_stepsPerSecond),
    };
    return fields;
}

void BackdropPart::Place()
{
    const Image* picture = Object().Parent() ? Object().Parent()->Get<Image>() : nullptr;
    if (!picture || !picture->GetSprite())
        return;
    const int step = static_cast<int>(Time::UnscaledRunning() * m_stepsPerSecond);
    const Vector2 area = picture->Rectangle().Size(), size = picture->GetSprite()->size;
    // Recomputed only when a new step begins or the area changes size. m_step starts at -1, so the
    // first call gets through.
    if (step == m_step && area == m_area)
        return;
    m_step = step;
    m_area = area;
    // The larger ratio leaves no gap: a 1000 x 800 picture in 1600 x 900 is scaled by 1.6, not
    // 1.125.
    const float covering = std::max(area.x / size.x, area.y / size.y);
    const float phase = static_cast<float>(step) / m_stepsPerSecond / m_seconds * 2 * std::numbers::pi_v<float>;
    LayoutRect& rectangle = *LayoutRect::On(Object());
    rectangle.SetAnchoredPosition((m_place + m_sway * std::sin(phase)) * covering);
    Object().SetLocalScale({covering, covering});
    // Cosine against the sine above: the turn is greatest in mid-sway and zero at either end.
    Object().SetLocalRotation(m_turn * std::cos(phase));
}
