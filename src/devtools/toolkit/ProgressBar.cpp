/*
 * Lays out the bar image inside its holder so that its length is a fraction of the room the
 * padding leaves. Awake finds the holder and, if none was set, the image; UpdateBar needs both and
 * otherwise does nothing. SetPercent calls UpdateBar itself, but after a change to Direction or
 * Padding the caller has to.
 */
#include "devtools/toolkit/ProgressBar.h"

#include "engine/ui/Image.h"

namespace Scopix
{
// The game has a component of the same name.
[[maybe_unused]] static const bool registeredProgressBar = ComponentType::Register(TypeOf<ProgressBar>(), "Scopix.ProgressBar");

std::span<const Field> ProgressBar::Insets::Fields()
{
    static constexpr Field fields[] = {FIELD(Insets, "left", left), FIELD(Insets, "right", right), FIELD(Insets, "top", top), FIELD(Insets, "bottom", bottom)};
    return fields;
}

std::span<const Field> ProgressBar::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ProgressBar, "direction", Direction),
        FIELD(ProgressBar, "padding", Padding),
        FIELD(ProgressBar, "bar", Bar),
        FIELD(ProgressBar, "percent", m_percent),
    };
    return fields;
}

void ProgressBar::Awake()
{
    m_holder = LayoutRect::On(Object());
    if (const SceneObject* bar = Bar ? nullptr : Object().FindChild("Bar"))
        Bar = bar->Get<Image>();
}

void ProgressBar::SetPercent(float percent)
{
    m_percent = percent;
    UpdateBar();
}

void ProgressBar::UpdateBar()
{
    if (!Bar || !m_holder)
        return;
    const auto [left, right, top, bottom] = std::array{static_cast<float>(Padding.left), static_cast<float>(Padding.right),
        static_cast<float>(Padding.top), static_cast<float>(Padding.bottom)};
    // Each row below uses one of the two, along the axis on which the bar grows. A holder 200 wide
    // with 10 of padding left and right gives 0.5 * 180 = 90 at a percent of 0.5. The percent is
    // not clamped.
    const float width = m_percent * (m_holder->Size().x - (left + right)), height = m_percent * (m_holder->Size().y - (top + bottom));
    // One row for each Type, in the order of the enum. Across the growth the anchors span the
    // holder, so the size there is a negative delta that takes off the padding.
    const struct
    {
        Vector2 anchorMin, anchorMax, pivot, position, size;
    } places[] = {
        {{0, 0}, {0, 1}, {0, 0.5f}, {left, bottom - top}, {width, -(top + bottom)}},
        {{1, 0}, {1, 1}, {1, 0.5f}, {-right, bottom - top}, {width, -(top + bottom)}},
        {{0, 1}, {1, 1}, {0.5f, 1}, {right - left, -top}, {-(left + right), height}},
        {{0, 0}, {1, 0}, {0.5f, 0}, {right - left, bottom}, {-(left + right), height}},
    };
    const auto& place = places[static_cast<size_t>(Direction)];
    LayoutRect& bar = Bar->Rectangle();
    bar.SetAnchors(place.anchorMin, place.anchorMax);
    bar.SetPivot(place.pivot);
    bar.SetAnchoredPosition(place.position);
    bar.SetSizeDelta(place.size);
}
}
