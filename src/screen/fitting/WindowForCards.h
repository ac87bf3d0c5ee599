#pragma once
#include "engine/core/Component.h"

class GridLayout;
class LayoutRect;

// Keeps a window as large as the cards in it, up to so many columns and rows; the list scrolls to the others.
class WindowForCards final : public Component
{
public:
    void LateUpdate() override;
    static std::span<const Field> Fields();

private:
    // Set in the template.
    Ref<GridLayout> m_cards;
    Ref<LayoutRect> m_view; // where they are seen; it stretches with the window
    int m_mostColumns = 1, m_mostRows = 1;
    float m_leastWidth = 0; // for the title

    int m_count = -1; // of cards that the window fits
};
