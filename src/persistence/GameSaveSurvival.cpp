// Survival villages: what the account keeps of each, and of their scenarios.
#include "data/DataStorage.h"
#include "engine/text/Localisation.h"
#include "foundation/GameSystem.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveStore.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/SaveController.h"
#include "survival/SurvivalGameDefinition.h"

namespace
{
// The place in this list is the rank, so the order must stay: "Silver" stands at 2.
constexpr const char* ranks[] = {"", "Bronze", "Silver", "Gold"};

// Empty and unknown texts both give 0, so a milestone not yet reached counts as no rank.
int RankOf(const std::string& text)
{
    const auto found = std::ranges::find(ranks, text);
    return found == std::end(ranks) ? 0 : static_cast<int>(found - std::begin(ranks));
}

// Looks without adding a key, as [] would, and returns a copy; a missing key gives the value
// passed as otherwise, or an empty one.
template <class Map>
typename Map::mapped_type Find(const Map& map, const std::string& key, typename Map::mapped_type otherwise = {})
{
    const auto found = map.find(key);
    return found == map.end() ? otherwise : found->second;
}
}

bool GameSave::SurvivalUnlocked() { return Get().survivalUnlocked; }

void GameSave::UnlockSurvival()
{
    // Unlocking a second time changes nothing, so nothing is sent or saved again.
    if (!Change(Get().survivalUnlocked, true))
        return;
    SendBoolToSave("survivalUnlocked", true);
    SaveController::SaveGame();
}

// ---- Slots

std::vector<std::string> GameSave::GetPermanentSaves() { return Get().survivalPermanentSaves; }

void GameSave::AddPermanentSave(const std::string& name)
{
    if (!Exists())
        return;
    Get().survivalPermanentSaves.push_back(name);
    SendJson("survivalPermanentSaves", Get().survivalPermanentSaves);
    SaveController::SaveGame();
}

void GameSave::RemovePermanentSave(const std::string& name)
{
    // Every entry equal to the name goes; if there was none, there is nothing to send or save.
    if (std::erase(Get().survivalPermanentSaves, name) == 0)
        return;
    SendJson("survivalPermanentSaves", Get().survivalPermanentSaves);
    SaveController::SaveGame();
}

// Either sign is enough: a scenario record, or a start date in the account.
bool GameSave::IsFounded(const std::string& name)
{
    return GetScenarioInMap(name) || Find(Get().survivalMapInfo, name + "Started").IsSet();
}

bool GameSave::HasVillageName(const std::string& name)
{
    const std::vector<std::string>& names = Get().villageNames;
    return Exists() && (name.empty() || std::ranges::find(names, name) != names.end());
}

// ---- The scenario of a village

void GameSave::SetScenarioToMap(const std::string& name, const std::string& scenario)
{
    if (!Exists())
        return;
    // A new record instead of a reset one: whoever still holds the old pointer keeps the old
    // game's data.
    const auto record = std::make_shared<SurvivalGameSave>();
    record->scenario = scenario;
    Get().survivalScenarios[name] = record;
    SendJson(name + "Scenario", record);
    SetMilestonesToMap(name, scenario);
    // Must come before the report, which reads the count: the first game of a scenario is reported
    // with 1 try. The number of active saves includes this village too, as its record was set
    // above.
    NewAttempt(scenario);
    AnalyticSystem::ReportEvent("HFSG.GAME.SURVIVAL.NEW_GAME",
        {{"saveSlot", name}, {"scenario", scenario}, {"activeSaves", static_cast<int>(Get().survivalScenarios.size())},
            {"tries", Get().survivalScenarioAttempts[scenario]}});
}

std::shared_ptr<SurvivalGameSave> GameSave::GetScenarioInMap(const std::string& name) { return Find(Get().survivalScenarios, name); }

std::shared_ptr<SurvivalGameSave> GameSave::GetSurvivalSave()
{
    // A reference to the entry in the map, so a record made here stays there for later calls. It
    // isn't sent from here.
    std::shared_ptr<SurvivalGameSave>& record = Get().survivalScenarios[VillageInPlay::prefix];
    if (!record)
        record = std::make_shared<SurvivalGameSave>();
    return record;
}

bool GameSave::SaveComplete(const std::string& name)
{
    const auto record = GetScenarioInMap(name);
    return record && record->complete;
}

// Without a date for the next affliction the answer is no, whatever else the record holds.
bool GameSave::AfflictionsActive(const std::string& name)
{
    const auto record = GetScenarioInMap(name);
    if (!record || !record->nextAffliciton.IsSet())
        return false;
    // By the clock of that village, which went on while it was closed.
    const DateTime now = GameSystem::GetRealServerDateTime() - Find(Get().userPausedTimes, name) - HasPausedFor(name) - Find(Get().simulationPauses, name);
    // With the next one due at 10:00, a real time of 12:00 and three hours of pauses in all, that
    // village's clock shows 9:00 and nothing is due yet.
    return !record->activeAffliction.empty() || record->nextAffliciton.date < now;
}

