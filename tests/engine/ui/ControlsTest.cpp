/*
 * Plays a user in front of the interface: pointer, wheel, key and text events are pushed into
 * Input, Loop::Frame delivers them, and the tests check the state of the controls, what their
 * signals tell and which objects a point hits. Pushed events wait for the next frame, so the
 * helpers for pointer and keys run one after each step. The first fixture builds its scenes from
 * plain boxes; Gallery loads a finished scene and gathers what is logged above or below Info while
 * it runs.
 */
#include "engine/app/App.h"
#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Graphics.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/DragAndDrop.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Mask.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TransparencyGroup.h"

#include <gtest/gtest.h>

namespace
{
// A screen of 1280 x 720 pixels; positions count from its middle.
class Controls : public testing::Test
{
protected:
    void SetUp() override { canvas = &SceneObject::Create("Canvas").Add<Canvas>(); }
    void TearDown() override
    {
        // Input and the interface's events are shared by all tests, so a key still held or a drag
        // still going on would reach the next one.
        Input::Reset();
        InterfaceEvents::CancelAll();
    }

    // Without a parent the box hangs directly under the canvas. The position counts from the
    // middle of the parent, and the Image is what makes the box show up in hits.
    SceneObject& Box(const std::string& name, Vector2 position, Vector2 size = {100, 100}, SceneObject* parent = nullptr)
    {
        SceneObject& object = SceneObject::Create(name, parent ? parent : &canvas->Object());
        LayoutRect& rectangle = object.Add<LayoutRect>();
        rectangle.SetSizeDelta(size);
        rectangle.SetAnchoredPosition(position);
        object.Add<Image>();
        return object;
    }
    // Turns a point counted from the middle into screen pixels: {0, 0} becomes {640, 360}.
    static Vector2 Screen(Vector2 point) { return point + Vector2{640, 360}; }
    static void Down(Vector2 point)
    {
        Input::PushPointer(Screen(point));
        Input::PushPress(0, Screen(point));
        Loop::Frame(0.02);
    }
    static void Move(Vector2 point)
    {
        Input::PushPointer(Screen(point));
        Input::PushMove(0, Screen(point));
        Loop::Frame(0.02);
    }
    static void Up(Vector2 point)
    {
        Input::PushRelease(0, Screen(point));
        Loop::Frame(0.02);
    }
    static void Tap(Vector2 point)
    {
        Down(point);
        Up(point);
    }
    // Takes two frames, one that sees the key go down and one that sees it let go, so the same key
    // can be pressed again right after.
    static void Press(::Key key)
    {
        Input::PushKey(key, true);
        Loop::Frame(0.02);
        Input::PushKey(key, false);
        Loop::Frame(0.02);
    }
    // Puts a blank after each name, the last one too, so expected lists end with a blank.
    static std::string Hits(Vector2 point)
    {
        std::string names;
        for (const InterfaceEvents::Hit& hit : InterfaceEvents::HitsAt(Screen(point)))
            names += hit.object->name + " ";
        return names;
    }

    Canvas* canvas = nullptr;
};

// A listener with a life of its own in the scene, so clicks can still be counted when the control
// is changed or destroyed.
struct Count : Component
{
    int count = 0;
    void Hear() { ++count; }
};
}

TEST_F(Controls, HitsComeFrontMostFirst)
{
    SceneObject& back = Box("Back", {0, 0}, {400, 400});
    Box("Child", {0, 0}, {50, 50}, &back);
    SceneObject& front = Box("Front", {0, 0});
    // This canvas is separate from the first one; its higher sorting order puts its boxes in front
    // of everything there.
    SceneObject& high = SceneObject::Create("High");
    high.Add<Canvas>().sortingOrder = 5;
    Box("Alert", {0, 0}, {20, 20}, &high);
    // A child lies in front of its parent, and a later sibling in front of an earlier one with its
    // whole branch, so Front comes before Child.
    EXPECT_EQ(Hits({0, 0}), "Alert Front Child Back ");
    // Alert is 20 wide and reaches only 10 to each side, so 15 misses it, while Child reaches 25.
    EXPECT_EQ(Hits({15, 0}), "Front Child Back ");
    EXPECT_EQ(Hits({300, 0}), "");

    front.Get<Image>()->takesHits = false;
    EXPECT_EQ(Hits({15, 0}), "Child Back ");
    // The group speaks for its whole branch: Child is no longer hit either, though its own image
    // still takes hits.
    back.Add<TransparencyGroup>().takesHits = false;
    EXPECT_EQ(Hits({15, 0}), "");
    front.Get<Image>()->takesHits = true;
    front.SetAsLastSibling();
    front.SetActive(false);
    // No frame runs between turning the object off and asking, so the hit list must look at the
    // present state and not at one kept from the last frame.
    EXPECT_EQ(Hits({15, 0}), "") << "what was turned off is gone at once";
}

