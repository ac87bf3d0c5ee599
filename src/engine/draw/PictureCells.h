#pragma once
#include "engine/draw/Picture.h"
#include "engine/math/Rect.h"

#include <vector>

// Tells in which parts a picture shows nothing, and in which it lets nothing through: there what lies
// behind it need not be drawn.
class PictureCells
{
public:
    PictureCells() = default;
    explicit PictureCells(const Picture& picture); // not for small ones: they hide next to nothing
    bool IsEmpty() const { return m_opaque.empty(); }
    // Parts of texture coordinates, within 0 to 1.
    bool IsOpaque(const Rect& part) const { return Holds(m_opaque, part); }
    bool IsClear(const Rect& part) const { return Holds(m_clear, part); }

private:
    // At each corner of the cells: how many left of it and above it are otherwise.
    using Sums = std::vector<int>;
    template <class Test>
    Sums Count(const Picture& picture, Test test) const;
    bool Holds(const Sums& sums, const Rect& part) const;

    int m_columns = 0, m_rows = 0; // the last ones may be cut off
    Vector2 m_cellsPerPicture;
    Sums m_opaque, m_clear;
};