// ---- Milestones

void GameSave::SetMilestonesToMap(const std::string& name, const std::string& scenario)
{
    // An unknown scenario leaves the village's present milestones untouched.
    if (!Exists() || !DataStorage::GetScenario(scenario))
        return;
    // This is the account's own list, so clearing and filling it replaces the old milestones at
    // once. The empty ranks count as 0.
    Milestones& milestones = GetMilestonesInMap(name);
    milestones.clear();
    for (const auto& milestone : DataStorage::GetScenarioMilestones(scenario))
        milestones.push_back(std::make_shared<MilestoneSave>(MilestoneSave{.stat = std::string(NameOf(milestone->milestoneStat)), .rank = ""}));
    SaveMilestones(name);
}

// A village without milestones gets an empty list here, even if the caller only wants to read.
GameSave::Milestones& GameSave::GetMilestonesInMap(const std::string& name) { return Get().survivalSaveMilestones[name]; }

// Whoever changes the list through GetMilestonesInMap has to call this, since changing it sends
// nothing.
void GameSave::SaveMilestones(const std::string& name)
{
    SendJson(name + "Milestones", GetMilestonesInMap(name));
    SaveController::SaveGame();
}

int GameSave::GetSaveMilestoneRank(const std::string& name)
{
    std::vector<int> reached;
    for (const auto& milestone : GetMilestonesInMap(name))
        reached.push_back(RankOf(milestone->rank));
    return GetMilestoneRank(reached);
}

int GameSave::GetMilestoneRank(const std::vector<int>& reached)
{
    // Only the first three count: 3, 2 and 1 give 1, while 3 and 3 alone give 0 because the third
    // is missing.
    return reached.size() < 3 ? 0 : *std::min_element(reached.begin(), reached.begin() + 3);
}

int GameSave::GetMilestoneRecord(const std::string& scenario) { return Find(Get().survivalMilestoneRecords, scenario, -1); }

bool GameSave::WasPlayed(const std::string& scenario) { return Find(Get().survivalScenarioAttempts, scenario) > 0; }

void GameSave::SetMilestoneRecord(const std::string& scenario, int rank)
{
    // Only a lower rank is refused. With no record the old value is -1, so even a first rank of 0
    // is written down.
    if (!Exists() || rank < GetMilestoneRecord(scenario))
        return;
    Get().survivalMilestoneRecords[scenario] = rank;
    SendJson("survivalMilestoneRecords", Get().survivalMilestoneRecords);
    SaveController::SaveGame();
}

void GameSave::NewAttempt(const std::string& scenario)
{
    if (!Exists())
        return;
    ++Get().survivalScenarioAttempts[scenario];
    SendJson("survivalScenarioAttempts", Get().survivalScenarioAttempts);
}

// ---- Dates

int GameSave::GetDays(const std::string& name)
{
    // The record's own count goes first; the dates below are used only when it is missing or still
    // 0.
    if (const auto record = GetScenarioInMap(name); record && record->days > 0)
        return record->days;
    // It hasn't been opened since an older version counted them.
    const DateTime started = Find(Get().survivalMapInfo, name + "Started"), saved = GetLastSave(name);
    // Whole days between the two dates, plus the first: from Monday 10:00 to Wednesday 9:00 is one
    // whole day, which gives 2.
    return started.IsSet() && saved.IsSet() ? static_cast<int>((saved - started).TotalDays()) + 1 : 0;
}

// Empty text when the village never was saved. English names the weekday and month; other
// languages get numbers with the day first.
std::string GameSave::GetSaveDate(const std::string& name)
{
    const DateTime saved = GetLastSave(name);
    return saved.IsSet() ? saved.Format(Localisation::LanguageCode() == "en" ? "ddd, MMM dd yyy" : "dd/MM/yyyy") : "";
}

// The date is unset when there is no entry, so callers test IsSet before they count with it.
DateTime GameSave::GetLastSave(const std::string& name) { return Find(Get().survivalMapInfo, name + "LastSave"); }

// ---- Afflictions of the open village

std::map<std::string, std::string> GameSave::GetAfflictionStructures() { return Find(Get().survivalAfflictionStructures, VillageInPlay::prefix); }

// Replaces the open village's whole set, so the caller passes every structure that shall stay.
void GameSave::SetAfflictionStructures(const std::map<std::string, std::string>& structures)
{
    if (!Exists())
        return;
    Get().survivalAfflictionStructures[VillageInPlay::prefix] = structures;
    SendJson(VillageKey("AfflictionStructures"), structures);
    SaveController::SaveGame();
}

SaveObjectDictionary<std::string, AfflictionSave>& GameSave::AfflictionSaves() { return Village().afflictionSaves; }

std::shared_ptr<AfflictionSave> GameSave::GetSurvivalAfflictionSave(const std::string& affliction)
{
    // The key is asked for first, so an affliction without a save gives null.
    return AfflictionSaves().HasObjectKey(affliction) ? AfflictionSaves().GetObject(affliction) : nullptr;
}