TEST_F(Controls, ACanvasInTheWorldStaysThere)
{
    Camera& main = SceneObject::Create("Main Camera").Add<Camera>();
    // Half the screen is 360 pixels for 180 units. The sign stands {50, 20} units from the camera,
    // which is {100, 40} pixels from the middle; its 20 units of height cover 20 to 60 pixels, so
    // 65 lies above it.
    main.halfHeight = 180; // two pixels a unit
    main.mask = 1;
    main.Object().SetPosition({1000, 0});
    SceneObject& sign = SceneObject::Create("Sign");
    sign.SetActive(false); // wakes when all is set
    sign.SetPosition({1050, 20});
    sign.Add<LayoutRect>().SetSizeDelta({40, 20});
    sign.Add<Canvas>().inWorld = true;
    sign.Add<Image>();
    sign.SetActive(true);
    Loop::Frame(0.02);
    // A canvas in the world keeps the size it was given instead of taking that of the screen.
    EXPECT_EQ(sign.Get<LayoutRect>()->Size(), Vector2(40, 20));
    EXPECT_EQ(Hits({100, 40}), "Sign ");
    EXPECT_EQ(Hits({100, 65}), "");
    Box("Menu", {100, 40});
    EXPECT_EQ(Hits({100, 40}), "Menu Sign ") << "interfaces lie above the world";
}

TEST_F(Controls, RaycasterAndBlocker)
{
    Box("Back", {0, 0});
    auto& raycaster = SceneObject::Create("Raycaster").Add<InterfaceRaycaster>();
    // Other tests find hits without any raycaster; one that exists but is disabled turns them off.
    raycaster.SetEnabled(false);
    EXPECT_EQ(Hits({0, 0}), "");
    raycaster.SetEnabled(true);
    // Locks are counted: this one makes 1, the InputBlock below makes 2 and gives its own back
    // when its scope ends, which leaves 1.
    InputBlocker::Lock();
    {
        const InputBlock second;
        Loop::Frame(0.02);
        EXPECT_TRUE(Hits({0, 0}).starts_with("Input Blocker "));
        EXPECT_FALSE(Hits({630, -350}).empty()) << "it covers the whole screen";
    }
    EXPECT_EQ(InputBlocker::Count(), 1);
    InputBlocker::Unlock();
    // One unlock too many must stop at zero; with a count of -1 the next lock would only bring it
    // back to 0 and block nothing.
    InputBlocker::Unlock();
    EXPECT_EQ(InputBlocker::Count(), 0);
    EXPECT_EQ(Hits({0, 0}), "Back ");
}

