#pragma once
#include "engine/draw/ParticleSystem.h"
#include "engine/figure/FigureRenderer.h"

// Walks to where the ground is tapped.
class DemoVillager final : public Component
{
public:
    float speed = 90;         // units a second
    Ref<ParticleSystem> mark; // shows the place

    void Update() override;
    static std::span<const Field> Fields();

private:
    void TakeTap();
    void Show(std::string_view clip);

    std::optional<Vector2> m_goal;
    bool m_mayBeTap = false;
    Vector2 m_pressed;
};
