#pragma once
#include "engine/core/Event.h"
#include "engine/draw/Camera.h"
#include "screen/fitting/LastFit.h"

class CanvasScaler;

// Base of those that give a second camera its part of the screen: an area, less what is needed to keep
// the picture's aspect ratio. Fits again when the screen or a member has changed.
class ViewportFit : public Component
{
public:
    Ref<::Camera> cameraToControl;
    Event<> ScreenSizeUpdated; // after each fit

    ::Camera* MainCamera() const { return mainCamera.Get(); }
    void SetMainCamera(::Camera* camera);
    CanvasScaler* UIScaler() const { return uiScaler.Get(); }
    void SetUIScaler(CanvasScaler* scaler);
    float HeightScaleFor() const { return heightScaleFor; }
    void SetHeightScaleFor(float height);
    // Width by height; 0 fills the area. Reads as the second camera's own when it is 0.
    float AspectRatio() const;
    void SetAspectRatio(float ratio);
    void SetAspectRatio(float width, float height) { SetAspectRatio(width / height); }

    // Of the whole screen and of the second camera's part, in whole units of the main camera's world.
    int ScreenWidth() const;
    int ScreenHeight() const;
    float ScreenAspect() const { return mainCamera ? mainCamera->Aspect() : 0; }
    int PreviewWidth() const;
    int PreviewHeight() const;

    void Start() override { FitIfNeeded(); }
    void Update() override { FitIfNeeded(); }
    void OnFieldsWritten() override { Fit(); }
    static std::span<const Field> Fields();

protected:
    // In screen pixels; called only with both cameras.
    virtual Rect Area() = 0;
    void Fit();

    Ref<::Camera> mainCamera;

private:
    void FitIfNeeded();
    float WorldWidth() const;

    Ref<CanvasScaler> uiScaler; // follows the height of the part, in relation to heightScaleFor
    float heightScaleFor = 720;
    float aspectRatio = 4.0f / 3;
    LastFit<Vector2> m_fitted;
};
