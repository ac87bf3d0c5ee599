/*
 * Bends a label by moving the vertices of its mesh. CurveEffect and SkewEffect place each vertex
 * within the rectangle from Bounds and shift it on its own, while ArcEffect turns the four
 * vertices of a letter together. The setters only store values and call RedrawLabel; the bending
 * itself happens in ModifyMesh.
 */
#include "screen/TextBending.h"

REGISTER_COMPONENT(CurveEffect);
REGISTER_COMPONENT(SkewEffect);
REGISTER_COMPONENT(ArcEffect);

std::span<const Field> TextBend::Fields()
{
    static constexpr Field fields[] = {FIELD(TextBend, "mode", mode)};
    return fields;
}

std::span<const Field> CurveEffect::Key::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Key, "time", time), FIELD(Key, "value", value), FIELD(Key, "inTangent", inTangent), FIELD(Key, "outTangent", outTangent)};
    return fields;
}

std::span<const Field> CurveEffect::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(TextBend), FIELD(CurveEffect, "curve", m_curve), FIELD(CurveEffect, "strength", m_strength)};
    return fields;
}

std::span<const Field> SkewEffect::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(TextBend),
        FIELD(SkewEffect, "upperLeft", m_offsets.upperLeft),
        FIELD(SkewEffect, "upperRight", m_offsets.upperRight),
        FIELD(SkewEffect, "lowerLeft", m_offsets.lowerLeft),
        FIELD(SkewEffect, "lowerRight", m_offsets.lowerRight),
    };
    return fields;
}

Rect TextBend::Bounds(const GraphicMesh& mesh) const
{
    if (const Graphic* graphic = Object().Get<Graphic>(); graphic && mode == Mode::FullRect)
        return graphic->Rectangle().Local();
    // Reads the first vertex, so the mesh must not be empty; both callers check that. FullRect
    // also ends up here if there is no Graphic beside the effect.
    Vector2 low{mesh.vertices.front().position.x, mesh.vertices.front().position.y}, high = low;
    for (const Vertex& vertex : mesh.vertices)
    {
        low = {std::min(low.x, vertex.position.x), std::min(low.y, vertex.position.y)};
        high = {std::max(high.x, vertex.position.x), std::max(high.y, vertex.position.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void TextBend::RedrawLabel() const
{
    if (Graphic* graphic = Object().Get<Graphic>())
        graphic->SetVerticesChanged();
}

void CurveEffect::SetStrength(float strength)
{
    if (std::exchange(m_strength, strength) != strength)
        RedrawLabel();
}

void CurveEffect::SetCurve(std::vector<Key> curve)
{
    if (m_curve == curve)
        return;
    m_curve = std::move(curve);
    RedrawLabel();
}

float CurveEffect::HeightAt(float time) const
{
    if (m_curve.empty())
        return 0;
    // Finds the first key later than the time, so the keys must be in order of time; SetCurve does
    // not sort them. Before the first key and from the last one on, the height stays at that key's
    // value.
    const auto next = std::ranges::upper_bound(m_curve, time, {}, &Key::time);
    if (next == m_curve.begin() || next == m_curve.end())
        return (next == m_curve.begin() ? m_curve.front() : m_curve.back()).value;
    const Key& from = *std::prev(next);
    // The length cannot be 0, as next lies after the time and from does not. This is a cubic
    // Hermite curve: halfway along the default one both halves give 0.25, so the height is 0.5.
    const float length = next->time - from.time, t = (time - from.time) / length, left = 1 - t;
    return left * left * ((1 + 2 * t) * from.value + t * length * from.outTangent)
        + t * t * ((1 + 2 * left) * next->value - left * length * next->inTangent);
}

void CurveEffect::ModifyMesh(GraphicMesh& mesh)
{
    if (mesh.vertices.empty())
        return;
    // Taken once, before a vertex moves, so that all are measured against the unbent label.
    const Rect bounds = Bounds(mesh);
    for (Vertex& vertex : mesh.vertices)
    {
        // A label without width would divide by zero; it counts as lying at the left end.
        const float along = bounds.width > 0 ? (vertex.position.x - bounds.x) / bounds.width : 0;
        vertex.position.y += HeightAt(along) * m_strength;
    }
}

void SkewEffect::SetOffsets(const Corners& offsets)
{
    m_offsets = offsets;
    RedrawLabel();
}

void SkewEffect::ModifyMesh(GraphicMesh& mesh)
{
    if (mesh.vertices.empty())
        return;
    const Rect bounds = Bounds(mesh);
    for (Vertex& vertex : mesh.vertices)
    {
        const float u = bounds.width > 0 ? (vertex.position.x - bounds.x) / bounds.width : 0;
        const float v = bounds.height > 0 ? (vertex.position.y - bounds.y) / bounds.height : 0;
        // Blends the corners by nearness. At the middle of the upper edge (u 0.5, v 1), upper
        // offsets of 10 and 30 give 20, and the lower ones have no weight.
        const Vector2 move = (m_offsets.lowerLeft * (1 - u) + m_offsets.lowerRight * u) * (1 - v) + (m_offsets.upperLeft * (1 - u) + m_offsets.upperRight * u) * v;
        vertex.position.x += move.x;
        vertex.position.y += move.y;
    }
}

std::span<const Field> ArcEffect::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(TextBend), FIELD(ArcEffect, "radius", m_radius)};
    return fields;
}

void ArcEffect::ModifyMesh(GraphicMesh& mesh)
{
    const Graphic* graphic = Object().Get<Graphic>();
    if (!graphic || m_radius <= 0)
        return;
    // Measured from the rectangle, not through Bounds, so the mode has no effect on an arc.
    const Vector2 middle = graphic->Rectangle().Local().Centre(), centre = middle - Vector2{0, m_radius};
    // Expects four vertices in a row for each letter; an incomplete group at the end stays as it
    // is.
    for (size_t letter = 0; letter + 4 <= mesh.vertices.size(); letter += 4)
    {
        // Vertices 0 and 2 are taken as opposite corners, so their mean is the letter's middle.
        const float x = (mesh.vertices[letter].position.x + mesh.vertices[letter + 2].position.x) / 2;
        // The distance along the line becomes a length of arc: 50 to the right at radius 100 is an
        // angle of 0.5 radians.
        const float angle = (x - middle.x) / m_radius, sine = std::sin(angle), cosine = std::cos(angle);
        for (size_t i = letter; i < letter + 4; ++i)
        {
            // Relative to the point below the letter's own middle, so the turn keeps its shape. A
            // letter in the label's middle has angle 0 and stays in place; the one at 50 moves to
            // about 47.9 and sinks by about 12.2.
            const Vector2 from = mesh.vertices[i].position - Vector2{x, centre.y};
            mesh.vertices[i].position = centre + Vector2{from.x * cosine + from.y * sine, from.y * cosine - from.x * sine};
        }
    }
}
