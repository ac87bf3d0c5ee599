// The real island with a crowd on it: what people cost while the player looks on, and while time is caught up.
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/Random.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Graphics.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/GameSaveVillages.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"
#include "world/NewVillage.h"

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

namespace
{
constexpr double frame = 1.0 / 60;

// Sets up the island in a fixed order: clock and seed, new village, definitions, map scene, saved
// villagers, and then the roster that brings them to life. The destructor clears objects, assets
// and scene templates, so the next size starts without them.
struct Village
{
    explicit Village(int64_t people)
    {
        Time::UseManualClock(DateTime::From({2026, 6, 1, 12, 0, 0}));
        Random::Seed(7);
        OpenNewVillage();
        for (const char* file : {"GameSettings.csv", "idleplans.json", "objectsave.csv", "puzzlesteps.csv", "villagernames.csv"})
            DataStorage::ReadFile(std::string_view(file, std::strchr(file, '.') - file), Assets::Read(std::string("bundles/gameconfigs/") + file).value_or(""));
        GameSave::SetIsNewVillage(false);
        GameSave::SetCurrency("FD", 5'000'000);
        Scenes::Load("IslandMap", Scenes::Mode::Added);
        // Lets the added scene run for about twelve frames before anybody lives there.
        Pass(0.2);
        for (int64_t i = 0; i < people; ++i)
        {
            const auto gender = static_cast<VillagerGender>(i % 2);
            // Skills, genders and ages cycle to give a mixed crowd: i = 7 gets skill 3, gender 1
            // and age 17.
            GameSave::Villagers().SetObject(VillagerSave::Newborn("Ana Reef", static_cast<SkillType>(1 + i % 5), 60, gender, static_cast<float>(10 + i % 30)));
        }
        Roster().SetupVillagers(false, true);
        // Until everybody is at work.
        for (int i = 0; i < 600; ++i)
        {
            Roster().UpdateVillagers();
            Loop::Frame(frame);
        }
    }
    ~Village()
    {
        Loop::Clear();
        Assets::Clear();
        Scenes::ForgetTemplates();
    }
    // Follows the pointer unchecked, so it may only be called while a manager exists.
    static VillagerManager& Roster() { return *VillagerManager::Instance(); }
    static void Pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += frame)
            Loop::Frame(frame);
    }
};

// Their share of a frame: plans, ways, decisions.
void UpdateVillage(benchmark::State& state)
{
    Village village(state.range(0));
    for (auto _ : state)
    {
        Village::Roster().UpdateVillagers();
        // The rest of the frame must still run, or the villagers would plan in a world that stands
        // still, but its time isn't counted.
        state.PauseTiming();
        Loop::Frame(frame);
        state.ResumeTiming();
    }
}
BENCHMARK(UpdateVillage)->Arg(100)->Arg(1000)->Unit(benchmark::kMicrosecond)->Iterations(1200);

// All of a frame but the drawing.
void VillageFrame(benchmark::State& state)
{
    Village village(state.range(0));
    for (auto _ : state)
    {
        Village::Roster().UpdateVillagers();
        Loop::Frame(frame);
    }
}
// The run with 0 people gives the cost of the island itself, to be taken off the others. The fixed
// 1200 iterations make each size play the same 20 seconds.
BENCHMARK(VillageFrame)->Arg(0)->Arg(100)->Arg(1000)->Unit(benchmark::kMicrosecond)->Iterations(1200);

// The same drawn at 1280 x 720, all threads together. At 30 frames a second half a core gives it 16.7 ms.
void DrawVillage(benchmark::State& state)
{
    if (!Graphics::Open(Graphics::Mode::Offscreen, {1280, 720}, "benchmark"))
        return state.SkipWithError("no software graphics on this machine");
    Village village(state.range(0));
    // Draws once beforehand, to keep the work of the first picture out of the result.
    Graphics::Draw();
    for (auto _ : state)
    {
        Village::Roster().UpdateVillagers();
        Loop::Frame(1.0 / 30);
        Graphics::Draw();
        glFinish();
    }
}
BENCHMARK(DrawVillage)->Arg(30)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

// Three days away, in 720 slices.
void ThreeDaysAway(benchmark::State& state)
{
    Village village(state.range(0));
    for (auto _ : state)
    {
        state.PauseTiming();
        // The clock moves first, so now is the end of the time away and now minus three days its
        // start. Over 720 slices each one covers six minutes.
        Time::AdvanceManually(3 * 86400.0);
        const DateTime now = GameSystem::GetVillageDateTime();
        const Island::BuildingCache buildings = Island::GetBuildingCache();
        state.ResumeTiming();
        // VillagersSimUpdate answers true when it has finished. Until then it is called again with
        // the next slice number, counted from 0.
        for (int loop = 0; !Village::Roster().VillagersSimUpdate(loop, now, now - TimeSpan::FromDays(3), buildings);)
            ++loop;
    }
    state.counters["people"] = static_cast<double>(Village::Roster().villagers.size());
}
// One iteration only, as the three days leave the village changed and a second pass would start
// from another state.
BENCHMARK(ThreeDaysAway)->Arg(100)->Arg(1000)->Unit(benchmark::kMillisecond)->Iterations(1);
}
