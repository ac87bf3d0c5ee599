#pragma once
#include "engine/time/DateTime.h"
#include "persistence/AfflictionSave.h"
#include "persistence/SaveObjectDictionary.h"
#include "persistence/SurvivalRecords.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

// Survival slots, by the name of the village.
namespace GameSave
{
bool SurvivalUnlocked();
void UnlockSurvival();
std::vector<std::string> GetPermanentSaves(); // villages on bought slots
void AddPermanentSave(const std::string& name);
void RemovePermanentSave(const std::string& name);
bool IsFounded(const std::string& name); // until then there is only the name
bool HasVillageName(const std::string& name); // the main village has an empty one
// A new game: a fresh record, fresh milestones, one attempt more.
void SetScenarioToMap(const std::string& name, const std::string& scenario);
std::shared_ptr<SurvivalGameSave> GetScenarioInMap(const std::string& name); // none without a record
std::shared_ptr<SurvivalGameSave> GetSurvivalSave();                         // of the open village, never none
inline SurvivalGameSave& SurvivalSave() { return *GetSurvivalSave(); }
bool SaveComplete(const std::string& name);
bool AfflictionsActive(const std::string& name); // one is there or due
// Ranks are 0 none, 1 bronze, 2 silver, 3 gold; a village has the lowest of its three.
using Milestones = std::vector<std::shared_ptr<MilestoneSave>>;
void SetMilestonesToMap(const std::string& name, const std::string& scenario);
Milestones& GetMilestonesInMap(const std::string& name); // the list itself
void SaveMilestones(const std::string& name);
int GetSaveMilestoneRank(const std::string& name);
int GetMilestoneRank(const std::vector<int>& ranks);
int GetMilestoneRecord(const std::string& scenario); // the best over all its villages; -1 without any
bool WasPlayed(const std::string& scenario);
void SetMilestoneRecord(const std::string& scenario, int rank);
void NewAttempt(const std::string& scenario);
int GetDays(const std::string& name); // played, the first counts; 0 when it never was saved
inline std::string GetSaveDuration(const std::string& name) { return std::to_string(GetDays(name)); }
std::string GetSaveDate(const std::string& name);
DateTime GetLastSave(const std::string& name);
// What the open village built against afflictions: place to picture.
std::map<std::string, std::string> GetAfflictionStructures();
void SetAfflictionStructures(const std::map<std::string, std::string>& structures);
SaveObjectDictionary<std::string, AfflictionSave>& AfflictionSaves();
std::shared_ptr<AfflictionSave> GetSurvivalAfflictionSave(const std::string& affliction);
}
