// What the open village's island remembers: timers, the wheel, trades, daily rewards, totems.
#include "data/GameSettings.h"
#include "foundation/GameSystem.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveStore.h"
#include "persistence/SaveController.h"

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

// Each of these lines makes a getter and a setter, here IslandCropTimer and SetIslandCropTimer.
// Without a village the getter gives the empty value of the member's type and the setter does
// nothing, so callers needn't test for a village first.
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
// Reads the record directly, without the village test that the values above make.
int GameSave::NextWheelSpin() { return IslandGeneric().nextWheelSpin; }
std::vector<std::string> GameSave::WheelSpinPreviews() { return IslandGeneric().previewWheelSpin; }

// The record takes the value in any case, but it is sent only with a village, whose prefix the key
// needs.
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
// A start that isn't set gives a span of zero, the same as one that has just begun. Whoever must
// tell the two apart has to ask the timer itself.
TimeSpan Since(VillageTime start) { return start.IsSet() ? GameSystem::GetVillageDateTime() - start : TimeSpan(); }
}

// There is no flag of its own: the infestation lasts as long as its beginning is set, so writing
// an unset time ends it.
bool GameSave::IslandFrogInfestation() { return IslandFrogInfestationBegan().IsSet(); }
TimeSpan GameSave::CurrentCropTime() { return Since(IslandCropTimer()); }
TimeSpan GameSave::CurrentIslandEventTime() { return Since(IslandEventTimer()); }
TimeSpan GameSave::CurrentIslandRainTime() { return Since(IslandRainStartTimer()); }

// Counts from the moment when the forced event falls due, not from the last event. If the setting
// were 10 hours, a last event 12 hours ago would give 2 hours, and one 4 hours ago minus 6.
// Without a last event the span is zero.
TimeSpan GameSave::CurrentForcedEventTime()
{
    const VillageTime last = IslandEventLast();
    return last.IsSet() ? Since(last.AddHours(GameSettings::IslandForcedTimer)) : TimeSpan();
}

// This and the two below hand out the village's own records. A change made through the reference
// isn't written by itself; it still has to be sent, as SetDailyRewardsState does for its record.
TradesSave& GameSave::Trades() { return Village().tradesSave; }
IslandGenericSave& GameSave::IslandGeneric() { return Village().islandGenericSave; }
DailyRewardsData& GameSave::DailyRewards() { return Village().dailyRewardsData; }

// The three values are set together and written under one key, so a save never holds a new day
// with an old collection time. Unlike the island's values, this asks for a save at once.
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

// Gives a copy, so a changed list counts only once it is passed to SetTotems.
std::vector<std::string> GameSave::Totems() { return Village().totemSaves; }

// Replaces the whole list; to add one totem, pass the old ones along with it.
void GameSave::SetTotems(const std::vector<std::string>& value)
{
    if (!HasVillage())
        return;
    Village().totemSaves = value;
    SendJson(VillageKey("totemSaves"), value);
    SaveController::SaveGame();
}
