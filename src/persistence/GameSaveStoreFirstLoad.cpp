// The first load of a run: the account's values from the upgraded backend data.
#include "data/DataStorage.h"
#include "data/GameSettings.h"
#include "engine/core/Log.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/GameControlAccess.h"
#include "foundation/GameSystem.h"
#include "liveops/AnalyticSystem.h"
#include "liveops/VoskoAdSystem.h"
#include "persistence/BackendRequest.h"
#include "persistence/GameSaveKeys.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveStore.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"
#include "persistence/SaveReading.h"

// Fills the account fields directly instead of through the setters, so loading doesn't write the
// values back. Setters are used only where Read answers false, to give the value a start and send
// its key.
void GameSaveStore::HandleGameFirstLoad(std::map<std::string, SaveValue>& data)
{
    // Ends the load before any field is read, so OnUserLoaded isn't raised on this path.
    if (data.contains("resetProgress"))
    {
        GameSystem::ResetProfile(true);
        return;
    }
    GameSave::Account& a = account;
    using SaveReading::Read;
    Read(data, "settings", a.settings);
    // The empty prefix stands for the main village; the other villages' pauses come from
    // LoadSurvivalSlot.
    Read(data, "userPause", a.userPausedTimes[""]);
    Read(data, "userPausedAt", a.userPausedAts[""]);
    Read(data, "pauseCount", a.pauseCount);
    // Has to be read before the loop below, which loads one slot for each name.
    Read(data, "villageNames", a.villageNames);
    Read(data, "survivalScenarioAttempts", a.survivalScenarioAttempts);
    Read(data, "survivalMilestoneRecords", a.survivalMilestoneRecords);
    Read(data, "survivalPermanentSaves", a.survivalPermanentSaves);
    Read(data, "survivalUnlocked", a.survivalUnlocked);
    for (const std::string& name : a.villageNames)
        LoadSurvivalSlot(data, name);
    // Of a village that was left for good while the program died only the name may be there.
    std::erase_if(a.survivalPermanentSaves, [](const std::string& name) { return !GameSave::IsFounded(name); });
    // The field starts at -1, so SetSaveVersion sees any other version as a change and writes it.
    if (!Read(data, "saveVersion", a.saveVersion))
        GameSave::SetSaveVersion(DataStorage::SaveVersion);
    // Rankings are recognised by the kind of value, not by their key, so a new one needs no line
    // here.
    for (const auto& [key, value] : data)
        if (value.IsRank())
            a.statisticRanking[key] = value.GetInt();
    if (const SaveValue* player = SaveReading::Find(data, "player"))
        a.player = player->GetString();
    // The field already holds the time from Awake, so only the answer of Read tells whether a date
    // was stored.
    if (!Read(data, "launchDate", a.launchDate))
        GameSave::SetLaunchDate(GameSystem::GetRealServerDateTime());
    // Must follow the launch date, which it falls back on: on a new account both dates are the
    // same.
    if (!Read(data, "firstLaunchDate", a.firstLaunchDate))
        GameSave::SetFirstLaunchDate(GameSave::LaunchDate());
    Read(data, "daysActive", a.daysActive);
    Read(data, "daysActiveLifetime", a.daysActiveLifetime);
    Read(data, "resetCount", a.resetCount);
    Read(data, "tutorialCompletedLifetime", a.tutorialCompletedLifetime);
    Read(data, "usdSpent", a.usdSpent);
    Read(data, "lastDayPlayed", a.lastDayPlayed);
    Read(data, "lastDayPlayedLifetime", a.lastDayPlayedLifetime);
    Read(data, "sessions", a.sessions);
    Read(data, "sessionsDay", a.sessionsToday);
    Read(data, "sessionsLifetime", a.sessionsLifetime);
    Read(data, "gameLaunch", a.gameLaunch);
    Read(data, "numAdsViewed", a.numAdsViewed);
    Read(data, "numAdsViewedLifetime", a.numAdsViewedLifetime);
    Read(data, "sales", a.sales);
    Read(data, "iapsLifetime", a.iapsLifetime);
    Read(data, "iaps", a.iaps);
    a.userInfo.Load(data);
    // Replaces the empty list the account was built with by one made from the loaded data.
    a.tutorialProgress = SaveObjectList<TutorialSave, std::string>(GameSettings::villagerSaveBatchCount * 3, "tutorial", false, data, 30);
    VoskoAdSystem::LoadSave(data);
    GameSave::SendStringToSave("GameSave", DataStorage::VersionString());
    // Raised last, so listeners find the account filled.
    EventManager::Load::OnUserLoaded();
}

// The name is put in front of each key: for a village "x" the pause is read from "xuserPause". It
// also serves as the key in the account's maps.
void GameSaveStore::LoadSurvivalSlot(const SaveData& data, const std::string& name)
{
    GameSave::Account& a = account;
    using SaveReading::Read;
    // Both dates or neither: a slot with only one of them gets no entry in survivalMapInfo.
    if (data.contains(name + "villageStarted") && data.contains(name + "villagerLastSave"))
    {
        Read(data, name + "villageStarted", a.survivalMapInfo[name + "Started"]);
        Read(data, name + "villagerLastSave", a.survivalMapInfo[name + "LastSave"]);
    }
    // The check comes first because operator[] would create an entry even for a village without a
    // stored pause.
    if (data.contains(name + "userPause"))
        Read(data, name + "userPause", a.userPausedTimes[name]);
    if (data.contains(name + "userPausedAt"))
        Read(data, name + "userPausedAt", a.userPausedAts[name]);
    // These four lines have no such check, so each map gets an entry for the name even when its
    // key is missing. A scenario entry created this way starts as a null pointer.
    Read(data, name + "pausedTime", a.simulationPauses[name]);
    Read(data, name + "Scenario", a.survivalScenarios[name]);
    Read(data, name + "Milestones", a.survivalSaveMilestones[name]);
    Read(data, name + "AfflictionStructures", a.survivalAfflictionStructures[name]);
}

// ---- A main village that has dates but no villager is beyond help: it is deleted and the game begins anew.

void GameSaveStore::ResetBrokenSave()
{
    Log::Error("the main village holds no villager: it is reset");
    // The figures are gathered before the deletion is requested, while they still describe the
    // broken village.
    AnalyticSystem::ReportEvent("HFSG.GAME.RESET_BROKEN_GAME",
        {{"daysActiveLifetime", GameSave::DaysActiveLifetime()}, {"villageLastSave", GameSave::VillagerLastSave().date.ToText()}, {"count", GameSave::ResetCount()}});
    // Saving is locked before the request goes out and isn't unlocked here; both outcomes lead to
    // ResetGame.
    SaveController::LockSave("reset broken save");
    // Whether it worked or not, the game starts anew: it then finds no village, or tries again.
    BackendRequest::Ask(
        *this, "DeleteVillage", Json(), [](const Json&) { GameControlAccess::ResetGame(); }, [](auto) { GameControlAccess::ResetGame(); },
        BackendRequest::deleting);
}
