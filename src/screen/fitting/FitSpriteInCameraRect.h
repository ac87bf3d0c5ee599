#pragma once
#include "screen/fitting/CameraRectFit.h"

// Fits the sprite beside this to the camera's view.
class FitSpriteInCameraRect final : public CameraRectFit
{
public:
    enum class ScaleMode
    {
        width,
        height,
        fit,               // all of the sprite is seen
        cover,             // all of the area is covered
        coverWithoutAspect // stretched
    };
    ScaleMode scaleMode = ScaleMode::fit;

    static std::span<const Field> Fields();

protected:
    bool HasChanged() override;
    void Fit(const Rect& area) override;

private:
    LastFit<std::string> m_fittedSprite;
    LastFit<ScaleMode> m_fittedMode;
};
ENUM_NAMES(FitSpriteInCameraRect::ScaleMode, ENUM_NAME(FitSpriteInCameraRect::ScaleMode, width),
    ENUM_NAME(FitSpriteInCameraRect::ScaleMode, height), ENUM_NAME(FitSpriteInCameraRect::ScaleMode, fit),
    ENUM_NAME(FitSpriteInCameraRect::ScaleMode, cover), ENUM_NAME(FitSpriteInCameraRect::ScaleMode, coverWithoutAspect));
