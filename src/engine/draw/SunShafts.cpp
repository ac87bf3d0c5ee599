/*
 * Draws the light as one mesh of coloured triangles without a picture. Paint calls Make when
 * another half second has begun or the visible rectangle has changed, and otherwise hands over the
 * stored corners and indices again. The running time moves the rays, while the differences between
 * them come from Own and stay the same.
 */
#include "engine/draw/SunShafts.h"

#include "engine/time/Time.h"

REGISTER_COMPONENT(SunShafts);

namespace
{
constexpr int rayCount = 20;  // all around the sun
constexpr float sunSize = 50; // where the rays begin
constexpr float turn = 2 * std::numbers::pi_v<float>;

// A fixed number from 0 to 1 for each ray.
float Own(int ray, float salt) { return std::fmod(static_cast<float>(ray) * 0.618034f + salt, 1.0f); }

// Across a ray: the place of each corner, from side to side, and how bright it is there.
constexpr std::pair<float, float> profile[] = {{-1, 0}, {-0.6f, 0.35f}, {-0.2f, 0.95f}, {0.2f, 0.95f}, {0.6f, 0.35f}, {1, 0}};
constexpr int across = std::size(profile);
}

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
    constexpr double step = 0.5; // seconds
    const double now = std::floor(Time::Running() / step);
    // The exchange stands first so that the time is noted even when the view has changed as well.
    // With m_madeAt at -1 the first call makes the rays.
    if (std::exchange(m_madeAt, now) != now || m_view != painter.Visible())
        Make(painter.Visible());
    painter.SetMaterial(&m_material);
    painter.Triangles(nullptr, m_corners, m_indices);
    painter.SetMaterial(nullptr);
}

// Each ray is a wedge that is bright along its middle and fades to its sides and its end.
void SunShafts::Make(const Rect& view)
{
    m_view = view;
    m_corners.clear();
    m_indices.clear();
    const Vector2 source = sun ? Vector2(sun->Position()) : Vector2{view.x, view.Top()};
    // To the centre of the view and half its diagonal further: no corner of the view lies farther
    // from the source.
    const float reach = Distance(source, view.Centre()) + view.Size().Length() / 2;
    const auto part = [this](float of, float out) { return std::clamp(of - 0.35f * out, 0.0f, 1.0f); };
    const Colour light{part(sunColour.r, thresholdColour.r), part(sunColour.g, thresholdColour.g), part(sunColour.b, thresholdColour.b), 0.09f * intensity};
    // The remainder is taken in double, as a large time in float would lose the small steps.
    const auto time = static_cast<float>(std::fmod(Time::Running(), 10000));
    for (int ray = 0; ray < rayCount; ++ray)
    {
        const float sway = std::sin(time * (0.05f + 0.1f * Own(ray, 0.3f)) + turn * Own(ray, 0.6f));
        const float angle = turn * (static_cast<float>(ray) + Own(ray, 0.1f) + 0.25f * sway) / rayCount;
        // Half a ray takes 0.2 to 0.5 of the angle from one ray to the next.
        const float half = turn / rayCount * (0.2f + 0.3f * Own(ray, 0.8f));
        // Between 0.25 and 1 times the light's opacity, as sway runs from -1 to 1.
        const float strength = light.a * (0.45f + 0.35f * Own(ray, 0.5f) + 0.2f * sway);
        const auto first = static_cast<uint16_t>(m_corners.size());
        for (const auto& [far, opacity] : {std::pair{sunSize, strength}, {reach, strength * 0.3f}})
            for (const auto& [side, share] : profile)
                m_corners.push_back({source + Vector2{std::cos(angle + side * half), std::sin(angle + side * half)} * far, {}, light.WithOpacity(opacity * share)});
        // Six corners near the sun are followed by six at the far end. Strip 0 joins 0, 6, 7 and
        // 0, 7, 1.
        for (int strip = 0; strip + 1 < across; ++strip)
            for (const int corner : {0, across, across + 1, 0, across + 1, 1})
                m_indices.push_back(static_cast<uint16_t>(first + strip + corner));
    }
}
