#pragma once
#include "engine/draw/Picture.h"
#include "engine/math/Rect.h"

#include <vector>

// Tells which parts of a picture let nothing through, so that what lies behind them need not be drawn.
class OpaqueCells
{
public:
    OpaqueCells() = default;
    explicit OpaqueCells(const Picture& picture); // not for small ones: they hide next to nothing
    bool IsEmpty() const { return m_sums.empty(); }
    // Of texture coordinates, within 0 to 1.
    bool Cover(const Rect& part) const;

private:
    int m_columns = 0, m_rows = 0; // of cells, the last ones may be cut off
    Vector2 m_cellsPerPicture;
    std::vector<int> m_sums; // of the cells that let something through, left of and above each corner
};
