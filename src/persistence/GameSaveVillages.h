#pragma once
#include "engine/time/DateTime.h"
#include "foundation/ClockTime.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

class SaveValue;
struct VillageSaveGroup;

// Opening villages, the names of the survival slots, and the dates of the open village.
namespace GameSave
{
using VillageCallback = std::function<void(bool success, std::shared_ptr<VillageSaveGroup> group)>;
void LoadCustomGame(const std::string& prefix, VillageCallback callback);
std::shared_ptr<VillageSaveGroup> CreateVillageGroup(const std::string& prefix, std::map<std::string, SaveValue>& data);
std::shared_ptr<VillageSaveGroup> CurrentVillage();
std::vector<std::string> VillageNames();
void SetVillageNames(const std::vector<std::string>& names);
void AddVillageName(const std::string& name);
void RemoveVillageName(const std::string& name);
void DeleteSave(const std::string& name);
GameTime VillagerLastSave();
void SetVillageLastSave(GameTime time, bool isCheat = false);
// Whether anybody ever settled in the main village, also while it isn't open.
bool MainHasPeople();
bool IsNewVillage();
void SetIsNewVillage(bool value);
TimeSpan SimulationPauseTime();
void SetSimulationPauseTime(TimeSpan value);
bool SimCompleted();
void SetSimCompleted(bool value);
bool IsSimulating();
VillageTime VillageStartedDate();
void SetVillageStartedDate(VillageTime value);
TimeSpan VillageAge();
}
