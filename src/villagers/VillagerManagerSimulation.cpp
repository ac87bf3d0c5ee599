#include "villagers/VillagerManager.h"

void VillagerManager::HandleMapReady() {}
void VillagerManager::CheckForSetup() {}
void VillagerManager::SetupVillagers(bool, bool) {}
void VillagerManager::UpdateVillagers() {}
void VillagerManager::SubUpdateVillagers() {}
bool VillagerManager::VillagersSimUpdate(int, DateTime, DateTime, const Villager::BuildingCache&) { return {}; }
bool VillagerManager::VillagersAliveCheck(const std::string&) { return {}; }
bool VillagerManager::AllVillagersDead() const { return {}; }
bool VillagerManager::NoAdultVillagers() const { return {}; }
bool VillagerManager::VillagersAllMale() const { return {}; }
bool VillagerManager::VillagersAllFemale() const { return {}; }
bool VillagerManager::UnbreedableVillage(bool) const { return {}; }
void VillagerManager::TriggerNewVillagerPopup(const std::string&, int) {}
void VillagerManager::VillagersAllSickCheck() const {}
void VillagerManager::CheckVillageStatus() const {}
int VillagerManager::ExtremeLimitGenderCorrect() const { return {}; }
std::string VillagerManager::GetVillageSkillDemos() const { return {}; }
std::string VillagerManager::GetVillageDemographics() const { return {}; }
