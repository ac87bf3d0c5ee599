#include "engine/draw/Graphics.h"

#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/draw/BatchPainter.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Card.h"
#include "engine/draw/PictureCache.h"
#include "engine/draw/ScreenPicture.h"
#include "engine/draw/SpriteLibrary.h"
#include "engine/draw/TexturePages.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include <cstring>

namespace
{
SDL_GLContext s_context = nullptr;
ScreenPicture s_screen;
bool s_isKept = false; // what was shown last is still there to draw upon
bool s_isNew = false;  // something was drawn that is not shown yet

bool Fail(const char* what)
{
    Log::Error("{}: {}", what, SDL_GetError());
    Graphics::Close();
    return false;
}

// Without a display SDL goes on with a driver that shows nothing, though nobody has asked for one.
bool HasDisplay()
{
    const char* asked = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return (asked && *asked) || (driver != "offscreen" && driver != "dummy");
}

void DrawIntoTarget(Camera& camera)
{
    static DrawList list;
    const Card::View view{camera.target.get(), camera.PixelRect(), camera.WorldRect()};
    if (camera.clears)
        Card::Clear(view, camera.background);
    BatchPainter::Paint(camera.mask, view.world, view.pixels.Size(), list);
    Card::Draw(list, view);
}

// A real card may show another picture each time and forget the last one. Without a display nothing is
// swapped, and the software one under X copies its only picture to the window.
bool ScreenIsKept()
{
    const char* driver = SDL_GetCurrentVideoDriver();
    const auto* renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return Graphics::GetMode() == Graphics::Mode::Offscreen
        || (driver && renderer && std::string_view(driver) == "x11" && std::string_view(renderer).starts_with("llvmpipe"));
}

void DrawInWindow()
{
    if (Graphics::GetMode() != Graphics::Mode::Window || SDL_GetWindowFlags(Graphics::Window()) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED))
        return;
    // A scene that has just begun rather fills up than stands still.
    TexturePages::patience = 0.05;
    Graphics::Draw();
    TexturePages::patience = 1e9;
}

// A window larger than the display would hide its own edges; panels and the title bar take their part.
Vector2 FittingOnDisplay(Vector2 size)
{
    constexpr int titleBar = 40;
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) != 0 || room.w <= 0 || room.h <= titleBar)
        return size;
    return {std::min(size.x, static_cast<float>(room.w)), std::min(size.y, static_cast<float>(room.h - titleBar))};
}

// Pictures are made finely enough for the window. One that has shrunk keeps them, in case that it grows again.
void FitDensity()
{
    const float height = Screen::Size().y;
    const float density = height < 800 ? 1.5f : std::clamp(std::round(height / 540), 2.0f, 4.0f);
    static float finest = 0;
    finest = std::max(finest, density);
    SpriteLibrary::SetDensity(finest);
}
}

bool Graphics::Open(Mode mode, Vector2 size, const std::string& title)
{
    Screen::SetSize(size);
    if (mode == Mode::None)
        return true;
    const int width = static_cast<int>(size.x), height = static_cast<int>(size.y);
    int openWidth = 0, openHeight = 0;
    if (s_window)
        SDL_GetWindowSize(s_window, &openWidth, &openHeight);
    // A surface without a display keeps its first size.
    if (s_mode == Mode::Offscreen && (width != openWidth || height != openHeight))
        Close();
    if (s_window)
    {
        SDL_SetWindowSize(s_window, width, height);
        SizeChanged();
        return true;
    }
    if (mode == Mode::Offscreen)
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    // The desktop keeps its habits: the screen rests when nobody touches anything, and effects stay on.
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    // Where there is no graphics card: with a thread for each core, waking them costs more than they win.
    setenv("LP_NUM_THREADS", "1", 0);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        return Fail("There is no display to open a window on");
    if (mode == Mode::Window && !HasDisplay())
    {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        SDL_SetError("please start the game from a desktop session");
        return Fail("There is no display to open a window on");
    }
    // The driver stays loaded after Close: some don't bear being loaded twice.
    static const bool loaded [[maybe_unused]] = SDL_GL_LoadLibrary(nullptr) == 0;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    SDL_GL_SetAttribute(SDL_GL_ALPHA_SIZE, 8);
    const Vector2 opening = mode == Mode::Window ? FittingOnDisplay(size) : size;
    s_window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(opening.x), static_cast<int>(opening.y),
        SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!s_window)
        return Fail("The window can't be opened");
    s_context = SDL_GL_CreateContext(s_window);
    if (!s_context)
        return Fail("This machine's graphics offer no OpenGL ES 3");
    SDL_GL_SetSwapInterval(mode == Mode::Window ? 1 : 0);
    s_mode = mode;
    if (mode == Mode::Window)
        PictureCache::Open(PictureCache::UsualFolder());
    TexturePages::Open();
    if (!Card::Open())
        return Fail("The graphics card refuses the shaders");
    s_isKept = ScreenIsKept();
    SizeChanged();

    static bool subscribed = false;
    if (!std::exchange(subscribed, true))
    {
        Loop::Draw.Subscribe(&DrawInWindow);
        Scenes::Loaded.Subscribe(+[](Scene&) { Sprite::ReleaseUnused(); });
    }
    return true;
}

void Graphics::Close()
{
    s_screen = {};
    Card::Close();
    TexturePages::Close();
    if (s_context)
        SDL_GL_DeleteContext(std::exchange(s_context, nullptr));
    if (s_window)
        SDL_DestroyWindow(std::exchange(s_window, nullptr));
    s_mode = Mode::None;
}

void Graphics::SizeChanged()
{
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(s_window, &width, &height);
    Screen::SetSize({static_cast<float>(width), static_cast<float>(height)});
    float dpi = 0;
    if (SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(s_window), &dpi, nullptr, nullptr) == 0 && dpi > 0)
        Screen::SetDpi(dpi);
    if (s_mode == Mode::Window)
        FitDensity();
}

void Graphics::Draw()
{
    if (s_mode == Mode::None)
        return;
    TexturePages::BeginFrame();
    const std::vector<Camera*> cameras = Camera::All();
    for (Camera* camera : cameras)
        if (camera->target)
            DrawIntoTarget(*camera);
    s_screen.Begin(Screen::Size());
    for (Camera* camera : cameras)
        if (!camera->target)
            s_screen.Add(*camera);
    s_isNew |= s_screen.Draw(s_isKept);
}

void Graphics::ShowAgain()
{
    s_screen.Forget();
}

bool Graphics::ShowsAll()
{
    return TexturePages::Missing() == 0;
}

void Graphics::Present()
{
    if (s_mode == Mode::Window && std::exchange(s_isNew, false))
        SDL_GL_SwapWindow(s_window);
}

Picture Graphics::TakePicture()
{
    if (s_mode == Mode::None)
        return {};
    if (!s_isKept)
        s_screen.Forget();
    Draw();
    // Where only something hidden has changed, drawing ends in a target.
    TexturePages::DrawInto(nullptr);
    Picture upsideDown(static_cast<int>(Screen::Size().x), static_cast<int>(Screen::Size().y));
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, upsideDown.width, upsideDown.height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.rgba.data());
    Picture picture(upsideDown.width, upsideDown.height);
    for (int y = 0; y < picture.height; ++y)
        std::memcpy(picture.At(0, y), upsideDown.At(0, picture.height - 1 - y), static_cast<size_t>(picture.width) * 4);
    for (size_t i = 3; i < picture.rgba.size(); i += 4)
        picture.rgba[i] = 255;
    return picture;
}
