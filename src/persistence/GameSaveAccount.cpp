// The player: names, settings and rankings.
#include "foundation/events/ScriptEvents.h"
#include "persistence/GameSaveAccount.h"
#include "persistence/GameSaveStore.h"
#include "persistence/SaveController.h"

// Holds the player's side of the saved state: name, settings, user flags and rankings, all kept in
// the account record. Setters change memory first and then send the key, and SaveSettings and
// SetPlayer also ask for a save. Without an instance reads give blank values, while the setters
// that send data stop early. Rankings differ: a new best goes to the backend as a script request,
// not to a key.
SettingsDefinition* GameSave::Settings() { return Exists() ? &Get().settings : nullptr; }

void GameSave::SaveSettings()
{
    if (!Exists())
        return;
    SendJson("settings", Get().settings);
    SaveController::SaveGame();
}

std::string GameSave::Player() { return Get().player; }

void GameSave::SetPlayer(const std::string& name)
{
    // Must come before the key update, since it both compares and stores; afterwards the old name
    // is gone.
    if (!Change(Get().player, name))
        return;
    SendStringToSave("player", name, true);
    SaveController::SaveGame();
}

std::string GameSave::UUID() { return Get().uuid; }
std::string GameSave::Username() { return Get().username; }
void GameSave::SetUsername(const std::string& name) { Get().username = name; }
UserInfo& GameSave::UserInformation() { return Get().userInfo; }
bool GameSave::UserIsTester() { return Get().userInfo.isTester; }
bool GameSave::UserIsPOI() { return Get().userInfo.isPOI; }

void GameSave::SetUserIsTester(bool value)
{
    if (!Exists())
        return;
    // Stored before sending, because SendToSave takes the record as it stands.
    Get().userInfo.isTester = value;
    Get().userInfo.SendToSave();
}

void GameSave::SetUserIsPOI(bool value)
{
    if (!Exists())
        return;
    Get().userInfo.isPOI = value;
    Get().userInfo.SendToSave();
}

std::vector<std::string> GameSave::GetStatisticKeys()
{
    std::vector<std::string> names;
    for (const auto& [name, value] : Get().statisticRanking)
        names.push_back(name);
    return names;
}

int GameSave::GetStatisticValue(const std::string& name)
{
    const auto& statistics = Get().statisticRanking;
    const auto found = statistics.find(name);
    return found == statistics.end() ? 0 : found->second;
}

void GameSave::SetStatisticValue(const std::string& name, int value) { Get().statisticRanking[name] = value; }

void GameSave::UpdateStatisticValue(const std::string& name, int value)
{
    // Zero is refused by itself, because it would pass the comparison when the stored value is
    // negative, such as -5.
    if (value == 0 || value <= GetStatisticValue(name))
        return;
    // Stored before the request, so the same value reported again is dropped without waiting for a
    // reply.
    SetStatisticValue(name, value);
    EventManager::Cloud::OnCloudScriptRequest("UpdatePlayerStatistic", Json::Object({{"statistic", name}, {"rank", value}}));
}
