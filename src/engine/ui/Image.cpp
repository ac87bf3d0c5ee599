/*
 * Draws a sprite, or a plain coloured quad when no sprite is named. The name is the lasting
 * setting, and GetSprite looks the sprite up when the name differs from the last one looked for.
 * HasLookChanged calls GetSprite before a mesh is built, which is why the building methods can
 * read m_sprite directly. BuildMesh settles the rectangle and then builds by kind.
 */
#include "engine/ui/Image.h"

#include "engine/draw/SpriteShape.h"
#include "engine/ui/Layout.h"

#include <numbers>

REGISTER_COMPONENT(Image);

std::span<const Field> Image::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Graphic),
        FIELD(Image, "sprite", m_spriteName),
        FIELD(Image, "kind", kind),
        FIELD(Image, "fillMethod", fillMethod),
        FIELD(Image, "fillOrigin", fillOrigin),
        FIELD(Image, "fillAmount", fillAmount),
        FIELD(Image, "clockwise", clockwise),
        FIELD(Image, "keepsAspect", keepsAspect),
        FIELD(Image, "coversAll", coversAll),
        FIELD(Image, "borderScale", borderScale),
    };
    return fields;
}

// ---- Sprite

const SpriteRef& Image::GetSprite() const
{
    // A render target's picture has a name too, but no file behind it.
    if (m_foundName != m_spriteName)
    {
        // Kept even if nothing is found, so a missing sprite is looked for once and not at each
        // call.
        m_foundName = m_spriteName;
        m_sprite = m_spriteName.empty() ? nullptr : Sprite::Find(m_spriteName);
    }
    return m_sprite;
}

void Image::SetSprite(SpriteRef sprite)
{
    // The names are compared too, because m_sprite is out of date between a change of name and the
    // next GetSprite.
    if (sprite == m_sprite && m_foundName == m_spriteName)
        return;
    // Setting both names together keeps GetSprite from replacing the given sprite by a lookup.
    m_spriteName = m_foundName = sprite ? sprite->name : "";
    m_sprite = std::move(sprite);
    Layout::MarkChanged(Object());
}

void Image::SetSprite(std::string_view name)
{
    if (name == m_spriteName)
        return;
    // m_foundName now differs, so the next GetSprite does the lookup.
    m_spriteName = name;
    Layout::MarkChanged(Object());
}

void Image::ShowSprite(const SpriteRef& sprite)
{
    SetSprite(sprite);
    Object().SetActive(sprite != nullptr);
}

void Image::ShowSprite(std::string_view name)
{
    SetSprite(name);
    Object().SetActive(!name.empty());
}

void Image::SetNativeSize()
{
    if (GetSprite())
        Rectangle().SetSize(GetSprite()->size);
}

LayoutSizes Image::Sizes(LayoutRect::Axis axis)
{
    // Sliced and tiled pictures fit every size.
    const bool wantsSize = (kind == Kind::Simple || kind == Kind::Filled) && GetSprite();
    return {0, wantsSize ? Along(GetSprite()->size, axis) : 0, 0};
}

// ---- Triangles

bool Image::HasLookChanged(float)
{
    // Whatever shapes the mesh must be listed here, or its change would not be drawn.
    const Look look{colour, GetSprite().get(), kind, fillMethod, fillOrigin, fillAmount, borderScale, clockwise, keepsAspect, coversAll};
    return std::exchange(m_drawn, look) != look;
}

Rect Image::DrawnRect() const
{
    const Rect rect = Rectangle().Local();
    if (!(keepsAspect || coversAll) || !m_sprite || m_sprite->size.x <= 0 || m_sprite->size.y <= 0)
        return rect;
    // A 200 x 100 rectangle and a 50 x 50 sprite give 4 and 2: keepsAspect draws 100 x 100 inside,
    // coversAll 200 x 200 over the edges. With both set, coversAll wins.
    const auto [smaller, larger] = std::minmax({rect.width / m_sprite->size.x, rect.height / m_sprite->size.y});
    const float scale = coversAll ? larger : smaller;
    return Rect::FromCentre(rect.Centre(), m_sprite->size * scale);
}