TEST_F(Controls, ButtonClicks)
{
    Button& button = Box("Button", {0, 0}).Add<Button>();
    Count& count = SceneObject::Create("Count").Add<Count>();
    button.Clicked.Subscribe(&count, &Count::Hear);
    // Gives the clicks that one action caused, whatever was counted before it.
    const auto clicks = [&](const auto& act) {
        const int before = count.count;
        act();
        return count.count - before;
    };
    EXPECT_EQ(clicks([] { Tap({0, 0}); }), 1);
    EXPECT_EQ(clicks([] { Down({0, 0}); Move({200, 0}); Up({200, 0}); }), 0) << "let go elsewhere";
    EXPECT_EQ(clicks([] { Down({200, 0}); Move({0, 0}); Up({0, 0}); }), 0) << "pressed elsewhere";
    Down({0, 0});
    EXPECT_EQ(button.GetState(), Selectable::State::Pressed);
    Up({0, 0});
    EXPECT_EQ(clicks([] { Press(::Key::Enter); }), 0) << "what was clicked is pressed again";
    EXPECT_EQ(clicks([&] { button.Select(); Press(::Key::Enter); }), 1);
    // The lid is a later sibling of 300 x 300 and covers the whole button. A selected button
    // answers Enter only while nothing lies in front of it.
    SceneObject& lid = SceneObject::Create("Lid", &canvas->Object());
    lid.Add<Image>().Rectangle().SetSizeDelta({300, 300});
    EXPECT_EQ(clicks([&] { button.Select(); Press(::Key::Enter); }), 0) << "a key reaches what lies below something else";
    lid.Destroy();
    Loop::Frame(0.02);
    button.SetInteractable(false);
    // Being off holds for a click made by code as well as for one by the pointer.
    EXPECT_EQ(clicks([&] { Tap({0, 0}); button.Click(); }), 0);
    button.SetInteractable(true);
    // The button itself is interactable here; the group further up is enough to turn it off.
    canvas->Object().Add<TransparencyGroup>().interactable = false;
    EXPECT_EQ(clicks([] { Tap({0, 0}); }), 0);
    // Its listener destroys it in the middle of the click.
    canvas->Object().Get<TransparencyGroup>()->interactable = true;
    button.Clicked.Subscribe(&button, [&] { button.Object().Destroy(); });
    Tap({0, 0});
    EXPECT_EQ(Hits({0, 0}), "");
}

TEST_F(Controls, ArrowKeysFollowRows)
{
    Button& first = Box("First", {0, 0}).Add<Button>();
    // Aside is in the nearer row but far to the left, -350 to -250 against -50 to 50 for First,
    // and Off cannot be used. Down therefore passes both and reaches Below, which is only 10 out
    // of line.
    Box("Aside", {-300, -110}).Add<Button>();
    Box("Off", {0, -110}).Add<Button>().SetInteractable(false);
    Button& below = Box("Below", {10, -220}).Add<Button>();
    first.Select();
    Press(::Key::Down);
    EXPECT_EQ(InterfaceEvents::Selected(), &below.Object());
    EXPECT_EQ(below.GetState(), Selectable::State::Hovered) << "one sees where the keyboard is";
    // Nothing lies further down, so the selection stays where it is and does not start again at
    // the top.
    Press(::Key::Down);
    EXPECT_EQ(InterfaceEvents::Selected(), &below.Object());
    Press(::Key::Up);
    EXPECT_EQ(InterfaceEvents::Selected(), &first.Object());
}

TEST_F(Controls, OneToggleOfAGroup)
{
    auto& group = SceneObject::Create("Group").Add<ToggleGroup>();
    Toggle* toggles[3];
    std::string heard;
    for (int i = 0; i < 3; ++i)
    {
        toggles[i] = &Box("Toggle", {static_cast<float>(i * 100), 0}).Add<Toggle>();
        toggles[i]->SetGroup(&group);
        // Each change is noted as the toggle's number with + or -. The number is captured by
        // value, since the loop's variable is gone when the signal comes.
        toggles[i]->Changed.Subscribe(toggles[i], [&heard, i](bool on) { heard += fmt::format("{}{} ", i, on ? "+" : "-"); });
    }
    toggles[0]->SetOn(true);
    Tap({100, 0});
    // The toggle that was on tells its change before the new one does, so a listener never hears
    // of two being on.
    EXPECT_EQ(heard, "0+ 0- 1+ ");
    Tap({100, 0});
    EXPECT_TRUE(toggles[1]->IsOn()) << "the last one stays on";
    group.allowsAllOff = true;
    Tap({100, 0});
    EXPECT_EQ(group.Active(), nullptr);
    toggles[1]->SetOn(false);
    EXPECT_EQ(heard, "0+ 0- 1+ 1- ") << "what does not change is not told";
}

