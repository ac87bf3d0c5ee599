/*
 * Picks cameras and canvases for scene objects, works out canvas scales and pushes interface boxes
 * off obstacles. The camera lookups all end in FindCamera, and a conversion between views makes
 * two of them before Convert carries the point across. The closest-position methods set the
 * allowed directions and share the two KeepClear functions: one builds the obstacle from scene
 * objects, the other does the geometry.
 */
#include "foundation/LayoutUtils.h"

#include "engine/core/Layers.h"
#include "engine/draw/SpriteRenderer.h"
#include "foundation/DebugTool.h"

namespace
{
// An empty mask excludes nothing.
Camera* FindCamera(uint32_t layers, uint32_t notLayers)
{
    // One shared bit is enough on either side: with layers 4 and notLayers 2, a camera with mask 6
    // is passed over and one with mask 12 is taken. When several fit, the order of Camera::All()
    // decides.
    for (Camera* camera : Camera::All())
        if ((camera->mask & layers) && !(camera->mask & notLayers))
            return camera;
    DebugTool::Log("<color=yellow>Assuming main camera...</color>");
    return Camera::Main();
}

uint32_t MaskOf(std::string_view layer)
{
    // The mask 0 lets the second test in FindCamera pass for every camera, so an omitted name
    // never reaches Layers::Mask.
    return layer.empty() ? 0 : Layers::Mask(layer);
}

Vector3 Convert(const Vector3& position, const Camera* source, const Camera* destination)
{
    if (!source || !destination)
        return position;
    // The viewport is what the two cameras have in common. Only x and y are converted; z stays
    // that of the original point.
    const Vector2 there = destination->ViewportToWorld(source->WorldToViewport(position));
    return {there.x, there.y, position.z};
}

template <class T>
T* FindAbove(const SceneObject& object)
{
    return object.Parent() ? object.Parent()->GetInParents<T>() : nullptr;
}

// Moves the wanted box by the shortest allowed push that frees it. A box 2 wide at x 0 against an
// obstacle from -0.5 to 1.5 could go 2.5 right or 1.5 left, so it ends at x -1.5. At least one
// direction must be allowed, or there is no push to apply.
Vector3 KeepClear(const Vector3& source, Vector2 size, const Rect& obstacle, bool horizontally, bool vertically)
{
    const Rect wanted = Rect::FromCentre(source, size);
    if (!obstacle.Overlaps(wanted))
        return {source.x, source.y, 0};

    const struct
    {
        bool allowed;
        Vector2 move;
        // One of the two parts is 0, so the sum is the whole distance.
        float Length() const { return std::abs(move.x + move.y); }
    } ways[] = {
        {horizontally, {obstacle.Right() - wanted.Left(), 0}},
        {horizontally, {obstacle.Left() - wanted.Right(), 0}},
        {vertically, {0, obstacle.Bottom() - wanted.Top()}},
        {vertically, {0, obstacle.Top() - wanted.Bottom()}},
    };
    const auto* best = std::end(ways);
    // The comparison is strict, so the earlier of two equal pushes stays: the order of the table
    // settles ties.
    for (const auto& way : ways)
        if (way.allowed && (best == std::end(ways) || way.Length() < best->Length()))
            best = &way;
    return {source.x + best->move.x, source.y + best->move.y, 0};
}

Vector3 KeepClear(const SceneObject& target, const LayoutRect& box, const Vector3& source, const SceneObject* collider,
    const CanvasScaler* scaler, bool horizontally, bool vertically)
{
    if (!collider)
        return source;
    const float scale = scaler ? scaler->scaleFactor : 1;
    const SpriteRenderer* sprite = collider->GetInChildren<SpriteRenderer>(true);
    const Vector2 place = Vector2(collider->Position()) - Vector2(target.Position()) / scale;
    // Without a sprite the obstacle has no size and is just the point at place.
    const Rect obstacle = Rect::FromCentre(place, sprite ? sprite->WorldBounds().Size() : Vector2());
    return KeepClear(source, box.Size() / scale, obstacle, horizontally, vertically);
}
}

