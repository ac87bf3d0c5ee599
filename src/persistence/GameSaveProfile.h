/*
 * Keeps the figures on when and how often the player plays, with purchases, watched ads, finished
 * tutorials, revives and pauses. The values live in the account of the live GameSaveStore, except
 * the revives, which belong to the open village. CheckLastDayPlayed and IncreaseSession share
 * today's session count, so their order matters: a new day sets it to one, a session adds one.
 */
#pragma once
#include "engine/time/DateTime.h"

#include <string>
#include <vector>

// When and how much was played.
namespace GameSave
{
DateTime LaunchDate();
void SetLaunchDate(DateTime value);
DateTime FirstLaunchDate();
void SetFirstLaunchDate(DateTime value);
TimeSpan TimeSinceInstall();
DateTime LastDayPlayed();
void SetLastDayPlayed(DateTime value);
DateTime LastDayPlayedLifetime();
void SetLastDayPlayedLifetime(DateTime value);
int DaysActive();
void SetDaysActive(int value);
int DaysActiveLifetime();
void SetDaysActiveLifetime(int value);
void CheckLastDayPlayed();
int Sessions();
int SessionsLifetime();
int SessionsToday();
void SetSessionsToday(int value);
void IncreaseSession();
int GameLaunch();
void SetGameLaunch(int value);
int ResetCount();
void SetResetCount(int value);
int PauseCount();
void SetPauseCount(int value);
float USDSpent();
void SetUSDSpent(float value);
const std::vector<std::string>& IAPs();
const std::vector<std::string>& IAPsLifetime();
void SetIAP(const std::string& productId);
int NumAdsViewed();
int NumAdsViewedLifetime();
void AdViewed();
const std::vector<std::string>& TutorialCompletedLifetime();
void AddTutorialCompleted(const std::string& id);
int NumRevives();
void SetNumRevives(int value);
int SaveVersion();
void SetSaveVersion(int value);
// The plain pause functions follow the prefix of the village in play; those with Main use the
// empty prefix.
TimeSpan UserPauseTime();
void SetUserPauseTime(TimeSpan value);
TimeSpan MainUserPauseTime();
DateTime UserPausedAt();
void SetUserPausedAt(DateTime value);
DateTime MainUserPausedAt();
bool MainHasPaused();
bool HasPaused(const std::string& prefix);
TimeSpan MainHasPausedFor();
TimeSpan HasPausedFor(const std::string& prefix);
}
