/*
 * Keeps the triangles of an element and paints them. Mesh holds them in the element's own space
 * and rebuilds them after a change of look, rectangle or flag. Paint moves and tints a copy, so
 * neither a new position nor a new tint costs a rebuild.
 */
#include "engine/ui/Graphic.h"

std::span<const Field> Graphic::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Graphic, "colour", colour),
        FIELD(Graphic, "takesHits", takesHits),
    };
    return fields;
}

void GraphicMesh::Clear()
{
    texture.reset();
    vertices.clear();
    indices.clear();
}

void GraphicMesh::AddQuad(const Rect& place, const Rect& uv, const Colour& colour)
{
    // Indices have 16 bits; a mesh made of quads alone ends at 16383 of them, and further ones are
    // dropped.
    if (vertices.size() > UINT16_MAX - 4)
        return;
    const auto first = static_cast<uint16_t>(vertices.size());
    vertices.insert(vertices.end(), {{place.Min(), uv.Min(), colour}, {{place.Right(), place.y}, {uv.Right(), uv.y}, colour},
                                        {place.Max(), uv.Max(), colour}, {{place.x, place.Top()}, {uv.x, uv.Top()}, colour}});
    for (const int corner : {0, 1, 2, 0, 2, 3})
        indices.push_back(static_cast<uint16_t>(first + corner));
}

LayoutRect& Graphic::Rectangle() const
{
    LayoutRect* rectangle = LayoutRect::On(Object());
    return rectangle ? *rectangle : Object().Add<LayoutRect>();
}

const GraphicMesh& Graphic::Mesh(float pixelsPerUnit)
{
    const Rect rect = Rectangle().Local();
    // HasLookChanged stands first because it must run on each call: skipped, it would report the
    // same change again next time.
    if (!HasLookChanged(pixelsPerUnit) && !m_changed && rect == m_rect)
        return m_mesh;
    m_changed = false;
    m_rect = rect;
    m_mesh.Clear();
    BuildMesh(m_mesh, pixelsPerUnit);
    // Effects run in component order, each on the result of the one before.
    for (Component* component : Object().Components())
        if (auto* effect = dynamic_cast<IMeshEffect*>(component); effect && component->IsActiveAndEnabled() && !m_mesh.vertices.empty())
            effect->ModifyMesh(m_mesh);
    return m_mesh;
}

void Graphic::Paint(Painter& painter)
{
    if (tint.a <= 0)
        return;
    Transform2 toWorld = Object().ToWorld();
    // Includes the object's own scale: 100 pixels per unit at scale 2 ask for a mesh made for 200.
    const GraphicMesh& mesh = Mesh(painter.PixelsPerUnit() * Vector2{toWorld.yx, toWorld.yy}.Length());
    if (mesh.indices.empty())
        return;
    if (SnapsToPixels() && toWorld.xy == 0)
    {
        const auto snap = [&painter](float& place, float edge) {
            // Rounds the distance from the view's edge, where the pixels begin: 10.3 pixels become
            // 10.
            place = edge + std::round((place - edge) * painter.PixelsPerUnit()) / painter.PixelsPerUnit();
        };
        snap(toWorld.x, painter.Visible().x);
        snap(toWorld.y, painter.Visible().y);
    }
    // Static to reuse its memory between calls; the kept mesh stays unplaced.
    static std::vector<Vertex> placed;
    placed = mesh.vertices;
    for (Vertex& vertex : placed)
    {
        vertex.position = toWorld.Apply(vertex.position);
        vertex.colour = vertex.colour * tint;
    }
    if (material)
        painter.SetMaterial(material.get());
    painter.Triangles(mesh.texture, placed, mesh.indices);
    if (material)
        painter.SetMaterial(nullptr);
}
