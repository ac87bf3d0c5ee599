#pragma once
#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/LayoutRect.h"

class Graphic;
class Mask;
class TransparencyGroup;

// Draws the interface elements below it, parents before children, and fills the view of its camera.
// A canvas below another one is drawn in its place among the elements, unless it overrides sorting.
class Canvas final : public Drawable
{
public:
    bool overrideSorting = false;
    // None: the camera that draws only interfaces. There, one world unit is one unit of the default scaler.
    Ref<::Camera> camera;

    // Screen pixels per canvas unit.
    float ScaleFactor() const;
    ::Camera* ViewCamera() const;
    bool IsRoot() const { return !Object().Parent() || !Of(*Object().Parent()); }
    Canvas& Root();
    // The nearest canvas on the object or above.
    static Canvas* Of(const SceneObject& object);
    // The camera of layer "UI", made when no scene brings one.
    static ::Camera& InterfaceCamera();

    Vector2 ScreenToWorld(Vector2 pixels) const;
    Vector2 WorldToScreen(Vector2 world) const;

    struct Element
    {
        Ref<Graphic> graphic;
        Ref<TransparencyGroup> group; // the nearest one
        std::vector<Ref<Mask>> masks;
        Ref<SceneObject> drawnAlone;  // not an interface element, but drawn among them
    };
    // In drawing order; brought up to date when the tree below has changed.
    const std::vector<Element>& Elements();

    void Fit();
    // All canvases follow their cameras; called once a frame before the layout.
    static void FitAll();

    void OnEnable() override;
    void Paint(Painter& painter) override;
    static std::span<const Field> Fields();

private:
    void Collect(SceneObject& object, Element& above);

    std::vector<Element> m_elements;
    uint32_t m_seenTree = 0;
    bool m_hasCollected = false;
};
