#pragma once
#include "engine/math/Vector.h"

#include <span>
#include <string>
#include <vector>

// Fingers, wheel and keys of this frame. The mouse is finger 0. The window or the driver pushes
// what happened; positions are screen pixels with the origin at the bottom left.
struct Touch
{
    enum class Phase
    {
        Began,
        Moved,
        Stationary,
        Ended,
        Cancelled
    };
    int finger = 0;
    Phase phase = Phase::Began;
    Vector2 position;
    // Movement since the last frame. The frame that lifts the finger carries the movement of the frame
    // before when there was no new one, so that a flick glides.
    Vector2 delta;
};

enum class Key
{
    Back, // Escape
    Enter,
    Space,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Tab,
    Shift,
    Control,
    A,
    C,
    P,
    Q,
    V,
    X,
    Z,
    Count
};

class Input
{
public:
    static std::span<const Touch> Touches() { return s_touches; }
    static Vector2 PointerPosition() { return s_pointer; }
    // A finger covers what lies under it, a mouse doesn't.
    static bool IsTouchScreen() { return s_isTouchScreen; }
    static float Wheel() { return s_wheel; } // notches, up is positive
    static bool IsDown(Key key);
    static bool WentDown(Key key);
    static bool AnyWentDown(); // or wrote something
    static const std::string& TypedText() { return s_typed; }

    // Who has used a key or the wheel keeps it from those who ask later in the frame.
    static void Swallow(Key key);
    static void SwallowWheel() { s_wheel = 0; }

    static void SetTouchScreen(bool used) { s_isTouchScreen = used; }
    static void PushPointer(Vector2 position);
    static void PushPress(int finger, Vector2 position);
    static void PushMove(int finger, Vector2 position);
    static void PushRelease(int finger, Vector2 position);
    static void PushWheel(float notches);
    static void PushKey(Key key, bool down);
    static void PushText(const std::string& text);

    // Turns what was pushed since the last frame into this frame's state. The frame loop calls it
    // first; nobody else does.
    static void BeginFrame();
    static void Reset();

private:
    static inline std::vector<Touch> s_touches;
    static inline Vector2 s_pointer;
    static inline bool s_isTouchScreen = false;
    static inline float s_wheel = 0;
    static inline std::string s_typed;
};
