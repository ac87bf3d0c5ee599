// The instance, the account's own values and the typed writing of keys.
#include "persistence/GameSave.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/EventManager.h"
#include "foundation/VillageInPlay.h"
#include "persistence/SaveController.h"

// Keeps the player's account values in memory and turns typed values into the keyed entries handed
// to SaveController. Awake publishes the instance and subscribes it to the cloud, load and game
// events through which data arrives. Static calls then reach that data through Get and Village,
// which hand out blank substitutes when nothing is live. Setters of stored values change memory
// first and update the key after it; SaveGame is a separate step that follows the key update.
REGISTER_COMPONENT(GameSave);

bool GameSave::Exists() { return static_cast<bool>(s_instance); }

void GameSave::Awake()
{
    // Set before the subscriptions, so a handler that goes through the static functions already
    // finds the instance.
    s_instance = this;
    Object().SurviveSceneLoads();
    // Both dates start at the same moment, so neither is a default date before saved data arrives.
    m_account.launchDate = m_account.firstLaunchDate = Time::UniversalNow();
    EventManager::Cloud::GameServerLoggedIn.Subscribe(this, &GameSave::HandleGameServerLoggedIn);
    EventManager::Load::GameFirstLoad.Subscribe(this, &GameSave::HandleGameFirstLoad);
    EventManager::Cloud::CustomTitleData.Subscribe(this, &GameSave::HandleCustomTitleData);
    EventManager::Cloud::CurrenciesResponse.Subscribe(this, &GameSave::HandleCurrenciesUpdated);
    EventManager::Cloud::CloudScriptResponse.Subscribe(this, &GameSave::HandleCloudScript);
    EventManager::Cloud::UpdateServerInventory.Subscribe(this, &GameSave::HandleUpdateInventory);
    EventManager::Game::SimulationEnded.Subscribe(this, &GameSave::TakeOpenDeliveries);
}

GameSave::Account& GameSave::Get()
{
    if (s_instance)
        return s_instance->m_account;
    // One static record serves all calls without an instance and is blanked at each. A value
    // written to it is gone at the next call, and a reference kept from before sees the blank
    // values too.
    static Account none;
    return none = Account();
}

bool GameSave::HasVillage() { return s_instance && s_instance->m_currentVillage; }

VillageSaveGroup& GameSave::Village()
{
    if (HasVillage())
        return *s_instance->m_currentVillage;
    static std::unique_ptr<VillageSaveGroup> none;
    // Replacing the substitute destroys the one before it, so a reference from an earlier call
    // without a village must not be used again.
    none = std::make_unique<VillageSaveGroup>(std::nullopt);
    return *none;
}

// The prefix keeps the same name apart between villages: with prefix "b_" the name "food" becomes
// "b_food", with an empty one it stays "food".
std::string GameSave::VillageKey(const char* name) { return VillageInPlay::prefix + name; }

// ---- Writing

void GameSave::SendStringToSave(const std::string& key, const std::string& value, bool isPublic, bool isRank)
{
    SaveController::UpdateKey(key, SaveValue(value, isPublic, isRank));
}

void GameSave::SendIntToSave(const std::string& key, int value, bool isPublic, bool isRank)
{
    SaveController::UpdateKey(key, SaveValue::Of(value, isPublic, isRank));
}

void GameSave::SendFloatToSave(const std::string& key, float value, bool isPublic, bool isRank)
{
    SaveController::UpdateKey(key, SaveValue::Of(value, isPublic, isRank));
}

void GameSave::SendBoolToSave(const std::string& key, bool value, bool isPublic, bool isRank)
{
    SaveController::UpdateKey(key, SaveValue::Of(value, isPublic, isRank));
}

void GameSave::SendDateToSave(const std::string& key, DateTime value, bool isPublic, bool isRank)
{
    SaveController::UpdateKey(key, SaveValue::Of(value, isPublic, isRank));
}

void GameSave::SendTimeSpanToSave(const std::string& key, TimeSpan value, bool isPublic, bool isRank)
{
    SaveController::UpdateKey(key, SaveValue::Of(value, isPublic, isRank));
}

void GameSave::SendColorToSave(const std::string& key, float red, float green, float blue, float alpha, bool isPublic, bool isRank)
{
    SaveController::UpdateKey(key, SaveValue::Of(Colour{red, green, blue, alpha}, isPublic, isRank));
}

// ---- The player

SettingsDefinition* GameSave::Settings() { return s_instance ? &Get().settings : nullptr; }

void GameSave::SaveSettings()
{
    // SendJson doesn't ask for an instance, so without this check the default settings of the
    // blank record would go out under the real key.
    if (!s_instance)
        return;
    SendJson("settings", Get().settings);
    SaveController::SaveGame();
}

std::string GameSave::Player() { return Get().player; }

void GameSave::SetPlayer(const std::string& name)
{
    if (!Change(Get().player, name))
        return;
    SendStringToSave("player", name, true);
    SaveController::SaveGame();
}

void GameSave::HandleFacebookName(const std::string& name)
{
    // An empty name would otherwise replace the one the player already has.
    if (!name.empty())
        SetPlayer(name);
}

std::string GameSave::UUID() { return Get().uuid; }
std::string GameSave::Username() { return Get().username; }
void GameSave::SetUsername(const std::string& name) { Get().username = name; }
UserInfo& GameSave::UserInformation() { return Get().userInfo; }
bool GameSave::UserIsTester() { return Get().userInfo.isTester; }
bool GameSave::UserIsPOI() { return Get().userInfo.isPOI; }

void GameSave::SetUserIsTester(bool value)
{
    if (!s_instance)
        return;
    Get().userInfo.isTester = value;
    Get().userInfo.SendToSave();
}

void GameSave::SetUserIsPOI(bool value)
{
    if (!s_instance)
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
    // Looks the name up with find, because operator[] would add an entry of 0 that
    // GetStatisticKeys then lists.
    const auto found = statistics.find(name);
    return found == statistics.end() ? 0 : found->second;
}

void GameSave::SetStatisticValue(const std::string& name, int value) { Get().statisticRanking[name] = value; }

void GameSave::UpdateStatisticValue(const std::string& name, int value)
{
    // A missing statistic reads as 0, so a first value has to be positive. With 40 stored, 35 and
    // 40 are dropped, while 55 is stored and sent as the rank.
    if (value == 0 || value <= GetStatisticValue(name))
        return;
    SetStatisticValue(name, value);
    EventManager::Cloud::OnCloudScriptRequest("UpdatePlayerStatistic", Json::Object({{"statistic", name}, {"rank", value}}));
}

void GameSave::HandleGameServerLoggedIn(const std::string& playerId, const std::string& userName)
{
    m_account.uuid = playerId;
    m_account.username = userName;
}
