// Opening villages, the names of the survival slots, and the open village's own dates.
#include "data/GameSettings.h"
#include "engine/core/Log.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveStore.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"
#include "persistence/Windows.h"

// Opens the main village for an empty prefix, else a survival village whose name is in the list. A
// refusal calls back at once with false and no group; otherwise the callback is handed on to the
// store.
void GameSave::LoadCustomGame(const std::string& prefix, VillageCallback callback)
{
    const std::vector<std::string>& names = Get().villageNames;
    if (!Exists() || (!prefix.empty() && std::find(names.begin(), names.end(), prefix) == names.end()))
    {
        if (callback)
            callback(false, nullptr);
        return;
    }
    GameSaveStore::Instance()->LoadVillage(prefix, std::move(callback));
}

std::shared_ptr<VillageSaveGroup> GameSave::CreateVillageGroup(const std::string& prefix, std::map<std::string, SaveValue>& data)
{
    // Either date alone is enough to make the village an old one. This matters below: only a new
    // one has its life forgotten and its timers set.
    const bool isNew = !data.contains(prefix + "villageStarted") && !data.contains(prefix + "villagerLastSave");
    auto group = std::make_shared<VillageSaveGroup>(prefix, &data);
    group->newVillage = isNew;
    // The player is told, but this alone doesn't stop the village from opening.
    if (group->villagers.HadUnreadableBatch())
        Windows::Tell("unreadable", "AP_Unreadable_Title", "AP_Unreadable_Msg");
    // Concerns the main village only: it was started before, yet no villager came out of its data.
    // A survival village without people opens as it is.
    if (!isNew && prefix.empty() && group->villagers.Count() == 0)
    {
        // A batch that merely can't be read is no reason to delete anything.
        if (group->villagers.HadUnreadableBatch())
            Log::Error("the main village's villagers can't be read; their texts are kept");
        else if (GameSaveStore* store = GameSaveStore::Instance())
        {
            // Saving is locked before the reset, and the group handed back is made without the
            // stored data.
            SaveController::LockSave("Broken Save");
            store->ResetBrokenSave();
            return std::make_shared<VillageSaveGroup>(prefix);
        }
    }
    if (isNew)
    {
        group->ForgetLife();
        // First timers, counted from the village clock. An old village skips this, or each opening
        // would put its events and crops off again.
        group->islandGenericSave.islandEventTimer = GameSystem::GetVillageDateTime().AddHours(GameSettings::IslandEventFirstTimer);
        group->islandGenericSave.islandCropTimer = GameSystem::GetVillageDateTime().AddHours(GameSettings::farmRefreshInterval);
        group->islandGenericSave.SendToSave(prefix);
    }
    // Asks for the key rather than for a new village, so an older survival village without stored
    // currencies gets its zeros too. The main village is left out.
    if (!prefix.empty() && !data.contains(prefix + "currencies"))
    {
        group->currencies = {{"FD", 0}, {"TP", 0}};
        SendJson(prefix + "currencies", group->currencies);
    }
    // What it was granted and hasn't saved: a new village's stores, or what was bought when the program ended.
    EventManager::Cloud::OnCloudScriptRequest("ConvertCurrencies", Json());
    return group;
}

std::shared_ptr<VillageSaveGroup> GameSave::CurrentVillage() { return Exists() ? GameSaveStore::Instance()->currentVillage : nullptr; }

// ---- Survival slots

std::vector<std::string> GameSave::VillageNames() { return Get().villageNames; }

// Replaces the whole list, sends it and saves. Adding and removing both work on a copy and end
// here.
void GameSave::SetVillageNames(const std::vector<std::string>& names)
{
    if (!Exists())
        return;
    Get().villageNames = names;
    SendJson("villageNames", names);
    SaveController::SaveGame();
}

// An empty name belongs to the main village and never enters the list; a name already there isn't
// added twice.
void GameSave::AddVillageName(const std::string& name)
{
    std::vector<std::string> names = VillageNames();
    if (name.empty() || std::find(names.begin(), names.end(), name) != names.end())
        return;
    names.push_back(name);
    SetVillageNames(names);
}

