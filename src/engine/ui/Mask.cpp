/*
 * Gives the mask's area in world space: the bounds of its LayoutRect widened by the padding, or a
 * default Rect without one.
 */
#include "engine/ui/Mask.h"

REGISTER_COMPONENT(Mask);

std::span<const Field> Mask::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Mask, "followsShape", followsShape),
        FIELD(Mask, "padding", padding),
    };
    return fields;
}

Rect Mask::WorldRect() const
{
    const LayoutRect* rectangle = LayoutRect::On(Object());
    if (!rectangle)
        return {};
    const Rect own = rectangle->WorldBounds();
    // The padding is in the object's own units; `abs` keeps it widening outwards on a mirrored
    // object.
    const Vector2 scale = {std::abs(Object().ToWorld().xx), std::abs(Object().ToWorld().yy)};
    return {own.x - padding.x * scale.x, own.y - padding.y * scale.y, own.width + (padding.x + padding.width) * scale.x,
        own.height + (padding.y + padding.height) * scale.y};
}
