#include "engine/draw/SunShafts.h"

#include "engine/time/Time.h"

REGISTER_COMPONENT(SunShafts);

std::span<const Field> SunShafts::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Drawable),
        FIELD(SunShafts, "intensity", intensity),
        FIELD(SunShafts, "sunColour", sunColour),
        FIELD(SunShafts, "thresholdColour", thresholdColour),
        FIELD(SunShafts, "sun", sun),
    };
    return fields;
}

void SunShafts::Paint(Painter& painter)
{
    if (intensity <= 0)
        return;
    const Rect view = painter.Visible();
    const Vector2 source = sun ? Vector2(sun->Position()) : Vector2{view.x, view.Top()};
    m_material.colours["sun"] = {(source.x - view.x) / view.width, (source.y - view.y) / view.height, 0, 0};
    m_material.colours["colour"] = sunColour;
    m_material.colours["threshold"] = thresholdColour;
    m_material.numbers["aspect"] = view.width / view.height;
    m_material.numbers["intensity"] = intensity;
    m_material.numbers["time"] = static_cast<float>(std::fmod(Time::Running(), 10000));
    const Vertex corners[] = {{view.Min(), {0, 0}, {}}, {{view.Right(), view.y}, {1, 0}, {}}, {view.Max(), {1, 1}, {}}, {{view.x, view.Top()}, {0, 1}, {}}};
    static constexpr uint16_t indices[] = {0, 1, 2, 0, 2, 3};
    painter.SetMaterial(&m_material);
    painter.Triangles(nullptr, corners, indices);
    painter.SetMaterial(nullptr);
}
