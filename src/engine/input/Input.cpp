#include "engine/input/Input.h"

#include <algorithm>
#include <array>
#include <deque>
#include <optional>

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
    Key key = Key::Count;
    bool down = false;
    std::string text; // or what was written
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

bool IsLetter(Key key) { return key == Key::Space || key >= Key::A; }

// Whether the stroke does something by itself. Letters write, unless Control is down; Control and Shift only change what
// others do.
bool Acts(Key key)
{
    return key != Key::Control && key != Key::Shift && (!IsLetter(key) || StateOf(Key::Control).down);
}

// Answers what was written in this frame.
std::string ApplyKeys()
{
    for (KeyState& key : s_keys)
        key.wentDown = false;
    std::string typed;
    std::optional<Key> struck; // what acts in this frame: one key, however often it repeats
    std::deque<KeyEvent>& events = s_pushed.keys;
    std::vector<KeyEvent> letGo;
    for (; !events.empty(); events.pop_front())
    {
        const KeyEvent& event = events.front();
        const bool isStroke = event.down && Acts(event.key);
        // What follows waits for the next frame. Otherwise Control would be up before the letter that was struck with
        // it counts, and of two shortcuts, or of a shortcut and a text, only one would be heard.
        if (struck && !(isStroke && event.key == *struck))
            break;
        if (!event.text.empty())
        {
            typed += event.text;
            continue;
        }
        KeyState& key = StateOf(event.key);
        // A stroke that is over within one frame is still down in that frame. After a letter others may follow at once:
        // whoever writes faster than a slow machine draws would wait longer and longer.
        const bool isOverAtOnce = !event.down && key.wentDown;
        if (isOverAtOnce && IsLetter(event.key))
        {
            letGo.push_back(event);
            continue;
        }
        if ((isStroke && !typed.empty()) || isOverAtOnce)
            break;
        if (isStroke)
            struck = event.key;
        key.wentDown = event.down;
        key.down = event.down;
    }
    events.insert(events.begin(), letGo.begin(), letGo.end());
    return typed;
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
    s_pushed.keys.push_back({.text = text});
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

    s_typed = ApplyKeys();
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
