/*
 * Has the preview camera draw into a texture with as many pixels as the raw image covers on the
 * screen, and puts that texture into the image. UpdateRect() does the work, called by Start and
 * the setters; LateUpdate() calls it again after the screen size has changed or while there is no
 * picture.
 */
#include "screen/fitting/RenderTextureToRectTransform.h"

#include "engine/core/Layers.h"
#include "engine/draw/RenderTarget.h"
#include "engine/ui/RawImage.h"

REGISTER_COMPONENT(RenderTextureToRectTransform);

std::span<const Field> RenderTextureToRectTransform::Fields()
{
    static constexpr Field fields[] = {
        FIELD(RenderTextureToRectTransform, "mainCamera", mainCamera),
        FIELD(RenderTextureToRectTransform, "previewCamera", previewCamera),
        FIELD(RenderTextureToRectTransform, "previewCameraObject", previewCameraObject),
    };
    return fields;
}

void RenderTextureToRectTransform::SetMainCamera(::Camera* camera)
{
    mainCamera = camera;
    UpdateRect();
}

void RenderTextureToRectTransform::SetPreviewCamera(::Camera* camera)
{
    previewCamera = camera;
    previewCameraObject = camera ? &camera->Object() : nullptr;
    UpdateRect();
}

void RenderTextureToRectTransform::SetPreviewCameraObject(SceneObject* object)
{
    previewCameraObject = object;
    previewCamera = object ? object->Get<::Camera>() : nullptr;
    // Finds or adds a camera if the object has none; it must come before UpdateRect(), which gives
    // up without one.
    ResetPreviewCamera();
    UpdateRect();
}

void RenderTextureToRectTransform::ResetPreviewCamera()
{
    if (!previewCamera)
        previewCamera = Object().GetInChildren<::Camera>(true);
    if (previewCamera || !previewCameraObject)
        return;
    previewCameraObject->SetActive(true);
    ::Camera& camera = previewCameraObject->Add<::Camera>();
    // Starts from nothing, so that only the layers named below are drawn.
    camera.mask = 0;
    for (const char* layer : {"Default", "TransparentFX", "Ignore Raycast", "Water", "NotMain"})
        camera.mask |= Layers::Mask(layer);
    camera.halfHeight = 64;
    camera.order = 1;
    previewCamera = camera;
}

void RenderTextureToRectTransform::UpdateRect()
{
    RawImage* image = Object().Get<RawImage>();
    if (!mainCamera || !previewCamera || !image)
        return;
    mainCamera->target.reset();
    const Rect element = image->Rectangle().WorldBounds();
    const Vector2 size = mainCamera->WorldToScreen(element.Max()) - mainCamera->WorldToScreen(element.Min());
    // Too small for a picture, perhaps because the layout has not settled. A pending triggerUpdate
    // stays set here, so LateUpdate tries again each frame until there is a size.
    if (size.x <= 1 || size.y <= 1)
    {
        image->colour = Colour::Clear();
        return;
    }
    previewCamera->target = std::make_shared<RenderTarget>(static_cast<int>(size.x), static_cast<int>(size.y));
    image->texture = previewCamera->target->GetTexture();
    image->colour = Colour::White();
    // Called only to note the size; otherwise LateUpdate would take it for a new one and make the
    // picture twice.
    m_fitted.IsOutdated(Screen::Size());
    triggerUpdate = false;
}

void RenderTextureToRectTransform::LateUpdate()
{
    if (triggerUpdate)
        UpdateRect();
    else if (!previewCamera || !previewCamera->target || m_fitted.IsOutdated(Screen::Size()))
        triggerUpdate = true;
}

void RenderTextureToRectTransform::OnDestroy()
{
    // The camera may live on without this object, so it lets go of the texture here.
    if (previewCamera)
        previewCamera->target.reset();
}
