#pragma once
#include "engine/ui/LayoutRect.h"

// A part of the picture around it, which covers the screen: it keeps its place there in a window of any shape, and
// sways. All copies sway alike, so that one screen can fade over another.
class BackdropPart final : public Component
{
public:
    void OnEnable() override { Place(); }
    void Update() override { Place(); }
    static std::span<const Field> Fields();

private:
    void Place();

    Vector2 m_place;             // from the middle, in units of the picture
    Vector2 m_sway;              // that far to both sides
    float m_turn = 0;            // and so many degrees
    float m_seconds = 1;         // to and fro
    float m_stepsPerSecond = 10; // the slower it moves, the fewer will do; nothing is drawn between
    int m_step = -1;
    Vector2 m_area;
};
