/*
 * Checks how floating editor windows stack, move, open, close and change size, and a few helpers
 * of the editor next to them. The fixture builds a region of 800 by 600 inside an outer window,
 * and Add puts test windows into it as siblings, whose order decides which lies on top. Quick
 * calls are checked at once, while the animated ones need Wait to run frames first.
 */
#include "devtools/toolkit/FloatingWindow.h"

#include "devtools/toolkit/MultiSelectDropdown.h"
#include "devtools/windows/ObjectEditorRows.h"
#include "devtools/windows/PuzzleEdits.h"
#include "survival/PreparedIsland.h"
#include "engine/core/Loop.h"
#include "engine/ui/LayoutRect.h"
#include "persistence/InteractiveObjectSave.h"

namespace
{
// Writes down the hooks it receives, in order. HandleOpening adds its word only once in a row, so
// the text does not depend on how many times it is called. Setting refuses makes HandleOpen turn
// an opening down.
class Told final : public Scopix::FloatingWindow
{
public:
    std::string heard;
    bool refuses = false;

protected:
    bool HandleOpen() override { return !refuses; }
    void HandleOpenBegin() override { heard += "begin "; }
    void HandleOpening() override { heard += heard.ends_with("on ") ? "" : "on "; }
    void HandleOpenEnd() override { heard += "end "; }
    void HandleCloseEnd() override { heard += "closed "; }
};

class FloatingWindows : public testing::Test
{
protected:
    void SetUp() override
    {
        region = &SceneObject::Create("Region");
        region->Add<LayoutRect>().SetSize({800, 600});
        SceneObject& around = SceneObject::Create("Editor");
        around.Add<LayoutRect>().SetSize({800, 600});
        region->SetParent(&around);
        around.Add<Scopix::FloatingWindow>();
    }
    void TearDown() override { Loop::Clear(); }

    // The odd default size leaves half a pixel when a window is centred, which makes the rounding
    // visible.
    Told& Add(const char* name, Vector2 size = {301, 201})
    {
        SceneObject& object = SceneObject::Create(name, region);
        LayoutRect& place = object.Add<LayoutRect>();
        place.SetHold(LayoutRect::Hold::TopLeft);
        place.SetSize(size);
        return object.Add<Told>();
    }
    static void Wait(float seconds)
    {
        for (float passed = 0; passed < seconds; passed += 0.05f)
            Loop::Frame(0.05);
    }

    SceneObject* region = nullptr;
};
}

TEST_F(FloatingWindows, PinnedOnesStayAboveTheFocusedOne)
{
    Told &a = Add("a"), &b = Add("b");
    for (const char* name : {"p1", "p2", "p3"})
        Add(name).TogglePinned(true);
    a.SetTitle("A");
    a.BringToFocus();
    // Of five siblings the last three are pinned, so index 1 is the highest place an unpinned
    // window can reach.
    EXPECT_EQ(a.Object().SiblingIndex(), 1);
    EXPECT_TRUE(a.IsFocussed());
    EXPECT_FALSE(b.IsFocussed());
    EXPECT_EQ(a.Title(), "A");
    a.CenterWindow();
    // (800 - 301) / 2 = 249.5 and (600 - 201) / 2 = 199.5, with both halves cut towards zero.
    EXPECT_EQ(a.Object().Get<LayoutRect>()->AnchoredPosition(), Vector2(249, -199));
}

TEST_F(FloatingWindows, APartStaysInTheHolder)
{
    Told& window = Add("a");
    window.Object().Get<LayoutRect>()->SetAnchoredPosition({795, -590});
    window.CheckBound();
    // 16 pixels stay inside the region on each axis: 800 - 16 = 784 and 600 - 16 = 584.
    EXPECT_EQ(window.Object().Get<LayoutRect>()->AnchoredPosition(), Vector2(784, -584));
}

TEST_F(FloatingWindows, OpeningTellsItsGateBeginAndEnd)
{
    Told& window = Add("a");
    window.QuickToggleClose();
    EXPECT_FALSE(window.Showing());
    EXPECT_FALSE(window.Object().IsActive());
    window.refuses = true;
    window.ToggleClose();
    EXPECT_FALSE(window.Showing()) << "a refusal changes nothing";
    window.refuses = false;
    window.SetShowing(true);
    window.ToggleClose();
    EXPECT_TRUE(window.Showing()) << "nothing toggles while the window moves";
    Wait(0.7f);
    // The closed comes from the quick close at the start. Neither the refused opening nor the
    // toggle during the movement has added anything.
    EXPECT_EQ(window.heard, "closed begin on end ");
    EXPECT_EQ(window.Object().Get<LayoutRect>()->Size(), Vector2(301, 201));
}

TEST_F(FloatingWindows, AMaximisedWindowIsRestoredBeforeItIsMinimised)
{
    Told& window = Add("a");
    const LayoutRect& place = *window.Object().Get<LayoutRect>();
    window.QuickToggleMaximize();
    EXPECT_EQ(place.Size(), Vector2(800, 600));
    window.ToggleMinimize();
    Wait(1.5f);
    // The width is 301 and not 800, which shows that the old size came back before the height
    // shrank to 22.
    EXPECT_EQ(place.Size(), Vector2(301, 22));
    window.QuickToggleMinimize();
    EXPECT_EQ(place.Size(), Vector2(301, 201));
}

TEST_F(FloatingWindows, AttentionEndsWithTheWindow)
{
    Told& window = Add("a");
    Add("b").BringToFocus();
    window.ForceAttention(true);
    ASSERT_NE(region->FindChild("Blanket"), nullptr);
    // The blanket lies directly below the window, so it covers all the other siblings.
    EXPECT_EQ(window.Object().SiblingIndex(), region->FindChild("Blanket")->SiblingIndex() + 1);
    window.QuickToggleClose();
    Loop::Frame(0.05);
    EXPECT_EQ(region->FindChild("Blanket"), nullptr);
}

TEST(MultiSelect, RemembersTheOrderAndShowsThatOfTheOptions)
{
    MultiSelectDropdown list;
    list.options = {"ants", "bees", "caves"};
    EXPECT_EQ(list.Caption(), "<color=#FFFFFF7F>none</color>");
    list.ToggleValue(7);
    list.ToggleValue(0);
    // The 7 is beyond the three options and ends up as the last index, 2. The values keep the
    // order of choosing, while the caption follows the options.
    EXPECT_EQ(list.values(), (std::vector<int>{2, 0}));
    EXPECT_EQ(list.Caption(), "ants, caves");
    list.ToggleValue(2);
    EXPECT_EQ(list.Caption(), "ants");
}

TEST(RecordEditing, EveryTableNamesMembersThatExist)
{
    // Both checks give their faults as text, so a failure prints the wrong names themselves.
    EXPECT_EQ(PuzzleEdits::Faults() + PreparedIsland::Faults(), "");
    for (const ObjectEditorRow& row : ObjectEditorRow::All())
        EXPECT_NE(FindField(RecordEdits::Create(row.type)->FieldTable(), row.word), nullptr) << row.type << " " << row.word;
}
