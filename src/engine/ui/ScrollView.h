#pragma once
#include "engine/core/Event.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/Slider.h"

// Moves its content below a window by dragging, wheel or bar; it glides on and springs back at the ends.
class ScrollView final : public Component, public IBeginDrag, public IDrag, public IEndDrag, public IScroll
{
public:
    Ref<LayoutRect> content;
    Ref<LayoutRect> viewport; // none: the own rectangle
    bool horizontal = false;
    bool vertical = true;
    float glide = 0.135f; // the part of the speed that is left after a second
    float wheelStep = 60;
    Ref<ScrollBar> horizontalBar, verticalBar; // hidden while all is in view
    Event<Vector2> Changed;                    // by code too

    // 0 to 1 from the upper left; 0 in a direction in which all is in view.
    Vector2 Position() const;
    void SetPosition(Vector2 position);
    // Brings an element of the content into view.
    void Show(const LayoutRect& element);
    void Stop() { m_speed = {}; }

    void OnDragPossible(PointerEvent&) override { Stop(); }
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnScroll(PointerEvent& event, float notches) override;
    void OnEnable() override;
    void OnDisable() override;
    void LateUpdate() override;
    static std::span<const Field> Fields();

private:
    LayoutRect* View() const;
    Vector2 Range() const;  // by how much the content exceeds the window
    Vector2 Offset() const; // how far it is scrolled; y counts downwards
    void SetOffset(Vector2 offset);
    void ShowBars();
    void BarMoved(float);

    Vector2 m_speed;
    Vector2 m_dragFrom; // pointer and offset at the beginning of the drag
    Vector2 m_offsetFrom;
    Vector2 m_lastOffset;
    Vector2 m_shown; // position that was told last
    bool m_isDragged = false;
    bool m_movesBars = false;
};
