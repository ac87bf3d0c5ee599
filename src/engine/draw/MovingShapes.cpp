/*
 * Splits a frame's draw list into shapes that rest and small ones that have lately changed. Lift
 * first has FindMoved compare each shape with those of the call before and mark the cells of the
 * changed ones, then picks shapes from front to back and hands them to Copy. The grid of cells,
 * the sorted looks and the frame number live on between calls, so one object has to see the frames
 * in order.
 */
#include "engine/draw/MovingShapes.h"

#include "engine/draw/TileContents.h"

namespace
{
// Ground and sea lie behind everything, whether they move or not.
bool IsSmall(const Rect& cells)
{
    constexpr float largest = 8;
    return std::max(cells.width, cells.height) <= largest;
}

// Masks hold for what follows them.
bool StandsAlone(const DrawList::State& state)
{
    return !state.isClipped && state.masks == 0 && state.marking == DrawList::State::Marking::None && state.shader->stencil == Shader::Stencil::None;
}
}

// Visits the cells that a rectangle touches until a test fails. Tests that write to the cell
// return true, so that they reach all of them.
template <class Test>
bool MovingShapes::All(const Rect& cells, const Test& test)
{
    // The mask works because `across` is a power of two, and it holds for negative places too: -1
    // becomes 63.
    const auto wrapped = [](int place) { return static_cast<size_t>(place & (across - 1)); };
    // Ends after one turn around the grid, since a wider rectangle would only meet the same cells
    // again.
    const auto last = [](float from, float to) { return static_cast<int>(std::floor(std::min(to, from + across))); };
    for (int row = static_cast<int>(std::floor(cells.y)), top = last(cells.y, cells.Top()); row <= top; ++row)
        for (int column = static_cast<int>(std::floor(cells.x)), right = last(cells.x, cells.Right()); column <= right; ++column)
            if (!test(m_cells[wrapped(row) * across + wrapped(column)]))
                return false;
    return true;
}

void MovingShapes::Lift(DrawList& all, float cellsPerUnit, DrawList& moving)
{
    // Counting up first makes the marks of earlier frames stale, so the cells need no clearing.
    ++m_frame;
    // Must come before the loop below, which needs a place for each shape and this frame's marks.
    FindMoved(all, cellsPerUnit);
    // From the front to the back: nothing that rests may lie before what is lifted. Whoever pauses for a moment still counts as moving.
    constexpr int aWhile = 60; // frames
    std::vector<size_t> lifted;
    for (size_t i = all.shapes.size(); i-- > 0;)
        if (IsSmall(m_places[i]) && StandsAlone(all.batches[all.shapes[i].batch].state)
            && All(m_places[i], [this](const Cell& cell) { return m_frame - cell.moved < aWhile && cell.covered != m_frame; }))
            lifted.push_back(i);
        else
            All(m_places[i], [this](Cell& cell) { return cell.covered = m_frame, true; });
    moving.Clear();
    // `lifted` runs from front to back; reading it backwards restores the order of drawing.
    for (size_t n = lifted.size(); n-- > 0;)
    {
        DrawList::Shape& shape = all.shapes[lifted[n]];
        Copy(all, shape, moving);
        // A count of 0 marks the shape for removal below. Erasing it here would shift the places
        // that `lifted` still names.
        shape.count = 0;
    }
    std::erase_if(all.shapes, [](const DrawList::Shape& shape) { return shape.count == 0; });
}

void MovingShapes::FindMoved(const DrawList& all, float cellsPerUnit)
{
    // The looks of the last call are already sorted, as the search below needs.
    std::swap(m_before, m_now);
    m_now.clear();
    m_places.clear();
    for (const DrawList::Shape& shape : all.shapes)
    {
        Vector2 low = all.corners[all.indices[shape.first]].position, high = low;
        // Mixes the corners themselves and not their indices, so a shape that merely sits
        // elsewhere in the list keeps its look.
        uint64_t look = 1;
        for (uint32_t i = shape.first; i < shape.first + shape.count; ++i)
        {
            const DrawList::Corner& corner = all.corners[all.indices[i]];
            low = {std::min(low.x, corner.position.x), std::min(low.y, corner.position.y)};
            high = {std::max(high.x, corner.position.x), std::max(high.y, corner.position.y)};
            look = TileContents::MixBytes(look, corner);
        }
        const Rect& place = m_places.emplace_back(Rect::FromCorners(low * cellsPerUnit, high * cellsPerUnit));
        m_now.push_back(look);
        // In the first frame there is nothing to compare with, so all small shapes count as moved.
        if (IsSmall(place) && !std::ranges::binary_search(m_before, look))
            All(place, [this](Cell& cell) { return cell.moved = m_frame, true; });
    }
    std::ranges::sort(m_now);
}

void MovingShapes::Copy(const DrawList& all, const DrawList::Shape& shape, DrawList& moving)
{
    const std::span indices(&all.indices[shape.first], shape.count);
    const auto [lowest, highest] = std::ranges::minmax(indices);
    const DrawList::State& state = all.batches[shape.batch].state;
    // Neighbours with the same state share a batch; only the last one is asked, which keeps the
    // order.
    if (moving.batches.empty() || moving.batches.back().state != state)
        moving.batches.push_back({state, static_cast<uint32_t>(moving.indices.size()), 0});
    moving.shapes.push_back(shape);
    moving.shapes.back().batch = static_cast<uint32_t>(moving.batches.size() - 1);
    moving.shapes.back().first = static_cast<uint32_t>(moving.indices.size());
    moving.batches.back().count += shape.count;
    // Indices are shifted to where the corners will land, so this must run before the corners are
    // added. With 10 corners there already, 40, 41, 42 become 10, 11, 12.
    for (const uint32_t index : indices)
        moving.indices.push_back(index - lowest + static_cast<uint32_t>(moving.corners.size()));
    moving.corners.insert(moving.corners.end(), all.corners.begin() + lowest, all.corners.begin() + highest + 1);
}
