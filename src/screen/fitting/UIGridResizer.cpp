/*
 * Sets the grid's width for a number of items, which the caller hands in; without a GridLayout
 * nothing happens.
 */
#include "screen/fitting/UIGridResizer.h"

#include "engine/core/Log.h"
#include "engine/draw/Camera.h"
#include "engine/ui/LayoutGroup.h"

REGISTER_COMPONENT(UIGridResizer);

void UIGridResizer::Resize(int numItems)
{
    const GridLayout* grid = Object().Get<GridLayout>();
    if (!grid)
        return;
    const int rows = grid->constraint == GridLayout::Constraint::FixedRows ? std::max(grid->constraintCount, 1) : 1;
    // With two rows an odd number is rounded up to fill the last column: 5 items make 6 places and
    // so 3 columns.
    const int places = rows >= 2 ? numItems + numItems % 2 : numItems;
    const float columns = static_cast<float>(places / rows);
    const float width = columns * (grid->cellSize.x + grid->spacing.x);
    Log::Info("resize grid for {}: {} columns, {} wide, spacing {}", places, columns, width, grid->spacing.x);

    // Negative when the columns need less than the screen: 330 on a screen of 800 gives -470.
    const float beyond = width - Screen::Size().x;
    LayoutRect& own = Object().GetOrAdd<LayoutRect>();
    own.SetSizeDelta({beyond, own.SizeDelta().y});
    Object().SetPosition(Object().Position() + Vector3(beyond, 0, 0));
}
