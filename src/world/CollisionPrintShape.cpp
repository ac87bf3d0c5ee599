/*
 * Stamps an object's circles into the map's tiles and keeps them in step with maps that come and
 * go. Requests made before a map is there are remembered in m_autoPrint and m_autoDict, and
 * HandleMapPreReady carries them out. When the map is unloaded, whatever was printed is marked to
 * be printed again on the next one. Each circle is drawn as concentric rings made of straight
 * lines of tiles.
 */
#include "world/CollisionPrintShape.h"

#include "engine/core/SceneObject.h"
#include "foundation/events/VillageEvents.h"
#include "world/MapController.h"
#include "world/Objects.h"

#include <cmath>
#include <numbers>

REGISTER_COMPONENT(CollisionPrintShape);

std::span<const Field> CircleShape::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CircleShape, "radius", radius),
        FIELD(CircleShape, "center", center),
        FIELD(CircleShape, "tileType", tileType),
    };
    return fields;
}

std::span<const Field> CollisionPrintShape::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CollisionPrintShape, "m_circles", m_circles),
        FIELD(CollisionPrintShape, "m_autoPrint", m_autoPrint),
        FIELD(CollisionPrintShape, "m_autoUnprint", m_autoUnprint),
    };
    return fields;
}

// ---- When

void CollisionPrintShape::OnEnable()
{
    EventManager::Game::MapPreReady.Subscribe(this, &CollisionPrintShape::HandleMapPreReady);
    // MapPreReady is not heard while the object is disabled, so m_lostMap makes it catch up here
    // with a map that came meanwhile.
    if ((m_autoUnprint || m_lostMap) && MapController::IsReady())
        HandleMapPreReady();
    if (m_isToCome && IsOnTheIsland())
        PrintShape();
}

void CollisionPrintShape::Start()
{
    // OnDisable leaves this subscription in place, so an object that is switched off still learns
    // that its map is gone.
    EventManager::Game::MapUnloaded.Subscribe(this, &CollisionPrintShape::HandleMapUnloaded);
    if (!m_autoUnprint && MapController::IsReady())
        HandleMapPreReady();
}

void CollisionPrintShape::OnDisable()
{
    EventManager::Game::MapPreReady.Unsubscribe(this, &CollisionPrintShape::HandleMapPreReady);
    if (m_autoUnprint)
        UnprintShape();
}

void CollisionPrintShape::HandleMapPreReady()
{
    if (m_ready)
        return;
    // Set even if nothing is printed below, so that a later PrintShape or CustomPrint can stamp at
    // once.
    m_ready = true;
    m_lostMap = false;
    if (!m_autoPrint || !Object().IsActive())
        return;
    // What another chapter brings or nobody has bought is not there yet, though it goes out of sight only later: no walls, no
    // lava.
    m_isToCome = !IsOnTheIsland();
    if (m_isToCome)
        return;
    if (m_autoDict.empty())
        PrintShape();
    else
        CustomPrint(m_autoDict);
}

bool CollisionPrintShape::IsOnTheIsland() const
{
    const InteractiveObject* owner = InteractiveOn(Object());
    // An object without an InteractiveObject counts as present. The leading :: is needed because
    // this member hides the free function of the same name.
    return !owner || ::IsOnTheIsland(*owner);
}

void CollisionPrintShape::HandleMapUnloaded()
{
    if (!m_ready)
        return;
    m_ready = m_isToCome = false;
    m_lostMap = true;
    // What was printed is printed onto the next map too.
    m_autoPrint = m_autoPrint || m_printed;
    m_printed = false;
}

void CollisionPrintShape::PrintShape()
{
    if (!m_ready)
        m_autoPrint = true;
    if (!m_ready || m_printed)
        return;
    m_isToCome = false;
    // Drops earlier replacements, so the next map also gets the circles' own types.
    m_autoDict.clear();
    Print({});
}

void CollisionPrintShape::CustomPrint(const Replacements& replacements)
{
    m_autoDict = replacements; // also for the next map
    if (m_ready)
        Print(replacements);
    else
        m_autoPrint = true;
}

void CollisionPrintShape::UnprintShape()
{
    if (!m_ready || !m_printed)
        return;
    for (const CircleShape& circle : m_circles)
        if (!circle.unprintType.empty())
            PrintFilledCircle(circle, circle.unprintType);
    // From now on a print first remembers the ground, and disabling the object lifts the print.
    m_autoUnprint = true;
    m_printed = false;
}

