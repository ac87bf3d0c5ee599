#pragma once
#include "engine/ui/LayoutElement.h"

// Something that sizes elements: a list, a grid, a rectangle that follows its content. It runs when
// the tree below its object, its size or an element below it has changed, and never otherwise.
class LayoutController : public Component
{
public:
    // Sizes and places what this controller rules, along one axis. Widths are done everywhere before
    // heights, since the height of a text follows from its width.
    virtual void Arrange(LayoutRect::Axis axis) = 0;
    virtual bool SizesItself() const { return false; } // instead of its children

    void OnEnable() override;
    void OnDisable() override;
    void OnFieldsWritten() override { m_changed = true; }

protected:
    LayoutRect& Rectangle() const;
    bool m_changed = true; // own members

private:
    friend class Layout;
    uint32_t m_seenTree = 0;
    Vector2 m_seenSize;
};

class Layout
{
public:
    using Axis = LayoutRect::Axis;

    // The element wants another size than before.
    static void MarkChanged(const SceneObject& object);
    // For code that needs the sizes before the end of the frame.
    static void RebuildNow(SceneObject& object);
    // What the components of the object ask for, its LayoutElement last.
    static LayoutSizes SizesOf(const SceneObject& object, Axis axis);
    // Once a frame, before drawing.
    static void Run();

private:
    friend class LayoutController;
    static void Rebuild(SceneObject& object);
    static SceneObject& RootOf(SceneObject& object);
    static inline std::vector<LayoutController*> s_controllers; // enabled ones
    static inline std::vector<Ref<SceneObject>> s_changed;
};

inline float Along(Vector2 v, LayoutRect::Axis axis) { return axis == LayoutRect::Axis::Horizontal ? v.x : v.y; }
