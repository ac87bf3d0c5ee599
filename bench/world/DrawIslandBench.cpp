/*
 * Draws the real island offscreen, either near by at a chosen hour, weather and camera movement,
 * or as a whole in a chosen state of burning. Both benchmarks open the graphics first, so a
 * machine without them is skipped before anything is built. OpenIsland then prepares the saved
 * state and loads the map, untimed frames let the scene settle, and the timed loop steps, draws
 * and waits for glFinish.
 */
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Graphics.h"
#include "foundation/events/VillageEvents.h"
#include "persistence/GameSaveAccount.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveVillages.h"
#include "puzzles/PuzzleLogicDefinition.h"
#include "world/CameraController.h"
#include "world/LandLook.h"
#include "world/NewVillage.h"

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

namespace
{
constexpr double frame = 1 / 30.0;

void OpenIsland()
{
    Time::UseManualClock(*DateTime::Parse("2026-07-10T12:00:00Z"));
    OpenNewVillage();
    // A puzzle that is left keeps the village in its first chapter.
    const auto left = std::make_shared<PuzzleLogicDefinition>();
    left->chapter = 1;
    DataStorage::PuzzleSteps().push_back(left);
    // Set before the map is loaded, so the scene finds the high quality already chosen.
    GameSave::Settings()->hq = true;
    GameSave::SetIsNewVillage(false);
    Scenes::Load("IslandMap", Scenes::Mode::Single);
    Loop::Frame(frame);
    EventManager::Game::OnVillagersReady();
    EventManager::Game::OnInitializeAfflictions();
}

// A frame of the island in high quality at 1280 x 720, all threads together. At 30 frames a second
// half a core gives it 16.7 ms.
void DrawIsland(benchmark::State& state, double timeOfDay, float rain, float pan)
{
    if (!Graphics::Open(Graphics::Mode::Offscreen, {1280, 720}, "benchmark"))
        return state.SkipWithError("no software graphics on this machine");
    OpenIsland();
    const VillageTime now = GameSystem::GetVillageDateTime();
    // The hour follows from how long ago the village began: 0.5 puts the start 1300 seconds back,
    // 0 puts it 700 back. The added 1 keeps the start in the past for hours from 0 up.
    GameSave::SetVillageStartedDate(now.AddSeconds(500 - 1200 * (timeOfDay + 1)));
    // Now lies in the middle of the rain, 5000 seconds after its start and 5000 before its end, so
    // it can't run out during the measurement. Dry runs differ only in an intensity of 0.
    GameSave::SetIslandRainStartTimer(now.AddSeconds(-5000));
    GameSave::SetIslandRainFor(10000);
    GameSave::SetIslandRainIntensity(rain);
    for (int i = 0; i < 60; ++i)
        Loop::Frame(frame);
    Graphics::Draw();
    float way = pan;
    for (auto _ : state)
    {
        // Keeps the camera between about 700 and 1300. The direction is set from the side it has
        // left by, not flipped, so a rig that stays outside for several frames still heads back.
        // With a pan of 0 it stands still.
        if (const SceneObject* rig = CameraController::MainCameraTransform(); rig->Position().x > 1300 || rig->Position().x < 700)
            way = rig->Position().x > 1300 ? -pan : pan;
        CameraController::WorldTranslate(way, 0, 0);
        Loop::Frame(frame);
        Graphics::Draw();
        glFinish();
    }
    Loop::Clear();
}
// The same for all of the island at once, after the eruption: burnt wholly, in part, or green again.
void DrawWholeIsland(benchmark::State& state, float burnt)
{
    if (!Graphics::Open(Graphics::Mode::Offscreen, {1280, 720}, "benchmark"))
        return state.SkipWithError("no software graphics on this machine");
    OpenIsland();
    LandLook::fire = burnt;
    CameraController::SetZoom(0.01f);
    // Draws as well as steps, so the change of zoom and whatever the first pictures prepare are
    // over before the timing starts.
    for (int i = 0; i < 200; ++i)
    {
        Loop::Frame(frame);
        Graphics::Draw();
    }
    for (auto _ : state)
    {
        Loop::Frame(frame);
        Graphics::Draw();
        glFinish();
    }
    // The setting is global and would otherwise still hold for the DrawIsland runs, which are
    // registered after these.
    LandLook::fire.reset();
    Loop::Clear();
}
BENCHMARK_CAPTURE(DrawWholeIsland, Burnt, 1)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
BENCHMARK_CAPTURE(DrawWholeIsland, HalfBurnt, 1.0f / 3)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
BENCHMARK_CAPTURE(DrawWholeIsland, Green, 0)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
BENCHMARK_CAPTURE(DrawIsland, Noon, 0.5, 0, 0)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
BENCHMARK_CAPTURE(DrawIsland, Panning, 0.5, 0, 6)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
BENCHMARK_CAPTURE(DrawIsland, Night, 0, 0, 0)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
BENCHMARK_CAPTURE(DrawIsland, Storm, 0.5, 1, 0)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
}
