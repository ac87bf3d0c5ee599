/*
 * Pushes presses, moves, keys and text as a platform would and checks what each frame then shows
 * of them. Pushed events wait for Loop::Frame, which may spread them over several frames so that a
 * press and its release are both seen. Input is shared by the whole program, so a key or finger
 * left down stays down for whatever follows.
 */
#include "engine/core/Loop.h"
#include "engine/input/Input.h"

namespace
{
const Touch* Finger()
{
    return Input::Touches().empty() ? nullptr : &Input::Touches().front();
}

// Runs a frame before it looks, so each call stands for one frame and their order matters. A
// failed ASSERT leaves only this helper, not the test.
void ExpectTouch(Touch::Phase phase, Vector2 position, Vector2 delta, const char* when)
{
    Loop::Frame(0.1);
    ASSERT_TRUE(Finger()) << when;
    EXPECT_EQ(Finger()->phase, phase) << when;
    EXPECT_EQ(Finger()->position, position) << when;
    EXPECT_EQ(Finger()->delta, delta) << when;
}
}

TEST(Input, AFlickStillMovesWhenTheFingerLifts)
{
    Input::PushPress(0, {10, 10});
    ExpectTouch(Touch::Phase::Began, {10, 10}, {}, "press");
    Input::PushMove(0, {15, 10});
    Input::PushMove(0, {30, 10});
    // Moves within a frame are added up: from 10 by way of 15 to 30 makes 20.
    ExpectTouch(Touch::Phase::Moved, {30, 10}, {20, 0}, "two moves in a frame");
    Input::PushRelease(0, {30, 10});
    // The release brings no new movement, so the last delta is kept; without it a flick would end
    // at rest.
    ExpectTouch(Touch::Phase::Ended, {30, 10}, {20, 0}, "lifted without a new movement");
    Loop::Frame(0.1);
    EXPECT_FALSE(Finger());

    Input::PushPress(0, {0, 0});
    Loop::Frame(0.1);
    Input::PushMove(0, {9, 9});
    Loop::Frame(0.1);
    // After a frame without movement there is nothing to keep. The release below therefore reports
    // just its own way, from 9 to 12.
    ExpectTouch(Touch::Phase::Stationary, {9, 9}, {}, "held still");
    Input::PushRelease(0, {9, 12});
    ExpectTouch(Touch::Phase::Ended, {9, 12}, {0, 3}, "lifted in a movement");
}

TEST(Input, WhatIsOverWithinAFrameIsStillSeen)
{
    // A click, and the next one right after it.
    Input::PushPress(0, {1, 1});
    Input::PushRelease(0, {1, 1});
    Input::PushPress(0, {2, 2});
    Input::PushKey(Key::Back, true);
    Input::PushKey(Key::Back, false);
    // The three events of one finger take three frames: began, ended, began again. The key is down
    // in the first and up in the second.
    ExpectTouch(Touch::Phase::Began, {1, 1}, {}, "first click");
    EXPECT_TRUE(Input::WentDown(Key::Back));
    EXPECT_TRUE(Input::IsDown(Key::Back));
    ExpectTouch(Touch::Phase::Ended, {1, 1}, {}, "first click ends");
    EXPECT_FALSE(Input::WentDown(Key::Back));
    EXPECT_FALSE(Input::IsDown(Key::Back));
    ExpectTouch(Touch::Phase::Began, {2, 2}, {}, "second click");
}

TEST(Input, ControlStaysDownForTheLetterStruckWithIt)
{
    Input::PushKey(Key::Control, true);
    Loop::Frame(0.1);
    Input::PushKey(Key::A, true);
    Input::PushKey(Key::A, false);
    Input::PushKey(Key::Control, false);
    Loop::Frame(0.1);
    // All three events came in one frame. Control's release has to wait along with the letter's,
    // or the shortcut would be read as a plain letter.
    EXPECT_TRUE(Input::WentDown(Key::A) && Input::IsDown(Key::Control));
    Loop::Frame(0.1);
    EXPECT_FALSE(Input::IsDown(Key::A) || Input::IsDown(Key::Control));
}

