/*
 * Gives access to what the open village's island keeps between sessions. Most values come as a
 * getter and a setter on one shared record, which is sent whole at each change; the elapsed times
 * are worked out from its timers when asked and are not stored. Daily rewards and totems have keys
 * of their own and are saved at once.
 */
#pragma once
#include "persistence/IslandRecords.h"

#include <string>
#include <vector>

// What the open village's island remembers.
namespace GameSave
{
VillageTime IslandCropTimer();
void SetIslandCropTimer(VillageTime value);
VillageTime IslandEventTimer();
void SetIslandEventTimer(VillageTime value);
VillageTime IslandEventLast();
void SetIslandEventLast(VillageTime value);
std::string IslandEventToTrigger();
void SetIslandEventToTrigger(const std::string& value);
VillageTime IslandRainStartTimer();
void SetIslandRainStartTimer(VillageTime value);
float IslandRainFor();
void SetIslandRainFor(float value);
float IslandRainIntensity();
void SetIslandRainIntensity(float value);
int IslandFrogCount();
void SetIslandFrogCount(int value);
VillageTime IslandFrogInfestationBegan();
void SetIslandFrogInfestationBegan(VillageTime value);
VillageTime IslandLastFrogInfestationTrigger();
void SetIslandLastFrogInfestationTrigger(VillageTime value);
VillageTime IslandLastFrogInfestationCheck();
void SetIslandLastFrogInfestationCheck(VillageTime value);
int NextWheelSpin();
void SetNextWheelSpin(int value);
std::vector<std::string> WheelSpinPreviews();
void SetWheelSpinPreviews(const std::vector<std::string>& value);
// Follows from the infestation's beginning, so there is no setter.
bool IslandFrogInfestation();
TimeSpan CurrentCropTime();
TimeSpan CurrentIslandEventTime();
TimeSpan CurrentIslandRainTime();
// Below zero while the forced event isn't due yet.
TimeSpan CurrentForcedEventTime();
TradesSave& Trades();
IslandGenericSave& IslandGeneric();
DailyRewardsData& DailyRewards();
void SetDailyRewardsState(int day, DateTime timeLastCollected, int numCheckIns);
std::vector<std::string> Totems();
void SetTotems(const std::vector<std::string>& value);
}
