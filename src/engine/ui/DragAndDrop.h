#pragma once
#include "engine/core/Event.h"
#include "engine/ui/PointerEvents.h"

class DropTarget;

// An element that can be dragged onto a DropTarget: a see-through copy of it follows the pointer.
class DragSource final : public Component, public IBeginDrag, public IDrag, public IEndDrag
{
public:
    std::string payload; // what it stands for, for the target
    bool hidesOriginal = false;
    Event<DragSource&> Began;
    Event<DragSource&, DropTarget*> Ended; // with the target that took it, or none

    SceneObject* Ghost() const { return m_ghost.Get(); }

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnDisable() override;
    static std::span<const Field> Fields();

private:
    friend class DropTarget;
    void Finish(DropTarget* target);

    Ref<SceneObject> m_ghost;
    Vector2 m_grabbedAt;
    Ref<DropTarget> m_taker, m_below;
};

class DropTarget final : public Component, public IDrop, public IPointerEnter, public IPointerLeave
{
public:
    Event<DragSource&> Dropped;
    // Something is held over it, and is no longer, also because it was dropped.
    Event<DragSource&> Entered, Left;

    bool IsHeldOver() const { return m_held; }

    void OnDrop(PointerEvent& event) override;
    void OnPointerEnter(PointerEvent& event) override;
    void OnPointerLeave(PointerEvent& event) override;

private:
    friend class DragSource;
    void Enter(DragSource& source);
    void Leave(DragSource& source);

    bool m_held = false;
};
