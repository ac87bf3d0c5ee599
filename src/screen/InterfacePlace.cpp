/*
 * Finds the layer and the position for something shown on the interface over another object.
 * Objects on a canvas already use interface positions, while those in the world are carried over
 * through the camera that draws them.
 */
#include "screen/InterfacePlace.h"

#include "engine/core/Loop.h"
#include "engine/ui/Canvas.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"

SceneObject* InterfacePlace::LayerOver(const SceneObject& thing)
{
    // Only a thing outside any canvas goes to the active screen. Without such a screen it falls
    // back to the canvas root like the others, then to any canvas, and at last to null.
    if (GameScreen* screen = Canvas::Of(thing) ? nullptr : GameSystem::ActiveGameControl())
        return &screen->Object();
    if (SceneObject* root = GameSystem::UICanvasRoot())
        return root;
    const Canvas* canvas = FindFirst<Canvas>();
    return canvas ? &canvas->Object() : nullptr;
}

Vector3 InterfacePlace::Of(const SceneObject& object, const Vector3& beside)
{
    const Vector3 place = object.Position() + beside;
    if (Canvas::Of(object))
        return place;
    const std::vector<Camera*> cameras = Camera::All();
    // The first camera that draws the object's layer counts, else the main one. With no camera at
    // all the world position is returned unchanged.
    const auto found = std::find_if(cameras.begin(), cameras.end(), [&object](const Camera* each) { return each->Draws(object.layer); });
    const Camera* camera = found == cameras.end() ? Camera::Main() : *found;
    if (!camera)
        return place;
    // The viewport is the common ground of both cameras: a villager in the middle of the island
    // view also lands in the middle of the interface.
    return Canvas::InterfaceCamera().ViewportToWorld(camera->WorldToViewport(place));
}
