#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"
#include "world/Island.h"

#include <benchmark/benchmark.h>

namespace
{
struct Hut : InteractiveObject
{
    bool SubUpdateLoop() override { return true; }
};

void Populate(int64_t count)
{
    SceneObject::Create("Island").Add<Island>();
    for (int64_t i = 0; i < count; ++i)
    {
        Hut& hut = SceneObject::Create("hut").Add<Hut>();
        hut.identifier = "hut" + std::to_string(i);
        hut.Setup();
    }
}

// What the objects cost while nothing happens.
void RestIsland(benchmark::State& state)
{
    Populate(state.range(0));
    for (auto _ : state)
    {
        Loop::Frame(0.016);
        Island::SubUpdate();
    }
    Loop::Clear();
}
BENCHMARK(RestIsland)->Arg(0)->Arg(500)->Unit(benchmark::kMicrosecond);

// By name, as villagers and rules do it all the time.
void FindTarget(benchmark::State& state)
{
    Populate(500);
    for (auto _ : state)
        benchmark::DoNotOptimize(Island::GetTarget("hut250"));
    Loop::Clear();
}
BENCHMARK(FindTarget)->Unit(benchmark::kMicrosecond);

// All come at once when a village opens.
void RegisterObjects(benchmark::State& state)
{
    for (auto _ : state)
    {
        Populate(500);
        Loop::Clear();
    }
}
BENCHMARK(RegisterObjects)->Unit(benchmark::kMillisecond);
}
