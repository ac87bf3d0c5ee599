#pragma once
#include "engine/text/TextLayout.h"
#include "engine/ui/Layout.h"

struct Padding
{
    float left = 0, right = 0, top = 0, bottom = 0;

    bool operator==(const Padding&) const = default;
    static std::span<const Field> Fields();
};

// Places the active children of its object; after a change of its members call MarkChanged.
class LayoutGroup : public LayoutController, public ILayoutElement
{
public:
    Padding padding;
    AlignX alignX = AlignX::Left;
    AlignY alignY = AlignY::Top;

    void MarkChanged() { m_changed = true; }
    static std::span<const Field> Fields();

protected:
    std::vector<LayoutRect*> Children() const;
    float PaddingAlong(LayoutRect::Axis axis) const;
    // `position` counts from the left or from the top.
    static void Place(LayoutRect& child, LayoutRect::Axis axis, float position, float size);
    // Where something of this size begins, by the alignment.
    float Offset(LayoutRect::Axis axis, float size) const;
};

// One child after the other.
class LineLayout : public LayoutGroup
{
public:
    float spacing = 0;
    // The children get the sizes they ask for instead of keeping their own; without `expands` they
    // grow only as far as they ask to.
    bool controlsWidth = false, controlsHeight = false;
    bool expandsWidth = false, expandsHeight = false;

    void Arrange(LayoutRect::Axis axis) override;
    LayoutSizes Sizes(LayoutRect::Axis axis) override;
    static std::span<const Field> Fields();

protected:
    explicit LineLayout(LayoutRect::Axis direction) : m_direction(direction) {}

private:
    LayoutSizes ChildSizes(LayoutRect& child, LayoutRect::Axis axis) const;
    const LayoutRect::Axis m_direction;
};

class HorizontalLayout final : public LineLayout
{
public:
    HorizontalLayout() : LineLayout(LayoutRect::Axis::Horizontal) {}
};

class VerticalLayout final : public LineLayout
{
public:
    VerticalLayout() : LineLayout(LayoutRect::Axis::Vertical) {}
};

// Cells of one size, filled row after row or column after column.
class GridLayout final : public LayoutGroup
{
public:
    enum class Constraint
    {
        None, // as many columns as fit
        FixedColumns,
        FixedRows
    };
    Vector2 cellSize{100, 100};
    Vector2 spacing;
    Constraint constraint = Constraint::None;
    int constraintCount = 2;
    bool columnsFirst = false; // fills each column before the next

    void Arrange(LayoutRect::Axis axis) override;
    LayoutSizes Sizes(LayoutRect::Axis axis) override;
    static std::span<const Field> Fields();

private:
    int Columns(int count) const;
};
ENUM_NAMES(GridLayout::Constraint, ENUM_NAME(GridLayout::Constraint, None), ENUM_NAME(GridLayout::Constraint, FixedColumns),
    ENUM_NAME(GridLayout::Constraint, FixedRows));

// The rectangle takes the size that its own content asks for.
class ContentFitter final : public LayoutController
{
public:
    bool fitsWidth = false;
    bool fitsHeight = true;

    void Arrange(LayoutRect::Axis axis) override;
    bool SizesItself() const override { return true; }
    static std::span<const Field> Fields();
};
