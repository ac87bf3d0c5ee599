#pragma once
#include "engine/core/SceneObject.h"

// How many screen pixels one unit of a canvas takes. A canvas without a scaler uses the default one.
class CanvasScaler final : public Component
{
public:
    enum class Mode
    {
        ConstantPixels,  // `scaleFactor`
        ScaleWithScreen, // by screen size / `referenceSize`
    };
    enum class Match
    {
        WidthOrHeight, // a blend of both ratios: `match` 0 is the width, 1 the height
        Expand,        // the larger ratio: the interface fills the screen and may stand over its edges
        Shrink         // the smaller ratio: the whole reference area stays visible
    };
    Mode mode = Mode::ScaleWithScreen;
    float scaleFactor = 1;
    Vector2 referenceSize{1280, 720};
    Match matchMode = Match::Shrink;
    float match = 1;

    float Factor(Vector2 screen) const;
    // The scaler on the object or above.
    static const CanvasScaler& Of(const SceneObject& object);
    static const CanvasScaler& Default();

    static std::span<const Field> Fields();
};

ENUM_NAMES(CanvasScaler::Mode, ENUM_NAME(CanvasScaler::Mode, ConstantPixels), ENUM_NAME(CanvasScaler::Mode, ScaleWithScreen));
ENUM_NAMES(CanvasScaler::Match, ENUM_NAME(CanvasScaler::Match, WidthOrHeight), ENUM_NAME(CanvasScaler::Match, Expand),
    ENUM_NAME(CanvasScaler::Match, Shrink));