Canvas* LayoutUtils::GetCanvasForObject(const SceneObject& object) { return FindAbove<Canvas>(object); }
CanvasScaler* LayoutUtils::GetCanvasScalerForObject(const SceneObject& object) { return FindAbove<CanvasScaler>(object); }

Camera* LayoutUtils::GetCameraForObject(const SceneObject& object)
{
    return FindCamera(Layers::Mask(object.layer), 0);
}

Camera* LayoutUtils::GetCameraForLayer(std::string_view layer, std::string_view notLayer)
{
    return FindCamera(Layers::Mask(layer), MaskOf(notLayer));
}

Camera* LayoutUtils::GetCameraForLayer(int layer, int notLayer)
{
    return FindCamera(Layers::Mask(layer), Layers::Mask(notLayer));
}

Vector3 LayoutUtils::ConvertFromCameraToCamera(const Vector3& worldPosition, std::string_view sourceLayer, std::string_view destinationLayer,
    std::string_view sourceNotLayer, std::string_view destinationNotLayer)
{
    return Convert(worldPosition, GetCameraForLayer(sourceLayer, sourceNotLayer), GetCameraForLayer(destinationLayer, destinationNotLayer));
}

Vector3 LayoutUtils::ConvertFromCameraToCamera(const Vector3& worldPosition, int sourceLayer, int destinationLayer,
    int sourceNotLayer, int destinationNotLayer)
{
    return Convert(worldPosition, GetCameraForLayer(sourceLayer, sourceNotLayer), GetCameraForLayer(destinationLayer, destinationNotLayer));
}

float LayoutUtils::GetOutputScale(const CanvasScaler* scaler)
{
    return (scaler ? *scaler : CanvasScaler::Default()).Factor(Screen::Size());
}

float LayoutUtils::GetOutputScaleForRect(const CanvasScaler& scaler, const Camera& camera, const Rect& rect)
{
    // Only matchMode and match are taken over; the given scaler's own reference size plays no
    // part.
    CanvasScaler fitted;
    fitted.matchMode = scaler.matchMode;
    fitted.match = scaler.match;
    fitted.referenceSize = rect.Size();
    return fitted.Factor(camera.WorldRect().Size());
}

Vector2 LayoutUtils::GetRectCornerToOffset(Vector2 anchor, const Camera& camera, const Rect& rect)
{
    const Vector2 view = camera.WorldRect().Size();
    const float aspect = rect.width / rect.height;
    // A rectangle wider in shape than the view fills its width and has room left in height,
    // otherwise the reverse. In a view of 8 by 4, an aspect of 4 gives a height of 2, so anchor.y
    // 0.5 slides it by (0, 1).
    return aspect >= camera.Aspect() ? Vector2{0, anchor.y * (view.y - view.x / aspect)} : Vector2{anchor.x * (view.x - aspect * view.y), 0};
}

Vector3 LayoutUtils::GetClosestPosition(const SceneObject& target, const LayoutRect& box, const Vector3& source,
    const SceneObject* collider, const CanvasScaler* scaler)
{
    return KeepClear(target, box, source, collider, scaler, true, true);
}

Vector3 LayoutUtils::GetClosestHorizontal(const SceneObject& target, const LayoutRect& box, const Vector3& source,
    const SceneObject* collider, const CanvasScaler* scaler)
{
    return KeepClear(target, box, source, collider, scaler, true, false);
}

Vector3 LayoutUtils::GetClosestHorizontal(const Vector3& source, Vector2 size, const Rect& obstacle)
{
    return KeepClear(source, size, obstacle, true, false);
}

Vector3 LayoutUtils::GetClosestVertical(const SceneObject& target, const LayoutRect& box, const Vector3& source,
    const SceneObject* collider, const CanvasScaler* scaler)
{
    return KeepClear(target, box, source, collider, scaler, false, true);
}
