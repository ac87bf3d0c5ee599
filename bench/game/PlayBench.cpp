// The whole game in play, with its interface, its rules and what it draws.
#include "engine/app/App.h"
#include "engine/app/GameRun.h"
#include "engine/app/Preferences.h"
#include "engine/core/Loop.h"
#include "engine/core/Random.h"
#include "engine/draw/Graphics.h"
#include "engine/driver/Driver.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"
#include "foundation/GameStart.h"

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <filesystem>

namespace
{
void Frame() { Loop::Frame(1.0 / 30); }

bool Await(std::string_view what, const std::string& answer)
{
    for (int frames = 0; frames < 10000; ++frames, Frame())
        if (Driver::Ask(what) == answer)
            return true;
    return false;
}

// A frame of a survival village of 30 at 1280 x 720 while this afflicts it, all threads together. At 30 frames a
// second half a core gives it 16.7 ms.
void PlaySurvival(benchmark::State& state, const char* affliction, const char* invaders)
{
    static const bool opened = App::OpenContent(SOURCE_DIR "/content");
    if (!opened || !Graphics::Open(Graphics::Mode::Offscreen, {1280, 720}, "benchmark"))
        return state.SkipWithError("no software graphics on this machine");
    Time::UseManualClock(DateTime::From({2026, 6, 1, 12, 0, 0}));
    Random::Seed(7);
    const std::string folder = (std::filesystem::temp_directory_path() / "hearthfolk-bench").string();
    std::filesystem::remove_all(folder);
    Driver::isPlaying = true;
    GameRun::Start(hearthfolk, folder);
    Preferences::SetInt("acceptedTerms", 1);
    if (!Await("screen", "MENU"))
        return state.SkipWithError("no way to the menu");
    Driver::Arrange("scenario castaways");
    if (!Await("screen", "GAME") || !Await("villagers", "6"))
        return state.SkipWithError("no way into the village");
    Driver::Arrange("newcomers 24");
    if (*affliction)
        Driver::Arrange(std::string("affliction ") + affliction);
    // Until all have landed, the weather has come up, and those who come with it.
    for (int frames = 0; frames < 30 * 75; ++frames, Frame())
        if (Driver::Ask("alert") != "none")
        {
            Input::PushKey(Key::Back, true);
            Input::PushKey(Key::Back, false);
        }
    if (!Await("invaders", invaders))
        return state.SkipWithError("nobody invades");
    for (int i = 0; i < 30; ++i, Graphics::Draw())
        Frame();
    for (auto _ : state)
    {
        Frame();
        Graphics::Draw();
        glFinish();
    }
    state.SetLabel(Driver::Ask("villagers") + " people");
    GameRun::End(Frame);
    std::filesystem::remove_all(folder);
}
BENCHMARK_CAPTURE(PlaySurvival, Quiet, "", "0")->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
BENCHMARK_CAPTURE(PlaySurvival, Raid, "crabraid", "2")->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
BENCHMARK_CAPTURE(PlaySurvival, Blizzard, "blizzard", "0")->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
BENCHMARK_CAPTURE(PlaySurvival, AcidRain, "AcidRain", "0")->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
}
