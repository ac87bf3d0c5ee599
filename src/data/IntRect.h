#pragma once
#include "data/CsvParser.h"

#include <algorithm>
#include <cstdlib>

// A block of sheet cells. The far edges belong to it; extents may be negative.
struct IntRect
{
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;

    bool operator==(const IntRect&) const = default;
    int MinX() const { return std::min(x, x + width); }
    int MaxX() const { return std::max(x, x + width); }
    int MinY() const { return std::min(y, y + height); }
    int MaxY() const { return std::max(y, y + height); }
    int AbsWidth() const { return std::abs(width); }

    static IntRect ZeroAt(int x, int y) { return {x, y, 0, 0}; }
    static IntRect FromArray(const Grid& grid)
    {
        return {0, 0, grid.empty() ? 0 : static_cast<int>(grid[0].size()) - 1, static_cast<int>(grid.size()) - 1};
    }
    // Pushes the near edges into the bounds, keeping the size, then cuts the far edges.
    IntRect& Clamp(const IntRect& bounds)
    {
        ClampAxis(x, width, bounds.MinX(), bounds.MaxX());
        ClampAxis(y, height, bounds.MinY(), bounds.MaxY());
        return *this;
    }

private:
    static void ClampAxis(int& origin, int& extent, int low, int high)
    {
        if (std::min(origin, origin + extent) < low)
            (extent >= 0 ? origin : extent) = extent >= 0 ? low : low - origin;
        if (std::max(origin, origin + extent) > high)
            (extent >= 0 ? extent : origin) = extent >= 0 ? high - origin : high;
    }
};
