/*
 * Times the engine's core under Google Benchmark: component updates, event handlers, routines, a
 * search by component type and scene loading. The first four benchmarks fill the scene through
 * Make before their timed loop, while LoadScene builds its objects inside it, from JSON text. All
 * of them share the one global Loop, so each ends with Loop::Clear, or its objects would still be
 * there to slow the next one.
 */
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <numeric>

namespace
{
struct Ticker : Component
{
    int ticks = 0;
    void Update() override { ++ticks; }
    void Hear(int) { ++ticks; }
    // Never returns: each resumption adds one tick and suspends again until the next frame, so a
    // started routine costs one resumption a frame.
    Routine Tick()
    {
        while (true)
        {
            ++ticks;
            co_await NextFrame();
        }
    }
    static std::span<const Field> Fields()
    {
        static constexpr Field fields[] = {FIELD(Ticker, "ticks", ticks)};
        return fields;
    }
};
REGISTER_COMPONENT(Ticker);
struct Rare : Component
{
};

std::vector<Ticker*> Make(int64_t count)
{
    std::vector<Ticker*> tickers;
    for (int64_t i = 0; i < count; ++i)
        tickers.push_back(&SceneObject::Create("ticker").Add<Ticker>());
    return tickers;
}

// A frame in which every component has an Update.
void UpdateComponents(benchmark::State& state)
{
    Make(state.range(0));
    for (auto _ : state)
        Loop::Frame(1.0 / 60);
    Loop::Clear();
}
BENCHMARK(UpdateComponents)->Arg(10'000)->Unit(benchmark::kMicrosecond);

void CallHandlers(benchmark::State& state)
{
    Event<int> event;
    for (Ticker* ticker : Make(100))
        event.Subscribe(ticker, &Ticker::Hear);
    // One Raise reaches the 100 subscribed tickers, so the argument counts handler calls: 100,000
    // makes 1,000 raises an iteration.
    for (auto _ : state)
        for (int64_t i = 0; i < state.range(0) / 100; ++i)
            event.Raise(1);
    Loop::Clear();
}
BENCHMARK(CallHandlers)->Arg(100'000)->Unit(benchmark::kMicrosecond);

void StepRoutines(benchmark::State& state)
{
    for (Ticker* ticker : Make(state.range(0)))
        ticker->StartRoutine(ticker->Tick());
    for (auto _ : state)
        Loop::Frame(1.0 / 60);
    Loop::Clear();
}
BENCHMARK(StepRoutines)->Arg(1'000)->Unit(benchmark::kMicrosecond);

// The first of its class, which stands last among all.
void FindComponent(benchmark::State& state)
{
    Make(state.range(0));
    SceneObject::Create("rare").Add<Rare>();
    for (auto _ : state)
        benchmark::DoNotOptimize(FindFirst<Rare>());
    Loop::Clear();
}
BENCHMARK(FindComponent)->Arg(10'000)->Unit(benchmark::kMicrosecond);

// 200 objects of 5 parts each, half of them from a template, with references.
void LoadScene(benchmark::State& state)
{
    // Has no outer braces, so the same members can be spliced into an object of the scene and into
    // the template.
    const std::string parts = R"("components":[{"type":"Ticker","ticks":3}],"children":[{"name":"Roof","position":[1,2,3],"components":[{"type":"Ticker"}]},)"
                              R"({"name":"Door"},{"name":"Shadow","active":false},{"name":"Fire"}])";
    std::string scene = R"({"objects":[)";
    // Odd huts spell out their parts and even ones name the template: i = 0 gives "hut0" at
    // [0,5,0] with the template, i = 1 a leading comma and the parts.
    for (int i = 0; i < 200; ++i)
        scene += fmt::format("{}{{\"name\":\"hut{}\",\"position\":[{},5,0],{}}}", i ? "," : "", i, i, i % 2 ? parts : R"("template":"Hut")");
    scene += "]}";
    const std::string hut = "{\"name\":\"Hut\"," + parts + "}";
    // Holds references to scene and hut, so it must be taken out again before these locals end.
    Scenes::source = [&](std::string_view folder, std::string_view) { return std::optional(folder == "scenes" ? scene : hut); };
    for (auto _ : state)
    {
        Scenes::Load("Village", Scenes::Mode::Single);
        Loop::Frame(1.0 / 60);
    }
    Loop::Clear();
    Scenes::source = nullptr;
}
BENCHMARK(LoadScene)->Unit(benchmark::kMicrosecond);
}
