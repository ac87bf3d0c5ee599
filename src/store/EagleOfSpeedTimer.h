#pragma once
#include "engine/core/Component.h"

class Label;

// Tells on the village's screen how long everybody stays twice as fast.
class EagleOfSpeedTimer : public Component
{
public:
    void Update() override;
    static std::span<const Field> Fields();

private:
    int m_shown = -1; // seconds
    // Set in the template.
    Ref<Label> timer;
    Ref<SceneObject> counterHolder;
};
