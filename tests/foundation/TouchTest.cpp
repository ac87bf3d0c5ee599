/*
 * Feeds presses, moves and releases into the input queue and reads back which handlers
 * GameInputControl called, in what order. Touched objects stand at the point the camera looks at
 * and write each call into one shared string; their flags decide whether they pass a touch on, let
 * themselves be carried or open something. Input is handled in Loop::Frame, so a test pushes
 * events, draws frames and then compares the string or the camera's position.
 */
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/BoxCollider.h"
#include "engine/input/Input.h"
#include "foundation/GameInputControl.h"
#include "world/CameraController.h"

#include "TemporaryFolder.h"

namespace
{
// Writes down what it is told; may let the touch through, want to be carried or open something.
struct Touched : Component
{
    // Shared by all objects, so the order between them can be seen. It outlives a test, hence the
    // clearing in SetUp.
    static inline std::string heard;
    bool skips = false;
    bool isCarried = false;
    bool opens = false;

    void TouchStart(GameInputControl* fingers)
    {
        heard += Object().name + "! ";
        // Only registers the opening. Whether it happens is decided later, when the touch turns
        // out to be a click or not.
        if (opens)
            GameInputControl::WhenTapped(*this, [this] { heard += Object().name + " opens "; });
        if (skips)
            fingers->SkipThisObject();
    }
    void CanDrag(GameInputControl* fingers)
    {
        heard += "can ";
        if (isCarried)
            fingers->ObjectIsDraggable();
    }
    void Drag() { heard += "drag "; }
    void StopDrag() { heard += "stop "; }
    void Tap() { heard += "tap "; }
    static std::span<const Operation> Operations()
    {
        // Static, because the returned span only points to the array and would dangle otherwise.
        static constexpr Operation operations[] = {OPERATION(Touched, TouchStart), OPERATION(Touched, CanDrag), OPERATION(Touched, Drag),
            OPERATION(Touched, StopDrag), OPERATION(Touched, Tap)};
        return operations;
    }
};

class TouchTest : public testing::Test
{
protected:
    void SetUp() override
    {
        // The view starts at x 1000, y 900, where Place puts its objects, so a touch at (640, 360)
        // meets them.
        Scenes::InstantiateFrom(Json::Parse(
            R"({"name":"Rig","position":[1000,900,-1000],"components":[{"type":"CameraController","leftcap":0,"rightcap":2048,"topcap":2560,"bottomcap":0}],
                "children":[{"name":"Main Camera","components":[{"type":"Camera"}]}]})"));
        SceneObject::Create("Fingers").Add<GameInputControl>();
        Touched::heard.clear();
    }
    // The camera stands at depth -1000, so of two objects the one with the smaller depth is in
    // front.
    static Touched& Place(const char* name, float depth)
    {
        SceneObject& object = SceneObject::Create(name);
        object.SetPosition({1000, 900, depth});
        object.Add<BoxCollider>();
        return object.Add<Touched>();
    }
    // The finger goes from place to place, a frame each, and lifts at the last.
    static std::string Go(const std::vector<Vector2>& places)
    {
        Input::PushPress(0, places.front());
        Loop::Frame(1.0 / 30);
        for (size_t i = 1; i < places.size(); ++i)
        {
            Input::PushMove(0, places[i]);
            Loop::Frame(1.0 / 30);
        }
        Input::PushRelease(0, places.back());
        // Two frames, so that what follows from the release is also heard. Emptying the string
        // lets the next call start afresh.
        Loop::Frame(1.0 / 30);
        Loop::Frame(1.0 / 30);
        return std::exchange(Touched::heard, "");
    }
    static Vector2 View() { return CameraController::MainCameraTransform()->Position(); }
};
}

