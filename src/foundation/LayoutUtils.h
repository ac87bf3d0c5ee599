#pragma once
#include "engine/draw/Camera.h"
#include "engine/ui/Canvas.h"

#include <string_view>

// Which camera shows what, how a canvas scales, and how a place in one view is found in another.
class LayoutUtils
{
public:
    // The nearest one above the object; none when there is none. The object itself doesn't count.
    static Canvas* GetCanvasForObject(const SceneObject& object);
    static CanvasScaler* GetCanvasScalerForObject(const SceneObject& object);

    // The first camera that draws the object's layer or the named one, and not the other; else the main one.
    static Camera* GetCameraForObject(const SceneObject& object);
    static Camera* GetCameraForLayer(std::string_view layer, std::string_view notLayer = "");
    static Camera* GetCameraForLayer(int layer, int notLayer = 0);
    // The point that the destination's camera shows where the source's camera shows this one.
    static Vector3 ConvertFromCameraToCamera(const Vector3& worldPosition, std::string_view sourceLayer, std::string_view destinationLayer,
        std::string_view sourceNotLayer = "", std::string_view destinationNotLayer = "");
    static Vector3 ConvertFromCameraToCamera(const Vector3& worldPosition, int sourceLayer, int destinationLayer,
        int sourceNotLayer = 0, int destinationNotLayer = 0);

    // Screen pixels to a canvas unit; without a scaler the default one counts.
    static float GetOutputScale(const CanvasScaler* scaler);
    // The same with a camera's view in place of the screen and a rectangle in place of the reference size.
    static float GetOutputScaleForRect(const CanvasScaler& scaler, const Camera& camera, const Rect& rect);
    // How far a rectangle that is fitted into the view slides along its free axis to reach the anchor.
    static Vector2 GetRectCornerToOffset(Vector2 anchor, const Camera& camera, const Rect& rect);

    // Where an interface box wanted at `source` has to go to keep clear of the object's sprite. The box
    // is measured from `target`. On a tie it goes right, or down.
    static Vector3 GetClosestPosition(const SceneObject& target, const LayoutRect& box, const Vector3& source,
        const SceneObject* collider, const CanvasScaler* scaler = nullptr);
    static Vector3 GetClosestHorizontal(const SceneObject& target, const LayoutRect& box, const Vector3& source,
        const SceneObject* collider, const CanvasScaler* scaler = nullptr);
    // The same beside any obstacle, all in one space.
    static Vector3 GetClosestHorizontal(const Vector3& source, Vector2 size, const Rect& obstacle);
    static Vector3 GetClosestVertical(const SceneObject& target, const LayoutRect& box, const Vector3& source,
        const SceneObject* collider, const CanvasScaler* scaler = nullptr);
};
