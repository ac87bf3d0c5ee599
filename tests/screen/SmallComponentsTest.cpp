/*
 * Tries small components one at a time, each on objects made for its test. Most act as time
 * passes, so the tests set them up, wait, and look at what the component left on the label, button
 * or sprite beside it.
 */
#include "screen/InterfaceFixture.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "presentation/AnimatorSortOrder.h"
#include "presentation/SetRenderQueue.h"
#include "screen/ButtonRepeat.h"
#include "screen/TextTruncated.h"
#include "screen/Typewriter.h"

namespace
{
using SmallComponents = InterfaceTest;
}

TEST_F(SmallComponents, TypewriterShowsLetterByLetter)
{
    SceneObject& object = SceneObject::Create("Text", canvas);
    Label& label = object.Add<Label>();
    label.SetText("<b>Hello</b>");
    object.Add<Typewriter>();
    // Each visible letter is a quad of four vertices, and the tags add none, so the full text
    // counts 5.
    const auto shown = [&label] { return label.Mesh().vertices.size() / 4; };
    Wait(0.25);
    EXPECT_EQ(shown(), 2u);
    Wait(0.3);
    EXPECT_EQ(shown(), 5u);
    // The text is complete at 0.55 seconds, and by 0.75 it has started over.
    Wait(0.2);
    EXPECT_LT(shown(), 2u) << "it begins anew";
}

TEST_F(SmallComponents, LongTextIsCut)
{
    SceneObject& object = SceneObject::Create("Text", canvas);
    TextTruncated& label = object.Add<TextTruncated>();
    label.Rectangle().SetSize({120, 30});
    label.SetText("Short");
    Wait(0.1);
    EXPECT_EQ(label.Text(), "Short");
    label.SetText("A text that is much too long for it");
    Wait(0.1);
    EXPECT_TRUE(label.Text().starts_with("A text") && label.Text().ends_with("...")) << label.Text();
    // The dots count towards the width, so the text is cut further to leave room for them.
    EXPECT_LE(label.PreferredWidth(), 120);
}

TEST_F(SmallComponents, HeldButtonRepeats)
{
    SceneObject& object = SceneObject::Create("More", canvas);
    int clicks = 0;
    object.Add<Button>().Clicked.Subscribe(object.Get<Button>(), [&clicks] { ++clicks; });
    ButtonRepeat& repeat = object.Add<ButtonRepeat>();
    // Clicks fall at 0.22 and 0.34 seconds and the next would be due at 0.46. The checks at 0.15
    // and 0.45 therefore see none and two.
    repeat.m_repeatDelay = 0.22f;
    repeat.m_repeatRetriggerInterval = 0.12f;
    PointerEvent event;
    repeat.OnPointerDown(event);
    Wait(0.15);
    EXPECT_EQ(clicks, 0);
    Wait(0.3);
    EXPECT_EQ(clicks, 2);
    repeat.OnPointerUp(event);
    Wait(0.5);
    EXPECT_EQ(clicks, 2);
}

TEST_F(SmallComponents, AnimationsChangeTheOrderOfSprites)
{
    SceneObject& body = SceneObject::Create("Body");
    SceneObject& arm = SceneObject::Create("arm", &body);
    SpriteRenderer& hand = SceneObject::Create("hand", &arm).Add<SpriteRenderer>();
    SpriteRenderer& head = SceneObject::Create("head", &body).Add<SpriteRenderer>();
    body.Add<AnimatorSortOrder>();
    // Paths start at the body. The list sets the hand to 3 and the head to 0, and stops at the
    // unknown tail, so the final head:7 is not read.
    ASSERT_TRUE(body.SendMessage("ChangeLayer", std::string("arm/hand:3;head:x;tail:9;head:7")));
    EXPECT_EQ(hand.sortingOrder, 3);
    EXPECT_EQ(head.sortingOrder, 0) << "no number is 0, and an unknown path ends the list";

    SetRenderQueue& sorting = head.Object().Add<SetRenderQueue>();
    // The fields are filled in after the component was added and still reach the sprite beside it,
    // which is looked at a moment later.
    sorting.sortingLayer = "UI";
    sorting.sortingOrder = 4;
    Wait(0.05);
    EXPECT_EQ(head.sortingLayer, Drawable::SortingLayer("UI"));
    EXPECT_EQ(head.sortingOrder, 4);
}
