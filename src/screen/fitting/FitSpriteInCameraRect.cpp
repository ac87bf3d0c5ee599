/*
 * Centres the sprite in the area that CameraRectFit hands over and scales it by the chosen mode. A
 * new sprite or mode brings a new fit, besides the changes that the base class watches.
 */
#include "screen/fitting/FitSpriteInCameraRect.h"

#include "engine/draw/SpriteRenderer.h"
#include "foundation/DebugTool.h"

REGISTER_COMPONENT(FitSpriteInCameraRect);

std::span<const Field> FitSpriteInCameraRect::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(CameraRectFit), FIELD(FitSpriteInCameraRect, "scaleMode", scaleMode)};
    return fields;
}

bool FitSpriteInCameraRect::HasChanged()
{
    const SpriteRenderer* renderer = Object().Get<SpriteRenderer>();
    // Asked before the ||, which would skip it when the mode is new; the sprite would then count
    // as new a frame later and be fitted twice.
    const bool isSpriteNew = renderer && m_fittedSprite.IsOutdated(renderer->sprite);
    return m_fittedMode.IsOutdated(scaleMode) || isSpriteNew;
}

void FitSpriteInCameraRect::Fit(const Rect& area)
{
    const SpriteRenderer* renderer = Object().Get<SpriteRenderer>();
    if (!renderer)
        return DebugTool::LogError("Couldn't find a sprite!");
    const Vector2 own = renderer->DrawnSize();
    if (own.x <= 0 || own.y <= 0 || area.height <= 0)
        return;
    const float aspect = own.x / own.y;
    const bool isWider = aspect >= area.width / area.height; // than the area
    // A sprite of 200 by 100 is wider than an area of 16 by 12. To fit, it goes by width and gets
    // 16 by 8; to cover, by height and gets 24 by 12, past the sides.
    const bool byWidth = scaleMode == ScaleMode::width || (scaleMode == ScaleMode::fit && isWider) || (scaleMode == ScaleMode::cover && !isWider);
    Vector2 size = area.Size();
    if (scaleMode != ScaleMode::coverWithoutAspect)
        size = byWidth ? Vector2(size.x, size.x / aspect) : Vector2(size.y * aspect, size.y);
    Object().SetPosition({area.Centre().x, area.Centre().y, Object().Position().z});
    Object().SetLocalScale({size.x / own.x, size.y / own.y, Object().LocalScale().z});
}
