/*
 * Finds out whether something solid lies at a world point by letting an object's drawables paint
 * into a painter that draws nothing. Sprite renderers and figure renderers send it their pictures,
 * and it asks each sprite for its opacity at the point and at four spots around it. One hit is
 * enough and is never taken back, so a painter serves a single question.
 */
#include "engine/draw/ShownAt.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/figure/FigureRenderer.h"

namespace
{
constexpr float breadth = 3;  // world units on each side of the point
constexpr float solid = 0.5f; // opacity

// Draws nothing and notes whether something would show at the point.
class PointPainter final : public Painter
{
public:
    explicit PointPainter(Vector2 point) : m_point(point) {}
    bool HasFound() const { return m_hasFound; }

    void Draw(const Sprite& sprite, const Transform2& place, const Colour& tint, Vector2 pivot) override
    {
        // A place scaled to nothing has no inverse. Tint and picture are held against the
        // threshold separately: 0.6 of each still counts, though together they show 0.36.
        const bool isFlat = place.xx * place.yy == place.xy * place.yx;
        if (m_hasFound || isFlat || tint.a * m_opacity < solid)
            return;
        const Transform2 toSprite = place.Inverse();
        for (const Vector2 way : {Vector2(), Vector2(breadth, 0), Vector2(-breadth, 0), Vector2(0, breadth), Vector2(0, -breadth)})
        {
            const Vector2 own = toSprite.Apply(m_point + way);
            // From sprite units to a share of the picture: 25 units right of a pivot at 0.5, in a
            // sprite 100 wide, is 0.75.
            m_hasFound |= sprite.Opacity({own.x / sprite.size.x + pivot.x, own.y / sprite.size.y + pivot.y}) >= solid;
        }
    }
    // What comes as triangles is not tested; only Draw can find something.
    void Triangles(const std::shared_ptr<Texture>&, std::span<const Vertex>, std::span<const uint16_t>) override {}
    void SetMaterial(const Material*) override {}
    void PushClip(const Rect&) override {}
    void PopClip() override {}
    void BeginMask() override {}
    void EndMask() override {}
    void PopMask() override {}
    Rect Visible() const override { return Rect::FromCentre(m_point, {breadth, breadth}); }
    float PixelsPerUnit() const override { return 1; }

private:
    const Vector2 m_point;
    bool m_hasFound = false;
};

template <class T>
void PaintAll(const SceneObject& object, PointPainter& painter)
{
    for (T* drawable : object.GetAllInChildren<T>())
        if (drawable->IsActiveAndEnabled())
            drawable->Paint(painter);
}
}

bool IsShownAt(const SceneObject& object, Vector2 point)
{
    PointPainter painter(point);
    PaintAll<SpriteRenderer>(object, painter);
    PaintAll<FigureRenderer>(object, painter);
    return painter.HasFound();
}