TEST_F(Controls, ScrollingCutsGlidesAndStaysInside)
{
    SceneObject& view = Box("View", {0, 0}, {200, 200});
    view.Add<Mask>();
    // Content of 1000 in a view of 200 leaves 800 to scroll. The scroll position is a share of
    // that, from 0 at the top to 1 at the bottom.
    SceneObject& content = Box("Content", {0, 0}, {200, 1000}, &view);
    LayoutRect::On(content)->SetHold(LayoutRect::Hold::Top);
    auto& scroll = view.Add<ScrollView>();
    scroll.content = LayoutRect::On(content);
    Button& row = Box("Row", {0, 460}, {200, 60}, &content).Add<Button>();
    Count& count = SceneObject::Create("Count").Add<Count>();
    row.Clicked.Subscribe(&count, &Count::Hear);
    Loop::Frame(0.02);
    EXPECT_EQ(Hits({0, 110}), "") << "the row is cut off there";
    EXPECT_EQ(Hits({0, 80}), "Row Content View ");

    Down({0, 80});
    Move({0, 100});
    Move({0, 130});
    Up({0, 130});
    EXPECT_EQ(count.count, 0) << "a drag is no click";
    const float atRelease = scroll.Position().y;
    // The pointer rose by 50, which is 50 / 800 = 0.0625 of the way; the bound of 0.05 stands for
    // 40.
    EXPECT_GT(atRelease, 0.05f);
    Loop::Frame(0.1);
    EXPECT_GT(scroll.Position().y, atRelease) << "it glides on";
    // Ten seconds of frames let the glide run out; after that one more frame must not move the
    // content at all.
    for (int i = 0; i < 100; ++i)
        Loop::Frame(0.1);
    const float atRest = scroll.Position().y;
    Loop::Frame(0.1);
    EXPECT_EQ(scroll.Position().y, atRest);

    // Positions beyond the end are brought back to 1.
    scroll.SetPosition({0, 2});
    EXPECT_FLOAT_EQ(scroll.Position().y, 1);
    scroll.Show(row.Object().Get<Image>()->Rectangle());
    // The row's upper edge is at 460 + 30 = 490 and that of the content at 500, so coming from the
    // bottom it is enough to stop at 10.
    EXPECT_NEAR(scroll.Position().y, 10.0f / 800, 0.001f);
    Input::PushPointer(Screen({0, 0}));
    Input::PushWheel(-1);
    Loop::Frame(0.02);
    // One step of the wheel moves the content by 60, from 10 to 70. The pointer has to be over the
    // view for it.
    EXPECT_NEAR(scroll.Position().y, 70.0f / 800, 0.001f);
}

TEST_F(Controls, DragOntoATarget)
{
    SceneObject& entry = Box("Entry", {0, 0});
    DragSource& source = Box("Ember", {0, 0}, {}, &entry).Add<DragSource>();
    // Stretched over its entry the source has a size delta of zero, so the ghost, which leaves the
    // entry, must be given the size that is really seen.
    source.Object().Get<LayoutRect>()->Fill();
    DropTarget& bowl = Box("Bowl", {300, 0}).Add<DropTarget>();
    std::string heard;
    bowl.Dropped.Subscribe(&bowl, [&](DragSource& dropped) { heard += "dropped " + dropped.Object().name; });
    source.Ended.Subscribe(&source, [&](DragSource&, DropTarget* target) { heard += target ? ", taken" : "missed "; });
    Down({10, 0});
    Move({200, 0});
    ASSERT_NE(source.Ghost(), nullptr);
    // The source was grabbed 10 to the right of its middle, so with the pointer at 200 the ghost
    // stands at 190.
    EXPECT_EQ(Vector2(source.Ghost()->Position()), Vector2(190, 0)) << "held where it was grabbed";
    EXPECT_EQ(source.Ghost()->Get<LayoutRect>()->Size(), entry.Get<LayoutRect>()->Size()) << "as large as in its entry";
    Up({200, 0});
    EXPECT_EQ(source.Ghost(), nullptr);
    Down({10, 0});
    Move({300, 0});
    Up({300, 0});
    // A drag let go over nothing ends with a null target. Over a bowl the target hears Dropped
    // first, and the source hears Ended after it.
    EXPECT_EQ(heard, "missed dropped Ember, taken");

    heard.clear();
    bowl.Entered.Subscribe(&bowl, [&](DragSource&) { heard += "lit "; });
    bowl.Left.Subscribe(&bowl, [&](DragSource&) { heard += "dark "; });
    Move({300, 0});
    EXPECT_EQ(heard, "") << "nothing is held";
    Down({10, 0});
    Move({300, 0});
    EXPECT_TRUE(bowl.IsHeldOver());
    Move({200, 0});
    Move({300, 0});
    // Turning the source off ends the drag in the middle: the target is told that it was left,
    // then the source that it missed.
    source.Object().SetActive(false);
    EXPECT_EQ(heard, "lit dark lit dark missed ") << "what is taken away leaves it too";
    EXPECT_FALSE(bowl.IsHeldOver());
}