TEST_F(TouchTest, ATouchIsATapUntilItLeavesItsSpot)
{
    Place("hut", 0);
    // The limit is 40 pixels and holds for each axis: (680, 320) is 40 away in both, some 57 in a
    // straight line, and is still a tap. With 41 on one axis the object is asked whether it can be
    // dragged.
    const struct
    {
        const char* fault;
        std::vector<Vector2> places;
        const char* heard;
    } rows[] = {
        {"a touch on the spot is lost", {{640, 360}}, "hut! tap "},
        {"40 pixels are too far", {{640, 360}, {680, 320}}, "hut! tap "},
        {"41 pixels are still a tap", {{640, 360}, {681, 360}}, "hut! can "},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        // A drag moves the view and may leave it gliding, which would shift the next row's touch
        // off the hut.
        CameraController::SetPosition({1000, 900, 0});
        CameraController::StopGlide();
        EXPECT_EQ(Go(row.places), row.heard);
    }
    EXPECT_NE(View(), Vector2(1000, 900)) << "what can't be carried moves the view";
}

TEST_F(TouchTest, WhoDeclinesLetsTheNextOneBeCarried)
{
    // The front object is told of the touch but declines, so the one behind it gets the touch and
    // the drag.
    Place("front", -2).skips = true;
    Place("back", 0).isCarried = true;
    // The place is repeated to hold the finger still for a frame. How many drags are heard in all
    // is left open; only the beginning and the end are fixed.
    const std::string heard = Go({{640, 360}, {700, 360}, {700, 360}});
    EXPECT_TRUE(heard.starts_with("front! back! can drag drag ")) << heard;
    EXPECT_TRUE(heard.ends_with("drag stop ")) << heard;
    EXPECT_EQ(View(), Vector2(1000, 900)) << "near the middle the view stays";
}

TEST_F(TouchTest, TheViewFollowsToTheEdge)
{
    Place("villager", 0).isCarried = true;
    // At x 1200 the view rests, at x 1260 below it moves. In both cases the finger is held for a
    // further frame, to give the view time to move.
    Go({{640, 360}, {1200, 600}, {1200, 600}});
    EXPECT_EQ(View(), Vector2(1000, 900)) << "what lies beside the edge can be aimed at in peace";
    Go({{640, 360}, {1260, 500}, {1260, 500}});
    EXPECT_GT(View().x, 1000);
    EXPECT_FLOAT_EQ(View().y, 900);
}

TEST_F(TouchTest, WhoIsHeldIsLetGoAlsoWhenTheFingerComesDownAgainAtOnce)
{
    Place("villager", 0).isCarried = true;
    Input::PushPress(0, {640, 360});
    Loop::Frame(1.0 / 30);
    Input::PushMove(0, {700, 360});
    // Release and new press arrive in the same frame as the move. The villager must still hear its
    // stop, and the new touch at (100, 600) lies beside it, so it isn't greeted twice.
    Input::PushRelease(0, {700, 360});
    Input::PushPress(0, {100, 600});
    for (int i = 0; i < 4; ++i)
        Loop::Frame(1.0 / 30);
    EXPECT_EQ(Touched::heard, "villager! can drag stop ");
    // Lifts the finger, so that the next test doesn't begin with one held down.
    Input::PushRelease(0, {100, 600});
    Loop::Frame(1.0 / 30);
}

