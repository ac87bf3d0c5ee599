/*
 * Shows one sprite at its object's place, with its own tint, size, pivot and mirroring. The name
 * is turned into a sprite when first needed, and LocalRect derives from it the area that both
 * bounds and painting use. Simple sprites go to the painter whole, the other modes as a
 * SpriteShape of many pieces.
 */
#include "engine/draw/SpriteRenderer.h"

#include "engine/draw/SpriteShape.h"
#include "engine/draw/TexturePages.h"

REGISTER_COMPONENT(SpriteRenderer);

std::span<const Field> SpriteRenderer::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Renderer),
        FIELD(SpriteRenderer, "sprite", sprite),
        FIELD(SpriteRenderer, "colour", colour),
        FIELD(SpriteRenderer, "flipX", flipX),
        FIELD(SpriteRenderer, "flipY", flipY),
        FIELD(SpriteRenderer, "pivot", pivot),
        FIELD(SpriteRenderer, "size", size),
        FIELD(SpriteRenderer, "mode", mode),
    };
    return fields;
}

const SpriteRef& SpriteRenderer::Shown() const
{
    // The library is asked only when the name changes, so an unknown name isn't searched for at
    // each frame either.
    if (sprite != m_shownName)
    {
        m_shownName = sprite;
        m_shown = sprite.empty() ? nullptr : Sprite::Find(sprite);
    }
    return m_shown;
}

void SpriteRenderer::SetSprite(SpriteRef shown)
{
    m_shown = std::move(shown);
    // Both names are set together; otherwise Shown would see a change and look the name up, losing
    // the given sprite.
    sprite = m_shownName = m_shown ? m_shown->name : "";
}

Vector2 SpriteRenderer::DrawnSize() const
{
    const Sprite* shown = Shown().get();
    return shown && size == Vector2() ? shown->size : size;
}

Rect SpriteRenderer::LocalRect() const
{
    const Sprite* shown = Shown().get();
    if (!shown)
        return {};
    // Example: 100 wide with its pivot at 0.25, the rect runs from -25 to 75, and with flipX from
    // -75 to 25.
    Vector2 origin = pivot.value_or(shown->pivot);
    // Mirrored about the pivot, which stays where it is.
    if (flipX)
        origin.x = 1 - origin.x;
    if (flipY)
        origin.y = 1 - origin.y;
    const Vector2 drawn = DrawnSize();
    return {-origin.x * drawn.x, -origin.y * drawn.y, drawn.x, drawn.y};
}

Rect SpriteRenderer::WorldBounds() const
{
    return Object().ToWorld().Bounds(LocalRect());
}

void SpriteRenderer::Prepare()
{
    if (const Sprite* shown = Shown().get())
        TexturePages::Prepare(*shown->texture);
}

void SpriteRenderer::PaintShape(Painter& painter)
{
    const Sprite* shown = Shown().get();
    if (!shown || colour.a <= 0)
        return;
    const Rect rect = LocalRect();
    // A sprite's own space runs from its lower left corner; a flipped one from the opposite corner.
    Transform2 place{flipX ? -1.0f : 1.0f, 0, 0, flipY ? -1.0f : 1.0f, flipX ? rect.Right() : rect.x, flipY ? rect.Top() : rect.y};
    // The mirroring applies first, in the object's own space, and the object's transform after it.
    place = Object().ToWorld() * place;
    if (mode == Mode::Simple)
    {
        // Draw works from the sprite's own size, so a sprite 100 wide shown at 200 is scaled by 2.
        // The pivot is already within the place, hence {0, 0}.
        if (shown->size.x > 0 && shown->size.y > 0)
            painter.Draw(*shown, place * Transform2::From({}, 0, {rect.width / shown->size.x, rect.height / shown->size.y}), colour, {0, 0});
        return;
    }
    SpriteShape shape;
    if (mode == Mode::Sliced)
        shape.AddSliced(*shown, {0, 0, rect.width, rect.height});
    else
        shape.AddTiled(*shown, {0, 0, rect.width, rect.height});
    shape.Paint(painter, *shown, place, colour);
}
