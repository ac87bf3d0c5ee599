/*
 * Times FigurePose::Parts for a crowd of villagers that share one figure and one advancing clock,
 * with the content folder mounted only for the length of the benchmark.
 */
#include "engine/assets/Assets.h"
#include "engine/figure/FigurePose.h"

#include <benchmark/benchmark.h>

// Posing a crowd: what a frame of visible villagers costs before anything reaches the graphics card.
static void PoseVillagers(benchmark::State& state)
{
    Assets::Mount(SOURCE_DIR "/content");
    const std::shared_ptr<const FigureData> figure = FigureData::Find("villager");
    std::vector<FigurePose> crowd;
    for (int i = 0; i < state.range(0); ++i)
    {
        FigurePose& pose = crowd.emplace_back(figure);
        // Villagers 0, 3, 6 and so on hammer, the others walk. The skip sets neighbours 10 ms
        // apart, so they aren't all posed at the same moment of a clip.
        pose.Play(i % 3 ? "walk" : "hammer", 0, 0);
        pose.Skip(i * 0.01);
    }
    double now = 0;
    size_t parts = 0;
    for (auto _ : state)
    {
        now += 1 / 60.0;
        for (FigurePose& pose : crowd)
            parts += pose.Parts(now).size();
    }
    benchmark::DoNotOptimize(parts);
    state.SetItemsProcessed(state.iterations() * state.range(0));
    Assets::Unmount(SOURCE_DIR "/content");
}
BENCHMARK(PoseVillagers)->Arg(100)->Arg(1000)->Unit(benchmark::kMicrosecond);
