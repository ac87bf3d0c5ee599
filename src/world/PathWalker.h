#pragma once
#include "engine/core/Component.h"
#include "world/MapController.h"

// Walks over the island's ground to a place, around what stands in the way: a member of whoever walks. A way is
// searched over several frames.
//
//     if (!m_walker.HasDestination())
//         m_walker.SetDestination(*this, Position(), place);
//     else if (!m_walker.IsWaiting() && m_walker.Walk(position, 32))
//         … it has arrived
class PathWalker
{
public:
    explicit PathWalker(MapController::SearchParameters walker = {{"exclude_water", true}}) : m_info(std::move(walker)) {}

    void SetDestination(Component& owner, Vector2 from, Vector2 place);
    void Stop();
    // False before the first one, after arrival, and when no way leads there.
    bool HasDestination() const { return m_hasDestination; }
    Vector2 Destination() const { return m_destination; }
    bool IsWaiting() const { return m_isWaiting; } // for the way
    // The way of one frame, so many world units a second on even ground. True on arrival.
    bool Walk(Vector2& position, float speed);

private:
    void TakePath(Vector2 from, const TilePath& path);

    MapController::BaseSearchInfo m_info;
    bool m_hasDestination = false, m_isWaiting = false;
    uint64_t m_search = 0;
    Vector2 m_destination;
    const TileNode* m_node = nullptr; // whose ground it walks on
    TilePath m_path;                  // still to go, the destination's cell last
};
