/*
 * Places the children of an interface object in lines or grids, one axis at a time, and can size a
 * rectangle to its own content. `Sizes` reports what a group needs and `Arrange` hands out the
 * room it has; both start from the same filtered `Children` list, so measuring and placing agree
 * on who takes part. Groups read their own rectangle's current size, and a grid without a
 * constraint derives its rows from the width, so the width has to be settled before the vertical
 * axis is handled.
 */
#include "engine/ui/LayoutGroup.h"

using Axis = LayoutRect::Axis;

REGISTER_COMPONENT(HorizontalLayout);
REGISTER_COMPONENT(VerticalLayout);
REGISTER_COMPONENT(GridLayout);
REGISTER_COMPONENT(ContentFitter);

std::span<const Field> Padding::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Padding, "left", left),
        FIELD(Padding, "right", right),
        FIELD(Padding, "top", top),
        FIELD(Padding, "bottom", bottom),
    };
    return fields;
}

std::span<const Field> LayoutGroup::Fields()
{
    static constexpr Field fields[] = {
        FIELD(LayoutGroup, "padding", padding),
        FIELD(LayoutGroup, "alignX", alignX),
        FIELD(LayoutGroup, "alignY", alignY),
    };
    return fields;
}

std::span<const Field> LineLayout::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(LayoutGroup),
        FIELD(LineLayout, "spacing", spacing),
        FIELD(LineLayout, "controlsWidth", controlsWidth),
        FIELD(LineLayout, "controlsHeight", controlsHeight),
        FIELD(LineLayout, "expandsWidth", expandsWidth),
        FIELD(LineLayout, "expandsHeight", expandsHeight),
    };
    return fields;
}

std::span<const Field> GridLayout::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(LayoutGroup),
        FIELD(GridLayout, "cellSize", cellSize),
        FIELD(GridLayout, "spacing", spacing),
        FIELD(GridLayout, "constraint", constraint),
        FIELD(GridLayout, "constraintCount", constraintCount),
        FIELD(GridLayout, "columnsFirst", columnsFirst),
    };
    return fields;
}

std::span<const Field> ContentFitter::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ContentFitter, "fitsWidth", fitsWidth),
        FIELD(ContentFitter, "fitsHeight", fitsHeight),
    };
    return fields;
}

// ---- Common

std::vector<LayoutRect*> LayoutGroup::Children() const
{
    // Keeps the order of the scene object's children, which becomes the order of placement.
    // Whatever is skipped here takes no room and isn't moved by the group.
    std::vector<LayoutRect*> children;
    for (const SceneObject* child : Object().Children())
    {
        if (!child->IsActiveSelf() || !child->IsAlive())
            continue;
        const LayoutElement* element = child->Get<LayoutElement>();
        if (LayoutRect* rectangle = LayoutRect::On(*child); rectangle && !(element && element->ignored))
            children.push_back(rectangle);
    }
    return children;
}

float LayoutGroup::PaddingAlong(Axis axis) const
{
    return axis == Axis::Horizontal ? padding.left + padding.right : padding.top + padding.bottom;
}

// Pins the child to the left or top edge, which overwrites its anchors, size delta and anchored
// position on this axis; a stretching child stops stretching there.
void LayoutGroup::Place(LayoutRect& child, Axis axis, float position, float size)
{
    child.SetInsetFromEdge(axis == Axis::Horizontal ? LayoutRect::Edge::Left : LayoutRect::Edge::Top, position, size);
}

float LayoutGroup::Offset(Axis axis, float size) const
{
    // Alignment values 0, 1 and 2 put none, half or all of the spare room before the content. With
    // 200 units, paddings of 10 and content of 100, the room is 80 and value 1 starts at 10 + 40 =
    // 50.
    const float room = Along(Rectangle().Size(), axis) - PaddingAlong(axis) - size;
    const int alignment = axis == Axis::Horizontal ? static_cast<int>(alignX) : static_cast<int>(alignY);
    return (axis == Axis::Horizontal ? padding.left : padding.top) + room * static_cast<float>(alignment) / 2;
}

// ---- Lines

LayoutSizes LineLayout::ChildSizes(LayoutRect& child, Axis axis) const
{
    if (axis == Axis::Horizontal ? controlsWidth : controlsHeight)
    {
        LayoutSizes sizes = Layout::SizesOf(child.Object(), axis);
        if (axis == Axis::Horizontal ? expandsWidth : expandsHeight)
            sizes.flexible = std::max(sizes.flexible, 1.0f);
        return sizes;
    }
    // One that follows its own content will have that size when its turn comes.
    const ContentFitter* fitter = child.Object().Get<ContentFitter>();
    const float size = fitter && (axis == Axis::Horizontal ? fitter->fitsWidth : fitter->fitsHeight)
        ? Layout::SizesOf(child.Object(), axis).preferred
        : Along(child.Size(), axis);
    // Equal minimum and preferred sizes without flexibility keep `Arrange` from shrinking or
    // growing this child.
    return {size, size, 0};
}

LayoutSizes LineLayout::Sizes(Axis axis)
{
    LayoutSizes total;
    const std::vector<LayoutRect*> children = Children();
    for (LayoutRect* child : children)
    {
        const LayoutSizes sizes = ChildSizes(*child, axis);
        if (axis == m_direction)
            total = {total.min + sizes.min, total.preferred + sizes.preferred, total.flexible + sizes.flexible};
        else
            total = {std::max(total.min, sizes.min), std::max(total.preferred, sizes.preferred), std::max(total.flexible, sizes.flexible)};
    }
    float between = PaddingAlong(axis);
    // Without children the unsigned `size() - 1` would wrap round to a huge count.
    if (axis == m_direction && !children.empty())
        between += spacing * static_cast<float>(children.size() - 1);
    return {total.min + between, total.preferred + between, total.flexible};
}

