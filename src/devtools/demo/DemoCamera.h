#pragma once
#include "engine/draw/Camera.h"

// Moves the demo scene's view: a drag pans and glides on, the wheel and two fingers zoom.
class DemoCamera final : public Component
{
public:
    Rect area{0, 0, 2048, 2560};         // the view stays inside
    float nearest = 200, farthest = 700; // half heights

    void Update() override;
    static std::span<const Field> Fields();

private:
    void ZoomAt(Vector2 screen, float factor);
    void Move(Vector2 step);

    Vector2 m_glide; // world units a second
    bool m_pans = false;
};
