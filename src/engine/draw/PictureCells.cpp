/*
 * Divides a picture into square cells and answers for any rectangle whether all cells it touches
 * are opaque, or all clear. The constructor fixes the grid before it counts, since the sum tables
 * are sized and indexed by it. An answer then takes four reads, however large the rectangle is.
 */
#include "engine/draw/PictureCells.h"

namespace
{
constexpr int cellSize = 16; // pixels
constexpr int smallest = 256;
}

PictureCells::PictureCells(const Picture& picture)
{
    // The tables stay empty, and Holds then says no to everything.
    if (std::min(picture.width, picture.height) < smallest)
        return;
    // Rounded up: 300 pixels make 19 cells, the last one 12 pixels wide.
    m_columns = (picture.width + cellSize - 1) / cellSize;
    m_rows = (picture.height + cellSize - 1) / cellSize;
    // Not rounded: 300 pixels are 18.75 cells, so that coordinate 1 falls on the picture's true
    // edge.
    m_cellsPerPicture = Vector2{static_cast<float>(picture.width), static_cast<float>(picture.height)} / cellSize;
    m_opaque = Count(picture, [](uint8_t opacity) { return opacity == 255; });
    m_clear = Count(picture, [](uint8_t opacity) { return opacity == 0; });
}

template <class Test>
PictureCells::Sums PictureCells::Count(const Picture& picture, Test test) const
{
    const auto holds = [&](int left, int top) {
        for (int y = top; y < std::min(top + cellSize, picture.height); ++y)
            for (int x = left; x < std::min(left + cellSize, picture.width); ++x)
                if (!test(picture.At(x, y)[3]))
                    return false;
        return true;
    };
    const size_t width = static_cast<size_t>(m_columns) + 1;
    Sums sums(width * (static_cast<size_t>(m_rows) + 1));
    for (int row = 0; row < m_rows; ++row)
        for (int column = 0, count = 0; column < m_columns; ++column)
        {
            count += !holds(column * cellSize, row * cellSize);
            const size_t above = width * static_cast<size_t>(row) + static_cast<size_t>(column) + 1;
            // `count` has the failing cells of this row so far, and the entry above those of all
            // earlier rows. Row 0 and column 0 of the table stay 0.
            sums[above + width] = sums[above] + count;
        }
    return sums;
}

bool PictureCells::Holds(const Sums& sums, const Rect& part) const
{
    if (sums.empty())
        return false;
    // A little more on each side: the card mixes neighbours.
    constexpr float edge = 2.0f / cellSize;
    const auto first = [](float from) { return std::max(static_cast<int>(std::floor(from - edge)), 0); };
    const auto last = [](float to, int count) { return std::min(static_cast<int>(std::ceil(to + edge)), count); };
    const int left = first(part.x * m_cellsPerPicture.x), right = last(part.Right() * m_cellsPerPicture.x, m_columns);
    // Texture coordinates go up and rows go down, so the part's upper edge gives the first row.
    const int top = first((1 - part.Top()) * m_cellsPerPicture.y), bottom = last((1 - part.y) * m_cellsPerPicture.y, m_rows);
    // No cells would sum to 0 and pass for a yes.
    if (left >= right || top >= bottom)
        return false;
    const auto sum = [&](int column, int row) { return sums[static_cast<size_t>(row) * (static_cast<size_t>(m_columns) + 1) + static_cast<size_t>(column)]; };
    // The corner at the upper left is taken away twice, so it is added once.
    return sum(right, bottom) - sum(left, bottom) - sum(right, top) + sum(left, top) == 0;
}
