/*
 * Counts the active children of the card grid on each late update and, when the number differs
 * from the last one fitted, resizes the window on the same object. The new size comes from the
 * grid's cells and gaps, and whatever room the window has around the view is kept.
 */
#include "screen/fitting/WindowForCards.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/LayoutGroup.h"

REGISTER_COMPONENT(WindowForCards);

std::span<const Field> WindowForCards::Fields()
{
    static constexpr Field fields[] = {
        FIELD(WindowForCards, "cards", m_cards),
        FIELD(WindowForCards, "view", m_view),
        FIELD(WindowForCards, "mostColumns", m_mostColumns),
        FIELD(WindowForCards, "mostRows", m_mostRows),
        FIELD(WindowForCards, "leastWidth", m_leastWidth),
    };
    return fields;
}

void WindowForCards::LateUpdate()
{
    LayoutRect* window = LayoutRect::On(Object());
    if (!m_cards || !m_view || !window)
        return;
    const int count = static_cast<int>(std::ranges::count_if(m_cards->Object().Children(), [](const auto& card) { return card->IsActiveSelf(); }));
    // The count alone is compared, so a change of cell size or limits does not resize the window.
    if (std::exchange(m_count, count) == count)
        return;
    const int columns = std::clamp(count, 1, m_mostColumns);
    // Rounds up: 5 cards in 3 columns give (5 + 2) / 3 = 2 rows.
    const int rows = std::clamp((count + columns - 1) / columns, 1, m_mostRows);
    const Vector2 step = m_cards->cellSize + m_cards->spacing;
    // No gap follows the last card: 3 cells of 100 with gaps of 10 need 3 * 110 - 10 = 320.
    const Vector2 wanted = Vector2(step.x * static_cast<float>(columns), step.y * static_cast<float>(rows)) - m_cards->spacing;
    const Vector2 size = window->Size() + wanted - m_view->Size();
    window->SetSize(Vector2(std::max(size.x, m_leastWidth), size.y));
}
