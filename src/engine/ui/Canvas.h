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
// Sprites, figures and particles on the canvas's layer are drawn among the elements too, as long as
// they have no sorting of their own.
class Canvas final : public Drawable
{
public:
    bool overrideSorting = false;
    // Stands in the world like a sprite, with its own place and size, for the cameras that see its layer.
    bool inWorld = false;
    // None: the interface camera.
    Ref<::Camera> camera;

    // Screen pixels per canvas unit.
    float ScaleFactor() const;
    ::Camera& ViewCamera() const;
    bool IsSeenBy(const ::Camera& camera) const;
    bool IsRoot() const;
    Canvas& Root();
    // The nearest canvas on the object or above.
    static Canvas* Of(const SceneObject& object);
    // Draws the layer "UI" and nothing else; one world unit is one unit of the default scaler there.
    // Made when it is first needed.
    static ::Camera& InterfaceCamera();

    // What stands in force for some elements: masks and fading, inside those of `above`.
    struct Context
    {
        int above = -1;
        Ref<Mask> mask;
        Ref<TransparencyGroup> group;
    };
    struct Element
    {
        Ref<Graphic> graphic;
        Ref<Drawable> drawable; // instead of a graphic
        int context = -1;
    };
    // In drawing order; brought up to date when the tree below has changed.
    const std::vector<Element>& Elements();
    // Whether its masks and groups let an element be touched at this point.
    bool IsOpenAt(const Element& element, Vector2 world) const;

    // All canvases follow their cameras; called once a frame before the layout.
    static void FitAll();

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void Paint(Painter& painter) override;
    bool HasInterface() const override { return true; }
    static std::span<const Field> Fields();

private:
    void Fit();
    void Collect(SceneObject& object, int context);
    void ReleaseDrawables();

    std::vector<Context> m_contexts;
    std::vector<Element> m_elements;
    uint32_t m_seenTree = 0;
    bool m_hasCollected = false;
};
