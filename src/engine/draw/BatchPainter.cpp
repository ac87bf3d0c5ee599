/*
 * Turns the painting calls of drawables into one list of corners, indices and batches. Changes of
 * material, clip or mask only alter m_state and raise m_stateChanged; a new batch begins when
 * something is drawn under a different state. A drawing call goes through UseTexture, which may
 * change the state, then BeginBatch, then appends its indices and raises the last batch's count,
 * and ends with AddShape. That order must stay, since the later steps rely on the earlier ones.
 */
#include "engine/draw/BatchPainter.h"

#include "engine/draw/Drawable.h"
#include "engine/draw/TexturePages.h"

namespace
{
// The channels are multiplied by the opacity before they are packed, red in the lowest byte. White
// at half opacity gives 0x80808080, as 127.5 is rounded up to 128.
uint32_t Pack(const Colour& colour, float opacity)
{
    const auto byte = [](float part) { return static_cast<uint32_t>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); };
    const float a = std::clamp(colour.a * opacity, 0.0f, 1.0f);
    return byte(colour.r * a) | byte(colour.g * a) << 8 | byte(colour.b * a) << 16 | byte(a) << 24;
}

Vector2 InArea(const Rect& area, Vector2 uv)
{
    return {area.x + uv.x * area.width, area.y + uv.y * area.height};
}
}

void BatchPainter::Paint(uint32_t layers, const Rect& world, Vector2 pixels, DrawList& list)
{
    static BatchPainter painter;
    // Swapping in and out hands the caller the result without a copy. The painter is shared
    // between calls, so a drawable must not call this from its own Paint.
    std::swap(painter.m_list, list);
    painter.Begin(world, pixels);
    for (Drawable* drawable : Drawable::InOrder(layers, world))
        drawable->Paint(painter);
    std::swap(painter.m_list, list);
}

void BatchPainter::Begin(const Rect& visible, Vector2 pixels)
{
    m_list.Clear();
    m_state = {};
    m_stateChanged = true;
    m_visible = visible;
    m_pixelsPerUnit = visible.height > 0 ? pixels.y / visible.height : 1;
    m_clips.clear();
    m_opacity = 1;
}

const Rect& BatchPainter::UseTexture(Texture* texture, float& layer)
{
    const auto& place = TexturePages::Use(texture ? *texture : TexturePages::White());
    if (place.own != m_state.ownTexture)
    {
        m_state.ownTexture = place.own;
        m_stateChanged = true;
    }
    // The area counts as state only for shaders that read it; for others, a different area starts
    // no new batch. The layer travels with the corners and splits nothing.
    if (m_state.shader->readsArea && m_state.area != place.area)
    {
        m_state.area = place.area;
        m_stateChanged = true;
    }
    layer = static_cast<float>(place.layer);
    return place.area;
}

void BatchPainter::BeginBatch()
{
    if (!m_stateChanged)
        return;
    m_stateChanged = false;
    // A state that was changed and put back before anything was drawn goes on with the last batch.
    if (m_list.batches.empty() || m_list.batches.back().state != m_state)
        m_list.batches.push_back({m_state, static_cast<uint32_t>(m_list.indices.size()), 0});
}

