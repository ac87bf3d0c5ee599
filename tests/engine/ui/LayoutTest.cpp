/*
 * Checks how rectangles get their place and size: from anchors, pivots and margins, by moving an
 * object or giving it another parent, from the scale of the canvas, and from lists, grids and
 * fitters. Helpers create the elements and measure them from the parent's lower left corner, so
 * the expected values are plain numbers. Changes to a rectangle itself are read back at once; the
 * results of groups, fitters and the scaler are read after a frame.
 */
#include "engine/core/Loop.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"

#include <gtest/gtest.h>

namespace
{
LayoutRect& Element(LayoutRect& parent, Vector2 size = {100, 100})
{
    LayoutRect& rectangle = SceneObject::Create("Element", &parent.Object()).Add<LayoutRect>();
    rectangle.SetSizeDelta(size);
    return rectangle;
}

// In its parent, measured from the parent's lower left corner.
Rect Inside(const LayoutRect& child)
{
    const Rect own = child.Local();
    // Local rectangles count from their own pivot, so the parent's corner has to be taken off. For
    // 40 x 20 centred in 200 x 100 this is 0 - 20 + 100 = 80 across and 0 - 10 + 50 = 40 up.
    const Vector2 place = Vector2(child.Object().LocalPosition()) + own.Min() - child.Parent()->Local().Min();
    return {place.x, place.y, own.width, own.height};
}

::testing::AssertionResult Same(const Rect& a, const Rect& b)
{
    const bool same = Distance(a.Min(), b.Min()) < 0.01f && Distance(a.Size(), b.Size()) < 0.01f;
    return (same ? ::testing::AssertionSuccess() : ::testing::AssertionFailure())
        << fmt::format("{},{} {}x{} against {},{} {}x{}", a.x, a.y, a.width, a.height, b.x, b.y, b.width, b.height);
}

class Layouts : public testing::Test
{
protected:
    void SetUp() override { canvas = &SceneObject::Create("Canvas").Add<Canvas>(); }
    LayoutRect& Root() { return *LayoutRect::On(canvas->Object()); }
    Canvas* canvas = nullptr;
};
}

TEST_F(Layouts, AnchorsGiveTheRectangle)
{
    LayoutRect& parent = Element(Root(), {200, 100});
    // The size delta is added to the span of the anchors: a stretched child with -20 in a parent
    // of 200 is 180 wide. In the second row the upper left corner is held at {10, 50}, so a height
    // of 20 puts the lower edge at 30.
    const struct { const char* fault; Vector2 min, max, pivot, position, delta; Rect expected; } rows[] = {
        {"a fixed element is not centred", {.5, .5}, {.5, .5}, {.5, .5}, {0, 0}, {40, 20}, {80, 40, 40, 20}},
        {"the pivot does not stand at the position", {0, 0}, {0, 0}, {0, 1}, {10, 50}, {40, 20}, {10, 30, 40, 20}},
        {"a stretched element forgets its margin", {0, 0}, {1, 1}, {.5, .5}, {0, 0}, {-20, -10}, {10, 5, 180, 90}},
        {"stretching with a pivot at the edge is shifted", {0, 0}, {1, 0}, {0, 0}, {5, 0}, {-10, 30}, {5, 0, 190, 30}},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        LayoutRect& child = Element(parent);
        child.SetAnchors(row.min, row.max);
        child.SetPivot(row.pivot);
        child.SetAnchoredPosition(row.position);
        child.SetSizeDelta(row.delta);
        EXPECT_TRUE(Same(Inside(child), row.expected));
        // Everything that stretches follows at once, without waiting for a frame.
        parent.SetSizeDelta({300, 100});
        // Of the 100 that the parent gains, the child takes the share its anchors span: nothing
        // when fixed, all of it when stretched from 0 to 1.
        EXPECT_FLOAT_EQ(child.Size().x, row.expected.width + 100 * (row.max.x - row.min.x));
        parent.SetSizeDelta({200, 100});
    }
}

TEST_F(Layouts, CornersAndEdges)
{
    LayoutRect& parent = Element(Root(), {200, 100});
    LayoutRect& child = Element(parent);
    child.SetInsetFromEdge(LayoutRect::Edge::Right, 10, 50);
    child.SetInsetFromEdge(LayoutRect::Edge::Top, 5, 20);
    // From the right 200 - 10 - 50 = 140, from the top 100 - 5 - 20 = 75.
    EXPECT_TRUE(Same(Inside(child), {140, 75, 50, 20}));
    child.Fill(4);
    EXPECT_TRUE(Same(Inside(child), {4, 4, 192, 92}));
    // Only the lower left corner moves. The right edge stays at 4 + 192 = 196, so the width
    // becomes 196 - 20 = 176.
    child.SetOffsetMin({20, 10});
    EXPECT_TRUE(Same(Inside(child), {20, 10, 176, 86}));
    EXPECT_EQ(child.OffsetMax(), Vector2(-4, -4));
    // The child is still stretched here, so SetSize has to find the delta that gives 30 in a
    // larger parent.
    child.SetSize({30, 30});
    EXPECT_EQ(child.Size(), Vector2(30, 30));
    child.SetHold(LayoutRect::Hold::TopLeft);
    child.SetAnchoredPosition({0, 0});
    child.SetSizeDelta({30, 30});
    EXPECT_TRUE(Same(Inside(child), {0, 70, 30, 30}));
}

