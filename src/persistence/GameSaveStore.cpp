// The instance, the account's own values and the typed writing of keys.
#include "persistence/GameSaveStore.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveAccount.h"
#include "persistence/GameSaveKeys.h"
#include "persistence/SaveController.h"

REGISTER_COMPONENT(GameSaveStore);

bool GameSave::Exists() { return GameSaveStore::Instance() != nullptr; }

void GameSaveStore::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    account.launchDate = account.firstLaunchDate = Time::UniversalNow();
    EventManager::Cloud::GameServerLoggedIn.Subscribe(this, &GameSaveStore::HandleGameServerLoggedIn);
    EventManager::Load::GameFirstLoad.Subscribe(this, &GameSaveStore::HandleGameFirstLoad);
    EventManager::Cloud::CustomTitleData.Subscribe(this, &GameSaveStore::HandleCustomTitleData);
    EventManager::Cloud::CurrenciesResponse.Subscribe(this, &GameSaveStore::HandleCurrenciesUpdated);
    EventManager::Cloud::CloudScriptResponse.Subscribe(this, &GameSaveStore::HandleCloudScript);
    EventManager::Cloud::UpdateServerInventory.Subscribe(this, &GameSaveStore::HandleUpdateInventory);
    EventManager::Game::SimulationEnded.Subscribe(this, &GameSaveStore::TakeOpenDeliveries);
}

GameSave::Account& GameSave::Get()
{
    if (GameSaveStore* store = GameSaveStore::Instance())
        return store->account;
    static Account none;
    return none = Account();
}

bool GameSave::HasVillage() { return Exists() && GameSaveStore::Instance()->currentVillage; }

VillageSaveGroup& GameSave::Village()
{
    if (HasVillage())
        return *GameSaveStore::Instance()->currentVillage;
    static std::unique_ptr<VillageSaveGroup> none;
    none = std::make_unique<VillageSaveGroup>(std::nullopt);
    return *none;
}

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
    if (!Change(Get().player, name))
        return;
    SendStringToSave("player", name, true);
    SaveController::SaveGame();
}

void GameSaveStore::HandleFacebookName(const std::string& name)
{
    if (!name.empty())
        GameSave::SetPlayer(name);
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
    if (value == 0 || value <= GetStatisticValue(name))
        return;
    SetStatisticValue(name, value);
    EventManager::Cloud::OnCloudScriptRequest("UpdatePlayerStatistic", Json::Object({{"statistic", name}, {"rank", value}}));
}

void GameSaveStore::HandleGameServerLoggedIn(const std::string& playerId, const std::string& userName)
{
    account.uuid = playerId;
    account.username = userName;
}
