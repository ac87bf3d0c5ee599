/*
 * Checks how the player and the game move, zoom, lock and shake the camera over an island of 2048
 * by 2560 units. The fixture builds a rig whose child holds the camera; the tests call the
 * controller's static methods, run frames by hand where an effect needs time, and compare the
 * centre and the half height of the view. Many expected numbers follow from a fresh rig at (1000,
 * 900) with a half height of 320.
 */
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "foundation/events/CameraEvents.h"
#include "world/CameraController.h"

namespace
{
class IslandCamera : public testing::Test
{
protected:
    void SetUp() override
    {
        // The camera sits on a child of the rig, so a shake can shift the child while the rig
        // keeps its place.
        Scenes::InstantiateFrom(Json::Parse(
            R"({"name":"Rig","position":[1000,900,-1000],"components":[{"type":"CameraController","leftcap":0,"rightcap":2048,"topcap":2560,"bottomcap":0,"beachTop":480}],
                "children":[{"name":"Main Camera","components":[{"type":"Camera"}]}]})"));
    }
    // Asks before each frame, so the result is 0 if the condition already holds and 1000 if it
    // never does. A way without an end thus fails a test instead of hanging it.
    static int Frames(const std::function<bool()>& until)
    {
        int frames = 0;
        for (; frames < 1000 && !until(); ++frames)
            Loop::Frame(1.0 / 30);
        return frames;
    }
    static Vector2 Place() { return CameraController::MainCameraTransform()->Position(); }
    static float Size() { return CameraController::MainCamera()->halfHeight; }
};

struct LockWatcher : Living
{
    std::string heard;
    void Hear(bool locked) { heard += locked ? '+' : '-'; }
};
}

TEST_F(IslandCamera, TheWheelZoomsToThePointer)
{
    const Vector2 pointer{300, 500};
    const Vector2 below = CameraController::MainCamera()->ScreenToWorld(pointer);
    CameraController::ScaleByWheel(pointer, 2);
    EXPECT_NEAR(Size(), 320 * 0.88f * 0.88f, 0.1f);
    const Vector2 after = CameraController::MainCamera()->ScreenToWorld(pointer);
    EXPECT_NEAR(after.x, below.x, 0.1f);
    EXPECT_NEAR(after.y, below.y, 0.1f);
    CameraController::SetCameraLock(true);
    CameraController::ScaleByWheel(pointer, -2);
    EXPECT_NEAR(Size(), 320 * 0.88f * 0.88f, 0.1f);
    CameraController::SetCameraLock(false);
}

TEST_F(IslandCamera, ViewStaysOnTheIsland)
{
    // Half the island's width is 1024, which at 16:9 allows a half height of 1024 * 9 / 16 = 576.
    CameraController::SetZoom(0.01f);
    EXPECT_NEAR(Size(), 576, 0.01) << "the widest view just covers the island";
    EXPECT_TRUE(CameraController::SetZoom(9));
    EXPECT_NEAR(Size(), 213.33, 0.01);
    // At a half height of 213.33 the half width is 379.26, so the centre stops at x 379.26 and y
    // 2346.67.
    CameraController::SetPosition({-500, 9000, 0});
    EXPECT_NEAR(Place().x, Size() * 16 / 9, 0.01);
    EXPECT_NEAR(Place().y, 2560 - Size(), 0.01);

    CameraController::SetZoom(0.01f);
    // The window is now four times as wide as high, so 1024 / 4 = 256 is the most that fits.
    Screen::SetSize({2000, 500});
    Loop::Frame(0.02);
    EXPECT_NEAR(Size(), 256, 0.01) << "a wider window shows what lies beyond the island";
}

TEST_F(IslandCamera, TargetsAreReachedSoftly)
{
    CameraController::SetTarget({1000, 1800, 0});
    EXPECT_EQ(Frames([] { return !CameraController::TargetActive(); }), 124);
    EXPECT_NEAR(Place().y, 1800, 0.01);
    CameraController::SetZoomTarget(1.25f);
    EXPECT_EQ(Frames([] { return !CameraController::TargetActive(); }), 25);
    EXPECT_NEAR(CameraController::GetZoom(), 1.25, 0.05);

    // Beyond the edge the way ends where it can go no farther.
    const struct
    {
        const char* fault;
        Vector3 target;
    } rows[] = {
        {"a corner is never reached", {5000, 9000, 0}},
        {"a side is never reached", {400, 1500, 0}},
        {"a zoom that the island does not allow never ends", {1000, 1500, 0}},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        // By the caps, the widest view leaves its centre no x but 1024, so none of these targets
        // can be met exactly. A way that never ended would count 1000 frames.
        CameraController::SetTarget(row.target, 0.001f);
        EXPECT_LT(Frames([] { return !CameraController::TargetActive(); }), 300);
    }
}

