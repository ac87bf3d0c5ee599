/*
 * Sorts a picture into cells of 16 by 16 pixels and answers whether a part of it is wholly opaque.
 * The constructor reads the pixels once and keeps running sums of the cells that let something
 * through, so that Cover needs only four look-ups however large the part is. Small pictures keep
 * no sums, and for them the answer is no.
 */
#include "engine/draw/OpaqueCells.h"

namespace
{
constexpr int cellSize = 16; // pixels
constexpr int smallest = 256;

bool IsOpaque(const Picture& picture, int left, int top)
{
    for (int y = top; y < std::min(top + cellSize, picture.height); ++y)
        for (int x = left; x < std::min(left + cellSize, picture.width); ++x)
            if (picture.At(x, y)[3] != 255)
                return false;
    return true;
}
}

OpaqueCells::OpaqueCells(const Picture& picture)
{
    if (std::min(picture.width, picture.height) < smallest)
        return;
    // Rounds up, so that a cut-off cell at the edge counts: 300 pixels give 19 columns. The scale
    // below stays at 18.75, since texture coordinate 1 lies at the last pixel and not at that
    // cell's end.
    m_columns = (picture.width + cellSize - 1) / cellSize;
    m_rows = (picture.height + cellSize - 1) / cellSize;
    m_cellsPerPicture = Vector2{static_cast<float>(picture.width), static_cast<float>(picture.height)} / cellSize;
    const size_t width = static_cast<size_t>(m_columns) + 1;
    m_sums.resize(width * (static_cast<size_t>(m_rows) + 1));
    for (int row = 0; row < m_rows; ++row)
        for (int column = 0, count = 0; column < m_columns; ++column)
        {
            // `count` runs along the row, and the sum above adds the earlier rows. The extra first
            // row and column stay 0, so Cover needs no special case at the border.
            count += !IsOpaque(picture, column * cellSize, row * cellSize);
            const size_t above = width * static_cast<size_t>(row) + static_cast<size_t>(column) + 1;
            m_sums[above + width] = m_sums[above] + count;
        }
}

bool OpaqueCells::Cover(const Rect& part) const
{
    if (m_sums.empty())
        return false;
    // A pixel more on each side: the card mixes neighbours.
    constexpr float edge = 2.0f / cellSize;
    // Rounds outwards, so that cells touched only in part are tested too. In a picture 320 pixels
    // wide, 0.2 to 0.5 is cells 4 to 10, which widens to 3 up to 11.
    const auto first = [](float from) { return std::max(static_cast<int>(std::floor(from - edge)), 0); };
    const auto last = [](float to, int count) { return std::min(static_cast<int>(std::ceil(to + edge)), count); };
    const int left = first(part.x * m_cellsPerPicture.x), right = last(part.Right() * m_cellsPerPicture.x, m_columns);
    // Texture coordinates grow upwards, the picture's rows downwards.
    const int top = first((1 - part.Top()) * m_cellsPerPicture.y), bottom = last((1 - part.y) * m_cellsPerPicture.y, m_rows);
    // A part beyond the picture has no cells; its start could lie outside the table, and an empty
    // sum of 0 would pass for opaque.
    if (left >= right || top >= bottom)
        return false;
    const auto sum = [this](int column, int row) { return m_sums[static_cast<size_t>(row) * (static_cast<size_t>(m_columns) + 1) + static_cast<size_t>(column)]; };
    // What lies left and what lies above are both taken away, so their common corner is added back
    // once.
    return sum(right, bottom) - sum(left, bottom) - sum(right, top) + sum(left, top) == 0;
}
