#pragma once
#include "engine/ui/PointerEvents.h"

// Clicks the button beside it again and again while it is held.
class ButtonRepeat final : public Component, public IPointerDown, public IPointerUp
{
public:
    float m_repeatDelay = 1;                // seconds until the first one
    float m_repeatRetriggerInterval = 0.1f; // and between the others

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent&) override { m_isHeld = false; }
    void OnDisable() override { m_isHeld = false; }
    void Update() override;
    static std::span<const Field> Fields();

private:
    bool m_isHeld = false;
    double m_lastTrigger = 0; // by the real clock, so that it also works while the game stands still
};