void CollisionPrintShape::ForceReprint()
{
    // Gets past the check in PrintShape that allows one print per map.
    m_printed = false;
    PrintShape();
}

bool CollisionPrintShape::IsAtFoot(Vector2 place) const
{
    constexpr float shoulder = 10;
    return std::ranges::any_of(m_circles, [&](const CircleShape& circle) {
        const Vector2 centre = CentreOf(circle);
        // Only circles that print walls count. With radius 30 and a centre at x 100, the strip
        // runs from x 60 to 140, and from the object's y up to the circle's centre.
        return circle.tileType.empty() && std::abs(place.x - centre.x) <= circle.radius + shoulder && place.y >= Object().Position().y && place.y <= centre.y;
    });
}

// ---- How

void CollisionPrintShape::Print(const Replacements& replacements)
{
    if (m_autoUnprint)
        RememberGround();
    for (const CircleShape& circle : m_circles)
    {
        const auto replacement = replacements.find(circle.tileType);
        const bool replaced = replacement != replacements.end() && !replacement->second.empty();
        PrintFilledCircle(circle, replaced ? replacement->second : circle.tileType);
    }
    m_printed = true;
}

void CollisionPrintShape::RememberGround()
{
    // The one tile under the centre stands for the whole circle. Where there is none, unprintType
    // stays as it was.
    for (CircleShape& circle : m_circles)
        if (const TileNode* tile = MapController::GetTileAt(Vector3(CentreOf(circle))))
            circle.unprintType = tile->type;
}

Vector2 CollisionPrintShape::CentreOf(const CircleShape& circle) const
{
    const Vector2 place = Object().Position();
    // A negative x scale flips the offset: an object at x 500 with offset 30 has its centre at
    // 470. The size of the scale is not applied.
    const bool mirrored = Object().Scale().x < 0;
    return {mirrored ? place.x - circle.center.x : place.x + circle.center.x, place.y + circle.center.y};
}

namespace
{
void PrintLine(Vector2 from, Vector2 to, const std::string& type)
{
    int x0, y0, x1, y1;
    MapController::GetTilePosition(Vector3(from), x0, y0);
    MapController::GetTilePosition(Vector3(to), x1, y1);
    // Taking the longer span moves each step by at most one cell on either axis, so the line has
    // no gaps. From (0,0) to (4,2) the y values after the start are 0, 1, 2, 2. With both ends in
    // one cell, steps is 0 and the loop, with its division, is skipped.
    const int steps = std::max(std::abs(x1 - x0), std::abs(y1 - y0));
    // Halfway between two cells the even one counts.
    const auto between = [steps](int a, int b, int i) { return a + static_cast<int>(std::nearbyint(static_cast<float>(i) / steps * (b - a))); };
    MapController::SetTileAt(x0, y0, type);
    for (int i = 1; i <= steps; ++i)
        MapController::SetTileAt(between(x0, x1, i), between(y0, y1, i), type);
}

void PrintCircle(Vector2 centre, float radius, const std::string& type)
{
    constexpr int chords = 20;
    constexpr float step = 2 * std::numbers::pi_v<float> / chords;
    const auto at = [&](float angle) { return centre + Vector2{std::sin(angle), std::cos(angle)} * radius; };
    float angle = 0;
    // The body runs once even for radius 0, which prints the single tile at the centre.
    do
    {
        PrintLine(at(angle), at(angle + step), type);
        angle += step;
    } while (radius > 0 && angle < 2 * std::numbers::pi_v<float>);
}
}

void CollisionPrintShape::PrintFilledCircle(const CircleShape& circle, const std::string& type) const
{
    const Vector2 tile = MapController::TileSize();
    if (tile.x <= 0 || tile.y <= 0)
        return;
    // A radius of 50 on tiles of 10 by 10 gives 5 * 2 + 1 = 11 rings, about 4.5 units apart, so
    // they fill the disc. Ring 0 is the centre, and the 1 keeps the divisor above zero for small
    // circles.
    const int rings = static_cast<int>(circle.radius / ((tile.x + tile.y) * 0.5f)) * 2 + 1;
    for (int ring = 0; ring <= rings; ++ring)
        PrintCircle(CentreOf(circle), circle.radius * static_cast<float>(ring) / static_cast<float>(rings), type.empty() ? "wall" : type);
}
