/*
 * Makes the second camera's viewport from the pixel area that the derived class gives: the area is
 * cut to the aspect ratio, then divided by the screen size. Start and Update fit only when the
 * screen size is new, the setters at once. A fit that goes through also sets the scale of
 * uiScaler.
 */
#include "screen/fitting/ViewportFit.h"

#include "engine/ui/CanvasScaler.h"

std::span<const Field> ViewportFit::Fields()
{
    static constexpr Field fields[] = {
        FIELD(ViewportFit, "mainCamera", mainCamera),
        FIELD(ViewportFit, "cameraToControl", cameraToControl),
        FIELD(ViewportFit, "uiScaler", uiScaler),
        FIELD(ViewportFit, "heightScaleFor", heightScaleFor),
        FIELD(ViewportFit, "aspectRatio", aspectRatio),
    };
    return fields;
}

void ViewportFit::SetMainCamera(::Camera* camera)
{
    mainCamera = camera;
    Fit();
}

void ViewportFit::SetUIScaler(CanvasScaler* scaler)
{
    uiScaler = scaler;
    Fit();
}

void ViewportFit::SetHeightScaleFor(float height)
{
    heightScaleFor = height;
    Fit();
}

float ViewportFit::AspectRatio() const
{
    return aspectRatio == 0 && cameraToControl ? cameraToControl->Aspect() : aspectRatio;
}

void ViewportFit::SetAspectRatio(float ratio)
{
    aspectRatio = ratio;
    Fit();
}

// ---- Measures

float ViewportFit::WorldWidth() const
{
    const Vector2 screen = Screen::Size();
    // The view is twice halfHeight high and the screen's shape gives the width: 1000 by 600 pixels
    // with a halfHeight of 3 make 6 units by 10 wide.
    return mainCamera && screen.y > 0 ? screen.x / screen.y * mainCamera->halfHeight * 2 : 0;
}

int ViewportFit::ScreenWidth() const
{
    return static_cast<int>(std::ceil(WorldWidth()));
}

int ViewportFit::ScreenHeight() const
{
    return mainCamera ? static_cast<int>(std::ceil(2 * mainCamera->halfHeight)) : 0;
}

int ViewportFit::PreviewWidth() const
{
    return cameraToControl ? static_cast<int>(std::ceil(WorldWidth() * cameraToControl->viewport.width)) : 0;
}

int ViewportFit::PreviewHeight() const
{
    return mainCamera && cameraToControl ? static_cast<int>(std::ceil(2 * mainCamera->halfHeight * cameraToControl->viewport.height)) : 0;
}

// ---- Fitting

void ViewportFit::FitIfNeeded()
{
    if (m_fitted.IsOutdated(Screen::Size()))
        Fit();
}

void ViewportFit::Fit()
{
    const Vector2 screen = Screen::Size();
    if (!mainCamera || !cameraToControl || screen.x <= 0 || screen.y <= 0)
        return;
    Rect area = Area();
    // Asks the member and not AspectRatio(), which for 0 returns the second camera's present shape
    // and would hold the picture to that.
    if (aspectRatio != 0 && area.height > 0)
    {
        // The widest or highest picture of that ratio, in the middle.
        const bool isWide = area.width / area.height >= aspectRatio;
        // At 4:3 an area of 1600 by 900 becomes 1200 by 900, from 200 to 1400 across; one of 600
        // by 900 becomes 600 by 450.
        const Vector2 size = isWide ? Vector2(area.height * aspectRatio, area.height) : Vector2(area.width, area.width / aspectRatio);
        area = Rect::FromCentre(area.Centre(), size);
    }
    // After the cut, so that it follows the height of the picture itself: 900 pixels for 720 give
    // 1.25.
    if (uiScaler && heightScaleFor > 0)
        uiScaler->scaleFactor = area.height / heightScaleFor;
    // The viewport counts in shares of the screen: 200 of 1600 pixels are 0.125.
    cameraToControl->viewport = {area.x / screen.x, area.y / screen.y, area.width / screen.x, area.height / screen.y};
    // Comes last, so that a listener who asks for PreviewWidth() gets it from the new viewport.
    ScreenSizeUpdated.Raise();
}
