#pragma once
#include "engine/core/Component.h"

// Blurs the renderer beside it, whose material has a blur shader: 0 is sharp, 1 clearly blurred.
class BlurControl final : public Component
{
public:
    float value = 0;

    void Update() override;
    static std::span<const Field> Fields();

private:
    float m_lastValue = -1;
};
