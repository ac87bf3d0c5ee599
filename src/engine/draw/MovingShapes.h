#pragma once
#include "engine/draw/DrawList.h"

#include <array>
#include <vector>

// Finds what moves before all that rests, so that what lies behind it need not be drawn again and again.
class MovingShapes
{
public:
    // Moves these shapes from `all` into `moving`.
    void Lift(DrawList& all, float cellsPerUnit, DrawList& moving);

private:
    // A part of the world. Others far away share it, by which less is lifted, never too much.
    struct Cell
    {
        int moved = INT32_MIN / 2; // the last frame in which something did, here
        int covered = 0;           // by something that rests, in that frame
    };
    static constexpr int across = 64;

    template <class Test>
    bool All(const Rect& cells, const Test& test);
    void FindMoved(const DrawList& all, float cellsPerUnit);
    static void Copy(const DrawList& all, const DrawList::Shape& shape, DrawList& moving);

    std::array<Cell, across * across> m_cells;
    std::vector<Rect> m_places;            // of each shape, in cells
    std::vector<uint64_t> m_now, m_before; // what each shape looks like; sorted
    int m_frame = 0;
};
