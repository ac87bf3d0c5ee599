#pragma once
#include "engine/core/Event.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/PointerEvents.h"

// Shows a fraction, and lets the player drag it if it may. Fraction and value in a range follow each
// other; who sets a range sets it before the value. The meter is drawn once at the end of the frame,
// however often something changed.
class ProgressBar : public Component, public IPointerDown, public IPointerUp, public IDrag
{
public:
    using Edge = LayoutRect::Edge;

    LayoutRect* meter() const { return m_meter.Get(); }
    void SetMeter(LayoutRect* meter);
    const Padding& padding() const { return m_padding; }
    void SetPadding(const Padding& padding);
    Edge origin() const { return m_origin; } // the meter grows from here
    void SetOrigin(Edge origin);
    bool useFillMethod() const { return m_useFill; } // fills the meter's image instead of sizing it
    void SetUseFillMethod(bool useFill);
    float minimumSize() const { return m_minSize; } // of the meter at 0 %
    void SetMinimumSize(float size);
    bool interactible() const { return m_interactible; }
    void SetInteractible(bool interactible) { m_interactible = interactible; }

    float percent() const; // 0 to 1
    void SetPercent(float percent);
    float value() const { return m_value; }
    void SetValue(float value);
    float startValue() const { return m_start; }
    void SetStartValue(float value);
    float endValue() const { return m_end; }
    void SetEndValue(float value);

    void UpdateMeter() { m_toUpdate = 1; }
    Event<float, float> ValueUpdate; // value and percent, by code too

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnDrag(PointerEvent&) override {} // keeps the drag from a list around the bar
    void OnEnable() override;
    void Update() override;
    void LateUpdate() override;
    void OnFieldsWritten() override { UpdateMeter(); }
    static std::span<const Field> Fields();

private:
    bool HasRange() const { return m_end != m_start; }
    void FollowValue();
    void Tell() { ValueUpdate.Raise(m_value, percent()); }
    void Draw();
    bool DrawFilled(const Rect& own);
    void FollowPointer();

    Ref<LayoutRect> m_meter;
    Padding m_padding;
    Edge m_origin = Edge::Left;
    bool m_useFill = false;
    float m_minSize = 0;
    int m_toUpdate = 0; // frames until the meter is drawn; 0: nothing to do
    float m_percent = 0;
    float m_start = 0, m_end = 0, m_value = 0;
    bool m_interactible = false;
    Ref<LayoutRect> m_rectTransform;
    Vector2 m_lastSize;
    bool m_dragging = false;
    Ref<::Camera> m_eventCamera;
};
