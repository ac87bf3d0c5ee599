#pragma once
#include "engine/core/Component.h"
#include "engine/data/Json.h"
#include "persistence/AccountRecords.h"
#include "persistence/GameSaveKeys.h"
#include "persistence/GameSaveSales.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveObjectList.h"
#include "persistence/SaveValue.h"
#include "persistence/SettingsDefinition.h"
#include "persistence/VillageSaveGroup.h"

// For the GameSave*.cpp files: where the saved state lives. Everybody else asks through the functions of the namespace
// GameSave, a header for each topic. They forward to the live component, and answer a neutral value, or do nothing, when
// there is none. A value with a getter P() and a setter SetP(value) writes its key when it changes.
namespace GameSave
{
// What belongs to the player, not to one village.
struct Account
{
    std::string player, uuid, username;
    int saveVersion = -1;
    int sessions = 0, sessionsLifetime = 0, sessionsToday = 0, gameLaunch = 0;
    DateTime launchDate, firstLaunchDate;
    std::map<std::string, int> statisticRanking;
    DateTime lastDayPlayed, lastDayPlayedLifetime;
    int daysActive = 0, daysActiveLifetime = 0, resetCount = 0, pauseCount = 0;
    float usdSpent = 0;
    std::vector<std::string> tutorialCompletedLifetime, iaps, iapsLifetime;
    int numAdsViewed = 0, numAdsViewedLifetime = 0;
    SettingsDefinition settings;
    std::map<std::string, std::string> titleFlags;
    int lavastones = 0;
    UserInfo userInfo;
    std::vector<std::shared_ptr<ServerInventoryItem>> serverInventory;
    SaveObjectList<TutorialSave, std::string> tutorialProgress{1, "tutorial"};
    std::vector<std::shared_ptr<SaleProgress>> sales;
    std::vector<Rewards::Bonus> bonuses;
    std::vector<Rewards::Discount> discounts;
    std::vector<std::string> villageNames;
    // By the prefix of the village; the main village's is empty.
    std::map<std::string, TimeSpan> userPausedTimes;
    std::map<std::string, DateTime> userPausedAts;
    std::map<std::string, TimeSpan> simulationPauses;
    std::map<std::string, std::shared_ptr<SurvivalGameSave>> survivalScenarios;
    std::map<std::string, DateTime> survivalMapInfo;
    std::map<std::string, Milestones> survivalSaveMilestones;
    std::map<std::string, int> survivalMilestoneRecords;
    std::map<std::string, int> survivalScenarioAttempts;
    std::vector<std::string> survivalPermanentSaves;
    std::map<std::string, std::map<std::string, std::string>> survivalAfflictionStructures;
    bool survivalUnlocked = false;
};

// Without a component, and without an open village, a new empty set.
Account& Get();
VillageSaveGroup& Village();
std::string VillageKey(const char* name);

template <class T>
void SendJson(const std::string& key, const T& value)
{
    SendStringToSave(key, WriteValue(FieldKindOf<T>::kind, &value).Dump());
}
template <class T>
bool Change(T& stored, const T& value)
{
    if (!Exists() || stored == value)
        return false;
    stored = value;
    return true;
}
}

class GameSaveStore : public Component
{
public:
    static GameSaveStore* Instance() { return s_instance.Get(); }
    void Awake() override;
    void LoadVillage(const std::string& prefix, GameSave::VillageCallback callback);
    void ResetBrokenSave();
    void HandleFacebookName(const std::string& name);
    void HandleCurrenciesUpdated(std::map<std::string, int>& currencies);

    GameSave::Account account;
    std::shared_ptr<VillageSaveGroup> currentVillage;

private:
    void HandleGameServerLoggedIn(const std::string& playerId, const std::string& userName);
    void HandleGameFirstLoad(std::map<std::string, SaveValue>& data);
    void LoadSurvivalSlot(const SaveData& data, const std::string& name);
    void HandleCustomTitleData(std::map<std::string, std::string>& values);
    void HandleCloudScript(const std::string& function, const Json& result);
    void HandleDeepLink(const Json& reply);
    void HandleOpenDeliveries(const Json& reply);
    void TakeOpenDeliveries();
    void HandleUpdateInventory(std::vector<std::shared_ptr<ServerInventoryItem>>& items);
    void HandleCustomGameLoad(const std::string& prefix, std::map<std::string, SaveValue>& data, std::map<std::string, int>& currencies);
    Routine DelayLink(std::string url);

    static inline Ref<GameSaveStore> s_instance;
    GameSave::VillageCallback m_customGameResult;
    std::vector<Json> m_openDeliveries; // until the village can be played
};
