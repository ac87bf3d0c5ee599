#pragma once
#include "engine/math/Rect.h"

#include <cstdint>
#include <memory>

class Font;
class Texture;

// The letters that were drawn so far, in one texture.
class GlyphAtlas
{
public:
    struct Glyph
    {
        Rect uv;
        Vector2 offset; // from the pen to the lower left corner, in pixels
        Vector2 size;   // in pixels; zero for blanks
    };
    static const Glyph& Find(const Font& font, uint32_t glyph, float pixels, int shift);
    static const std::shared_ptr<Texture>& Page();
    // Grows when the texture was full and began anew: what was built before shows wrong letters.
    static uint32_t Version();
};