TEST_F(IslandCamera, FollowsTheFinger)
{
    CameraController::WorldMove({36, -18}, true);
    // A pixel is 320 / 360 units, so 36 pixels to the right take the view 32 units to the left.
    EXPECT_NEAR(Place().x, 1000 - 36 * 320 / 360.0, 0.01);
    EXPECT_NEAR(Place().y, 900 + 18 * 320 / 360.0, 0.01);

    CameraController::SetPosition({1000, 900, 0});
    CameraController::WorldSlide({0, -112.5f}); // 100 units
    Loop::Frame(1.0 / 30);
    // 80 units in the first frame and a fifth less in each further one add up to 80 / 0.2 = 400,
    // the distance expected below.
    EXPECT_NEAR(Place().y, 980, 0.01);
    // Runs until two looks in a row find the same height; the -1 keeps the first look from
    // matching.
    Frames([last = -1.0f]() mutable { return std::exchange(last, Place().y) == Place().y; });
    EXPECT_NEAR(Place().y, 900 + 400, 5);
    CameraController::WorldSlide({0, -112.5f});
    CameraController::SetTarget({1000, 900, 0});
    Frames([] { return !CameraController::TargetActive(); });
    Loop::Frame(1.0 / 30);
    EXPECT_NEAR(Place().y, 900, 1) << "an old flick carries the view away from a scene";

    Touch one{0, Touch::Phase::Began, {600, 300}}, two{1, Touch::Phase::Began, {700, 300}};
    CameraController::ScaleByTouch(one, two);
    one.phase = two.phase = Touch::Phase::Moved;
    two.position.x = 725;
    CameraController::ScaleByTouch(one, two);
    EXPECT_NEAR(Size(), 256, 0.01);
    two.position.x = 600;
    CameraController::ScaleByTouch(one, two);
    // The second call starts from a distance of zero, which must not become a divisor.
    CameraController::ScaleByTouch(one, two);
    EXPECT_NEAR(Size(), 256, 0.01) << "two fingers on one point break the view";
}

TEST_F(IslandCamera, LockIsForThePlayerOnly)
{
    LockWatcher watcher;
    EventManager::Camera::CameraLocked.Subscribe(&watcher, &LockWatcher::Hear);
    CameraController::SetCameraLock(true);
    CameraController::WorldMove({100, 100}, true);
    CameraController::WorldSlide({100, 100});
    Loop::Frame(0.02);
    EXPECT_EQ(Place(), Vector2(1000, 900));
    CameraController::SetTarget({1010, 900, 0});
    Frames([] { return !CameraController::TargetActive(); });
    EXPECT_NEAR(Place().x, 1010, 0.01);
    EXPECT_EQ(watcher.heard, "+");
    CameraController::SetCameraLock(false);
    CameraController::SetTarget({1000, 900, 0});
    CameraController::WorldMove({1, 0}, true);
    // No frame has run since the unlocking, so the second pair comes from the calls themselves and
    // not from an arrival.
    EXPECT_EQ(watcher.heard, "+-+-");
}

TEST_F(IslandCamera, LooksInlandFromTheBeach)
{
    EXPECT_EQ(CameraController::ViewOf({700, 900, 0}).y, 900);
    EXPECT_EQ(CameraController::ViewOf({700, 350, 0}).y, 480);
    EXPECT_EQ(CameraController::ViewOf({700, 200, 0}).y, 360) << "a swimmer is out of view";
}

TEST_F(IslandCamera, ShakesEndWhereTheyBegan)
{
    const auto offset = [] { return CameraController::MainCamera()->Object().LocalPosition(); };
    CameraController::CameraShakeTimed(10, 2, 1);
    Loop::Frame(1.0 / 30);
    Loop::Frame(1.0 / 30);
    EXPECT_NE(offset(), Vector3());
    // Two frames run before the counting, as an offset still at zero would end it at once; they
    // are added here.
    const int frames = 2 + Frames([&] { return offset() == Vector3(); });
    EXPECT_NEAR(frames, 60, 3);
    CameraController::CameraShakeRolloff(10, 0.9f);
    Loop::Frame(1.0 / 30);
    Loop::Frame(1.0 / 30);
    // Strokes begin every other frame; the 29th is too small to see.
    EXPECT_EQ(2 + Frames([&] { return offset() == Vector3(); }), 57);
}

// Without the fixture no rig is built, so the static calls have to manage without a controller.
TEST(CameraWithoutAnIsland, AnswersNeutrally)
{
    CameraController::SetTarget({1, 2, 3}, 1);
    CameraController::WorldMove({1, 1}, true);
    CameraController::CameraShake(3);
    EXPECT_FALSE(CameraController::TargetActive());
    EXPECT_EQ(CameraController::GetZoom(), 1);
    EXPECT_EQ(CameraController::MainCamera(), nullptr);
}
