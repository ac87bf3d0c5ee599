/*
 * Times two parts of starting the game: the way from GameRun::Start to the menu, and the parsing
 * of the definition files. Both first call OpenContent, which opens the content once per process
 * and sets the manual clock to a fixed date. StartToMenu steps frames until IsInMenu holds, while
 * ReadDefinitions needs no frames and parses texts it has already loaded.
 */
#include "engine/app/App.h"
#include "engine/app/GameRun.h"
#include "engine/app/Preferences.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/time/Time.h"
#include "data/DataStorage.h"
#include "foundation/GameScreen.h"
#include "foundation/GameStart.h"
#include "foundation/GameSystem.h"
#include "foundation/TransitionScreen.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace
{
void OpenContent()
{
    static const bool opened [[maybe_unused]] = App::OpenContent(SOURCE_DIR "/content");
    Time::UseManualClock(DateTime::From({2026, 6, 1, 12, 0, 0}));
}

// A menu still covered by a transition doesn't count, and neither does a moment without an active
// screen.
bool IsInMenu()
{
    const GameScreen* screen = GameSystem::ActiveGameControl();
    return screen && screen->GameScene() == GameScenes::MENU && !TransitionScreen::IsActive();
}

// From the first scene to the menu with everything but the pictures, as a player who agreed to the terms before.
void StartToMenu(benchmark::State& state)
{
    OpenContent();
    const auto frame = [] { Loop::Frame(1.0 / 30); };
    const std::string folder = (std::filesystem::temp_directory_path() / "hearthfolk-bench").string();
    int frames = 0;
    for (auto _ : state)
    {
        GameRun::Start(hearthfolk, folder);
        Preferences::SetInt("acceptedTerms", 1);
        // The limit ends a start that never reaches the menu. Such a run shows as 1000 in the
        // frames counter, which holds the count of the last iteration.
        for (frames = 0; !IsInMenu() && frames < 1000; ++frames)
            frame();
        // Shutting down is needed before the next start but isn't part of what is measured.
        state.PauseTiming();
        GameRun::End(frame);
        state.ResumeTiming();
    }
    state.counters["frames"] = frames;
    std::filesystem::remove_all(folder);
}
BENCHMARK(StartToMenu)->Unit(benchmark::kMillisecond);

// Every designer file, from its text to its records.
void ReadDefinitions(benchmark::State& state)
{
    OpenContent();
    SceneObject::Create("Definitions").Add<DataStorage>();
    std::vector<std::pair<std::string, std::string>> files;
    // Reads the files before the timed loop, so the disk stays out of the result. A name may give
    // a .csv, a .json, both or neither.
    for (const std::string& name : DataStorage::FileNames())
        for (const char* ending : {".csv", ".json"})
            if (const auto path = Assets::FindByName("bundles", name + ending))
                files.emplace_back(name, Assets::Read(*path).value_or(""));
    for (auto _ : state)
        for (const auto& [name, text] : files)
            DataStorage::ReadFile(name, text);
    Loop::Clear();
}
BENCHMARK(ReadDefinitions)->Unit(benchmark::kMillisecond);
}
