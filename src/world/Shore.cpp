/*
 * Fades the pictures of the spring tide and tells from a table of shorelines whether a place lies
 * in the sea. Both follow the shared flag springTide, but not at the same pace: IsInSea changes
 * tables at once, while Update needs five seconds for the pictures.
 */
#include "world/Shore.h"

#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "villagers/VillagerManager.h"
#include "world/IslandMirror.h"

REGISTER_COMPONENT(Shore);

namespace
{
// The file of tools/island/shore.py. A row tells where land begins and ends, in turn, from the left.
struct Shores
{
    float row = 1; // its height
    std::vector<std::vector<float>> usual, springTide;

    static std::span<const Field> Fields()
    {
        static constexpr Field fields[] = {FIELD(Shores, "row", row), FIELD(Shores, "usual", usual), FIELD(Shores, "springTide", springTide)};
        return fields;
    }
};
}

void Shore::Update()
{
    constexpr float secondsToRise = 5;
    if (!VillagerManager::IsReady())
        return;
    // Who opens a village finds the sea where it is.
    const float wanted = springTide ? 1 : 0, step = std::exchange(m_isOpen, true) ? Time::DeltaTime() / secondsToRise : 1;
    // The clamp ends the fade at exactly 0 or 1, so this comparison of floats does become equal.
    if (m_shown != wanted)
        ShowTide(std::clamp(m_shown + (springTide ? step : -step), 0.0f, 1.0f));
}

void Shore::ShowTide(float share)
{
    m_shown = share;
    for (SpriteRenderer* water : Object().GetAllInChildren<SpriteRenderer>(true))
        water->colour.a = share;
}

bool Shore::IsInSea(Vector2 place)
{
    // Read once, at the first question. Without a readable file there are no rows, and no place
    // counts as sea.
    static const Shores shores = FromJson<Shores>(Json::TryParse(Assets::Read("GameConfig/shore.json").value_or("")));
    const auto& rows = springTide ? shores.springTide : shores.usual;
    if (rows.empty())
        return false;
    // With rows 8 high, y 20 falls into row 2; places beyond the table take its first or last row.
    const auto& land = rows[static_cast<size_t>(std::clamp(place.y / shores.row, 0.0f, static_cast<float>(rows.size() - 1)))];
    // An even number of borders to the left means sea: with land from 10 to 50, x 30 has passed
    // one and is on land, x 60 two and is in the water.
    return (std::ranges::upper_bound(land, IslandMirror::PlacedAt(place.x)) - land.begin()) % 2 == 0;
}

bool Shore::Wades(Vector2 feet)
{
    constexpr Vector2 around[] = {{-16, 2}, {14, 2}, {0, 6}};
    return std::ranges::all_of(around, [feet](Vector2 side) { return IsInSea(feet + side); });
}
