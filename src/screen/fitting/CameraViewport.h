#pragma once
#include "screen/fitting/ViewportFit.h"

// The second camera fills the screen less margins, which count in units of the main camera's world.
class CameraViewport final : public ViewportFit
{
public:
    int ViewportLeftMax() const { return viewportLeftMax; }
    int ViewportRightMax() const { return viewportRightMax; }
    int ViewportTopMax() const { return viewportTopMax; }
    int ViewportBottomMax() const { return viewportBottomMax; }
    void SetMargins(int left, int right, int top, int bottom);

    static std::span<const Field> Fields();

protected:
    Rect Area() override;

private:
    int viewportLeftMax = 0;
    int viewportRightMax = 0;
    int viewportTopMax = 0;
    int viewportBottomMax = 0;
};
