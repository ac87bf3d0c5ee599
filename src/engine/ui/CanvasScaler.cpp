/*
 * Turns a screen size into screen pixels per canvas unit, by the settings of the nearest scaler or
 * of a shared default one.
 */
#include "engine/ui/CanvasScaler.h"

REGISTER_COMPONENT(CanvasScaler);

std::span<const Field> CanvasScaler::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CanvasScaler, "mode", mode),
        FIELD(CanvasScaler, "scaleFactor", scaleFactor),
        FIELD(CanvasScaler, "referenceSize", referenceSize),
        FIELD(CanvasScaler, "matchMode", matchMode),
        FIELD(CanvasScaler, "match", match),
    };
    return fields;
}

float CanvasScaler::Factor(Vector2 screen) const
{
    // A reference side of zero or less cannot be divided by sensibly, so the fixed factor serves
    // instead.
    if (mode == Mode::ConstantPixels || referenceSize.x <= 0 || referenceSize.y <= 0)
        return scaleFactor;
    const float width = screen.x / referenceSize.x;
    const float height = screen.y / referenceSize.y;
    switch (matchMode)
    {
    // A 1920 x 720 screen over 1280 x 720 has ratios 1.5 and 1; `match` 0.5 gives 1.25.
    case Match::WidthOrHeight: return width * (1 - match) + height * match;
    case Match::Expand: return std::max(width, height);
    case Match::Shrink: return std::min(width, height);
    }
    return 1;
}

const CanvasScaler& CanvasScaler::Of(const SceneObject& object)
{
    const CanvasScaler* scaler = object.GetInParents<CanvasScaler>();
    return scaler ? *scaler : Default();
}

const CanvasScaler& CanvasScaler::Default()
{
    // Never deleted, so references to it hold until the program ends.
    static const CanvasScaler& scaler = *new CanvasScaler;
    return scaler;
}