void BatchPainter::Draw(const Sprite& sprite, const Transform2& place, const Colour& tint, Vector2 pivot)
{
    if (!sprite.texture)
        return;
    float layer = 0;
    const Rect& area = UseTexture(sprite.texture.get(), layer);
    BeginBatch();
    // The pivot is a fraction of the size: with (0.5, 0.5) and a sprite of 100 by 40, low is (-50,
    // -20) and high is (50, 20).
    const Vector2 low{-pivot.x * sprite.size.x, -pivot.y * sprite.size.y};
    const Vector2 high = low + sprite.size;
    const Vector2 uvLow = InArea(area, sprite.uv.Min());
    const Vector2 uvHigh = InArea(area, sprite.uv.Max());
    const uint32_t colour = Pack(tint, m_opacity);
    const auto first = static_cast<uint32_t>(m_list.corners.size());
    m_list.corners.insert(m_list.corners.end(),
        {{place.Apply(low), uvLow, layer, colour}, {place.Apply({high.x, low.y}), {uvHigh.x, uvLow.y}, layer, colour},
            {place.Apply(high), uvHigh, layer, colour}, {place.Apply({low.x, high.y}), {uvLow.x, uvHigh.y}, layer, colour}});
    m_list.indices.insert(m_list.indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    m_list.batches.back().count += 6;
    AddShape(*sprite.texture, area, 6);
}

void BatchPainter::Triangles(const std::shared_ptr<Texture>& texture, std::span<const Vertex> vertices, std::span<const uint16_t> indices)
{
    if (indices.empty())
        return;
    float layer = 0;
    const Rect area = UseTexture(texture.get(), layer);
    BeginBatch();
    const auto first = static_cast<uint32_t>(m_list.corners.size());
    for (const Vertex& vertex : vertices)
        m_list.corners.push_back({vertex.position, InArea(area, vertex.uv), layer, Pack(vertex.colour, m_opacity)});
    for (const uint16_t index : indices)
        m_list.indices.push_back(first + index);
    m_list.batches.back().count += static_cast<uint32_t>(indices.size());
    AddShape(texture ? *texture : TexturePages::White(), area, static_cast<uint32_t>(indices.size()));
}

// Call it after the indices are appended, as their start is the size less count. The texture is
// noted by its address, so it must live as long as the list is used.
void BatchPainter::AddShape(const Texture& texture, const Rect& area, uint32_t count)
{
    const bool isPlain = m_state.shader->keepsOpacity && m_state.marking == DrawList::State::Marking::None && !m_state.isClipped && m_state.masks == 0;
    m_list.shapes.push_back({static_cast<uint32_t>(m_list.batches.size() - 1), static_cast<uint32_t>(m_list.indices.size()) - count, count, &texture,
        isPlain && !texture.Cells().IsEmpty(), area});
}

void BatchPainter::SetMaterial(const Material* material)
{
    const Shader& shader = material ? Shader::Find(material->shader) : Shader::Default();
    m_state.shader = &shader;
    m_state.numbers = material ? shader.ValuesOf(*material) : Shader::Values{};
    // An area left over from the former shader would split batches for one that reads none.
    m_state.area = {};
    m_stateChanged = true;
}

void BatchPainter::PushClip(const Rect& world)
{
    // World units become pixels from the view's lower left corner: with 2 pixels per unit and a
    // view from (100, 50), the point (110, 60) lands at (20, 20). An inner clip is cut to the
    // outer one.
    Rect clip = Rect::FromCorners((world.Min() - m_visible.Min()) * m_pixelsPerUnit, (world.Max() - m_visible.Min()) * m_pixelsPerUnit);
    if (!m_clips.empty())
        clip = clip.Common(m_clips.back());
    m_clips.push_back(clip);
    m_state.clip = clip;
    m_state.isClipped = true;
    m_stateChanged = true;
}

void BatchPainter::PopClip()
{
    if (!m_clips.empty())
        m_clips.pop_back();
    m_state.isClipped = !m_clips.empty();
    m_state.clip = m_clips.empty() ? Rect() : m_clips.back();
    m_stateChanged = true;
}

void BatchPainter::BeginMask()
{
    m_state.marking = DrawList::State::Marking::Shapes;
    m_stateChanged = true;
}

void BatchPainter::EndMask()
{
    m_state.marking = DrawList::State::Marking::None;
    ++m_state.masks;
    m_stateChanged = true;
}

void BatchPainter::PopMask()
{
    if (m_state.masks == 0)
        return;
    // The count falls first, so the rectangle drawn over the whole view with Undo already carries
    // the lower number. It also takes the clip and shader that are set at this moment.
    --m_state.masks;
    m_state.marking = DrawList::State::Marking::Undo;
    m_stateChanged = true;
    const Rect& all = m_visible;
    const Vertex corners[] = {{all.Min(), {}, {}}, {{all.Right(), all.y}, {}, {}}, {all.Max(), {}, {}}, {{all.x, all.Top()}, {}, {}}};
    static constexpr uint16_t indices[] = {0, 1, 2, 0, 2, 3};
    Triangles(nullptr, corners, indices);
    m_state.marking = DrawList::State::Marking::None;
    m_stateChanged = true;
}
