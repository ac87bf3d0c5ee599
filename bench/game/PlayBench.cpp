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

template <class IsSo>
bool Await(IsSo isSo)
{
    for (int frames = 0; frames < 10000; ++frames, Frame())
        if (isSo())
            return true;
    return false;
}

bool Await(std::string_view what, std::string_view answer)
{
    return Await([=] { return Driver::Ask(what) == answer; });
}

// The whole game, begun anew by a player who agreed to the terms before.
struct Run
{
    const std::string folder = (std::filesystem::temp_directory_path() / "hearthfolk-bench").string();

    Run()
    {
        std::filesystem::remove_all(folder);
        Driver::isPlaying = true;
        Time::UseManualClock(DateTime::From({2026, 6, 1, 12, 0, 0}));
        Random::Seed(7);
        GameRun::Start(hearthfolk, folder);
        Preferences::SetInt("acceptedTerms", 1);
    }
    ~Run()
    {
        GameRun::End(Frame);
        std::filesystem::remove_all(folder);
    }
};

// A survival village of 30, which this afflicts. False when there is no way there.
bool EnterSurvival(const std::string& affliction, bool isRaid)
{
    if (!Await("screen", "MENU"))
        return false;
    Driver::Arrange("scenario castaways");
    if (!Await("screen", "GAME") || !Await("villagers", "6"))
        return false;
    Driver::Arrange("newcomers 24");
    if (!affliction.empty())
        Driver::Arrange("affliction " + affliction);
    // Until all have landed and the weather has come up.
    for (int frames = 0; frames < 30 * 75; ++frames, Frame())
        if (Driver::Ask("alert") != "none")
        {
            Input::PushKey(Key::Back, true);
            Input::PushKey(Key::Back, false);
        }
    return !isRaid || Await([] { return Driver::Ask("invaders") != "0"; });
}

// A frame of it at 1280 x 720, all threads together. At 30 frames a second half a core gives it 16.7 ms.
void PlaySurvival(benchmark::State& state, const char* affliction, bool isRaid)
{
    static const bool opened = App::OpenContent(SOURCE_DIR "/content");
    if (!opened || !Graphics::Open(Graphics::Mode::Offscreen, {1280, 720}, "benchmark"))
        return state.SkipWithError("no software graphics on this machine");
    const Run run;
    if (!EnterSurvival(affliction, isRaid))
        return state.SkipWithError("no way into the village");
    for (int i = 0; i < 30; ++i, Graphics::Draw())
        Frame();
    for (auto _ : state)
    {
        Frame();
        Graphics::Draw();
        glFinish();
    }
    state.SetLabel(Driver::Ask("villagers") + " people");
}
BENCHMARK_CAPTURE(PlaySurvival, Quiet, "", false)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
BENCHMARK_CAPTURE(PlaySurvival, Raid, "crabraid", true)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
BENCHMARK_CAPTURE(PlaySurvival, Blizzard, "blizzard", false)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
BENCHMARK_CAPTURE(PlaySurvival, AcidRain, "AcidRain", false)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
}
