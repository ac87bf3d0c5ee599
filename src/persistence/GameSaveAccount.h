#pragma once
#include "persistence/SettingsDefinition.h"

#include <string>
#include <vector>

struct UserInfo;

// The player: names, settings and rankings.
namespace GameSave
{
SettingsDefinition* Settings(); // none without an instance
void SaveSettings();
std::string Player();
void SetPlayer(const std::string& name);
std::string UUID();
std::string Username();
void SetUsername(const std::string& name);
UserInfo& UserInformation();
bool UserIsTester();
void SetUserIsTester(bool value);
bool UserIsPOI();
void SetUserIsPOI(bool value);
std::vector<std::string> GetStatisticKeys();
int GetStatisticValue(const std::string& name);
void SetStatisticValue(const std::string& name, int value);    // memory only
void UpdateStatisticValue(const std::string& name, int value); // a new best, also for the leaderboard
inline float ServerTimeOffset() { return 0; }
}