TEST_F(Controls, TypingText)
{
    SceneObject& box = Box("Field", {0, 0}, {300, 50});
    Label& label = Box("Text", {0, 0}, {280, 40}, &box).Add<Label>();
    label.Object().Get<Image>()->takesHits = false;
    TextField& field = box.Add<TextField>();
    field.label = label;
    field.characterLimit = 8;
    Input::PushText("x");
    Loop::Frame(0.02);
    EXPECT_EQ(field.Text(), "") << "nobody asked it";
    Tap({0, 0});
    Input::PushText("Zoë <b>");
    Loop::Frame(0.02);
    EXPECT_EQ(label.Layout().CharacterCount(), 7) << "typed tags are shown";
    // Four steps back take away the tag and the blank and leave "Zoë". The caret then goes behind
    // "Z", where Delete removes the "o".
    for (int i = 0; i < 4; ++i)
        Press(::Key::Backspace);
    Press(::Key::Home);
    Press(::Key::Right);
    Press(::Key::Delete);
    EXPECT_EQ(field.Text(), "Zë");
    // Two characters are there and the limit is 8, so only six of the nine digits go in. "ë"
    // counts as one character, though it takes two bytes.
    Input::PushText("123456789");
    Loop::Frame(0.02);
    EXPECT_EQ(field.Text(), "Z123456ë") << "typed at the caret, up to the limit";
    Press(::Key::Back);
    EXPECT_EQ(field.Text(), "") << "given up: as before";
    EXPECT_FALSE(field.IsEditing());

    // Keeps one key down while the others are pressed in turn, and lets it go in a frame of its
    // own.
    const auto with = [](::Key held, std::initializer_list<::Key> pressed) {
        Input::PushKey(held, true);
        for (const ::Key key : pressed)
            Press(key);
        Input::PushKey(held, false);
        Loop::Frame(0.02);
    };
    field.SetText("Zoe Mara");
    Tap({0, 0});
    Press(::Key::End);
    // Two steps left from the end with Shift held mark "ra"; cutting keeps it for the paste at the
    // start, which fills the limit of 8 exactly.
    with(::Key::Shift, {::Key::Left, ::Key::Left});
    with(::Key::Control, {::Key::X});
    EXPECT_EQ(field.Text(), "Zoe Ma");
    Press(::Key::Home);
    with(::Key::Control, {::Key::V});
    EXPECT_EQ(field.Text(), "raZoe Ma");
    with(::Key::Control, {::Key::A});
    Input::PushText("Io");
    Loop::Frame(0.02);
    EXPECT_EQ(field.Text(), "Io") << "typing takes the place of what is marked";
    field.SetText("");

    field.kind = TextField::Kind::Decimal;
    Tap({0, 0});
    // A decimal takes a minus only at its start and only one point. The letter, the second point
    // and the last minus are dropped, which leaves -1.52.
    Input::PushText("-1a.5.2-");
    Loop::Frame(0.02);
    std::string ended;
    field.Ended.Subscribe(&field, [&](const std::string& text) { ended = text; });
    Press(::Key::Enter);
    EXPECT_EQ(ended, "-1.52");
}

