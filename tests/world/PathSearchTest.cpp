/*
 * Checks the grid search used for walking, both the ways it finds and how it shares its work among
 * frames. Grid turns a drawn map into cells and a search over them; Ask starts one search and
 * calls Update until the answer comes. PlainSearch follows the same rules in the simplest manner
 * and serves as the measure on random maps. The later tests drive the queue directly, to see in
 * which order answers come and what a callback may do.
 */
#include "world/SmallMap.h"

#include "engine/core/Random.h"

using Search = VoskoGridAStar::ASyncGridSearhc<TileNode>;

namespace
{
// The rows of the picture begin at the top; cells count from the lower left.
struct Grid
{
    // Prepare runs while search is being initialised and uses width, height and cells, so these
    // three must stay declared before search.
    explicit Grid(const std::vector<std::string>& rows, int budget = 64)
        : width(static_cast<int>(rows[0].size())), height(static_cast<int>(rows.size())), cells(rows.size() * rows[0].size()),
          search(Prepare(rows), width, height, budget)
    {
    }
    std::vector<TileNode>& Prepare(const std::vector<std::string>& rows)
    {
        for (int x = 0; x < width; ++x)
            for (int y = 0; y < height; ++y)
            {
                TileNode& cell = *At(x, y);
                // The last row of the picture is y = 0. In {"#.", ".#"} the cell at 0, 0 is
                // therefore the dot below the first wall.
                const char letter = rows[height - 1 - y][x];
                cell.SetPosition(x, y);
                cell.omit = letter == '#';
                cell.deep_water = letter == '~';
                cell.speed = letter == ':' ? 0.5f : 1;
                cell.slope_speed = letter == '/' ? 0.6f : 0;
                cell.slope_y = 1;
            }
        return cells;
    }
    // Cells lie column by column: with a height of 5, the cell at 2, 1 has index 11.
    TileNode* At(int x, int y) { return &cells[x * height + y]; }

    int width, height;
    std::vector<TileNode> cells;
    Search search;
};

struct Answer
{
    int updates = 0; // until it came; 0: never
    bool found = false;
    Search::Path path;
    float Cost() const
    {
        // Adds up the steps between neighbours; a path of one cell, or none, costs 0.
        float cost = 0;
        for (size_t i = 1; i < path.size(); ++i)
            cost += path[i - 1]->AdjacentCost(*path[i], nullptr);
        return cost;
    }
};

Answer Ask(Grid& grid, const TileNode* from, const TileNode* to, VoskoGridAStar::SearchParameters parameters = {})
{
    Answer answer;
    bool came = false;
    grid.search.Search(from, to, [&](bool found, const Search::Path& path) { came = true, answer.found = found, answer.path = path; }, std::move(parameters));
    for (int update = 1; update < 1000 && !came; ++update)
    {
        grid.search.Update();
        answer.updates = came ? update : 0;
    }
    return answer;
}

// The same rules without any care for time: ranks every cell anew at each step.
class PlainSearch
{
public:
    explicit PlainSearch(Grid& grid) : m_grid(grid)
    {
        // The order of these eight directions settles ties between equally cheap ways, so changing
        // it changes the paths. Walls are left out as neighbours but keep their own, so a search
        // may start on a wall and never enter one.
        for (TileNode& cell : grid.cells)
            for (const auto& [dx, dy] : {std::pair{-1, 0}, {-1, -1}, {-1, 1}, {0, -1}, {1, 0}, {1, -1}, {1, 1}, {0, 1}})
                if (const int x = cell.x + dx, y = cell.y + dy; x >= 0 && y >= 0 && x < grid.width && y < grid.height && !grid.At(x, y)->omit)
                    m_neighbours[&cell].push_back(grid.At(x, y));
    }
    Search::Path Find(TileNode* from, TileNode* to)
    {
        std::vector<TileNode*> open{from};
        std::set<TileNode*> closed;
        std::map<TileNode*, TileNode*> parent;
        std::map<TileNode*, float> g;
        while (!open.empty())
        {
            // Of equal costs the first in the list wins, so the order in which cells were added
            // matters too. The start has no entry yet and counts as 0.
            const auto cheapest = std::min_element(open.begin(), open.end(), [&](auto* a, auto* b) { return g[a] < g[b]; });
            TileNode* here = *cheapest;
            if (here == to)
            {
                Search::Path path;
                // The start has no parent; looking it up yields null, which ends the walk.
                for (; here; here = parent[here])
                    path.insert(path.begin(), here);
                return path;
            }
            open.erase(cheapest);
            closed.insert(here);
            std::vector<TileNode*>& around = m_neighbours[here];
            // This sorts the stored list itself, so the order lasts into the next Find. Cells not
            // yet reached count as 0 and come first; the stable sort keeps the rest of the order.
            std::stable_sort(around.begin(), around.end(), [&](auto* a, auto* b) { return g[a] < g[b]; });
            for (TileNode* next : around)
            {
                if (closed.contains(next))
                    continue;
                const float cost = g[here] + here->AdjacentCost(*next, nullptr);
                const bool known = std::find(open.begin(), open.end(), next) != open.end();
                // Only a strictly cheaper way replaces a known one; at equal cost the earlier
                // parent stays.
                if (known && g[next] <= cost)
                    continue;
                if (!known)
                    open.push_back(next);
                parent[next] = here;
                g[next] = cost;
            }
        }
        return {};
    }

private:
    Grid& m_grid;
    std::map<TileNode*, std::vector<TileNode*>> m_neighbours;
};
}

