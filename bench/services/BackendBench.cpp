#include "engine/core/Loop.h"
#include "engine/time/Time.h"
#include "services/backend/EmbeddedBackend.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>
#include <thread>

namespace
{
using Clock = std::chrono::steady_clock;

// The backend as in play, on a thread of its own, with its file on the disk or in memory.
struct OpenBackend
{
    explicit OpenBackend(const std::filesystem::path& place) : folder(place / "hearthfolk-bench")
    {
        Time::Reset();
        std::filesystem::create_directories(folder);
        Start();
    }
    ~OpenBackend()
    {
        backend.reset();
        std::filesystem::remove_all(folder);
        Loop::Clear();
    }
    void Start()
    {
        backend = std::make_unique<EmbeddedBackend>((folder / "village.db").string());
        bool isIn = false;
        backend->LoginWithDevice({.deviceSecret = "secret"}, [&isIn](const auto&) { isIn = true; });
        FramesUntil(isIn);
    }
    // Answers how long the longest of these frames took.
    static double FramesUntil(const bool& condition)
    {
        double longest = 0;
        while (!condition)
        {
            const auto start = Clock::now();
            Loop::Frame(0.001);
            longest = std::max(longest, std::chrono::duration<double>(Clock::now() - start).count());
            std::this_thread::sleep_for(std::chrono::microseconds(20));
        }
        return longest;
    }
    // Ten batches of five villagers each, as much as one request may carry.
    double Save(int round)
    {
        std::map<std::string, std::string> batches;
        for (int i = 0; i < 10; ++i)
            batches["villagers_" + std::to_string(i)] = std::to_string(round) + std::string(4000, 'x');
        bool isSaved = false;
        const auto start = Clock::now();
        backend->UpdateUserData(batches, false, [&isSaved](const auto&) { isSaved = true; });
        const double asking = std::chrono::duration<double>(Clock::now() - start).count();
        return std::max(asking, FramesUntil(isSaved));
    }

    std::filesystem::path folder;
    std::unique_ptr<EmbeddedBackend> backend;
};

// From the request to its answer, and the most that a frame has of it.
void SaveBatches(benchmark::State& state, const std::filesystem::path& place)
{
    OpenBackend open(place);
    double frames = 0;
    int round = 0;
    for (auto _ : state)
        frames += open.Save(++round);
    state.counters["frame_us"] = benchmark::Counter(frames * 1e6 / round);
}
BENCHMARK_CAPTURE(SaveBatches, disk, std::filesystem::temp_directory_path())->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(SaveBatches, memory, "/dev/shm")->UseRealTime()->Unit(benchmark::kMillisecond);

// Closing the file, with its copy, and opening and checking it until the player is logged in.
void ReopenBackend(benchmark::State& state)
{
    OpenBackend open(std::filesystem::temp_directory_path());
    open.Save(0);
    double closing = 0;
    for (auto _ : state)
    {
        const auto start = Clock::now();
        open.backend.reset();
        closing += std::chrono::duration<double>(Clock::now() - start).count();
        open.Start();
    }
    state.counters["closing_ms"] = benchmark::Counter(closing * 1e3, benchmark::Counter::kAvgIterations);
}
BENCHMARK(ReopenBackend)->UseRealTime()->Unit(benchmark::kMillisecond);
}
