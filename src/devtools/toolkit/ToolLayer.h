#pragma once
#include "engine/draw/Drawable.h"
#include "engine/ui/PointerEvents.h"

#include <deque>

class LayoutRect;
namespace Scopix
{
class FloatingWindow;
}

// Draws the developers' windows over everything else. Where they are and which lies on top the scene says:
// each is a component of its own, see FloatingWindow. What stands in them is drawn by Dear ImGui, to which
// this class brings pointer, wheel and keys, and whose triangles it brings to the painter.
class ToolLayer final : public Drawable, public ISelect, public ICancel
{
public:
    ToolLayer();
    ~ToolLayer() override;
    static ToolLayer* Instance() { return s_instance.Get(); }

    // A rectangle as the library counts: from the layer's upper left corner, y down.
    Rect PlaceOf(const LayoutRect& rectangle) const;
    // The name under which the library can draw a picture, until the end of this frame.
    void* NameOf(std::shared_ptr<Texture> picture);
    // Whether the pointer holds a control: then the window below it doesn't move.
    static bool HoldsControl();
    void AddWheel(float notches) { m_wheel += notches; }

    void Awake() override;
    void LateUpdate() override;
    void Paint(Painter& painter) override;
    void OnSelect() override {}
    void OnDeselect() override {}
    bool OnCancel() override; // a list that hangs out of its window, or what is being typed

private:
    void TakeInput();
    void DrawWindowsIn(SceneObject& object);
    void ShowCatcher(bool shown);
    const LayoutRect& Own() const;
    Vector2 ToWorld(float x, float y) const;

    static inline Ref<ToolLayer> s_instance;
    std::deque<std::shared_ptr<Texture>> m_pictures; // of this frame
    std::shared_ptr<Texture> m_letters;
    Ref<SceneObject> m_catcher; // takes all touches while a list hangs out of its window
    std::vector<Vertex> m_corners;
    float m_wheel = 0;
};