TEST(PathSearch, Ways)
{
    // The same map with deep water is passable or not depending on this parameter alone.
    const VoskoGridAStar::SearchParameters carrying{{"carrying", true}}, free{{"carrying", false}};
    const struct
    {
        const char* fault;
        std::vector<std::string> rows;
        int toX, toY;
        VoskoGridAStar::SearchParameters parameters;
        size_t cells; // 0: no way
        float cost;
    } rows[] = {
        {"a straight way is not found", {"...."}, 3, 0, {}, 4, 3},
        {"walls are walked through", {"..#."}, 3, 0, {}, 0, 0},
        {"the way round a wall is not the shortest", {".....", "..#..", "..#..", "..#..", "..#.."}, 4, 0, {}, 9, 9.6568f},
        {"a corner between two walls is closed", {"#.", ".#"}, 1, 1, {}, 2, 1.4142f},
        {"the start is no way to itself", {"."}, 0, 0, {}, 1, 0},
        {"who carries something swims", {".~."}, 2, 0, carrying, 0, 0},
        {"who carries nothing does not swim", {".~."}, 2, 0, free, 3, 2},
        {"slow ground is not avoided", {"...", ".:."}, 2, 0, {}, 3, 2.8284f},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        Grid grid(row.rows);
        const Answer answer = Ask(grid, grid.At(0, 0), grid.At(row.toX, row.toY), row.parameters);
        EXPECT_EQ(answer.found, row.cells > 0);
        EXPECT_EQ(answer.path.size(), row.cells);
        EXPECT_NEAR(answer.Cost(), row.cost, 0.001);
    }
}

TEST(PathSearch, SameWaysAsThePlainRulesGive)
{
    for (int round = 0; round < 20; ++round)
    {
        std::vector<std::string> rows(12, std::string(15, '.'));
        // Half of the cells are open, a quarter slow, and one in eight each a slope or a wall, on
        // average. There is no water, since PlainSearch passes no parameters.
        for (std::string& row : rows)
            for (char& cell : row)
                cell = "....::/#"[Random::Whole(0, 8)];
        Grid grid(rows);
        PlainSearch plain(grid);
        // Earlier searches leave their order of neighbours to later ones.
        for (int search = 0; search < 5; ++search)
        {
            TileNode* from = grid.At(Random::Whole(0, 15), Random::Whole(0, 12));
            TileNode* to = grid.At(Random::Whole(0, 15), Random::Whole(0, 12));
            // Paths are compared cell by cell, not by cost, so ties must be settled alike. Both
            // sides answer the same questions in the same order, which keeps their remembered
            // neighbours in step.
            ASSERT_EQ(Ask(grid, from, to).path, plain.Find(from, to)) << "round " << round << ", search " << search;
        }
    }
}

TEST(PathSearch, StepsAreSharedOutFrameByFrame)
{
    Grid grid({"...."}, 4);
    EXPECT_EQ(Ask(grid, grid.At(0, 0), grid.At(3, 0)).updates, 2) << "five steps at four a frame";
    EXPECT_EQ(Ask(grid, nullptr, grid.At(3, 0)).updates, 1) << "a search without a start hangs";

    // Each frame begins with the next search and stays with it until it has finished.
    std::string order;
    const auto note = [&order](char name) { return [&order, name](bool, const Search::Path&) { order += name; }; };
    // With three steps a frame, b fits into the first one. The way for a takes five steps and
    // needs the two frames after it. The cancelled c never answers.
    grid.search.SetPriority(3);
    grid.search.Search(grid.At(0, 0), grid.At(3, 0), note('a'), {});
    grid.search.Search(grid.At(0, 0), grid.At(1, 0), note('b'), {});
    const uint64_t cancelled = grid.search.Search(grid.At(0, 0), grid.At(0, 0), note('c'), {});
    grid.search.CancelSearch(cancelled);
    grid.search.Update();
    EXPECT_EQ(order, "b");
    grid.search.Update();
    grid.search.Update();
    EXPECT_EQ(order, "ba");

    // With no steps to spend, d is still waiting after the update and is then dropped.
    grid.search.SetPriority(0);
    grid.search.Search(grid.At(0, 0), grid.At(0, 0), note('d'), {});
    grid.search.Update();
    grid.search.ClearSearches();
    grid.search.SetPriority(64);
    // Clearing also starts the numbering again, so a number kept from before may now belong to
    // another search.
    EXPECT_EQ(grid.search.Search(grid.At(0, 0), grid.At(0, 0), note('e'), {}), 1u);
    grid.search.Update();
    EXPECT_EQ(order, "bae");
}

TEST(PathSearch, AnswersMayAskAgain)
{
    Grid grid({"...."});
    int answers = 0;
    std::function<void(bool, const Search::Path&)> again = [&](bool, const Search::Path&) {
        if (++answers < 3)
        {
            // The search that is just answering is cleared from within its own callback, and a new
            // one is queued. All three answers come in a single Update, as the budget of 64 is far
            // from used up.
            grid.search.ClearSearches();
            grid.search.Search(grid.At(0, 0), grid.At(1, 0), again, {});
        }
    };
    grid.search.Search(grid.At(0, 0), grid.At(1, 0), again, {});
    grid.search.Update();
    EXPECT_EQ(answers, 3);
}

TEST(PathSearch, PointsCompareWithTheirOwnKind)
{
    VoskoGridAStar::Vector2Node a, b;
    VoskoGridAStar::Vector3Node c, d;
    b.Point = {3, 4};
    d.Point = {0, 0, 8};
    EXPECT_FLOAT_EQ(a.AdjacentCost(b, nullptr), 5);
    // Height counts half: a difference of 8 in z costs 4.
    EXPECT_FLOAT_EQ(c.AdjacentCost(d, nullptr), 4);
    // Estimating between points of different kinds throws, while comparing them just says they are
    // not equal.
    EXPECT_THROW(a.EstimateCost(c, nullptr), std::logic_error);
    EXPECT_FALSE(a.Equals(c));
}
