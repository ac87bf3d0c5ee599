#pragma once
#include "engine/draw/Camera.h"
#include "screen/fitting/LastFit.h"

class RawImage;

// Shows what a preview camera sees in the raw image beside this, pixel for pixel: the picture is made
// anew when the element's size on the screen may have changed.
class RenderTextureToRectTransform final : public Component
{
public:
    ::Camera* MainCamera() const { return mainCamera.Get(); }
    void SetMainCamera(::Camera* camera);
    ::Camera* PreviewCamera() const { return previewCamera.Get(); }
    void SetPreviewCamera(::Camera* camera);
    SceneObject* PreviewCameraObject() const { return previewCameraObject.Get(); }
    void SetPreviewCameraObject(SceneObject* object);

    void UpdateRect();
    // A camera below this one, else a new one on the preview object.
    void ResetPreviewCamera();

    void Start() override { UpdateRect(); }
    void LateUpdate() override;
    void OnDestroy() override;
    static std::span<const Field> Fields();

private:
    Ref<::Camera> mainCamera;
    Ref<::Camera> previewCamera;
    Ref<SceneObject> previewCameraObject;
    LastFit<Vector2> m_fitted;
    bool triggerUpdate = false; // in the next frame, when the layout has settled
};
