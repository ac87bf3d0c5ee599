/*
 * Converts between world, viewport and pixel coordinates and keeps the list of enabled cameras.
 * The size of the target or screen goes through PixelRect and Aspect into WorldRect, and the
 * conversions build on these two rectangles, with the viewport as the step between them. s_enabled
 * holds plain pointers, so a camera must go through OnDisable before it is destroyed.
 */
#include "engine/draw/Camera.h"

#include "engine/core/Layers.h"
#include "engine/draw/RenderTarget.h"

REGISTER_COMPONENT(Camera);

namespace
{
std::vector<Camera*> s_enabled;
}

std::span<const Field> Camera::Fields()
{
    static constexpr Field fields[] = {
        FIELD(Camera, "halfHeight", halfHeight),
        FIELD(Camera, "mask", mask),
        FIELD(Camera, "layers", layers),
        FIELD(Camera, "keptLayers", keptLayers),
        FIELD(Camera, "order", order),
        FIELD(Camera, "background", background),
        FIELD(Camera, "clears", clears),
        FIELD(Camera, "viewport", viewport),
    };
    return fields;
}

void Camera::Awake()
{
    if (layers.empty())
        return;
    // Names replace the mask altogether; without names, the mask stays as it was set.
    mask = 0;
    for (const std::string& layer : layers)
        mask |= Layers::Mask(layer);
    // From here on the mask counts, also in copies.
    layers.clear();
}

void Camera::OnEnable()
{
    s_enabled.push_back(this);
}

void Camera::OnDisable()
{
    std::erase(s_enabled, this);
}

// On a screen of 1280 by 720 the viewport {0.5, 0, 0.5, 1} gives {640, 0, 640, 720}. With a
// halfHeight of 360, WorldRect is then 640 by 720 units.
Rect Camera::PixelRect() const
{
    const Vector2 size = target ? target->Size() : Screen::Size();
    return {viewport.x * size.x, viewport.y * size.y, viewport.width * size.x, viewport.height * size.y};
}

float Camera::Aspect() const
{
    const Rect pixels = PixelRect();
    return pixels.height > 0 ? pixels.width / pixels.height : 1;
}

Rect Camera::WorldRect() const
{
    return Rect::FromCentre(Object().Position(), {2 * halfHeight * Aspect(), 2 * halfHeight});
}

Vector2 Camera::ViewportToWorld(Vector2 part) const
{
    const Rect world = WorldRect();
    return world.Min() + part * world.Size();
}

Vector2 Camera::WorldToViewport(Vector2 point) const
{
    const Rect world = WorldRect();
    // A view without extent can't be divided by, so its middle is the answer.
    if (world.width == 0 || world.height == 0)
        return {0.5f, 0.5f};
    return {(point.x - world.x) / world.width, (point.y - world.y) / world.height};
}

Vector2 Camera::ScreenToWorld(Vector2 pixels) const
{
    const Rect view = PixelRect();
    if (view.width == 0 || view.height == 0)
        return Object().Position();
    return ViewportToWorld({(pixels.x - view.x) / view.width, (pixels.y - view.y) / view.height});
}

Vector2 Camera::WorldToScreen(Vector2 point) const
{
    const Rect view = PixelRect();
    return view.Min() + WorldToViewport(point) * view.Size();
}

bool Camera::Draws(int layer) const
{
    return mask & Layers::Mask(layer);
}

std::vector<Camera*> Camera::All()
{
    std::vector<Camera*> cameras;
    for (Camera* camera : s_enabled)
        if (camera->IsAlive())
            cameras.push_back(camera);
    // The stable sort leaves cameras of equal order in the order in which they were enabled.
    std::stable_sort(cameras.begin(), cameras.end(), [](const Camera* a, const Camera* b) { return a->order < b->order; });
    return cameras;
}

Camera* Camera::Main()
{
    // This list is sorted, so without the name the camera with the lowest order is taken; null
    // when none is enabled and alive.
    const std::vector<Camera*> cameras = All();
    for (Camera* camera : cameras)
        if (camera->Object().name == "Main Camera")
            return camera;
    return cameras.empty() ? nullptr : cameras.front();
}
