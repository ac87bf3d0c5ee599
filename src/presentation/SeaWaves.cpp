/*
 * Draws short arcs of light over the sea, worked out afresh at each Paint from the sea material's
 * numbers. Each line's place, rhythm and length come from Own, so nothing has to be stored between
 * frames. Paint skips what is out of view or too faint, AddLine collects the corners of the rest,
 * and all go to the painter in one call.
 */
#include "presentation/SeaWaves.h"

#include "engine/draw/Renderer.h"

REGISTER_COMPONENT(SeaWaves);

namespace
{
constexpr float turn = 2 * std::numbers::pi_v<float>;
constexpr int pieces = 7;     // of a line
constexpr float edge = 0.04f; // share of the sea's width in which lines fade out before they start over

// Fixed numbers from 0 to 1 for each line.
float Own(int row, int line, float salt)
{
    // The same row, line and salt give the same number in every frame, so lines do not jump about.
    // Each salt from 1 to 5 serves another property.
    const float mixed = std::sin(static_cast<float>(row) * 12.9898f + static_cast<float>(line) * 78.233f + salt * 37.719f) * 4375.85f;
    return mixed - std::floor(mixed);
}
}

std::span<const Field> SeaWaves::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Drawable),
        FIELD(SeaWaves, "spacing", spacing),
        FIELD(SeaWaves, "length", length),
        FIELD(SeaWaves, "thickness", thickness),
    };
    return fields;
}

const Renderer* SeaWaves::Sea() const
{
    if (!m_sea)
        m_sea = Object().Get<Renderer>();
    return m_sea.Get();
}

Rect SeaWaves::WorldBounds() const { return Sea() ? Sea()->WorldBounds() : Rect(); }

// Everything repeats with each whole horizontal offset and wave offset, so that the sea can go on for ever.
void SeaWaves::Paint(Painter& painter)
{
    const Renderer* sea = Sea();
    // The spacing is a divisor below, so it must be above 0.
    if (!sea || !sea->material || spacing <= 0)
        return;
    const Material& water = *sea->material;
    const Rect area = sea->WorldBounds(), view = painter.Visible();
    const auto rows = static_cast<int>(water.Number("_WaveCount"));
    const int lines = static_cast<int>(area.width / spacing);
    const float drift = water.Number("_HorizontalOffset"), skew = water.Number("_HorizontalSkew"), phase = water.Number("_WaveOffset");
    const float light = water.Number("_WaveIntensity")
        * (0.45f * water.Number("_SunAmount") + 0.4f * water.Number("_SetAmount") + 0.2f * water.Number("_NightAmount") + 0.3f * water.Number("_RainAmount"));
    m_corners.clear();
    m_indices.clear();
    for (int row = 0; row < rows && light > 0; ++row)
    {
        const float height = area.height / static_cast<float>(rows);
        // A margin of one row on either side leaves room for lines that swell or arch beyond their
        // own row.
        if (area.y + height * static_cast<float>(row + 2) < view.y || area.y + height * static_cast<float>(row - 1) > view.Top())
            continue;
        for (int line = 0; line < lines; ++line)
        {
            const float up = (static_cast<float>(row) + Own(row, line, 1)) / static_cast<float>(rows);
            float along = (static_cast<float>(line) + Own(row, line, 2)) / static_cast<float>(lines) + drift + skew * up;
            // Keeps only the fraction, so a line that leaves on one side comes back on the other:
            // 1.2 becomes 0.2 and -0.3 becomes 0.7.
            along -= std::floor(along);
            // Swells of 8 to 25 seconds.
            const float swell = std::sin(phase * std::floor(8 + 17 * Own(row, line, 3)) + turn * Own(row, line, 4));
            // A swell of 1 gives full light, 0 a sixth, and -0.2 or less none. At 0.02 from an
            // edge, half of that is left.
            const float opacity = light * std::max(swell + 0.2f, 0.0f) / 1.2f * std::min({along / edge, (1 - along) / edge, 1.0f});
            const Vector2 middle{area.x + along * area.width, area.y + up * area.height + 5 * swell};
            const float size = length.x + (length.y - length.x) * Own(row, line, 5);
            if (opacity > 0.01f && Rect::FromCentre(middle, {size, 30}).Overlaps(view))
                AddLine(middle, size, opacity);
        }
    }
    if (m_indices.empty())
        return;
    // The material is taken off again afterwards, so that it does not stay set on the painter.
    painter.SetMaterial(&m_light);
    painter.Triangles(nullptr, m_corners, m_indices);
    painter.SetMaterial(nullptr);
}

// A flat arc that is thickest and brightest in its middle.
void SeaWaves::AddLine(Vector2 middle, float size, float opacity)
{
    const auto first = static_cast<uint16_t>(m_corners.size());
    for (int i = 0; i <= pieces; ++i)
    {
        // Part runs from -1 to 1 along the line; bulge is 0 at both ends and nearly 1 beside the
        // middle, and shapes height, thickness and opacity alike.
        const float part = 2.0f * static_cast<float>(i) / pieces - 1, bulge = 1 - part * part;
        const Vector2 at = middle + Vector2{part * size / 2, bulge * size * 0.07f};
        const float half = thickness / 2 * bulge;
        for (const float side : {-half, half})
            m_corners.push_back({at + Vector2{0, side}, {}, Colour::White().WithOpacity(opacity * bulge)});
    }
    // Each step added two corners, a lower and an upper, so piece i starts at corner 2 * i and
    // takes two triangles.
    for (int i = 0; i < pieces; ++i)
        for (const int corner : {0, 2, 3, 0, 3, 1})
            m_indices.push_back(static_cast<uint16_t>(first + 2 * i + corner));
}
