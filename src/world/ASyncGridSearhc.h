#pragma once
#include "foundation/DebugTool.h"
#include "world/GridNodes.h"

#include <algorithm>
#include <array>
#include <functional>
#include <limits>
#include <memory>
#include <span>
#include <vector>

namespace VoskoGridAStar
{
enum class NodeState : uint8_t
{
    Untested,
    Open,
    Closed
};

// Cheapest ways over a grid of cells. Many searches may be under way; each frame they share a budget
// of steps, and a step settles one cell: the one with the least cost so far, of equals the one that was
// reached first. T is a final class derived from GridNodeMetadata, so its answers cost no virtual call.
template <class T>
class ASyncGridSearhc
{
public:
    // From the first cell to the last, both included.
    using Path = std::vector<T*>;
    using Callback = std::function<void(bool found, const Path& path)>;

    // The cells stand column by column and outlive the search.
    ASyncGridSearhc(std::span<T> cells, int width, int height, int priority)
        : m_cells(cells), m_width(width), m_height(height), m_priority(priority), m_neighbours(cells.size())
    {
        for (int x = 0; x < width; ++x)
            for (int y = 0; y < height; ++y)
                UpdateNeighbours(x, y, false);
    }

    // The callback runs inside a later Update. It may start, cancel and clear searches.
    uint64_t Search(const T* from, const T* to, Callback finished, SearchParameters parameters)
    {
        auto info = MakeInfo(FetchSearchID(), from, to, std::move(parameters));
        info->finished = std::move(finished);
        m_activeSearch.push_back(info);
        return info->id;
    }
    bool InstantSearch(const T* from, const T* to, Path& path, SearchParameters parameters)
    {
        const auto info = MakeInfo(FetchSearchID(), from, to, std::move(parameters));
        while (!Step(*info))
        {
        }
        path = std::move(info->path);
        return !path.empty();
    }
    // Without a callback, at the next Update.
    void CancelSearch(uint64_t id)
    {
        for (const auto& info : m_activeSearch)
            if (info->id == id)
            {
                if (std::find(m_cancelSearch.begin(), m_cancelSearch.end(), info) == m_cancelSearch.end())
                    m_cancelSearch.push_back(info);
                return;
            }
    }
    void ClearSearches()
    {
        m_nextValidId = 1;
        m_activeSearch.clear();
        m_cancelSearch.clear();
    }
    // Steps a frame.
    void SetPriority(int priority) { m_priority = priority; }
    int Priority() const { return m_priority; }

    // After a cell has become solid or free: renews its list of neighbours, and theirs.
    void UpdateNeighbours(int x, int y, bool updateNeighbourings)
    {
        if (!IsInside(x, y))
            return;
        static constexpr std::pair<int, int> around[] = {{-1, 0}, {-1, -1}, {-1, 1}, {0, -1}, {1, 0}, {1, -1}, {1, 1}, {0, 1}};
        const T& here = Cell(Index(x, y));
        Neighbours& own = m_neighbours[Index(x, y)];
        own.count = 0;
        for (const auto& [dx, dy] : around)
        {
            const int next = IsInside(x + dx, y + dy) ? Index(x + dx, y + dy) : -1;
            if (next >= 0 && !Cell(next).Omit(nullptr))
                own.cells[own.count++] = {next, here.AdjacentCost(Cell(next), nullptr)};
        }
        if (!updateNeighbourings)
            return;
        for (int i = own.count; i-- > 0;)
            UpdateNeighbours(Cell(own.cells[i].cell).x, Cell(own.cells[i].cell).y, false);
    }

    // Once a frame: one search gets all steps until it has finished; the next frame begins with the next.
    void Update()
    {
        RemoveCancelled();
        if (m_activeSearch.empty())
            return;
        m_currentRoutine = (m_currentRoutine + 1) % m_activeSearch.size();
        for (int steps = 0; steps < m_priority && !m_activeSearch.empty(); ++steps)
        {
            const std::shared_ptr<SearchInfo> info = m_activeSearch[m_currentRoutine];
            if (!Step(*info))
                continue;
            m_activeSearch.erase(m_activeSearch.begin() + m_currentRoutine);
            m_spareStates.push_back(std::move(info->states));
            if (info->finished)
                info->finished(!info->path.empty(), info->path);
            if (!m_activeSearch.empty())
                m_currentRoutine = (m_currentRoutine + 1) % m_activeSearch.size();
        }
    }

private:
    struct Neighbour
    {
        int cell;
        float cost; // of the step there
    };
    struct Neighbours
    {
        std::array<Neighbour, 8> cells;
        int count = 0;
    };
    struct CellState
    {
        float g = 0; // cost so far
        int parent = -1;
        int order = 0; // among the cells that were reached
        NodeState state = NodeState::Untested;
    };
    struct OpenCell
    {
        float g;
        int order;
        int cell;
        // For a heap with the cheapest, then the first, on top.
        bool operator<(const OpenCell& other) const { return g != other.g ? g > other.g : order > other.order; }
    };
    struct SearchInfo : BaseSearchInfo
    {
        uint64_t id = 0;
        int from = -1;
        int to = -1;
        int expanded = -1; // the cell whose neighbours the next step looks at
        int reached = 0;
        bool started = false;
        std::vector<CellState> states;
        std::vector<OpenCell> open; // a cell that became cheaper stands here more than once
        Path path;
        Callback finished;
    };