TEST_F(Controls, TheCaretPassesLettersDrawnAsOne)
{
    SceneObject& box = Box("Field", {0, 0}, {300, 50});
    Label& label = Box("Text", {0, 0}, {300, 50}, &box).Add<Label>();
    label.style.alignX = AlignX::Left;
    TextField& field = box.Add<TextField>();
    field.label = label;
    // Sets a text, taps at a distance from its left edge, presses the keys and types "x", whose
    // place in the result shows where the caret was. Enter ends the editing, so the next call
    // starts afresh.
    const auto typedAt = [&](const char* text, float place, std::initializer_list<::Key> keys) {
        field.SetText(text);
        Loop::Frame(0.5); // or it would be a double click
        Tap({-150 + place, 0});
        for (const ::Key key : keys)
            Press(key);
        Input::PushText("x");
        Loop::Frame(0.02);
        const std::string now = field.Text();
        Press(::Key::Enter);
        return now;
    };
    // The letter and its accent are two characters but one shape, so the caret may stand before or
    // after both, never between them. Delete takes both away as well.
    const float width = TextLayout::Measure("e\u0301", label.style).x;
    EXPECT_EQ(typedAt("e\u0301", width * 0.8f, {}), "e\u0301x") << "the accent would stand on the new letter";
    EXPECT_EQ(typedAt("e\u0301s", width * 3, {::Key::Home, ::Key::Right}), "e\u0301xs");
    EXPECT_EQ(typedAt("se\u0301", 0, {::Key::End, ::Key::Left}), "sxe\u0301");
    EXPECT_EQ(typedAt("e\u0301s", 0, {::Key::Home, ::Key::Delete}), "xs");
    // Hebrew runs leftward, so the left edge is where the text ends, and what is typed there is
    // added at the end.
    EXPECT_EQ(typedAt("\u05d0\u05d1", 1, {}), "\u05d0\u05d1x") << "what runs leftward ends on the left";
}

TEST_F(Controls, OneQuadForEachCharacter)
{
    struct Shorten final : Component, IMeshEffect
    {
        // Leaves 12 indices, enough for two quads of six each.
        void ModifyMesh(GraphicMesh& mesh) override { mesh.indices.resize(2 * 6); }
    };
    Label& label = Box("Text", {0, 0}, {300, 50}).Add<Label>();
    label.SetText("a <b>b</b>\nc");
    // The five characters are "a", the blank, "b", the line end and "c", with four corners each.
    EXPECT_EQ(label.Mesh().vertices.size(), 5u * 4) << "blanks and line ends included, tags not";
    label.Object().Add<Shorten>();
    label.SetVerticesChanged();
    EXPECT_EQ(label.Mesh().indices.size(), 12u);
    label.colour = Colour::White();
    EXPECT_EQ(label.Mesh().vertices[0].colour, Colour::White()) << "members may be written at any time";
    EXPECT_EQ(label.Mesh().indices.size(), 12u) << "effects come back after each change";
}

// The scene of all controls: everything that templates, art and code promise each other.
class Gallery : public Controls
{
protected:
    void SetUp() override
    {
        // Listening starts before the scene is loaded, so faults from loading are caught too. The
        // text is static and may still hold those of an earlier test.
        Log::Written.Subscribe(Note);
        s_faults.clear();
        App::OpenContent(SOURCE_DIR "/content");
        Scenes::Load("InterfaceGallery", Scenes::Mode::Single);
        // Half a second passes before a test begins, so faults from the first frames count as
        // well.
        for (int i = 0; i < 10; ++i)
            Loop::Frame(0.05);
    }
    void TearDown() override
    {
        // What is logged while the scene is taken down no longer counts. The assets, the scene
        // source and the templates outlive a test and must be cleared for those that follow.
        Log::Written.Unsubscribe(Note);
        Controls::TearDown();
        Assets::Clear();
        Scenes::source = nullptr;
        Scenes::ForgetTemplates();
    }
    static void Note(Log::Level level, const std::string& text)
    {
        if (level != Log::Level::Info)
            s_faults += text + "\n";
    }
    static inline std::string s_faults;
};

