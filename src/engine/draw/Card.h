#pragma once
#include "engine/draw/DrawList.h"

class RenderTarget;

// Hands draw lists to the graphics card.
class Card
{
public:
    // False, with a sentence in the log, when the shaders can't be made.
    static bool Open();
    static void Close();

    struct View
    {
        RenderTarget* target = nullptr; // none: the screen
        Rect pixels;                    // part of it
        Rect world;                     // what fills that part
    };
    // Fills the view, and forgets all masks in it.
    static void Clear(const View& view, const Colour& colour);
    static void Draw(const DrawList& list, const View& view);
    // The same part of another target, of the same size.
    static void Copy(RenderTarget& from, const Rect& pixels, RenderTarget& to);
    // Whether a material has ever marked the stencil.
    static bool HasMarks();
};
