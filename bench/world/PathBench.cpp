// Ways over the real island: the game's search beside the one that textbooks print.
#include "engine/app/App.h"
#include "engine/core/Loop.h"
#include "engine/core/Random.h"
#include "engine/core/SceneObject.h"
#include "foundation/AssetLoader.h"
#include "world/MapController.h"

#include <benchmark/benchmark.h>
#include <queue>

using Search = VoskoGridAStar::ASyncGridSearhc<TileNode>;
using VoskoGridAStar::BaseSearchInfo;
using VoskoGridAStar::SearchParameters;

namespace
{
// A copy of the island's tiles that outlives the scene it was read from, with 64 journeys over it.
// The journeys point into cells, so cells must not grow or move once they are chosen.
struct RealMap
{
    std::vector<TileNode> cells;
    int width, height;
    std::vector<std::pair<TileNode*, TileNode*>> journeys; // short and long ones

    // Built at the first call and then shared, so both searches get the same tiles and the same
    // journeys.
    static RealMap& Get()
    {
        static RealMap map;
        return map;
    }
    // Cells lie column by column: with a height of 100, (2, 3) is at 203. Outside the map it
    // answers null, which spares the search its own check of the edges.
    TileNode* At(int x, int y) { return x >= 0 && y >= 0 && x < width && y < height ? &cells[x * height + y] : nullptr; }

private:
    RealMap()
    {
        App::OpenContent(SOURCE_DIR "/content");
        SceneObject::Create("AssetLoader").Add<AssetLoader>();
        SceneObject::Create("Map").Add<MapController>();
        Loop::Frame(0.02);
        width = static_cast<int>(MapController::GridSize().x);
        height = static_cast<int>(MapController::GridSize().y);
        const Vector2 tile = MapController::TileSize();
        // x outside and y inside gives just the order that At counts on. The added 0.5 asks for
        // the middle of a tile, away from its borders.
        for (int x = 0; x < width; ++x)
            for (int y = 0; y < height; ++y)
                cells.push_back(*MapController::GetTileAt({(x + 0.5f) * tile.x, (y + 0.5f) * tile.y}));
        Random::Seed(7);
        // The random tile belongs to the controller, so its coordinates are used to find the copy,
        // which remains after Loop::Clear.
        const auto anywhere = [this] {
            const TileNode* tile = MapController::GetRandomWalkableTile();
            return At(tile->x, tile->y);
        };
        for (int i = 0; i < 64; ++i)
            journeys.emplace_back(anywhere(), anywhere());
        Loop::Clear();
    }
};

const SearchParameters onLand{{"exclude_water", true}};

// Costs and ways in tables, a queue of cells by cost.
size_t TextbookWay(RealMap& map, TileNode* from, TileNode* to, const BaseSearchInfo& walker)
{
    using Entry = std::pair<float, TileNode*>;
    // With std::greater the cheapest entry is on top.
    std::priority_queue<Entry, std::vector<Entry>, std::greater<>> open;
    std::unordered_map<TileNode*, float> costs{{from, 0.0f}};
    std::unordered_map<TileNode*, TileNode*> cameFrom;
    open.emplace(0.0f, from);
    while (!open.empty())
    {
        const auto [cost, cell] = open.top();
        open.pop();
        // Stops when the goal is taken from the queue, not when it is first reached, since a
        // cheaper way to it may turn up until then.
        if (cell == to)
            break;
        // The queue can't lower a cost, so a cell may wait in it twice. If it was reached at 5 and
        // later at 3, the entry with 3 comes first and the one with 5 is dropped here.
        if (cost > costs[cell])
            continue;
        for (int dx = -1; dx <= 1; ++dx)
            for (int dy = -1; dy <= 1; ++dy)
            {
                TileNode* next = dx || dy ? map.At(cell->x + dx, cell->y + dy) : nullptr;
                if (!next || next->Omit(&walker))
                    continue;
                const float reached = cost + cell->AdjacentCost(*next, &walker);
                // Only a strictly cheaper way goes on; equal ones would fill the queue for
                // nothing.
                if (const auto known = costs.find(next); known != costs.end() && known->second <= reached)
                    continue;
                costs[next] = reached;
                cameFrom[next] = cell;
                open.emplace(reached, next);
            }
    }
    // Counts the steps back from the goal. The start has no predecessor as long as no step costs
    // less than zero, which ends the walk. A goal that wasn't reached gives 0, as does one equal
    // to the start.
    size_t steps = 0;
    for (auto at = cameFrom.find(to); at != cameFrom.end(); at = cameFrom.find(at->second))
        ++steps;
    return steps;
}

void FindWays(benchmark::State& state)
{
    RealMap& map = RealMap::Get();
    // Built once outside the timed loop, so its setup isn't part of a search.
    Search search(map.cells, map.width, map.height, 64);
    size_t next = 0;
    for (auto _ : state)
    {
        // Goes round the 64 journeys, the 65th iteration taking the first again, so the result is
        // an average over short and long ones.
        const auto& [from, to] = map.journeys[next++ % map.journeys.size()];
        Search::Path path;
        benchmark::DoNotOptimize(search.InstantSearch(from, to, path, onLand));
    }
}
BENCHMARK(FindWays)->Unit(benchmark::kMicrosecond);

void FindWaysByTextbook(benchmark::State& state)
{
    RealMap& map = RealMap::Get();
    const BaseSearchInfo walker(onLand);
    size_t next = 0;
    for (auto _ : state)
    {
        const auto& [from, to] = map.journeys[next++ % map.journeys.size()];
        benchmark::DoNotOptimize(TextbookWay(map, from, to, walker));
    }
}
BENCHMARK(FindWaysByTextbook)->Unit(benchmark::kMicrosecond);
}