TEST_F(TouchTest, OnlyAClickOpensAndEveryClickDoes)
{
    // The trembling finger strays 5 and 8 pixels and stays within the limit of 40; the far place
    // is 60 away.
    const Vector2 spot{640, 360}, trembling{645, 352}, far{700, 360};
    Place("sign", -2).opens = true;
    Place("hut", 0).opens = true;
    for (const bool isSignPassed : {true, false})
    {
        // The first Touched found has to be the sign, which was placed first. If it passes the
        // touch on, both open, the sign before the hut; if not, the hut hears nothing.
        FindFirst<Touched>()->skips = isSignPassed;
        const std::string begun = isSignPassed ? "sign! hut! " : "sign! ", opened = isSignPassed ? "tap sign opens hut opens " : "tap sign opens ";
        EXPECT_EQ(Go({spot, trembling}), begun + opened);
        // The second way returns to the spot, but a touch that has once left it never becomes a
        // click again.
        for (const std::vector<Vector2>& way : {std::vector{spot, far}, {spot, far, spot}})
        {
            EXPECT_EQ(Go(way), begun + "can ") << "who drags the view from there wants nothing of it";
            CameraController::SetPosition({1000, 900, 0});
            CameraController::StopGlide();
        }

        // No frame runs between the two clicks, so the input has to play them out one after the
        // other instead of merging them.
        for (int click = 0; click < 2; ++click)
        {
            Input::PushPress(0, spot);
            Input::PushRelease(0, spot);
        }
        for (int frame = 0; frame < 6; ++frame)
            Loop::Frame(1.0 / 30);
        EXPECT_EQ(std::exchange(Touched::heard, ""), begun + opened + begun + opened) << "two clicks within a frame";
    }
}

TEST_F(TouchTest, TwoFingersZoomAndOpenNothing)
{
    Place("hut", 0).opens = true;
    Input::PushPress(0, {640, 360});
    Loop::Frame(1.0 / 30);
    Input::PushPress(1, {700, 360});
    Loop::Frame(1.0 / 30);
    for (const int finger : {1, 0})
        Input::PushRelease(finger, {640, 360});
    for (int frame = 0; frame < 4; ++frame)
        Loop::Frame(1.0 / 30);
    // The first finger still counts as a tap, but with a second one down nothing opens.
    EXPECT_EQ(std::exchange(Touched::heard, ""), "hut! tap ");
}

TEST_F(TouchTest, WhatHasGoneMeanwhileOpensNothing)
{
    Touched& hut = Place("hut", 0);
    hut.opens = true;
    Input::PushPress(0, {640, 360});
    Loop::Frame(1.0 / 30);
    // The object goes while the finger is still down, so neither the tap nor the opening
    // registered by it may be carried out.
    hut.Object().Destroy();
    Input::PushRelease(0, {640, 360});
    for (int frame = 0; frame < 3; ++frame)
        Loop::Frame(1.0 / 30);
    EXPECT_EQ(Touched::heard, "hut! ");
}

TEST_F(TouchTest, WhoIsSeenIsTouchedThoughAnEmptyCornerLiesBefore)
{
    const TemporaryFolder folder;
    // The picture is 200 wide, but only its left half is painted; the right half is the empty
    // corner.
    folder.Write("art/roof.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="200" height="100"><rect width="100" height="100" fill="red"/></svg>)");
    folder.Write("art/head.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="200" height="50"><rect width="200" height="50" fill="red"/></svg>)");
    Assets::Mount(folder.path);
    Sprite::ForgetAll();
    const auto stand = [](const char* name, const char* picture, float depth) {
        SceneObject& object = Place(name, depth).Object();
        // Both get the same collider, so only what is painted can decide between them.
        object.Get<BoxCollider>()->size = {200, 100};
        object.Add<SpriteRenderer>().sprite = picture;
    };
    stand("hut", "roof", -2);
    stand("villager", "head", 0);
    // The objects are centred at (640, 360). At x 600 the roof is painted and wins. At x 690 it is
    // empty and the head shows through. At y 395 the touch is 35 below the middle, past the head's
    // half height of 25, so neither is painted and the front collider wins.
    const struct
    {
        const char* fault;
        Vector2 place;
        const char* heard;
    } rows[] = {
        {"the villager is reached through the wall", {600, 360}, "hut! tap "},
        {"the empty corner hides the villager", {690, 360}, "villager! tap "},
        {"where neither is seen, the front one is no longer easy to meet", {690, 395}, "hut! tap "},
    };
    for (const auto& row : rows)
        EXPECT_EQ(Go({row.place}), row.heard) << row.fault;
    // Unmounted while the folder still exists; the sprites are forgotten so that later tests don't
    // find these pictures.
    Assets::Unmount(folder.path);
    Sprite::ForgetAll();
}