TEST(Input, QuickShortcutsComeOneAfterTheOther)
{
    // Several in one frame, the letters struck before the last one is up, and Control first of all.
    Input::PushKey(Key::Control, true);
    Loop::Frame(0.1);
    for (const Key key : {Key::A, Key::C, Key::X})
        Input::PushKey(key, true);
    Input::PushKey(Key::Control, false);
    for (const Key key : {Key::A, Key::C, Key::X})
        Input::PushKey(key, false);
    Input::PushText("Ana");
    Input::PushKey(Key::Enter, true);
    std::string seen;
    for (int frame = 0; frame < 8; ++frame)
    {
        Loop::Frame(0.1);
        for (const auto& [key, name] : {std::pair(Key::A, 'a'), {Key::C, 'c'}, {Key::X, 'x'}, {Key::Enter, 'e'}})
            if (Input::WentDown(key))
                seen += fmt::format("{}{}", Input::IsDown(Key::Control) ? "^" : "", name);
        // Each frame adds its text and a space. Three frames go to the shortcuts, one to the text
        // and one to Enter; the last three are empty, which makes four spaces at the end.
        seen += Input::TypedText() + " ";
    }
    EXPECT_EQ(seen, "^a ^c ^x Ana e    ");
    // Enter was left down above and is let go for the tests that follow.
    Input::PushKey(Key::Enter, false);
    Loop::Frame(0.1);
}

TEST(Input, ARepeatedKeyNeverLagsBehind)
{
    // A slow frame holds many of them.
    for (int i = 0; i < 20; ++i)
        Input::PushKey(Key::Backspace, true);
    Input::PushKey(Key::Backspace, false);
    Loop::Frame(0.5);
    Loop::Frame(0.1);
    EXPECT_FALSE(Input::IsDown(Key::Backspace));
}

TEST(Input, WritingKeepsUpWithASlowMachine)
{
    for (const char* letter : {"a", "c", "a", "a"})
    {
        const Key key = *letter == 'a' ? Key::A : Key::C;
        Input::PushKey(key, true);
        Input::PushText(letter);
        Input::PushKey(key, false);
    }
    // Without Control the letters need not be spread out: all four arrive in one frame, although A
    // is struck three times. The releases show in the next.
    Loop::Frame(0.5);
    EXPECT_EQ(Input::TypedText(), "acaa");
    EXPECT_TRUE(Input::IsDown(Key::A) && Input::IsDown(Key::C)) << "keys struck together open the developers' windows";
    Loop::Frame(0.5);
    EXPECT_FALSE(Input::IsDown(Key::A) || Input::IsDown(Key::C));
}

TEST(Input, ALostReleaseDoesNotEndAllTouching)
{
    Input::PushPress(0, {1, 1});
    ExpectTouch(Touch::Phase::Began, {1, 1}, {}, "a press whose release never comes");
    // The old touch ends where it was, not at the place of the new press, which has to wait for a
    // frame of its own.
    Input::PushPress(0, {2, 2});
    ExpectTouch(Touch::Phase::Ended, {1, 1}, {}, "the next press ends it");
    ExpectTouch(Touch::Phase::Began, {2, 2}, {}, "and counts by itself");
    Input::PushRelease(0, {2, 2});
    ExpectTouch(Touch::Phase::Ended, {2, 2}, {}, "lifted");
    Loop::Frame(0.1);
}

TEST(Input, FingersAreHeldApart)
{
    Input::PushMove(1, {5, 5}); // not down: means nothing
    Input::PushPress(0, {1, 1});
    Input::PushPress(1, {2, 2});
    Loop::Frame(0.1);
    ASSERT_EQ(Input::Touches().size(), 2u);
    Input::PushRelease(0, {1, 1});
    Input::PushMove(1, {4, 2});
    Loop::Frame(0.1);
    // In the frame of its release a finger is still listed as ended; it is gone one frame later.
    Loop::Frame(0.1);
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Finger()->finger, 1);
    EXPECT_EQ(Finger()->phase, Touch::Phase::Stationary);
}
