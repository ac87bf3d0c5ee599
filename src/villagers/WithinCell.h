#pragma once
#include "world/MapController.h"

#include <algorithm>

// As much of a way from the middle of a cell as doesn't leave it.
inline Vector2 WithinCell(Vector2 way)
{
    const Vector2 half = MapController::TileSize() * 0.45f;
    return {std::clamp(way.x, -half.x, half.x), std::clamp(way.y, -half.y, half.y)};
}
