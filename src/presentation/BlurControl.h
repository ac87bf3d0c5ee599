#pragma once
#include "engine/core/Component.h"

// Blurs the renderer beside it, whose material has a blur shader: 0 is sharp.
class BlurControl final : public Component
{
public:
    float value = 0;

    // The value for as long as it stays blurred, or sharp.
    float Lasting(bool isBlurred) const { return isBlurred ? m_outOfFocus : 0; }
    void Update() override;
    static std::span<const Field> Fields();

private:
    float m_outOfFocus = 6; // clearly, yet everybody sees what it is; less for pictures that are drawn larger than they are
    float m_lastValue = -1;
};
