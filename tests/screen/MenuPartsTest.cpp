/*
 * Takes a menu window, a row of page dots and a card window through their states on the fixture's
 * canvas. Wait lets frames pass, so a check after 0.1 seconds looks into the middle of a
 * transition and one after a whole second at its end. The checks run in sequence on the same
 * objects, and each step starts from what the one before left behind.
 */
#include "screen/InterfaceFixture.h"

#include "engine/animation/StateMachine.h"
#include "engine/ui/Toggle.h"
#include "screen/MenuWindow.h"
#include "screen/PageDots.h"

namespace
{
using MenuParts = InterfaceTest;

}

TEST_F(MenuParts, AWindowClosesBehindItsAnimation)
{
    SceneObject* object = Scenes::Instantiate("MenuWindow", canvas);
    MenuWindow& window = object->Add<MenuWindow>();
    const SceneObject& panel = *object->FindChild("Window");
    EXPECT_FALSE(panel.IsActive());
    window.Open();
    // Called while the window is still coming up, this must not close it. The same call after a
    // full second starts the closing.
    window.CloseWhenShown();
    Wait(0.1);
    EXPECT_TRUE(window.IsOpen() && window.IsShowing() && panel.IsActive()) << "a tap counts only when all of it is there";
    EXPECT_FALSE(window.IsFullyShowing());
    Wait(1);
    window.CloseWhenShown();
    Wait(0.1);
    EXPECT_TRUE(panel.IsActive()) << "it is still fading";
    window.Open();
    Wait(1);
    EXPECT_TRUE(window.IsFullyShowing()) << "shown again while it closed, it stays";
    window.Close();
    Wait(1);
    EXPECT_FALSE(window.IsShowing() || panel.IsActive());

    window.Open();
    Wait(1);
    // The window is open here. Going inactive with its canvas drops that state, so nothing of it
    // shows when the canvas returns.
    canvas->SetActive(false);
    canvas->SetActive(true);
    Wait(0.1);
    EXPECT_FALSE(window.IsShowing() || panel.IsActive()) << "a menu that comes back begins anew";
}

TEST_F(MenuParts, DotsFollowThePages)
{
    SceneObject& object = SceneObject::Create("Dots", canvas);
    object.Add<ToggleGroup>();
    PageDots& dots = object.Add<PageDots>();
    int turned = 0;
    dots.Turned.Subscribe(&dots, [&turned] { ++turned; });
    const auto tap = [&object](size_t dot) { object.Children()[dot]->Get<Toggle>()->SetOn(true); };
    dots.SetPages(3);
    // Pages count from 0. The tap goes to 2, right wraps round to 0 and left wraps back to 2,
    // which makes three turns.
    tap(2);
    EXPECT_EQ(dots.Page(), 2);
    dots.TurnRight();
    EXPECT_EQ(dots.Page(), 0);
    dots.TurnLeft();
    EXPECT_EQ(dots.Page(), 2);
    EXPECT_EQ(turned, 3);
    // Page 2 no longer exists among 0 and 1, so the last one is taken and its toggle follows,
    // without raising Turned.
    dots.SetPages(2);
    EXPECT_EQ(dots.Page(), 1) << "its page is gone";
    EXPECT_TRUE(object.Children()[1]->Get<Toggle>()->IsOn());
    EXPECT_EQ(turned, 3) << "nobody turned a page";
}

TEST_F(MenuParts, AWindowIsAsLargeAsItsCards)
{
    SceneObject* menu = Scenes::Instantiate("CraftingVillagerMenu", canvas);
    Wait(0.1);
    menu->SetActive(true);
    SceneObject* cards = menu->FindChild("Window/Content/List/View/Content");
    const LayoutRect& window = *LayoutRect::On(*menu->FindChild("Window"));
    // Cards are added but never removed, so the counts have to be asked for in rising order.
    const auto sizeFor = [&](size_t count) {
        while (cards->Children().size() < count)
            SceneObject::Create("Card", cards).Add<LayoutRect>();
        Wait(0.1);
        return window.Size();
    };
    const Vector2 few = sizeFor(2), row = sizeFor(6), more = sizeFor(7), many = sizeFor(18);
    // Six cards fill a row: up to there only the width grows, and the seventh adds height instead.
    EXPECT_GT(row.x, few.x);
    EXPECT_EQ(row.y, few.y);
    EXPECT_EQ(more.x, row.x);
    EXPECT_GT(more.y, row.y);
    EXPECT_EQ(sizeFor(40), many) << "the rest is scrolled to";
    EXPECT_LE(many.y, 620) << "the village's numbers stay in sight";
}
