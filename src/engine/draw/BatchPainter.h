#pragma once
#include "engine/draw/DrawList.h"
#include "engine/draw/Painter.h"

// Collects what is painted into batches.
class BatchPainter final : public Painter
{
public:
    // Fills the list with all that a view of this part of the world shows.
    static void Paint(uint32_t layers, const Rect& world, Vector2 pixels, DrawList& list);

    // `visible` fills a view of `pixels` on the screen or target.
    void Begin(const Rect& visible, Vector2 pixels);
    const DrawList& List() const { return m_list; }

    void Draw(const Sprite& sprite, const Transform2& place, const Colour& tint, Vector2 pivot) override;
    using Painter::Draw;
    void Triangles(const std::shared_ptr<Texture>& texture, std::span<const Vertex> vertices, std::span<const uint16_t> indices) override;
    void SetMaterial(const Material* material) override;
    void PushClip(const Rect& world) override;
    void PopClip() override;
    void BeginMask() override;
    void EndMask() override;
    void PopMask() override;
    Rect Visible() const override { return m_visible; }
    float PixelsPerUnit() const override { return m_pixelsPerUnit; }

private:
    const Rect& UseTexture(Texture* texture, float& layer);
    void BeginBatch();
    void AddShape(const Texture& texture, const Rect& area, uint32_t count); // the indices that came last

    DrawList m_list;
    DrawList::State m_state;
    bool m_stateChanged = true;
    Rect m_visible;
    float m_pixelsPerUnit = 1;
    std::vector<Rect> m_clips;
};
