#pragma once
#include "engine/core/Component.h"
#include "engine/math/Colour.h"

// A light that shines when it is dark, and flickers a little: all sprites of the layer TransparentFX on its object and below.
class NightLight : public Component
{
public:
    void Awake() override;
    void Update() override;
    static std::span<const Field> Fields();

private:
    float flicker = 0.12f; // share of its strength
    float m_phase = 0;     // its own
    float m_shown = -1;
};
