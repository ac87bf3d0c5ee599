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
    Colour hoverColour{1.08f, 1.08f, 1.08f, 1};
    Colour pressedColour{0.86f, 0.86f, 0.86f, 1};
    Colour disabledColour{0.75f, 0.75f, 0.75f, 0.6f};
    float hoverScale = 1;
    float pressedScale = 0.95f;
    std::string hoverSprite, pressedSprite, disabledSprite; // empty: the normal one
    float fadeTime = 0.08f;

    // Also false while a transparency group above turns its elements off.
    bool IsInteractable() const;
    void SetInteractable(bool interactable);
    State GetState() const { return m_state; }
    void Select() { InterfaceEvents::Select(&Object()); }

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerEnter(PointerEvent& event) override;
    void OnPointerLeave(PointerEvent& event) override;
    void OnSelect() override {}
    void OnDeselect() override {}

    void OnEnable() override;
    void OnDisable() override;
    void Update() override;
    void OnFieldsWritten() override { ShowState(false); }
    static std::span<const Field> Fields();

protected:
    virtual void StateChanged() {}

private:
    void Refresh(bool atOnce = false);
    void ShowState(bool atOnce);
    Graphic* Target() const;

    bool m_interactable = true;
    bool m_isOver = false;
    bool m_isPressed = false;
    State m_state = State::Normal;
    std::string m_normalSprite;
    Vector2 m_normalScale{1, 1};
    float m_shownScale = 1;
};