void Image::BuildMesh(GraphicMesh& mesh, float)
{
    const Rect place = DrawnRect();
    if (!m_sprite)
    {
        // A picture that is missing leaves a gap, not a white box.
        if (m_spriteName.empty() && colour.a > 0)
            mesh.AddQuad(place, {0, 0, 1, 1}, colour);
        return;
    }
    mesh.texture = m_sprite->texture;
    switch (kind)
    {
    case Kind::Simple: mesh.AddQuad(place, m_sprite->uv, colour); break;
    case Kind::Filled: BuildFilled(mesh, place); break;
    case Kind::Sliced:
    case Kind::Meter:
    case Kind::Tiled: BuildShape(mesh, place); break;
    }
}

void Image::BuildShape(GraphicMesh& mesh, const Rect& place) const
{
    SpriteShape shape;
    const float scale = std::max(borderScale, 0.01f);
    // The shape is built smaller by the scale and enlarged afterwards, so only the borders change:
    // at scale 2 a width of 100 is built as 50, and a border of 8 in it ends up 16 wide.
    const Rect unscaled{place.x / scale, place.y / scale, place.width / scale, place.height / scale};
    if (kind == Kind::Tiled)
        shape.AddTiled(*m_sprite, unscaled);
    else if (kind == Kind::Meter && unscaled.width < m_sprite->border.left + m_sprite->border.right)
        shape.AddCut(*m_sprite, unscaled);
    else
        shape.AddSliced(*m_sprite, unscaled);
    mesh.vertices = shape.Vertices();
    mesh.indices = shape.Indices();
    for (Vertex& vertex : mesh.vertices)
    {
        vertex.position *= scale;
        vertex.colour = colour;
    }
}

void Image::BuildFilled(GraphicMesh& mesh, const Rect& place) const
{
    const float amount = std::clamp(fillAmount, 0.0f, 1.0f);
    if (amount == 0)
        return;
    if (fillMethod == Fill::Radial)
        return BuildRadial(mesh, place, amount);
    // The same cut goes to the place and to the uv, so the picture is uncovered rather than
    // squeezed. A quarter from the end turns start 0, length 100 into start 75, length 25.
    const auto cut = [&](Rect rect) {
        const bool wide = fillMethod == Fill::Horizontal;
        float& start = wide ? rect.x : rect.y;
        float& length = wide ? rect.width : rect.height;
        // Must come before the length shrinks, since it needs the full one.
        if (fillOrigin == Origin::End)
            start += length * (1 - amount);
        length *= amount;
        return rect;
    };
    mesh.AddQuad(cut(place), cut(m_sprite->uv), colour);
}

// Builds a fan of triangles around the centre. Points are given as parts of the rectangle, 0 to 1,
// and so serve both the place and the uv.
void Image::BuildRadial(GraphicMesh& mesh, const Rect& place, float amount) const
{
    const auto add = [&](Vector2 part) {
        mesh.vertices.push_back({place.Min() + part * place.Size(), m_sprite->uv.Min() + part * m_sprite->uv.Size(), colour});
    };
    // Where the ray at this part of a turn meets the edge; 0 is where the filling begins.
    const auto onEdge = [&](float turn) {
        const float angle = turn * 2 * std::numbers::pi_v<float>;
        Vector2 ray{std::sin(angle) * (clockwise ? 1.0f : -1.0f), std::cos(angle)};
        if (fillOrigin == Origin::End)
            ray = -ray;
        // Dividing by the larger part stretches the ray to the edge of the unit square: a
        // clockwise quarter turn gives the ray (1, 0) and the point (1, 0.5).
        return Vector2{0.5f, 0.5f} + ray / (2 * std::max(std::abs(ray.x), std::abs(ray.y)));
    };
    add({0.5f, 0.5f});
    add(onEdge(0));
    // The corners lie at these parts of a turn; without them the outline would cut straight
    // across. An amount of 0.5 passes the first two.
    for (const float corner : {0.125f, 0.375f, 0.625f, 0.875f})
        if (corner < amount)
            add(onEdge(corner));
    add(onEdge(amount));
    // Vertex 0 is the centre, which holds because Mesh clears the mesh first. An amount of 0.5 has
    // five vertices and three triangles.
    for (size_t i = 2; i < mesh.vertices.size(); ++i)
        mesh.indices.insert(mesh.indices.end(), {0, static_cast<uint16_t>(i - 1), static_cast<uint16_t>(i)});
}
