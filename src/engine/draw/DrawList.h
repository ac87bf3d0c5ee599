#pragma once
#include "engine/draw/Shaders.h"
#include "engine/draw/Texture.h"
#include "engine/math/Rect.h"

#include <algorithm>
#include <cstdint>
#include <vector>

// What one camera sees, ready for the graphics card: triangles in few batches.
struct DrawList
{
    struct Corner
    {
        Vector2 position; // world units
        Vector2 uv;       // on the page
        float layer;      // page
        uint32_t tint;    // multiplied by opacity
    };
    // Triangles with the same state are drawn at once.
    struct State
    {
        uint32_t ownTexture = 0; // 0: the shared pages
        const Shader* shader = &Shader::Default();
        Shader::Values numbers{};
        Rect area; // for shaders that read it
        Rect clip; // pixels of the view
        bool isClipped = false;
        int masks = 0; // how many masks hold
        enum class Marking : uint8_t
        {
            None,
            Shapes, // draw into the next mask instead of the picture
            Undo    // forget the mask above `masks` in their area
        } marking = Marking::None;

        bool operator==(const State&) const = default;
    };
    struct Batch
    {
        State state;
        uint32_t first = 0; // index
        uint32_t count = 0;
    };

    // One call of the painter: what is compared from frame to frame.
    struct Shape
    {
        uint32_t batch;
        uint32_t first, count; // indices
        const Texture* texture;
        bool isPlain; // its picture tells where it is clear and where it hides what lies behind it
        Rect area;    // of the picture on its page
    };

    std::vector<Corner> corners;
    std::vector<uint32_t> indices;
    std::vector<Batch> batches;
    std::vector<Shape> shapes;

    // Of the two triangles that begin there.
    bool HasOneTint(uint32_t first) const
    {
        return std::all_of(&indices[first], &indices[first] + 6, [&](uint32_t index) { return corners[index].tint == corners[indices[first]].tint; });
    }
    void Clear()
    {
        corners.clear();
        indices.clear();
        batches.clear();
        shapes.clear();
    }
};
