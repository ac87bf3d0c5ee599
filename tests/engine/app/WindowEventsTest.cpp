/*
 * Puts SDL events into the real queue, lets WindowEvents take them, and reads the outcome from
 * Input or from the hidden state of the window. An offscreen picture of 640 by 360 gives the
 * positions a known size, so they can be compared exactly. Events of one frame are pushed first
 * and taken together, so their order in the queue is part of each test.
 */
#include "engine/app/WindowEvents.h"
#include "engine/core/Loop.h"
#include "engine/draw/Graphics.h"
#include "engine/input/Input.h"

#include <SDL.h>

namespace
{
struct WindowEventsTest : testing::Test
{
    void SetUp() override { ASSERT_TRUE(Graphics::Open(Graphics::Mode::Offscreen, {640, 360}, "test")); }
    void TearDown() override { Graphics::Close(); }

    // The event starts zeroed, so whatever the filler does not set is 0. SDL copies the event into
    // its queue, which is why a local one is enough.
    template <class Fill>
    static void Push(SDL_EventType type, Fill fill)
    {
        SDL_Event event{};
        event.type = type;
        fill(event);
        SDL_PushEvent(&event);
    }
    // Events are taken before the loop runs, so that they count in this very frame.
    static void Frame()
    {
        WindowEvents::Take();
        Loop::Frame(0.1);
    }
};
}

TEST_F(WindowEventsTest, TheMouseIsAFingerThatCountsFromTheLowerLeft)
{
    // The right button must not become a finger: only one touch is expected although two buttons
    // go down.
    Push(SDL_MOUSEBUTTONDOWN, [](SDL_Event& e) { e.button.button = SDL_BUTTON_RIGHT; });
    Push(SDL_MOUSEBUTTONDOWN, [](SDL_Event& e) { e.button.button = SDL_BUTTON_LEFT, e.button.x = 100, e.button.y = 10; });
    Push(SDL_MOUSEWHEEL, [](SDL_Event& e) { e.wheel.preciseY = 2; });
    Push(SDL_KEYDOWN, [](SDL_Event& e) { e.key.keysym.sym = SDLK_ESCAPE; });
    Frame();
    ASSERT_EQ(Input::Touches().size(), 1u);
    // SDL counts from the top and in whole pixels, Input from the bottom and to the middle of the
    // pixel: 100 + 0.5 = 100.5 and 360 - 10 - 0.5 = 349.5.
    EXPECT_EQ(Input::Touches()[0].position, (Vector2{100.5f, 349.5f}));
    EXPECT_EQ(Input::Wheel(), 2);
    EXPECT_TRUE(Input::WentDown(Key::Back));
}

TEST_F(WindowEventsTest, TwoFingersOnGlassAreTwoAndNoMouse)
{
    Push(SDL_FINGERDOWN, [](SDL_Event& e) { e.tfinger.fingerId = 987, e.tfinger.x = 0.5f, e.tfinger.y = 0.25f; });
    // SDL also reports a touch as a mouse under this id. If it counted, there would be three
    // touches instead of two.
    Push(SDL_MOUSEBUTTONDOWN, [](SDL_Event& e) { e.button.button = SDL_BUTTON_LEFT, e.button.which = SDL_TOUCH_MOUSEID; });
    Push(SDL_FINGERDOWN, [](SDL_Event& e) { e.tfinger.fingerId = 123; });
    Frame();
    ASSERT_EQ(Input::Touches().size(), 2u);
    // Fingers come as fractions of the window: 0.5 * 640 = 320, and from below (1 - 0.25) * 360 =
    // 270.
    EXPECT_EQ(Input::Touches()[0].position, (Vector2{320, 270}));
    Push(SDL_FINGERUP, [](SDL_Event& e) { e.tfinger.fingerId = 987; });
    Frame();
    Frame();
    ASSERT_EQ(Input::Touches().size(), 1u);
    // The large ids of SDL become small numbers in order of arrival. The second finger keeps its 1
    // after the first has gone.
    EXPECT_EQ(Input::Touches()[0].finger, 1);
}

TEST_F(WindowEventsTest, OnlyAWindowNobodySeesIsHidden)
{
    // The rows build on each other: gaining the focus after being minimized changes nothing, and
    // only the restoring that follows shows the window again.
    const struct
    {
        SDL_WindowEventID event;
        bool hidden;
    } rows[] = {{SDL_WINDOWEVENT_FOCUS_LOST, false}, {SDL_WINDOWEVENT_MINIMIZED, true}, {SDL_WINDOWEVENT_FOCUS_GAINED, true},
        {SDL_WINDOWEVENT_RESTORED, false}, {SDL_WINDOWEVENT_HIDDEN, true}, {SDL_WINDOWEVENT_SHOWN, false}};
    for (const auto& row : rows)
    {
        Push(SDL_WINDOWEVENT, [&](SDL_Event& e) { e.window.event = static_cast<Uint8>(row.event); });
        WindowEvents::Take();
        EXPECT_EQ(WindowEvents::IsHidden(), row.hidden) << static_cast<int>(row.event);
    }
}

TEST_F(WindowEventsTest, AButtonLetGoOverAnotherWindowHoldsNothing)
{
    // These events exist in the queue alone. No button is really pressed and no release will ever
    // come, so the touch has to end without one.
    Push(SDL_MOUSEBUTTONDOWN, [](SDL_Event& e) { e.button.button = SDL_BUTTON_LEFT, e.button.x = 100; });
    Push(SDL_MOUSEMOTION, [](SDL_Event& e) { e.motion.x = 200; });
    // The desktop knows of no button that is down.
    for (int frame = 0; frame < 4; ++frame)
        Frame();
    EXPECT_TRUE(Input::Touches().empty());
}

TEST_F(WindowEventsTest, ShortcutsHaveTheirPlaceOnEveryKeyboard)
{
    const struct
    {
        const char* keyboard;
        SDL_Keysym key;
        // A key that gives a Latin letter goes by that letter, so "j" in the place of C does not
        // copy. A key that gives none, such as 0x441, goes by its place.
        bool copies;
    } rows[] = {{"Latin", {SDL_SCANCODE_C, SDLK_c}, true}, {"Cyrillic", {SDL_SCANCODE_C, 0x441}, true},
        {"Latin, with its letters elsewhere", {SDL_SCANCODE_C, SDLK_j}, false}, {"Cyrillic, another letter", {SDL_SCANCODE_D, 0x432}, false}};
    for (const auto& row : rows)
    {
        Push(SDL_KEYDOWN, [&](SDL_Event& e) { e.key.keysym = row.key; });
        Frame();
        EXPECT_EQ(Input::WentDown(Key::C), row.copies) << row.keyboard;
        // Without the release the next row would not be a fresh press.
        Push(SDL_KEYUP, [&](SDL_Event& e) { e.key.keysym = row.key; });
        Frame();
    }
}
