/*
 * Checks how the scene view tells a tap from carrying an object and from moving the camera.
 * Touches go straight into the input controller, a Carried object writes down the calls that reach
 * it, and the camera's position shows whether the view moved.
 */
#include "devtools/toolkit/ScopixCameraController.h"
#include "devtools/toolkit/ScopixInputController.h"
#include "engine/core/Loop.h"
#include "engine/draw/Camera.h"
#include "engine/input/BoxCollider.h"

namespace
{
// Answers CanDrag with ObjectIsDraggable only when comesAlong is set. Without that answer the drag
// goes to the camera.
class Carried final : public Component
{
public:
    std::string heard;
    bool comesAlong = false;

    void Tap() { heard += "Tap "; }
    void CanDrag(GameInputControl* handler)
    {
        heard += "CanDrag ";
        if (comesAlong)
            handler->ObjectIsDraggable();
    }
    void Drag() { heard += "Drag "; }
    void StopDrag() { heard += "StopDrag "; }
    static std::span<const Operation> Operations()
    {
        static constexpr Operation operations[] = {OPERATION(Carried, Tap), OPERATION(Carried, CanDrag), OPERATION(Carried, Drag), OPERATION(Carried, StopDrag)};
        return operations;
    }
};
}

TEST(SceneViewTouches, TapCarryOrPan)
{
    // A way of 40 is still a tap and 41 is a drag. The camera moves against the finger, hence -41,
    // and over open ground it glides another 36.56 after the release. The first text of a row
    // names the mistake a failure would mean.
    const struct
    {
        const char* fault;
        bool onObject, comesAlong;
        float way;
        const char* heard;
        float cameraWay;
    } rows[] = {
        {"a finger that trembles carries the object", true, true, 40, "Tap ", 0},
        {"who is carried moves the view", true, true, 41, "CanDrag Drag StopDrag ", 0},
        {"a drag that began on an object glides on", true, false, 41, "CanDrag ", -41},
        {"a drag over open ground stops at once", false, false, 41, "", -41 - 36.56f},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        SceneObject& eye = SceneObject::Create("Eye");
        eye.Add<Camera>();
        eye.Add<ScopixCameraController>();
        auto& input = eye.Add<ScopixInputController>();
        SceneObject& object = SceneObject::Create("Object");
        object.Add<BoxCollider>();
        Carried& carried = object.Add<Carried>();
        carried.comesAlong = row.comesAlong;

        // The object is touched at the centre of the screen, and 200 further along y the touch
        // misses it.
        const Vector2 from = Screen::Size() / 2 + Vector2{0, row.onObject ? 0.0f : 200.0f}, to = from + Vector2{row.way, 0};
        input.BeginTouch(from);
        input.MoveTouch(to, to - from);
        input.EndTouch(to, {10, 0});
        // Gives a glide 20 * 0.02 = 0.4 seconds to show itself before the position is read.
        for (int i = 0; i < 20; ++i)
            Loop::Frame(0.02);
        EXPECT_EQ(carried.heard, row.heard);
        EXPECT_NEAR(eye.Position().x, row.cameraWay, 0.01f);
        // Clears within the loop, so the next row doesn't meet this row's camera and object.
        Loop::Clear();
    }
}

TEST(SceneViewTouches, WhoIsHeldIsLetGoWhenTheViewLosesTheTouch)
{
    SceneObject& eye = SceneObject::Create("Eye");
    eye.Add<Camera>();
    eye.Add<ScopixCameraController>();
    auto& input = eye.Add<ScopixInputController>();
    SceneObject& object = SceneObject::Create("Object");
    object.Add<BoxCollider>();
    Carried& carried = object.Add<Carried>();
    carried.comesAlong = true;
    input.BeginTouch(Screen::Size() / 2);
    input.MoveTouch(Screen::Size() / 2 + Vector2{60, 0}, {60, 0});
    // The touch never ends by itself here. Switching off the view has to send StopDrag, or the
    // object would stay held.
    eye.SetActive(false);
    EXPECT_TRUE(carried.heard.ends_with("StopDrag ")) << carried.heard;
    Loop::Clear();
}
