#pragma once
#include "engine/ui/Graphic.h"
#include "engine/ui/InterfaceEvents.h"

// Base of the controls: they can be turned off, they take the keyboard, and they show whether the
// pointer is over them or presses them.
class Selectable : public Component,
                   public IPointerDown,
                   public IPointerUp,
                   public IPointerEnter,
                   public IPointerLeave,
                   public ISelect
{
public:
    enum class State
    {
        Normal,
        Hovered,
        Pressed,
        Disabled
    };
    Ref<Graphic> target; // shows the state; none: the graphic of the same object
    Colour normalColour{1, 1, 1, 1};
    Colour hoverColour{1, 1, 1, 1};
    Colour pressedColour{0.85f, 0.85f, 0.85f, 1};
    Colour disabledColour{0.75f, 0.75f, 0.75f, 0.6f};
    float hoverScale = 1.03f;
    float pressedScale = 0.95f;
    std::string hoverSprite, pressedSprite, disabledSprite; // empty: the normal one
    float fadeTime = 0.08f;

    // Also false while a transparency group above turns its elements off.
    bool IsInteractable() const;
    void SetInteractable(bool interactable);
    State GetState() const { return m_state; }
    void Select() { InterfaceEvents::Select(&Object()); }
    // Text fields keep the arrow keys to themselves.
    virtual bool LetsKeysMoveOn() const { return true; }

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerEnter(PointerEvent& event) override;
    void OnPointerLeave(PointerEvent& event) override;
    void OnSelect() override {}
    void OnDeselect() override { m_isReached = false; }

    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    friend class InterfaceEvents;
    State StateNow() const;
    void Show(State state);
    void Fade(float step);
    Graphic* Target() const;

    bool m_interactable = true;
    bool m_isOver = false;
    bool m_isPressed = false;
    bool m_isReached = false; // by the keyboard
    State m_state = State::Normal;
    std::string m_normalSprite;
    float m_shown = 1; // part of the way from the last look to the present one
    Colour m_colour, m_fromColour;
    float m_scale = 1, m_fromScale = 1;
};
