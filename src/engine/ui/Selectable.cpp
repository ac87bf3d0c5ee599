/*
 * Turns pointer and keyboard flags into one of four looks and fades the graphic towards it. The
 * pointer handlers only set flags; Update compares StateNow with the look being shown, calls Show
 * on a change and Fade until the change is complete. Show notes where the fade starts and swaps
 * the sprite, Fade moves colour and scale.
 */
#include "engine/ui/Selectable.h"

#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/TransparencyGroup.h"

std::span<const Field> Selectable::Fields()
{
    // Static, because the returned span only points at the table.
    static constexpr Field fields[] = {
        FIELD(Selectable, "interactable", m_interactable),
        FIELD(Selectable, "target", target),
        FIELD(Selectable, "normalColour", normalColour),
        FIELD(Selectable, "hoverColour", hoverColour),
        FIELD(Selectable, "pressedColour", pressedColour),
        FIELD(Selectable, "disabledColour", disabledColour),
        FIELD(Selectable, "hoverScale", hoverScale),
        FIELD(Selectable, "pressedScale", pressedScale),
        FIELD(Selectable, "hoverSprite", hoverSprite),
        FIELD(Selectable, "pressedSprite", pressedSprite),
        FIELD(Selectable, "disabledSprite", disabledSprite),
        FIELD(Selectable, "fadeTime", fadeTime),
    };
    return fields;
}

bool Selectable::IsInteractable() const
{
    return m_interactable && IsEnabled() && TransparencyGroup::At(Object()).interactable;
}

void Selectable::SetInteractable(bool interactable)
{
    // The look follows at the next Update, which finds that StateNow has changed.
    m_interactable = interactable;
}

Graphic* Selectable::Target() const
{
    return target ? target.Get() : Object().Get<Graphic>();
}

// ---- Pointer

void Selectable::OnPointerDown(PointerEvent&)
{
    // Decided at the moment of the press: a control turned on under a held finger does not count
    // as pressed.
    m_isPressed = IsInteractable();
}

void Selectable::OnPointerUp(PointerEvent&)
{
    m_isPressed = false;
}

void Selectable::OnPointerEnter(PointerEvent&)
{
    m_isOver = true;
}

void Selectable::OnPointerLeave(PointerEvent&)
{
    m_isOver = false;
}

// ---- Look

void Selectable::OnEnable()
{
    m_shown = 1;
    Show(StateNow());
    Fade(1);
}

void Selectable::OnDisable()
{
    // Flags left standing would make the control come back hovered or pressed.
    m_isOver = m_isPressed = false;
    Show(State::Normal);
    Fade(1);
}

Selectable::State Selectable::StateNow() const
{
    if (!IsInteractable())
        return State::Disabled;
    // A finger that slid off still holds the control, but letting go there does nothing.
    return m_isPressed && m_isOver ? State::Pressed : m_isOver || m_isPressed || m_isReached ? State::Hovered : State::Normal;
}

void Selectable::Update()
{
    if (const State now = StateNow(); now != m_state)
        Show(now);
    // With a fadeTime of 0.08 a frame of 0.016 s adds a fifth of the way. Zero or less finishes at
    // once and avoids the division.
    if (m_shown < 1)
        Fade(fadeTime > 0 ? Time::UnscaledDeltaTime() / fadeTime : 1);
}

void Selectable::Show(State state)
{
    const State before = std::exchange(m_state, state);
    m_shown = 0;
    // Starts from the present mixture, so a change in the middle of a fade does not jump.
    m_fromColour = m_colour;
    m_fromScale = m_scale;
    if (auto* image = dynamic_cast<Image*>(Target()))
    {
        // In the order of State, which is the index; the colours in Fade as well.
        const std::string* const sprites[] = {&m_normalSprite, &hoverSprite, &pressedSprite, &disabledSprite};
        // Code may have given the image another picture meanwhile: that is the normal one now.
        if (before == State::Normal || sprites[static_cast<int>(before)]->empty())
            m_normalSprite = image->SpriteName();
        const std::string& wanted = *sprites[static_cast<int>(state)];
        if (hoverSprite.size() + pressedSprite.size() + disabledSprite.size() > 0)
            image->SetSprite(wanted.empty() ? m_normalSprite : wanted);
    }
}

void Selectable::Fade(float step)
{
    static constexpr Colour Selectable::*colours[] = {
        &Selectable::normalColour, &Selectable::hoverColour, &Selectable::pressedColour, &Selectable::disabledColour};
    m_shown = std::min(m_shown + step, 1.0f);
    m_colour = Lerp(m_fromColour, this->*colours[static_cast<int>(m_state)], m_shown);
    if (Graphic* graphic = Target())
        graphic->tint = m_colour;
    const float wanted = m_state == State::Pressed ? pressedScale : m_state == State::Hovered ? hoverScale : 1;
    const float scale = Lerp(m_fromScale, wanted, m_shown);
    if (scale == m_scale)
        return;
    // Only the factor is ours: others may scale the object as well.
    const Vector3 now = Object().LocalScale();
    // Takes out the old factor and puts in the new: 2 becomes 2.06 at 1.03, and 2 again at 1.
    Object().SetLocalScale({now.x * scale / m_scale, now.y * scale / m_scale, now.z});
    m_scale = scale;
}