void LineLayout::Arrange(Axis axis)
{
    const std::vector<LayoutRect*> children = Children();
    if (children.empty())
        return;
    const float room = Along(Rectangle().Size(), axis) - PaddingAlong(axis);
    const bool expands = axis == Axis::Horizontal ? expandsWidth : expandsHeight;
    if (axis != m_direction)
    {
        for (LayoutRect* child : children)
        {
            const LayoutSizes sizes = ChildSizes(*child, axis);
            // Across the line each child is sized alone: a flexible one fills the room, others
            // stop at their preferred size, and none goes below its minimum even if it then sticks
            // out.
            const float size = sizes.flexible > 0 ? std::max(room, sizes.min) : std::clamp(room, sizes.min, sizes.preferred);
            Place(*child, axis, Offset(axis, size), size);
        }
        return;
    }

    std::vector<LayoutSizes> sizes;
    LayoutSizes total;
    for (LayoutRect* child : children)
    {
        const LayoutSizes& one = sizes.emplace_back(ChildSizes(*child, axis));
        total = {total.min + one.min, total.preferred + one.preferred, total.flexible + one.flexible};
    }
    // With minimums adding up to 100, preferred sizes to 200 and 150 free, `share` is 0.5 and each
    // child lands halfway between its two sizes. Below the sum of the minimums the line overflows.
    const float free = room - spacing * static_cast<float>(children.size() - 1);
    // Between the smallest and the preferred sizes all children give in alike.
    const float share = total.preferred > total.min ? std::clamp((free - total.min) / (total.preferred - total.min), 0.0f, 1.0f) : 1.0f;
    const float surplus = std::max(free - total.preferred, 0.0f);
    float taken = room - free;
    for (LayoutSizes& one : sizes)
    {
        // From here on `preferred` holds the final size. A surplus of 90 over flexible values 1
        // and 2 adds 30 and 60.
        one.preferred = Lerp(one.min, one.preferred, share) + (total.flexible > 0 ? surplus * one.flexible / total.flexible : 0);
        taken += one.preferred;
    }
    // Children that keep their size may still be spread over the whole length.
    const bool spreads = expands && total.flexible == 0 && surplus > 0;
    const float extra = spreads ? surplus / static_cast<float>(children.size()) : 0;
    // A surplus of 90 over three children gives `extra` 30: 15 before the first, 30 more between
    // neighbours, 15 after the last. `Offset` of the full room is just the leading padding, so
    // alignment has no effect then.
    float position = spreads ? Offset(axis, room) + extra / 2 : Offset(axis, taken);
    for (size_t i = 0; i < children.size(); ++i)
    {
        Place(*children[i], axis, position, sizes[i].preferred);
        position += sizes[i].preferred + spacing + extra;
    }
}

// ---- Grid

int GridLayout::Columns(int count) const
{
    // At least one column comes out in each case, because the callers divide by the result.
    switch (constraint)
    {
    case Constraint::FixedColumns: return std::max(constraintCount, 1);
    case Constraint::FixedRows: return std::max((count + constraintCount - 1) / std::max(constraintCount, 1), 1);
    case Constraint::None: break;
    }
    // n cells need only n - 1 gaps, so one gap is added before dividing: 320 units with cells of
    // 100 and spacing 10 give 330 / 110 = 3. The small addition keeps rounding from losing a
    // column that just fits.
    const float width = Rectangle().Size().x - PaddingAlong(Axis::Horizontal) + spacing.x + 0.001f;
    return std::max(static_cast<int>(width / std::max(cellSize.x + spacing.x, 1.0f)), 1);
}

LayoutSizes GridLayout::Sizes(Axis axis)
{
    const int count = static_cast<int>(Children().size());
    const int columns = Columns(count);
    const int cells = axis == Axis::Horizontal ? (constraint == Constraint::None ? std::min(columns, count) : columns) : (count + columns - 1) / columns;
    const float size = PaddingAlong(axis) + static_cast<float>(cells) * (Along(cellSize, axis) + Along(spacing, axis)) - (cells ? Along(spacing, axis) : 0);
    // Without a constraint the columns wrap to the width, so a single cell is the minimum.
    return {axis == Axis::Horizontal && constraint == Constraint::None ? PaddingAlong(axis) + cellSize.x : size, size, 0};
}

void GridLayout::Arrange(Axis axis)
{
    const std::vector<LayoutRect*> children = Children();
    const int count = static_cast<int>(children.size());
    const int columns = Columns(count);
    const int rows = (count + columns - 1) / columns;
    const int cells = axis == Axis::Horizontal ? std::min(columns, std::max(count, 1)) : rows;
    const float step = Along(cellSize, axis) + Along(spacing, axis);
    const float start = Offset(axis, static_cast<float>(cells) * step - Along(spacing, axis));
    for (int i = 0; i < count; ++i)
    {
        // With 7 children in 3 columns, index 5 goes to column 1, row 2 when columns fill first,
        // otherwise to column 2, row 1. Without children `rows` is 0, but then the loop doesn't
        // run.
        const int column = columnsFirst ? i / rows : i % columns;
        const int row = columnsFirst ? i % rows : i / columns;
        Place(*children[i], axis, start + static_cast<float>(axis == Axis::Horizontal ? column : row) * step, Along(cellSize, axis));
    }
}

// Only the size delta changes, so the pivot stays in place and the rectangle grows or shrinks
// around it.
void ContentFitter::Arrange(Axis axis)
{
    if (axis == Axis::Horizontal ? fitsWidth : fitsHeight)
        Rectangle().SetSize(axis, Layout::SizesOf(Object(), axis).preferred);
}
