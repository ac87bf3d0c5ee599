#include "engine/input/Input.h"

#include <algorithm>
#include <array>
#include <deque>

namespace
{
struct TouchEvent
{
    enum class Kind
    {
        Press,
        Move,
        Release
    } kind;
    int finger;
    Vector2 position;
};

struct KeyEvent
{
    Key key;
    bool down;
};

struct KeyState
{
    bool down = false;
    bool wentDown = false;
};

struct Pushed
{
    std::deque<TouchEvent> touches;
    std::deque<KeyEvent> keys;
    std::string text;
    float wheel = 0;
    Vector2 pointer;
};

Pushed s_pushed;
std::array<KeyState, static_cast<size_t>(Key::Count)> s_keys;

KeyState& StateOf(Key key)
{
    return s_keys[static_cast<size_t>(key)];
}

Touch* Find(std::vector<Touch>& touches, int finger)
{
    const auto found = std::find_if(touches.begin(), touches.end(), [finger](const Touch& t) { return t.finger == finger; });
    return found == touches.end() ? nullptr : &*found;
}

// Answers whether the event belongs to this frame. Beginning and end each take a frame of their
// own, so a click that is over within one frame is still seen as both.
bool Apply(std::vector<Touch>& touches, const TouchEvent& event)
{
    Touch* touch = Find(touches, event.finger);
    if (event.kind == TouchEvent::Kind::Press)
    {
        if (touch)
        {
            // Its release went elsewhere: another window had the pointer then. Nothing would be felt any more.
            if (touch->phase != Touch::Phase::Began)
                touch->phase = Touch::Phase::Ended;
            return false;
        }
        touches.push_back({event.finger, Touch::Phase::Began, event.position, {}});
        return true;
    }
    if (!touch)
        return true; // moves and releases of a finger that isn't down mean nothing
    if (touch->phase == Touch::Phase::Began || touch->phase == Touch::Phase::Ended)
        return false;
    const Vector2 step = event.position - touch->position;
    if (touch->phase == Touch::Phase::Stationary && step != Vector2{})
    {
        touch->phase = Touch::Phase::Moved;
        touch->delta = {}; // until now it held the movement of the frame before
    }
    touch->delta = touch->delta + step;
    touch->position = event.position;
    if (event.kind == TouchEvent::Kind::Release)
        touch->phase = Touch::Phase::Ended;
    return true;
}

void ApplyKeys()
{
    for (KeyState& key : s_keys)
        key.wentDown = false;
    std::deque<KeyEvent> later;
    for (const KeyEvent& event : s_pushed.keys)
    {
        KeyState& key = StateOf(event.key);
        // A stroke that is over within one frame is still down in that frame, and what follows waits with its end:
        // Control may not go up before the letter that was struck with it.
        if (!later.empty() || (!event.down && key.wentDown))
            later.push_back(event);
        else
        {
            key.wentDown = event.down;
            key.down = event.down;
        }
    }
    s_pushed.keys = std::move(later);
}
}

bool Input::IsDown(Key key)
{
    return StateOf(key).down;
}

bool Input::WentDown(Key key)
{
    return StateOf(key).wentDown;
}

bool Input::AnyWentDown()
{
    return !s_typed.empty() || std::ranges::any_of(s_keys, &KeyState::wentDown);
}

void Input::Swallow(Key key)
{
    StateOf(key).wentDown = false;
}

void Input::PushPointer(Vector2 position)
{
    s_pushed.pointer = position;
}

void Input::PushPress(int finger, Vector2 position)
{
    s_pushed.touches.push_back({TouchEvent::Kind::Press, finger, position});
    PushPointer(position);
}

void Input::PushMove(int finger, Vector2 position)
{
    s_pushed.touches.push_back({TouchEvent::Kind::Move, finger, position});
    PushPointer(position);
}

void Input::PushRelease(int finger, Vector2 position)
{
    s_pushed.touches.push_back({TouchEvent::Kind::Release, finger, position});
    PushPointer(position);
}

void Input::PushWheel(float notches)
{
    s_pushed.wheel += notches;
}

void Input::PushKey(Key key, bool down)
{
    s_pushed.keys.push_back({key, down});
}

void Input::PushText(const std::string& text)
{
    s_pushed.text += text;
}

void Input::BeginFrame()
{
    std::erase_if(s_touches, [](const Touch& touch) { return touch.phase == Touch::Phase::Ended; });
    // The movement stays for now, in case that the finger lifts without a new one.
    for (Touch& touch : s_touches)
        touch.phase = Touch::Phase::Stationary;

    std::deque<TouchEvent> later;
    for (const TouchEvent& event : s_pushed.touches)
    {
        const bool held = std::any_of(later.begin(), later.end(), [&](const TouchEvent& e) { return e.finger == event.finger; });
        if (held || !Apply(s_touches, event))
            later.push_back(event);
    }
    s_pushed.touches = std::move(later);
    for (Touch& touch : s_touches)
        if (touch.phase == Touch::Phase::Stationary)
            touch.delta = {};

    ApplyKeys();
    s_typed = std::exchange(s_pushed.text, {});
    s_wheel = std::exchange(s_pushed.wheel, 0.0f);
    s_pointer = s_pushed.pointer;
}

void Input::Reset()
{
    s_touches.clear();
    s_typed.clear();
    s_wheel = 0;
    s_pointer = {};
    s_isTouchScreen = false;
    s_pushed = {};
    s_keys = {};
}
