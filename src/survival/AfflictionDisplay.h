#pragma once
#include "engine/core/Component.h"

class Label;

// On the village's screen: what afflicts it, and how much of the work that ends it is done.
class AfflictionDisplay : public Component
{
public:
    void Update() override;
    void TellAgain(); // the announcement, for who has forgotten what helps
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

private:
    std::string m_shown = "-";
    float m_untilNextLook = 0; // seconds
    // Set in the template.
    Ref<SceneObject> m_holder;
    Ref<Label> m_text, m_timeLeft;
};
