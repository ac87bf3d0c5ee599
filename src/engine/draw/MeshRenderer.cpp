/*
 * Paints a mesh, or a plain rectangle while there are no vertices, and reports the box around it.
 * Both start from the object's transform at the time of the call, so a changed vertex, size or
 * place shows at the next paint.
 */
#include "engine/draw/MeshRenderer.h"

REGISTER_COMPONENT(MeshRenderer);

std::span<const Field> MeshRenderer::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Renderer),
        FIELD(MeshRenderer, "sprite", sprite),
        FIELD(MeshRenderer, "size", size),
        FIELD(MeshRenderer, "colour", colour),
    };
    return fields;
}

Rect MeshRenderer::WorldBounds() const
{
    if (vertices.empty())
        return Object().ToWorld().Bounds(Rect::FromCentre({}, size));
    Vector2 low = vertices[0].position, high = low;
    for (const Vertex& vertex : vertices)
    {
        low = {std::min(low.x, vertex.position.x), std::min(low.y, vertex.position.y)};
        high = {std::max(high.x, vertex.position.x), std::max(high.y, vertex.position.y)};
    }
    return Object().ToWorld().Bounds(Rect::FromCorners(low, high));
}

void MeshRenderer::PaintShape(Painter& painter)
{
    static constexpr uint16_t corners[] = {0, 1, 2, 0, 2, 3};
    const bool isRectangle = vertices.empty();
    if (isRectangle)
    {
        // Goes round from one corner: a size of 4 by 2 gives (-2, -1), (2, -1), (2, 1) and (-2,
        // 1), split into two triangles along the line from 0 to 2.
        const Vector2 half = size / 2;
        m_placed = {{-half, {0, 0}, {}}, {{half.x, -half.y}, {1, 0}, {}}, {half, {1, 1}, {}}, {{-half.x, half.y}, {0, 1}, {}}};
    }
    else
        m_placed = vertices;
    const Transform2& place = Object().ToWorld();
    for (Vertex& vertex : m_placed)
    {
        // Only the copy is changed; otherwise each paint would move and tint the mesh once more.
        vertex.position = place.Apply(vertex.position);
        vertex.colour = vertex.colour * colour;
    }
    // Searches only when the name no longer fits what is shown. While a name finds nothing, each
    // paint asks again.
    if (sprite.empty() != !m_shown || (m_shown && m_shown->name != sprite))
        m_shown = sprite.empty() ? nullptr : Sprite::Find(sprite);
    painter.Triangles(m_shown ? m_shown->texture : nullptr, m_placed, isRectangle ? std::span(corners) : std::span<const uint16_t>(indices));
}
