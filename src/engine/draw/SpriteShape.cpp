/*
 * Builds rectangles cut from one sprite as a single list of triangles. The Add methods collect
 * pieces in the sprite's local units, and Paint moves them to their place, tints them, hands them
 * over in one call and empties the shape for its next use. All pieces between two paints must
 * therefore belong to the same sprite.
 */
#include "engine/draw/SpriteShape.h"

#include <array>

void SpriteShape::Add(const Rect& rect, const Rect& uv)
{
    // Indices have 16 bits, so a shape holds at most 16383 rectangles; further ones are left out.
    // Empty pieces are dropped here, which lets callers pass borders of zero width.
    if (rect.width <= 0 || rect.height <= 0 || m_vertices.size() > UINT16_MAX - 4)
        return;
    const auto first = static_cast<uint16_t>(m_vertices.size());
    m_vertices.insert(m_vertices.end(),
        {{rect.Min(), uv.Min(), {}}, {{rect.Right(), rect.y}, {uv.Right(), uv.y}, {}}, {rect.Max(), uv.Max(), {}}, {{rect.x, rect.Top()}, {uv.x, uv.Top()}, {}}});
    // Two triangles share the diagonal from the lower left to the upper right corner.
    for (const int corner : {0, 1, 2, 0, 2, 3})
        m_indices.push_back(static_cast<uint16_t>(first + corner));
}

void SpriteShape::AddSliced(const Sprite& sprite, const Rect& rect, bool withCentre)
{
    const Sprite::Border& border = sprite.border;
    // Borders too wide for the rect shrink together: 30 and 30 in a width of 40 become 20 each,
    // leaving no middle. The 0.001 avoids dividing by zero without borders.
    const float shrinkX = std::min(1.0f, rect.width / std::max(border.left + border.right, 0.001f));
    const float shrinkY = std::min(1.0f, rect.height / std::max(border.bottom + border.top, 0.001f));
    const std::array x{rect.x, rect.x + border.left * shrinkX, rect.Right() - border.right * shrinkX, rect.Right()};
    const std::array y{rect.y, rect.y + border.bottom * shrinkY, rect.Top() - border.top * shrinkY, rect.Top()};
    // Texture share per unit. It is applied to the full borders, so a shrunk border is squeezed,
    // not cut.
    const float partX = sprite.uv.width / sprite.size.x, partY = sprite.uv.height / sprite.size.y;
    const std::array u{sprite.uv.x, sprite.uv.x + border.left * partX, sprite.uv.Right() - border.right * partX, sprite.uv.Right()};
    const std::array v{sprite.uv.y, sprite.uv.y + border.bottom * partY, sprite.uv.Top() - border.top * partY, sprite.uv.Top()};
    for (size_t row = 0; row < 3; ++row)
        for (size_t column = 0; column < 3; ++column)
            if (withCentre || row != 1 || column != 1)
                Add(Rect::FromCorners({x[column], y[row]}, {x[column + 1], y[row + 1]}), Rect::FromCorners({u[column], v[row]}, {u[column + 1], v[row + 1]}));
}

void SpriteShape::AddCut(const Sprite& sprite, const Rect& rect)
{
    const float part = sprite.uv.width / sprite.size.x;
    // For a sprite 100 wide with borders 20 and 30, a rect of 50 shows 0 to 0.2 and 0.7 to 1 of
    // it. At 40 the right piece ends at 0.9. A rect wider than both borders would read past the
    // sprite's edge.
    const float left = std::min(sprite.border.left, rect.width), right = rect.width - left;
    Add({rect.x, rect.y, left, rect.height}, {sprite.uv.x, sprite.uv.y, left * part, sprite.uv.height});
    Add({rect.x + left, rect.y, right, rect.height},
        {sprite.uv.Right() - sprite.border.right * part, sprite.uv.y, right * part, sprite.uv.height});
}

void SpriteShape::AddTiled(const Sprite& sprite, const Rect& rect)
{
    // A step of zero would keep the loops below from ending.
    if (sprite.size.x <= 0 || sprite.size.y <= 0)
        return;
    for (float y = 0; y < rect.height; y += sprite.size.y)
        for (float x = 0; x < rect.width; x += sprite.size.x)
        {
            // The last tiles are cut, not squeezed: a width of 250 with tiles of 100 ends in one
            // of 50 that shows half the picture.
            const Vector2 size{std::min(sprite.size.x, rect.width - x), std::min(sprite.size.y, rect.height - y)};
            Add({rect.x + x, rect.y + y, size.x, size.y},
                {sprite.uv.x, sprite.uv.y, sprite.uv.width * size.x / sprite.size.x, sprite.uv.height * size.y / sprite.size.y});
        }
}

void SpriteShape::Paint(Painter& painter, const Sprite& sprite, const Transform2& place, const Colour& tint)
{
    for (Vertex& vertex : m_vertices)
    {
        // Positions are overwritten, so the clearing below also keeps a second Paint from moving
        // them twice.
        vertex.position = place.Apply(vertex.position);
        vertex.colour = tint;
    }
    painter.Triangles(sprite.texture, m_vertices, m_indices);
    m_vertices.clear();
    m_indices.clear();
}
