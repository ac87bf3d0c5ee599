/*
 * Gives the members of the class bodies without any work in them: those that return nothing are
 * empty, and the others hand back a value-initialised result. No argument is read and no list or
 * flag is touched, so the order of calls makes no difference and the same call gives the same
 * answer each time.
 */
#include "villagers/VillagerManager.h"

REGISTER_COMPONENT(VillagerManager);

void VillagerManager::Awake() {}
void VillagerManager::OnDestroy() {}
// A span of length 0, so a loop over it runs no rounds.
std::span<const Field> VillagerManager::Fields() { return {}; }
void VillagerManager::AddVillager(Villager*) {}
void VillagerManager::AddDummyVillager(Villager*) {}
void VillagerManager::RemoveVillager(Villager*) {}
void VillagerManager::SortVillagers() {}
// The result is a null pointer. The record comes by value and is let go on return, so it lives on
// only if somebody else holds it.
Villager* VillagerManager::CreateVillager(std::shared_ptr<VillagerSave>, bool) { return {}; }
Villager* VillagerManager::CreateVillagerWithPrefab(std::shared_ptr<VillagerSave>, const std::string&, bool) { return {}; }
Villager* VillagerManager::CreateVillager(const std::string&, SkillType, int, int, int, Vector3) { return {}; }
Villager* VillagerManager::CreateTwinVillager(const Villager*) { return {}; }
Villager* VillagerManager::CreateObserver() { return {}; }
// A new empty vector that belongs to the caller, as with GetMortals below.
std::vector<int> VillagerManager::GetAvailableVillagerIDs() const { return {}; }
bool VillagerManager::AmINew(const Villager*) const { return {}; }
bool VillagerManager::IsAggressive(const InteractiveObject*) const { return {}; }
void VillagerManager::RemoveFromLists(Villager*) {}
Villager* VillagerManager::GetVillager(int) const { return {}; }
Villager* VillagerManager::GetVillager(std::string_view) const { return {}; }
Villager* VillagerManager::GetNextVillager(Villager*, bool) { return {}; }
Villager* VillagerManager::GetPreviousVillager(Villager*, bool) { return {}; }
Villager* VillagerManager::GetValidVillager(int) { return {}; }
Villager* VillagerManager::GetRandom() { return {}; }
Villager* VillagerManager::GetRandomMortal() { return {}; }
std::vector<Villager*> VillagerManager::GetMortals() { return {}; }
Villager* VillagerManager::GetRandomAliveVillager() { return {}; }
Villager* VillagerManager::GetRandomBreedableVillager(Villager*) { return {}; }
// An empty initialiser makes a bool false, so the answer is no for every pair, null included.
bool VillagerManager::VillagersCanBreed(const Villager*, const Villager*) const { return {}; }
Villager* VillagerManager::GetRandomChildVillager(const Villager*) { return {}; }
Villager* VillagerManager::GetRandomAdultVillager(const Villager*) { return {}; }
Villager* VillagerManager::GetRandomJustBornVillager() { return {}; }
Villager* VillagerManager::GetRandomNursingVillager() { return {}; }
Villager* VillagerManager::GetRandomSickVillager(const Villager*) { return {}; }
Villager* VillagerManager::GetRandomHealthyVillager(const Villager*) { return {}; }
Villager* VillagerManager::GetRandomDeadVillager() { return {}; }
// For an int it is 0, and so it is for the other counts and sizes here.
int VillagerManager::VillagersCount() const { return {}; }
int VillagerManager::TotalVillagersCount() const { return {}; }
int VillagerManager::MaxVillageSize() const { return {}; }
int VillagerManager::RoomForVillagers() const { return {}; }
bool VillagerManager::VillageHasChief() { return {}; }
bool VillagerManager::AllVillagersAtMaxHealth() const { return {}; }
bool VillagerManager::AnyChildVillagers() const { return {}; }
int VillagerManager::GetTotalBuildingsProgress() const { return {}; }
// An empty string, not a null one, so its length and characters can be asked for as usual.
std::string VillagerManager::GetVillageBuildingProgress() const { return {}; }
int VillagerManager::GetCountofRepairedBuildings() const { return {}; }
bool VillagerManager::AreAllBuildingsFixed() const { return {}; }
Villager* VillagerManager::Create(const std::string&, const std::string&, std::shared_ptr<VillagerSave>, bool) { return {}; }
// Null here too, even when a villager is given to start from.
Villager* VillagerManager::Step(Villager*, bool, int) { return {}; }
