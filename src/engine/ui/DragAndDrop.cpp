/*
 * Lets an element be dragged as a copy and tells both ends about it. The source makes the copy,
 * moves it with the pointer and destroys it in Finish. The target finds the source through the
 * pointer event and writes itself into the source's m_below and m_taker. A drop has to reach the
 * target before the drag ends, because OnEndDrag passes on the taker stored by OnDrop.
 */
#include "engine/ui/DragAndDrop.h"

#include "engine/core/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/TransparencyGroup.h"

REGISTER_COMPONENT(DragSource);
REGISTER_COMPONENT(DropTarget);

std::span<const Field> DragSource::Fields()
{
    static constexpr Field fields[] = {
        FIELD(DragSource, "payload", payload),
        FIELD(DragSource, "hidesOriginal", hidesOriginal),
    };
    return fields;
}

void DragSource::OnBeginDrag(PointerEvent& event)
{
    Canvas* canvas = Canvas::Of(Object());
    if (!canvas)
        return;
    // Under the root it is drawn above everything else of the menu and no list cuts it off.
    SceneObject* ghost = Scenes::Copy(Object());
    ghost->name = Object().name + " Ghost";
    ghost->SetParent(&canvas->Root().Object());
    ghost->SetAsLastSibling();
    // One that fills its entry would fill the screen.
    const LayoutRect* original = LayoutRect::On(Object());
    if (LayoutRect* copy = LayoutRect::On(*ghost); copy && original)
        copy->SetSize(original->Size());
    if (auto* source = ghost->Get<DragSource>())
        source->SetEnabled(false);
    auto& group = ghost->GetOrAdd<TransparencyGroup>();
    // The copy lies under the pointer and must not catch the hits meant for targets below it.
    group.takesHits = false;
    group.opacity = 0.8f;
    m_ghost = ghost;
    // Measured from the press, not from where the pointer is now: an element at 10 pressed at 12
    // gives -2, so a pointer at 20 puts the copy at 18.
    m_grabbedAt = Vector2(ghost->Position()) - event.World(event.pressPosition);
    if (hidesOriginal)
        Object().GetOrAdd<TransparencyGroup>().opacity = 0;
    OnDrag(event);
    Began.Raise(*this);
    // A quick finger is elsewhere by now.
    if (DropTarget* target = event.over ? event.over->GetInParents<DropTarget>() : nullptr)
        target->Enter(*this);
}

void DragSource::OnDrag(PointerEvent& event)
{
    if (m_ghost)
        m_ghost->SetPosition({event.World() + m_grabbedAt, m_ghost->Position().z});
}

void DragSource::OnEndDrag(PointerEvent&)
{
    Finish(m_taker.Get());
}

void DragSource::OnDisable()
{
    if (m_ghost)
        Finish(nullptr);
}

void DragSource::Finish(DropTarget* target)
{
    if (m_ghost)
        m_ghost->Destroy();
    m_ghost.Clear();
    // `target` is a plain pointer, so it can still be reported below.
    m_taker.Clear();
    if (m_below)
        m_below->Leave(*this);
    if (hidesOriginal)
        Object().GetOrAdd<TransparencyGroup>().opacity = 1;
    Ended.Raise(*this, target);
}

namespace
{
DragSource* HeldBy(const PointerEvent& event)
{
    // Once Finish has cleared the copy, the source no longer counts as held, even if the pointer
    // still drags it.
    DragSource* source = event.dragging && event.dragged ? event.dragged->Get<DragSource>() : nullptr;
    return source && source->Ghost() ? source : nullptr;
}
}

void DropTarget::OnDrop(PointerEvent& event)
{
    DragSource* source = HeldBy(event);
    if (!source)
        return;
    source->m_taker = this;
    Dropped.Raise(*source);
}

void DropTarget::OnPointerEnter(PointerEvent& event)
{
    if (DragSource* source = HeldBy(event))
        Enter(*source);
}

void DropTarget::OnPointerLeave(PointerEvent& event)
{
    if (DragSource* source = HeldBy(event))
        Leave(*source);
}

void DropTarget::Enter(DragSource& source)
{
    if (&source.Object() == &Object())
        return;
    source.m_below = this;
    m_held = true;
    Entered.Raise(source);
}

void DropTarget::Leave(DragSource& source)
{
    // Both the pointer and Finish can call this; the second call finds m_below cleared and raises
    // nothing.
    if (source.m_below != this)
        return;
    source.m_below.Clear();
    m_held = false;
    Left.Raise(source);
}
