#include "engine/app/WindowEvents.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Graphics.h"
#include "engine/input/Input.h"

#include <SDL.h>

#include <algorithm>
#include <optional>

namespace
{
struct KeyRow
{
    SDL_Keycode code;
    Key key;
};
constexpr KeyRow keys[] = {
    {SDLK_ESCAPE, Key::Back},
    {SDLK_AC_BACK, Key::Back},
    {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter},
    {SDLK_SPACE, Key::Space},
    {SDLK_BACKSPACE, Key::Backspace},
    {SDLK_DELETE, Key::Delete},
    {SDLK_LEFT, Key::Left},
    {SDLK_RIGHT, Key::Right},
    {SDLK_UP, Key::Up},
    {SDLK_DOWN, Key::Down},
    {SDLK_HOME, Key::Home},
    {SDLK_END, Key::End},
    {SDLK_TAB, Key::Tab},
    {SDLK_LSHIFT, Key::Shift},
    {SDLK_RSHIFT, Key::Shift},
    {SDLK_LCTRL, Key::Control},
    {SDLK_RCTRL, Key::Control},
    {SDLK_a, Key::A},
    {SDLK_c, Key::C},
    {SDLK_p, Key::P},
    {SDLK_q, Key::Q},
    {SDLK_v, Key::V},
    {SDLK_x, Key::X},
    {SDLK_z, Key::Z},
};

// The window counts in points from the top left, the game in pixels from the bottom left.
Vector2 FromWindow(int x, int y)
{
    int width = 1, height = 1;
    SDL_GetWindowSize(Graphics::Window(), &width, &height);
    return {(static_cast<float>(x) + 0.5f) * Screen::Size().x / static_cast<float>(width),
        Screen::Size().y - (static_cast<float>(y) + 0.5f) * Screen::Size().y / static_cast<float>(height)};
}

// Where the mouse was last seen with its button held down.
std::optional<Vector2> s_mouseHolds;
// SDL was not told that the button was let go, and keeps the next press to itself.
bool s_missesPress = false;
// Frames since the desktop first said that it was.
int s_framesLetGo = 0;

void PressMouse(Vector2 position)
{
    Input::SetTouchScreen(false);
    Input::PushPress(0, position);
    s_mouseHolds = position;
    s_missesPress = false;
    s_framesLetGo = 0;
}

void ReleaseMouse(Vector2 position)
{
    Input::PushRelease(0, position);
    s_mouseHolds.reset();
}

void TakeMouse(const SDL_MouseMotionEvent& event)
{
    // A touch screen tells each finger twice: as itself and as a mouse.
    if (event.which == SDL_TOUCH_MOUSEID)
        return;
    const Vector2 position = FromWindow(event.x, event.y);
    if (s_mouseHolds)
        s_mouseHolds = position;
    Input::PushMove(0, position);
}

void TakeMouseButton(const SDL_MouseButtonEvent& event)
{
    if (event.button != SDL_BUTTON_LEFT || event.which == SDL_TOUCH_MOUSEID)
        return;
    const Vector2 position = FromWindow(event.x, event.y);
    if (event.type == SDL_MOUSEBUTTONDOWN || s_missesPress)
        PressMouse(position);
    if (event.type == SDL_MOUSEBUTTONUP)
        ReleaseMouse(position);
}

// The window is not told when the button is let go over another one, or while it is minimised.
void CompareMouse()
{
    if (!s_mouseHolds && !s_missesPress)
        return;
    const bool isHeld = SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK;
    if (isHeld && s_missesPress && SDL_GetMouseFocus() == Graphics::Window())
    {
        int x = 0, y = 0;
        SDL_GetMouseState(&x, &y);
        PressMouse(FromWindow(x, y));
    }
    // What the desktop knows may be newer than the queue was: then the next one tells it.
    s_framesLetGo = isHeld ? 0 : s_framesLetGo + 1;
    if (s_framesLetGo > 1 && s_mouseHolds)
    {
        ReleaseMouse(*s_mouseHolds);
        s_missesPress = true;
    }
}

// Fingers on a touch screen have long numbers; the game counts them from 0.
int FingerNumber(SDL_FingerID id, bool lifts)
{
    static std::vector<std::optional<SDL_FingerID>> down;
    auto place = std::find(down.begin(), down.end(), id);
    if (place == down.end())
        place = std::find(down.begin(), down.end(), std::nullopt);
    if (place == down.end())
        place = down.insert(down.end(), id);
    *place = lifts ? std::nullopt : std::optional(id);
    return static_cast<int>(place - down.begin());
}

void TakeFinger(const SDL_TouchFingerEvent& event)
{
    const Vector2 position{event.x * Screen::Size().x, (1 - event.y) * Screen::Size().y};
    const int finger = FingerNumber(event.fingerId, event.type == SDL_FINGERUP);
    Input::SetTouchScreen(true);
    if (event.type == SDL_FINGERDOWN)
        Input::PushPress(finger, position);
    else if (event.type == SDL_FINGERUP)
        Input::PushRelease(finger, position);
    else
        Input::PushMove(finger, position);
}

// What the key types. A keyboard with other letters than Latin ones has its shortcuts where those would be.
SDL_Keycode LetterOf(const SDL_Keysym& key)
{
    const bool isOtherScript = key.sym > 0x7f && !(key.sym & SDLK_SCANCODE_MASK);
    return isOtherScript && key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z ? SDLK_a + (key.scancode - SDL_SCANCODE_A) : key.sym;
}

void TakeKey(const SDL_KeyboardEvent& event)
{
    if (event.keysym.sym == SDLK_F11 && event.type == SDL_KEYDOWN && !event.repeat)
    {
        const bool full = SDL_GetWindowFlags(Graphics::Window()) & SDL_WINDOW_FULLSCREEN_DESKTOP;
        SDL_SetWindowFullscreen(Graphics::Window(), full ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
        return;
    }
    for (const KeyRow& row : keys)
        // Held down, the keys that edit text repeat; to answer or to go back once is enough.
        if (row.code == LetterOf(event.keysym) && !(event.repeat && (row.key == Key::Back || row.key == Key::Enter || row.key == Key::Space)))
            Input::PushKey(row.key, event.type == SDL_KEYDOWN);
}
}

void WindowEvents::Take()
{
    TakeQueued();
    CompareMouse();
}

void WindowEvents::TakeQueued()
{
    SDL_Event event;
    while (SDL_PollEvent(&event))
        switch (event.type)
        {
        case SDL_QUIT: s_wantsToClose = true; break;
        case SDL_MOUSEMOTION: TakeMouse(event.motion); break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: TakeMouseButton(event.button); break;
        case SDL_MOUSEWHEEL: Input::PushWheel(event.wheel.preciseY); break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: TakeFinger(event.tfinger); break;
        case SDL_KEYDOWN:
        case SDL_KEYUP: TakeKey(event.key); break;
        case SDL_TEXTINPUT: Input::PushText(event.text.text); break;
        case SDL_WINDOWEVENT:
            switch (event.window.event)
            {
            case SDL_WINDOWEVENT_SIZE_CHANGED: Graphics::SizeChanged(); break;
            case SDL_WINDOWEVENT_EXPOSED: Graphics::ShowAgain(); break;
            case SDL_WINDOWEVENT_MINIMIZED:
            case SDL_WINDOWEVENT_HIDDEN: s_hidden = true; break;
            case SDL_WINDOWEVENT_RESTORED:
            case SDL_WINDOWEVENT_MAXIMIZED:
            case SDL_WINDOWEVENT_SHOWN: s_hidden = false; break;
            default: break;
            }
            break;
        default: break;
        }
}

void WindowEvents::WaitFor(double seconds)
{
    SDL_WaitEventTimeout(nullptr, std::max(1, static_cast<int>(seconds * 1000)));
}