TEST_F(Layouts, MovingTheObjectMovesTheRectangle)
{
    LayoutRect& parent = Element(Root(), {200, 100});
    LayoutRect& child = Element(parent, {10, 10});
    child.Object().SetPosition({30, 20});
    EXPECT_EQ(child.AnchoredPosition(), Vector2(30, 20));
    parent.SetSizeDelta({400, 100});
    EXPECT_EQ(Vector2(child.Object().Position()), Vector2(30, 20)) << "the next layout must not take it back";

    LayoutRect& other = Element(Root(), {50, 50});
    other.SetAnchoredPosition({100, 0});
    child.Object().SetParent(&other.Object());
    EXPECT_EQ(Vector2(child.Object().Position()), Vector2(30, 20));
    // The place in the world is kept, so the new parent's position is taken off: 30 - 100 = -70.
    EXPECT_EQ(child.AnchoredPosition(), Vector2(-70, 20));
    child.Object().SetParent(&parent.Object(), false);
    EXPECT_EQ(child.AnchoredPosition(), Vector2(-70, 20)) << "without keeping its place it keeps its anchored position";
}

TEST_F(Layouts, ScalerAndCamera)
{
    // The factors are those of a reference of 1280 x 720. A width of 2560 gives 2 and the height
    // 1, and a match of one half takes their plain mean, 1.5. Expand takes the larger of the two
    // factors, Shrink the smaller.
    const struct { CanvasScaler::Match mode; float match; Vector2 screen; float factor; } rows[] = {
        {CanvasScaler::Match::WidthOrHeight, 0.5f, {2560, 720}, 1.5f},
        {CanvasScaler::Match::Expand, 0, {1920, 720}, 1.5f},
        {CanvasScaler::Match::Shrink, 0, {1920, 720}, 1},
        {CanvasScaler::Match::Shrink, 0, {960, 720}, 0.75f},
    };
    CanvasScaler& scaler = canvas->Object().Add<CanvasScaler>();
    for (const auto& row : rows)
    {
        scaler.matchMode = row.mode;
        scaler.match = row.match;
        Screen::SetSize(row.screen);
        Loop::Frame(0.02);
        EXPECT_FLOAT_EQ(canvas->ScaleFactor(), row.factor);
        EXPECT_TRUE(Same({0, 0, Root().Size().x, Root().Size().y}, {0, 0, row.screen.x / row.factor, row.screen.y / row.factor}));
        // The canvas covers the whole view, whatever its own scale is.
        EXPECT_TRUE(Same(Root().WorldBounds(), canvas->ViewCamera().WorldRect()));
    }
}

TEST_F(Layouts, LinesAndGrids)
{
    LayoutRect& list = Element(Root(), {300, 200});
    auto& lines = list.Object().Add<VerticalLayout>();
    lines.padding = {10, 10, 5, 5};
    lines.spacing = 4;
    lines.controlsWidth = lines.expandsWidth = true;
    list.Object().Add<ContentFitter>();
    LayoutRect& first = Element(list, {50, 30});
    LayoutRect& hidden = Element(list, {50, 30});
    LayoutRect& last = Element(list, {50, 40});
    hidden.Object().SetActive(false);
    Loop::Frame(0.02);
    EXPECT_FLOAT_EQ(list.Size().y, 84) << "5 + 30 + 4 + 40 + 5";
    // Children are laid from the top down: 84 - 5 - 30 = 49. The width is 300 less 10 on each
    // side.
    EXPECT_TRUE(Same(Inside(first), {10, 49, 280, 30}));
    EXPECT_TRUE(Same(Inside(last), {10, 5, 280, 40}));

    hidden.Object().SetActive(true);
    Loop::Frame(0.02);
    // The element that was turned on again brings its height and one more gap: 84 + 30 + 4.
    EXPECT_FLOAT_EQ(list.Size().y, 118);
    hidden.Object().Destroy();
    Loop::Frame(0.02);
    EXPECT_FLOAT_EQ(list.Size().y, 84) << "the gap closes in the same frame";

    LayoutRect& field = Element(Root(), {230, 100});
    auto& grid = field.Object().Add<GridLayout>();
    grid.cellSize = {100, 40};
    grid.spacing = {10, 10};
    LayoutRect* cells[5];
    for (LayoutRect*& cell : cells)
        cell = &Element(field);
    Loop::Frame(0.02);
    // Two columns need 210 of the 230, three would need 320. The fourth cell is therefore the
    // second one in the second row, at 100 - 40 - 10 - 40 = 10 from the bottom.
    EXPECT_TRUE(Same(Inside(*cells[3]), {110, 10, 100, 40})) << "two columns fit";
    grid.constraint = GridLayout::Constraint::FixedRows;
    grid.MarkChanged();
    Loop::Frame(0.02);
    // With the rows fixed, the third column starts at 220 and runs past the field's width of 230;
    // the cells are not made smaller to fit.
    EXPECT_TRUE(Same(Inside(*cells[2]), {220, 60, 100, 40})) << "five cells in two rows are three columns";
}

TEST_F(Layouts, ARowIsAsHighAsItsText)
{
    LayoutRect& list = Element(Root(), {200, 10});
    auto& lines = list.Object().Add<VerticalLayout>();
    lines.controlsWidth = lines.controlsHeight = lines.expandsWidth = true;
    list.Object().Add<ContentFitter>();
    Label& label = Element(list).Object().Add<Label>();
    label.SetText("One line");
    Loop::Frame(0.02);
    const float oneLine = list.Size().y;
    EXPECT_GT(oneLine, label.style.fontSize);
    label.SetText("A text that is far too long for one line of this narrow list");
    Loop::Frame(0.02);
    // The height of a wrapped text depends on its width, so the list must settle the label's width
    // before it asks for the height, all within one frame.
    EXPECT_NEAR(list.Size().y, oneLine * static_cast<float>(label.Layout().LineCount()), 1.5f);
    EXPECT_GE(label.Layout().LineCount(), 3);
}
