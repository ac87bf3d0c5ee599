#pragma once
#include "engine/draw/Renderer.h"

#include <vector>

// Triangles that code makes or changes, in the object's own space. In scene files a `size` alone
// gives a rectangle around the object: skies, seas and veils are drawn so by their material.
class MeshRenderer final : public Renderer
{
public:
    std::vector<Vertex> vertices;
    std::vector<uint16_t> indices; // three a triangle
    std::string sprite;            // its picture covers texture coordinates 0 to 1; none: plain colours
    Vector2 size;
    Colour colour;

    Rect WorldBounds() const override;
    static std::span<const Field> Fields();

private:
    void PaintShape(Painter& painter) override;

    SpriteRef m_shown;
    std::vector<Vertex> m_placed;
};
