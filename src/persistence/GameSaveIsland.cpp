// The open village's island: timers, collections, graves, the summary of the time away.
#include "data/DataStorage.h"
#include "data/GameSettings.h"
#include "data/ObjectProperties.h"
#include "foundation/GameSystem.h"
#include "foundation/VillageInPlay.h"
#include "persistence/BuildingSaves.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/GameSaveStore.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/OwedRecords.h"
#include "persistence/SaveController.h"
#include "villagers/People.h"
#include "world/InteractiveObject.h"
#include "world/Island.h"

// A value of the island's record: setting it writes the whole record, which goes out with the next save.
#define ISLAND_VALUE(Type, Name, member)                                                                            \
    Type GameSave::Name() { return HasVillage() ? IslandGeneric().member : decltype(IslandGenericSave::member)(); } \
    void GameSave::Set##Name(Type value)                                                                            \
    {                                                                                                               \
        if (!HasVillage())                                                                                          \
            return;                                                                                                 \
        IslandGeneric().member = value;                                                                             \
        IslandGeneric().SendToSave(VillageInPlay::prefix);                                                          \
    }

ISLAND_VALUE(VillageTime, IslandCropTimer, islandCropTimer)
ISLAND_VALUE(VillageTime, IslandEventTimer, islandEventTimer)
ISLAND_VALUE(VillageTime, IslandEventLast, islandEventLast)
ISLAND_VALUE(VillageTime, IslandRainStartTimer, islandRainStartTimer)
ISLAND_VALUE(float, IslandRainFor, islandRainFor)
ISLAND_VALUE(float, IslandRainIntensity, islandRainIntensity)
ISLAND_VALUE(int, IslandFrogCount, frogCount)
ISLAND_VALUE(VillageTime, IslandFrogInfestationBegan, infestationBegan)
ISLAND_VALUE(VillageTime, IslandLastFrogInfestationTrigger, infestationLastTrigger)
ISLAND_VALUE(VillageTime, IslandLastFrogInfestationCheck, lastInfestationCheck)
#undef ISLAND_VALUE

std::string GameSave::IslandEventToTrigger() { return IslandGeneric().islandEventToTrigger; }
int GameSave::NextWheelSpin() { return IslandGeneric().nextWheelSpin; }
std::vector<std::string> GameSave::WheelSpinPreviews() { return IslandGeneric().previewWheelSpin; }

void GameSave::SetIslandEventToTrigger(const std::string& value)
{
    IslandGeneric().islandEventToTrigger = value;
    if (HasVillage())
        IslandGeneric().SendToSave(VillageInPlay::prefix);
}

void GameSave::SetNextWheelSpin(int value)
{
    IslandGeneric().nextWheelSpin = value;
    if (HasVillage())
        IslandGeneric().SendToSave(VillageInPlay::prefix);
}

void GameSave::SetWheelSpinPreviews(const std::vector<std::string>& value)
{
    IslandGeneric().previewWheelSpin = value;
    if (HasVillage())
        IslandGeneric().SendToSave(VillageInPlay::prefix);
}

namespace
{
TimeSpan Since(VillageTime start) { return start.IsSet() ? GameSystem::GetVillageDateTime() - start : TimeSpan(); }

template <class List>
int LowestFreeId(const List& list)
{
    int id = 0;
    while (list.HasObjectKey(id))
        ++id;
    return id;
}
}

bool GameSave::IslandFrogInfestation() { return IslandFrogInfestationBegan().IsSet(); }
TimeSpan GameSave::CurrentCropTime() { return Since(IslandCropTimer()); }
TimeSpan GameSave::CurrentIslandEventTime() { return Since(IslandEventTimer()); }
TimeSpan GameSave::CurrentIslandRainTime() { return Since(IslandRainStartTimer()); }

TimeSpan GameSave::CurrentForcedEventTime()
{
    const VillageTime last = IslandEventLast();
    return last.IsSet() ? Since(last.AddHours(GameSettings::IslandForcedTimer)) : TimeSpan();
}

SaveObjectList<VillagerSave, int>& GameSave::Villagers() { return Village().villagers; }
SaveObjectList<TombStoneSave, int>& GameSave::TombStones() { return Village().tombStones; }
SaveObjectList<StatusReport, std::string>& GameSave::StatusReports() { return Village().statusReports; }
SaveObjectList<ReincarnationTracking, int>& GameSave::Reincarnations() { return Village().reincarnations; }
SaveObjectDictionary<std::string, InteractiveObjectSave>& GameSave::InteractiveObjects() { return Village().interactiveObjects; }
TradesSave& GameSave::Trades() { return Village().tradesSave; }
IslandGenericSave& GameSave::IslandGeneric() { return Village().islandGenericSave; }
DailyRewardsData& GameSave::DailyRewards() { return Village().dailyRewardsData; }

