#pragma once
#include "engine/draw/Picture.h"

#include <string>

struct SDL_Window;

// The window and the graphics card. Without either the game runs the same, unseen.
class Graphics
{
public:
    enum class Mode
    {
        None,      // nothing is drawn
        Offscreen, // no display needed; draws only when a picture is taken
        Window
    };

    // False, with one sentence in the log, when there is no display or no OpenGL ES 3.
    // A second call keeps what is open and takes the new size.
    static bool Open(Mode mode, Vector2 size, const std::string& title);
    // Textures are loaded anew when a later Open draws them.
    static void Close();
    static Mode GetMode() { return s_mode; }
    static SDL_Window* Window() { return s_window; }
    // After the window changed its size: asks it and tells Screen.
    static void SizeChanged();

    // Every camera, in its order. The frame loop calls it in a window; see Loop::Draw.
    static void Draw();
    // False while pictures of the last frame were still being made: a screen that covers the start of
    // a scene may stay a moment longer.
    static bool ShowsAll();
    // Shows what was drawn, if it has changed; may wait for the display's next picture.
    static void Present();
    // After the window has lost what it showed: the next frame is drawn whole.
    static void ShowAgain();
    // Draws the present state and answers it; empty without a graphics card.
    static Picture TakePicture();

private:
    static inline Mode s_mode = Mode::None;
    static inline SDL_Window* s_window = nullptr;
};
