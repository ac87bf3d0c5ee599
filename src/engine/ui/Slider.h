#pragma once
#include "engine/core/BoundCall.h"
#include "engine/core/Event.h"
#include "engine/ui/Selectable.h"

enum class SlideDirection
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom
};
ENUM_NAMES(SlideDirection, ENUM_NAME(SlideDirection, LeftToRight), ENUM_NAME(SlideDirection, RightToLeft),
    ENUM_NAME(SlideDirection, BottomToTop), ENUM_NAME(SlideDirection, TopToBottom));

// Base of what is dragged along a line: a slider's knob, a scroll bar's handle.
class SlideControl : public Selectable, public IDrag
{
public:
    SlideDirection direction = SlideDirection::LeftToRight;
    Ref<LayoutRect> handle; // moves over the whole rectangle of its parent

    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    static std::span<const Field> Fields();

protected:
    // The pointer wants the middle of the handle at this part of the line.
    virtual void Follow(float part) = 0;
    virtual void Grab(float /*part*/) {}
    // From `begin` to `end` of its parent's rectangle, in the control's direction.
    void Stretch(LayoutRect& rectangle, float begin, float end) const;

private:
    float PartAt(const PointerEvent& event) const;
    bool m_isHeld = false;
};

// Chooses a number by dragging.
class Slider final : public SlideControl
{
public:
    Ref<LayoutRect> fill; // grows from the beginning to the handle
    Event<float> Changed; // by code too
    std::vector<BoundCall> onChanged;

    float Value() const { return m_value; }
    void SetValue(float value); // brought into the range

    void Awake() override { Show(); }
    void OnFieldsWritten() override { Show(); }
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void Follow(float part) override { SetValue(m_low + (m_high - m_low) * part); }

private:
    void Show() const;

    float m_value = 0;
    float m_low = 0;
    float m_high = 1;
    bool m_wholeNumbers = false;
};

// Shows which part of something is in view, and moves it.
class ScrollBar final : public SlideControl
{
public:
    Event<float> Changed; // by code too

    float Value() const { return m_value; } // 0 the beginning, 1 the end
    void SetValue(float value);
    float Size() const { return m_size; } // the part in view, from 0 to 1
    void SetSize(float size);

    void Awake() override { Show(); }
    void OnFieldsWritten() override { Show(); }
    static std::span<const Field> Fields();

protected:
    void Grab(float part) override;
    void Follow(float part) override;

private:
    void Show() const;

    float m_value = 0;
    float m_size = 0.2f;
    float m_grabbedAt = 0; // from the middle of the handle
};
