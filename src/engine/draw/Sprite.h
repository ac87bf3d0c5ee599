#pragma once
#include "engine/math/Rect.h"

#include <memory>
#include <string>
#include <string_view>

class Texture;
struct Picture;

// A picture, or a part of one, with its size in world units.
class Sprite
{
public:
    std::string name;
    Vector2 size;
    Rect uv{0, 0, 1, 1}; // of the texture, y up
    Vector2 pivot{0.5f, 0.5f};
    // Widths of the borders that keep their size when the sprite is drawn sliced.
    struct Border
    {
        float left = 0, bottom = 0, right = 0, top = 0;
    } border;
    std::shared_ptr<Texture> texture;
    std::string file; // none: it was made by the program

    // At a part of the picture, (0, 0) being its lower left corner; nothing beyond its edges. Read from the
    // file when first asked, so that it is the same with and without a window.
    float Opacity(Vector2 part) const;

    // By name, without regard to case, wherever the picture lies in the art folders. A missing one
    // is told once in the log and answered by none. The picture itself is made when it is first drawn.
    //
    // Any art folder may hold a table "sprites.json" with what a picture doesn't say itself:
    //     {"panel": {"border": [left, bottom, right, top], "pivot": [x, y], "density": 1}}
    // Density: pixels made for each unit of an SVG picture, else `Sprite::density`.
    static std::shared_ptr<const Sprite> Find(std::string_view name);
    static bool Exists(std::string_view name);
    // Those that nobody holds are forgotten; done after each scene load.
    static void ReleaseUnused();
    // Art was added or changed: names are looked up anew.
    static void ForgetAll();

    static inline float density = 2;

private:
    mutable std::shared_ptr<const Picture> m_small;
};

using SpriteRef = std::shared_ptr<const Sprite>;