TEST_F(Gallery, LoadsWithoutFaultsAndWorks)
{
    EXPECT_EQ(s_faults, "");
    auto* dropDown = FindFirst<DropDown>();
    int heard = -1;
    dropDown->Changed.Subscribe(dropDown, [&](int value) { heard = value; });
    // World positions are used as pointer positions here, which needs a canvas where one unit is
    // one pixel counted from the middle of the screen.
    const auto centre = [](const SceneObject& object) { return LayoutRect::On(object)->WorldBounds().Centre(); };
    Tap(centre(dropDown->Object()));
    SceneObject* item = Scenes::FindObject("Item 3: Research");
    ASSERT_NE(item, nullptr);
    EXPECT_TRUE(Scenes::FindObject("Item 1: Farming")->Get<Toggle>()->IsOn());
    Tap(centre(*item));
    EXPECT_EQ(heard, 3);
    EXPECT_EQ(dropDown->caption->Text(), "Research");
    EXPECT_FALSE(dropDown->IsOpen());

    // The list opens at the present choice, 3, so one step up and Enter choose 2.
    dropDown->Select();
    Press(::Key::Enter);
    Press(::Key::Up);
    Press(::Key::Enter);
    EXPECT_EQ(heard, 2) << "by the keyboard alone";
    Press(::Key::Enter);
    EXPECT_TRUE(dropDown->IsOpen());
    // The key is pushed by hand because Press would run a second frame, and WentDown must be asked
    // in the very frame of the press.
    Input::PushKey(::Key::Back, true);
    Loop::Frame(0.02);
    EXPECT_FALSE(dropDown->IsOpen());
    EXPECT_FALSE(Input::WentDown(::Key::Back)) << "the menu around it must not close as well";
    Input::PushKey(::Key::Back, false);

    Tap(centre(dropDown->Object()));
    EXPECT_TRUE(dropDown->IsOpen());
    Tap({-600, 340});
    EXPECT_FALSE(dropDown->IsOpen()) << "a tap beside the list closes it";

    auto* slider = FindFirst<Slider>();
    Down(centre(slider->handle->Object()));
    // The pointer goes far beyond the end of the slider; the value must stop at 1.
    Move({2000, 0});
    EXPECT_EQ(slider->Value(), 1);
    Up({2000, 0});
}

TEST_F(Gallery, IsSeen)
{
    if (!Graphics::Open(Graphics::Mode::Offscreen, {1280, 720}, "test"))
        GTEST_SKIP() << "no software graphics on this machine";
    Graphics::TakePicture();
    const Picture picture = Graphics::TakePicture();
    // Adds up the differences of red, green and blue, so a pixel may be off by less than 40 in
    // all. Alpha is not compared.
    const auto isNear = [&picture](int x, int y, const Colour& colour) {
        const uint8_t* pixel = picture.At(x, y);
        return std::abs(pixel[0] - colour.r * 255) + std::abs(pixel[1] - colour.g * 255) + std::abs(pixel[2] - colour.b * 255) < 40;
    };
    const auto countNear = [&](const Rect& area, const Colour& colour) {
        int count = 0;
        for (int y = static_cast<int>(area.y); y < area.Top(); ++y)
            for (int x = static_cast<int>(area.x); x < area.Right(); ++x)
                count += isNear(x, y, colour);
        return count;
    };
    const Colour parchment = *Colour::Parse("#FBF0D6"), ink = *Colour::Parse("#4A2E1B");
    EXPECT_TRUE(isNear(20, 20, *Colour::Parse("#6FD0C8")));
    EXPECT_TRUE(isNear(60, 620, parchment));
    // The area has 60 x 35 = 2100 pixels, of which the letters must cover more than 150. A count
    // like this does not depend on the exact shape of the letters.
    EXPECT_GT(countNear({120, 150, 60, 35}, Colour::White()), 150) << "the word on the first button";
    EXPECT_GT(countNear({74, 480, 480, 100}, ink), 2000) << "the story";
    EXPECT_EQ(countNear({700, 470, 290, 60}, ink), 0) << "rows below the edge of the list are cut off";
}
