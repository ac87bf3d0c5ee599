// What the saved state costs the frames of a village of 100.
#include "engine/core/Loop.h"
#include "engine/core/Random.h"
#include "foundation/events/SaveEvents.h"
#include "persistence/BuildingSaves.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/VillageSaveGroup.h"
#include "world/NewVillage.h"

#include <benchmark/benchmark.h>

#include <chrono>

namespace
{
// Takes what is saved, as the backend's client does, and answers a frame later.
struct Shelf : Living
{
    // Subscribes on construction, so a shelf hears only the requests made after it was built.
    Shelf() { EventManager::Save::SaveGameRequest.Subscribe(this, &Shelf::Take); }
    void Take(SaveData& data)
    {
        ++requests;
        for (const auto& [key, value] : data)
        {
            // Bytes add up over all requests, while stored keeps just the latest value of each
            // key.
            bytes += value.GetString().size();
            stored[key] = value;
        }
    }
    SaveData stored;
    size_t bytes = 0;
    int requests = 0;
};

// A new village filled with records and saved once in full, so a benchmark begins with nothing
// left over from the filling and with the texts in shelf.stored. Clock and random seed are fixed
// to make the runs comparable.
struct SavedVillage
{
    explicit SavedVillage(int64_t people)
    {
        Time::UseManualClock(DateTime::From({2026, 6, 1, 12, 0, 0}));
        Random::Seed(7);
        OpenNewVillage();
        GameSave::SetVillageStartedDate(GameSystem::GetVillageDateTime());
        for (int64_t i = 0; i < people; ++i)
        {
            const auto gender = static_cast<VillagerGender>(i % 2);
            // Genders alternate and ages run from 10 to 39, then start over: i = 29 gives 39, i =
            // 30 gives 10 again.
            GameSave::Villagers().SetObject(VillagerSave::Newborn("Ana Reef", SkillType::farming, 60, gender, static_cast<float>(10 + i % 30)));
            GameSave::TombStones().SetObject(TombStoneSave::Of(*GameSave::Villagers().GetObjects().back()));
            GameSave::SetItem("item" + std::to_string(i), "resource", 3);
            auto hut = std::make_shared<BreedingHutSave>();
            hut->id = "hut" + std::to_string(i);
            GameSave::InteractiveObjects().SetObject(hut);
        }
        Save();
    }
    ~SavedVillage() { Loop::Clear(); }

    // Everybody changes, as at the end of a time away.
    static void ChangeAll()
    {
        // Walks over a copy of the list, since SetObject works on the list itself and could
        // disturb the loop. Only the pointers are copied, so the health change reaches the real
        // villagers.
        for (const auto& villager : std::vector(GameSave::Villagers().GetObjects()))
        {
            ++villager->health;
            GameSave::Villagers().SetObject(villager);
        }
    }
    // Saves until nothing is left to save. Each ForceSave is answered by OnGameSaved before the
    // next one: if ShouldSave holds twice, there are three saves and three answers, the last of
    // them after the loop.
    void Save()
    {
        SaveController::ForceSave(true);
        while (SaveController::ShouldSave())
        {
            EventManager::Save::OnGameSaved();
            SaveController::ForceSave(true);
        }
        EventManager::Save::OnGameSaved();
    }
    // As a member it is built before the constructor's body runs, so it already listens at the
    // first Save.
    Shelf shelf;
};

// Every villager changes and is saved.
void WriteVillage(benchmark::State& state)
{
    SavedVillage village(state.range(0));
    // Drops the bytes of the first full save, so that kB tells the average of the measured saves
    // alone.
    village.shelf.bytes = 0;
    for (auto _ : state)
    {
        SavedVillage::ChangeAll();
        village.Save();
    }
    state.counters["kB"] = benchmark::Counter(static_cast<double>(village.shelf.bytes) / 1000, benchmark::Counter::kAvgIterations);
}
BENCHMARK(WriteVillage)->Arg(25)->Arg(50)->Arg(100)->Unit(benchmark::kMillisecond);

// One of them.
void WriteVillager(benchmark::State& state)
{
    SavedVillage village(state.range(0));
    // Copies the pointer, not the villager, so the loop changes and sets the same record. Save
    // isn't called here: this is the cost of SetObject alone.
    const auto somebody = GameSave::Villagers().GetObjects().back();
    for (auto _ : state)
    {
        ++somebody->health;
        GameSave::Villagers().SetObject(somebody);
    }
}
BENCHMARK(WriteVillager)->Arg(25)->Arg(100)->Unit(benchmark::kMicrosecond);

// From the stored texts to the records, with graves, objects and things.
void ReadVillage(benchmark::State& state)
{
    SavedVillage village(state.range(0));
    // Builds the whole group of records from the shelf's texts, which the first save put there.
    for (auto _ : state)
        benchmark::DoNotOptimize(VillageSaveGroup("", &village.shelf.stored));
}
BENCHMARK(ReadVillage)->Arg(25)->Arg(50)->Arg(100)->Unit(benchmark::kMillisecond);
}
