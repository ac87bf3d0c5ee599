#pragma once
#include "engine/draw/Drawable.h"

class Renderer;

// Lines of light that drift, swell and vanish on a sea. They take their numbers from the material of the
// sea beside them. As shapes of their own they let the sea rest: only what they touch is drawn anew.
class SeaWaves final : public Drawable
{
public:
    void Paint(Painter& painter) override;
    Rect WorldBounds() const override;
    static std::span<const Field> Fields();

private:
    const Renderer* Sea() const;
    void AddLine(Vector2 middle, float length, float opacity);

    float spacing = 200;     // units between the lines of a row
    Vector2 length{60, 150}; // units
    float thickness = 5;
    mutable Ref<Renderer> m_sea;
    Material m_light{.shader = "Effects/Light"};
    std::vector<Vertex> m_corners;
    std::vector<uint16_t> m_indices;
};
