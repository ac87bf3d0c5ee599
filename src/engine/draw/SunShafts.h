#pragma once
#include "engine/draw/Drawable.h"
#include "engine/draw/Painter.h"

// Rays of light from the sun over all that a camera shows. Stands on the camera's object.
class SunShafts final : public Drawable
{
public:
    float intensity = 0;
    Colour sunColour;
    Colour thresholdColour = Colour::Black(); // what of the sun's colour stays out
    Ref<SceneObject> sun;                     // none: the upper left corner

    SunShafts() { sortingOrder = 10000; }
    void Paint(Painter& painter) override;
    static std::span<const Field> Fields();

private:
    void Make(const Rect& view);

    Material m_material{.shader = "Effects/Light"};
    // They cover the whole view, which is drawn anew whenever they move: so they do that in small steps.
    double m_madeAt = -1;
    Rect m_view;
    std::vector<Vertex> m_corners;
    std::vector<uint16_t> m_indices;
};
