#pragma once
#include "engine/draw/Painter.h"

#include <vector>

// Triangles of a sprite that fill a rectangle otherwise than stretched.
class SpriteShape
{
public:
    // The borders keep their width (a rectangle too small for them shrinks them), the rest stretches.
    void AddSliced(const Sprite& sprite, const Rect& rect, bool withCentre = true);
    // For one that is shorter than both its ends: they keep their width, and what does not fit is cut off.
    void AddCut(const Sprite& sprite, const Rect& rect);
    // Repeated in its own size from the lower left corner.
    void AddTiled(const Sprite& sprite, const Rect& rect);
    void Add(const Rect& rect, const Rect& uv);
    const std::vector<Vertex>& Vertices() const { return m_vertices; }
    const std::vector<uint16_t>& Indices() const { return m_indices; }

    void Paint(Painter& painter, const Sprite& sprite, const Transform2& place, const Colour& tint);

private:
    std::vector<Vertex> m_vertices;
    std::vector<uint16_t> m_indices;
};
