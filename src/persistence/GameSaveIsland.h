#pragma once
#include "persistence/IslandRecords.h"

#include <string>
#include <vector>

// What the open village's island remembers.
namespace GameSave
{
DateTime IslandCropTimer();
void SetIslandCropTimer(DateTime value);
DateTime IslandEventTimer();
void SetIslandEventTimer(DateTime value);
DateTime IslandEventLast();
void SetIslandEventLast(DateTime value);
std::string IslandEventToTrigger();
void SetIslandEventToTrigger(const std::string& value);
DateTime IslandRainStartTimer();
void SetIslandRainStartTimer(DateTime value);
float IslandRainFor();
void SetIslandRainFor(float value);
float IslandRainIntensity();
void SetIslandRainIntensity(float value);
int IslandFrogCount();
void SetIslandFrogCount(int value);
DateTime IslandFrogInfestationBegan();
void SetIslandFrogInfestationBegan(DateTime value);
DateTime IslandLastFrogInfestationTrigger();
void SetIslandLastFrogInfestationTrigger(DateTime value);
DateTime IslandLastFrogInfestationCheck();
void SetIslandLastFrogInfestationCheck(DateTime value);
int NextWheelSpin();
void SetNextWheelSpin(int value);
std::vector<std::string> WheelSpinPreviews();
void SetWheelSpinPreviews(const std::vector<std::string>& value);
bool IslandFrogInfestation();
TimeSpan CurrentCropTime();
TimeSpan CurrentIslandEventTime();
TimeSpan CurrentIslandRainTime();
TimeSpan CurrentForcedEventTime();
TradesSave& Trades();
IslandGenericSave& IslandGeneric();
DailyRewardsData& DailyRewards();
void SetDailyRewardsState(int day, DateTime timeLastCollected, int numCheckIns);
std::vector<std::string> Totems();
void SetTotems(const std::vector<std::string>& value);
}
