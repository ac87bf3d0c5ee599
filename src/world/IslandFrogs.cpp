// An infestation of frogs: once begun, one more comes every few hours.
#include "world/Island.h"

#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "foundation/DebugTool.h"
#include "foundation/GameSystem.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveIsland.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"

// Starts an infestation of frogs and lets it grow with time. CheckForIslandFrogInfestation lets
// the hourly walk run during normal play; its first run just notes the times, and later ones may
// add a frog. The count in the save is what holds: without an island instance it rises though no
// frog is made.
void Island::CreateFrog()
{
    CreatePrefab("Frog", "Entities", "", passiveEntitiesHolder.Get());
}

void Island::BeginFrogInfestation()
{
    constexpr int firstFrogs = 5;
    GameSave::SetIslandFrogCount(firstFrogs);
    for (int i = 0; i < firstFrogs; ++i)
        CreateFrog();
    // One healthy villager falls ill at the outset. Without a roster nobody does.
    if (VillagerManager* roster = VillagerManager::Instance())
        MakeSick(roster->GetRandomHealthyVillager(nullptr), "frog");
}

void Island::CheckForIslandFrogInfestation()
{
    if (VillageInPlay::HasState(GameState::Normal) && (GameSave::IslandFrogInfestation() || GameSave::HasTriggeredOnce("frogInfest")))
        TriggerIslandFrogInfestation();
}

// Walks through the hours since the last look. Of a long absence only the last two can bring a frog.
void Island::TriggerIslandFrogInfestation()
{
    const VillageTime now = GameSystem::GetVillageDateTime();
    if (!GameSave::IslandFrogInfestation())
    {
        // All three times start at the same moment, so a full interval has to pass before the next
        // frog.
        GameSave::SetIslandFrogInfestationBegan(now);
        GameSave::SetIslandLastFrogInfestationCheck(now);
        GameSave::SetIslandLastFrogInfestationTrigger(now);
        return;
    }
    VillageTime checked = GameSave::IslandLastFrogInfestationCheck();
    // Without an earlier check the walk starts at now, so it takes no step and the time is merely
    // saved below.
    if (!checked.IsSet())
        checked = now;
    const int day = (now - GameSave::IslandFrogInfestationBegan()).Days();
    const float interval = day <= 0 ? GameSettings::frogInfestationDay1Interval
        : day == 1                  ? GameSettings::frogInfestationDay2Interval
                                    : GameSettings::frogInfestationDay3Interval;
    for (; checked < now; checked = checked.AddHours(1))
    {
        // After 50.5 hours away, just the steps 1.5 and 0.5 hours ago get past this test.
        const bool isRecent = (now - checked).TotalHours() < 2;
        if (!isRecent || (checked - GameSave::IslandLastFrogInfestationTrigger()).TotalSeconds() < interval)
            continue;
        // Set to now rather than to the hour being looked at. The remaining steps lie before it
        // and so fall short of the interval, which keeps one call from adding several frogs.
        GameSave::SetIslandLastFrogInfestationTrigger(now);
        // The trigger time has already moved on, so a full island also waits another interval
        // before it is asked again.
        if (GameSave::IslandFrogCount() >= GameSettings::frogMaxCount)
            continue;
        GameSave::SetIslandFrogCount(GameSave::IslandFrogCount() + 1);
        if (s_instance)
            s_instance->CreateFrog();
        DebugTool::Log("a frog more: {}", GameSave::IslandFrogCount());
    }
    // Steps are whole hours, so the saved time may lie ahead: a check from 10:00 looked at 10:20
    // ends at 11:00, and until then the loop takes no step.
    if (checked != GameSave::IslandLastFrogInfestationCheck())
        GameSave::SetIslandLastFrogInfestationCheck(checked);
}