// An unknown name ends here, without sending or saving.
void GameSave::RemoveVillageName(const std::string& name)
{
    std::vector<std::string> names = VillageNames();
    if (name.empty() || std::erase(names, name) == 0)
        return;
    SetVillageNames(names);
    Log::Info("{} villages left", names.size());
}

// Clears what the account keeps under the village's name, then has the save controller forget the
// village. Erasing a missing key does nothing, so a village that has only a name can be deleted
// too. Attempts stay, as they are counted by scenario.
void GameSave::DeleteSave(const std::string& name)
{
    RemoveVillageName(name);
    RemovePermanentSave(name);
    Account& a = Get();
    a.survivalScenarios.erase(name);
    a.survivalMilestoneRecords.erase(name);
    a.survivalAfflictionStructures.erase(name);
    a.survivalSaveMilestones.erase(name);
    a.userPausedAts.erase(name);
    a.userPausedTimes.erase(name);
    a.simulationPauses.erase(name);
    // The keys are built just as GetDays and GetLastSave build them; a change in one place must be
    // made in all.
    a.survivalMapInfo.erase(name + "Started");
    a.survivalMapInfo.erase(name + "LastSave");
    SaveController::ForgetVillage(name);
}

// ---- The open village

GameTime GameSave::VillagerLastSave() { return Village().lastSave; }

// Refused until the simulation has run, because the old date still tells since when the village
// has to catch up. A cheat is logged but goes through.
void GameSave::SetVillageLastSave(GameTime time, bool isCheat)
{
    if (!HasVillage())
        return;
    if (!Village().hasSimmed)
    {
        Log::Error("Trying to update village save time before doing sim");
        if (!isCheat)
            return;
        Log::Error("but its ok, we're cheating");
    }
    Village().lastSave = time;
    SendDateToSave(VillageKey("villagerLastSave"), time.date);
    // A second copy in the account, from which GetLastSave can answer while the village is closed.
    if (VillageInPlay::IsSurvival())
        Get().survivalMapInfo[VillageKey("LastSave")] = time.date;
}

// Asks for the stored text and not for the village in memory, so the answer doesn't depend on
// which village is open.
bool GameSave::MainHasPeople() { return !SaveController::LastText("villagers_000").empty(); }
bool GameSave::IsNewVillage() { return Village().newVillage; }
void GameSave::SetIsNewVillage(bool value) { Village().newVillage = value; }
TimeSpan GameSave::SimulationPauseTime() { return HasVillage() ? Village().simulationPausedTime : TimeSpan(); }

void GameSave::SetSimulationPauseTime(TimeSpan value)
{
    // An unchanged value is neither sent nor saved.
    if (!HasVillage() || !Change(Village().simulationPausedTime, value))
        return;
    // The account keeps it by village as well, since AfflictionsActive needs it to work out the
    // clock of a closed village.
    Get().simulationPauses[VillageInPlay::prefix] = value;
    SendTimeSpanToSave(VillageKey("pausedTime"), value);
    SaveController::SaveGame();
}

bool GameSave::SimCompleted() { return HasVillage() && Village().hasSimmed; }

void GameSave::SetSimCompleted(bool value)
{
    if (HasVillage())
        Village().hasSimmed = value;
}

bool GameSave::IsSimulating() { return VillageInPlay::simulating; }
VillageTime GameSave::VillageStartedDate() { return HasVillage() ? Village().villageStarted : VillageTime(); }

void GameSave::SetVillageStartedDate(VillageTime value)
{
    if (!HasVillage())
        return;
    Village().villageStarted = value;
    SendDateToSave(VillageKey("villageStarted"), value.date);
    // IsFounded and GetDays read this copy without opening the village.
    if (VillageInPlay::IsSurvival())
        Get().survivalMapInfo[VillageKey("Started")] = value.date;
}

TimeSpan GameSave::VillageAge()
{
    // Both times are by the village clock, not the real one; without a village the age is zero.
    return HasVillage() ? GameSystem::GetVillageDateTime() - VillageStartedDate() : TimeSpan();
}
