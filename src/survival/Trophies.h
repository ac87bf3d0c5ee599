#pragma once
#include "engine/math/Colour.h"

// The one cup in bronze, silver and gold; a shadow of it for none.
inline Colour TrophyColour(int rank)
{
    constexpr Colour colours[] = {{0, 0, 0, 0.25f}, {0.86f, 0.6f, 0.42f, 1}, {0.84f, 0.9f, 0.96f, 1}, {1, 1, 1, 1}};
    return colours[rank < 0 || rank > 3 ? 0 : rank];
}
