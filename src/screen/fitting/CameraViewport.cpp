/*
 * Turns four margins in world units into the pixel rectangle from which ViewportFit::Fit() makes
 * the second camera's viewport.
 */
#include "screen/fitting/CameraViewport.h"

REGISTER_COMPONENT(CameraViewport);

std::span<const Field> CameraViewport::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(ViewportFit),
        FIELD(CameraViewport, "left", viewportLeftMax),
        FIELD(CameraViewport, "right", viewportRightMax),
        FIELD(CameraViewport, "top", viewportTopMax),
        FIELD(CameraViewport, "bottom", viewportBottomMax),
    };
    return fields;
}

void CameraViewport::SetMargins(int left, int right, int top, int bottom)
{
    viewportLeftMax = left;
    viewportRightMax = right;
    viewportTopMax = top;
    viewportBottomMax = bottom;
    // Only after all four are set, so that there is one fit and one ScreenSizeUpdated.
    Fit();
}

Rect CameraViewport::Area()
{
    // On a screen of 1280 by 720 with a halfHeight of 180 a unit is 2 pixels: a left margin of 20
    // puts that edge at 40, a right one of 20 at (640 - 20) * 2 = 1240.
    const float pixels = Screen::Size().y / 2 / mainCamera->halfHeight; // to a unit
    const auto margin = [pixels](int units) { return pixels * static_cast<float>(units); };
    const Vector2 low{margin(viewportLeftMax), margin(viewportBottomMax)};
    return Rect::FromCorners(low, {margin(ScreenWidth() - viewportRightMax), margin(ScreenHeight() - viewportTopMax)});
}
