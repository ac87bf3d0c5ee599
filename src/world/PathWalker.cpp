/*
 * Leads a position along a searched path of tiles, one frame at a time. SetDestination starts the
 * search and waits, TakePath receives the result, and Walk then uses up m_path from the front.
 * Stop drops all of it and cancels a search still under way.
 */
#include "world/PathWalker.h"

#include "engine/time/Time.h"

namespace
{
constexpr float reached = 50; // squared distance
}

void PathWalker::Stop()
{
    if (std::exchange(m_isWaiting, false))
        MapController::CancelSearch(m_search);
    m_hasDestination = false;
    m_path.clear();
}

void PathWalker::SetDestination(Component& owner, Vector2 from, Vector2 place)
{
    Stop();
    m_destination = place;
    m_node = MapController::GetNearestTileAt(Vector3(from), &m_info);
    const TileNode* end = MapController::GetNearestTileAt(Vector3(place), &m_info);
    m_hasDestination = m_node && end;
    if (!m_hasDestination)
        return;
    // A place more than about 7 units from the position of its nearest walkable tile is given up
    // for that position.
    if (const Vector2 ground = end->GetWorldPosition(); (ground - place).SquareLength() > reached)
        m_destination = ground;
    m_isWaiting = true;
    // The walker is a member of its owner, so `this` may be used only while the owner lives.
    const Ref<Component> alive = owner;
    m_search = MapController::FindPath(
        m_node, end,
        [this, alive, from](bool, const TilePath& path) {
            if (alive)
                TakePath(from, path);
        },
        m_info.parameters);
}

void PathWalker::TakePath(Vector2 from, const TilePath& path)
{
    m_isWaiting = false;
    // A path of fewer than two cells is no failure if the goal is near: with tiles of 64 by 32,
    // anything closer than 64 units is walked to directly.
    if (path.size() >= 2)
        m_path.assign(path.begin() + 1, path.end()); // it stands on the first
    else if (const Vector2 tile = MapController::TileSize(); (m_destination - from).SquareLength() >= 2 * tile.x * tile.y)
        m_hasDestination = false;
}

bool PathWalker::Walk(Vector2& position, float speed)
{
    // Several cells may be passed in one frame.
    while (m_hasDestination && !m_isWaiting && m_node)
    {
        const bool isLast = m_path.size() < 2;
        const Vector2 way = (isLast ? m_destination : m_path.front()->GetWorldPosition()) - position;
        if (!isLast && way.SquareLength() < reached)
        {
            m_node = m_path.front();
            m_path.erase(m_path.begin());
            continue;
        }
        // The step depends on the ground of m_node, the cell reached last, not the one ahead.
        const Vector2 step = m_node->StepAlong(way, speed * Time::DeltaTime() * m_node->speed);
        position += step;
        if (!isLast || step != way)
            return false;
        m_path.clear();
        m_hasDestination = false;
        return true;
    }
    return false;
}