    int Index(int x, int y) const { return x * m_height + y; }
    bool IsInside(int x, int y) const { return x >= 0 && x < m_width && y >= 0 && y < m_height; }
    T& Cell(int index) const { return m_cells[index]; }
    int Find(const T* cell) const { return cell && IsInside(cell->x, cell->y) ? Index(cell->x, cell->y) : -1; }

    uint64_t FetchSearchID()
    {
        const uint64_t id = m_nextValidId++;
        if (m_nextValidId == std::numeric_limits<uint64_t>::max() - 1)
            m_nextValidId = 1;
        return id;
    }

    std::shared_ptr<SearchInfo> MakeInfo(uint64_t id, const T* from, const T* to, SearchParameters parameters)
    {
        auto info = std::make_shared<SearchInfo>();
        info->parameters = std::move(parameters);
        info->id = id;
        info->from = Find(from);
        info->to = Find(to);
        return info;
    }

    void RemoveCancelled()
    {
        for (size_t i = m_cancelSearch.size(); i-- > 0;)
            if (std::erase(m_activeSearch, m_cancelSearch[i]) > 0)
                DebugTool::Log("Removed search {}", m_cancelSearch[i]->id);
        m_cancelSearch.clear();
    }

    // True when the search is over.
    bool Step(SearchInfo& info)
    {
        if (!info.started)
            return !Start(info);
        if (info.expanded >= 0)
            LookAround(info);
        const int cheapest = TakeCheapest(info);
        if (cheapest < 0)
            return true;
        if (cheapest == info.to)
        {
            for (int cell = cheapest; cell >= 0; cell = info.states[cell].parent)
                info.path.push_back(&Cell(cell));
            std::reverse(info.path.begin(), info.path.end());
            return true;
        }
        info.states[cheapest].state = NodeState::Closed;
        SortNeighbours(info, cheapest);
        info.expanded = cheapest;
        return false;
    }

    // A search that has no beginning or no end ends at once.
    bool Start(SearchInfo& info)
    {
        if (info.from < 0 || info.to < 0)
            return false;
        if (!m_spareStates.empty())
        {
            info.states = std::move(m_spareStates.back());
            m_spareStates.pop_back();
        }
        info.states.assign(m_cells.size(), {});
        Reach(info, info.from, -1, 0);
        info.started = true;
        return true;
    }

    void LookAround(SearchInfo& info)
    {
        const float costSoFar = info.states[info.expanded].g;
        const Neighbours& around = m_neighbours[info.expanded];
        for (int i = 0; i < around.count; ++i)
        {
            const auto& [next, cost] = around.cells[i];
            CellState& state = info.states[next];
            // Each cell is asked once whether this walker may enter.
            if (state.state == NodeState::Untested && Cell(next).Omit(&info))
                state.state = NodeState::Closed;
            if (state.state == NodeState::Closed)
                continue;
            if (const float g = costSoFar + cost; state.state == NodeState::Untested || g < state.g)
                Reach(info, next, info.expanded, g);
        }
    }

    // Who is reached again at a lower cost keeps its turn among equals.
    void Reach(SearchInfo& info, int cell, int parent, float g)
    {
        CellState& state = info.states[cell];
        if (state.state == NodeState::Untested)
            state.order = info.reached++;
        state.state = NodeState::Open;
        state.parent = parent;
        state.g = g;
        info.open.push_back({g, state.order, cell});
        std::push_heap(info.open.begin(), info.open.end());
    }

    int TakeCheapest(SearchInfo& info)
    {
        while (!info.open.empty())
        {
            const OpenCell top = info.open.front();
            std::pop_heap(info.open.begin(), info.open.end());
            info.open.pop_back();
            const CellState& state = info.states[top.cell];
            if (state.state != NodeState::Open || state.g != top.g)
                continue; // stands here at a lower cost too
            return top.g < std::numeric_limits<float>::max() ? top.cell : -1;
        }
        return -1;
    }

    // The order stays for later searches and decides between ways of equal cost.
    void SortNeighbours(const SearchInfo& info, int cell)
    {
        Neighbours& around = m_neighbours[cell];
        const auto cost = [&](int i) { return info.states[around.cells[i].cell].g; };
        for (int i = 1; i < around.count; ++i)
            for (int j = i; j > 0 && cost(j) < cost(j - 1); --j)
                std::swap(around.cells[j], around.cells[j - 1]);
    }

    std::span<T> m_cells;
    int m_width;
    int m_height;
    int m_priority;
    std::vector<Neighbours> m_neighbours;
    std::vector<std::shared_ptr<SearchInfo>> m_activeSearch;
    std::vector<std::shared_ptr<SearchInfo>> m_cancelSearch;
    std::vector<std::vector<CellState>> m_spareStates;
    size_t m_currentRoutine = 0;
    uint64_t m_nextValidId = 1;
};
}