void GameSave::SetDailyRewardsState(int day, DateTime timeLastCollected, int numCheckIns)
{
    if (!HasVillage())
        return;
    DailyRewardsData& data = DailyRewards();
    data.Day = day;
    data.TimeLastCollected = timeLastCollected;
    data.NumCheckIns = numCheckIns;
    SendJson(VillageKey("dailyRewardsData"), data);
    SaveController::SaveGame();
}

std::vector<std::string> GameSave::Totems() { return Village().totemSaves; }

void GameSave::SetTotems(const std::vector<std::string>& value)
{
    if (!HasVillage())
        return;
    Village().totemSaves = value;
    SendJson(VillageKey("totemSaves"), value);
    SaveController::SaveGame();
}

int GameSave::GetFreeVillagerID() { return HasVillage() ? LowestFreeId(Villagers()) : -1; }
int GameSave::GetFreeVillagerUniqueID() { return HasVillage() ? IslandGeneric().GetFreeVillagerUniqueID() : -1; }
int GameSave::GetFreeTombStoneID() { return HasVillage() ? LowestFreeId(TombStones()) : -1; }

std::shared_ptr<TombStoneSave> GameSave::GetOldestTombStone()
{
    std::shared_ptr<TombStoneSave> oldest;
    if (HasVillage())
        for (const auto& grave : TombStones().GetObjects())
            if (!oldest || grave->deathDate <= oldest->deathDate)
                oldest = grave;
    return oldest;
}

int GameSave::GetReincarnationCount(int uniqueId)
{
    const auto tracking = Reincarnations().GetObject(uniqueId);
    return tracking ? tracking->reincarnationCount : 0;
}

void GameSave::IncreaseReincarnationCount(int uniqueId)
{
    if (!HasVillage())
        return;
    auto tracking = Reincarnations().GetObject(uniqueId);
    if (!tracking)
    {
        tracking = std::make_shared<ReincarnationTracking>();
        tracking->id = uniqueId;
    }
    ++tracking->reincarnationCount;
    Reincarnations().SetObject(tracking);
}

bool GameSave::HutCompleted(const std::string& hutId)
{
    // The hut itself knows what is still to be saved.
    if (InteractiveObject* hut = Island::GetInteractiveObjectFromId(hutId))
        return hut->IsFixed();
    const auto hut = std::dynamic_pointer_cast<BreedingHutSave>(InteractiveObjects().GetObject(hutId));
    const auto properties = DataStorage::GetObjectProperties(hutId);
    return hut && properties && hut->progress >= properties->stepsToCompleted;
}

// ---- Summary of the time away

void GameSave::SetSummaryStat(const StatDefinition& stat, Ref<Villager> reference)
{
    if (!HasVillage())
        return;
    // The summary itself isn't saved, but nobody's death is kept from the player.
    if (stat.name == "Stat_VillagerDied" && reference && VillageInPlay::simulating && !VillageInPlay::simulatingInPlay)
        OwedRecords::WriteDown("death", RecordOf(reference.Get())->name);
    for (const auto& pending : Village().summaryStats)
        if (pending->name == stat.name)
        {
            auto& references = pending->references;
            if (pending->singular && reference && std::find(references.begin(), references.end(), reference) != references.end())
                return;
            pending->count += stat.count;
            references.push_back(reference);
            return;
        }
    const auto added = std::make_shared<StatDefinition>(stat);
    added->references.push_back(reference);
    Village().summaryStats.push_back(added);
}

std::shared_ptr<StatDefinition> GameSave::PopSummaryStat()
{
    if (!HasVillage() || Village().summaryStats.empty())
        return nullptr;
    const auto first = Village().summaryStats.front();
    Village().summaryStats.erase(Village().summaryStats.begin());
    return first;
}

void GameSave::ClearSummaryStat() { Village().summaryStats.clear(); }
std::map<std::string, int>& GameSave::LemurSummaryStats() { return Village().lemurSummaryStats; }
void GameSave::AddLemurSummaryStat(const std::string& id, int count) { Village().lemurSummaryStats[id] += count; }
void GameSave::ClearLemurSummaryStats() { Village().lemurSummaryStats.clear(); }
