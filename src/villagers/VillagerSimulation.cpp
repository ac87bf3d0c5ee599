#include "villagers/Villager.h"

bool Villager::ChanceOfDisease() { return {}; }
void Villager::SimPregnancy() {}
bool Villager::IsBusyWithAnotherVillager() { return {}; }
bool Villager::IsDoingUserPlan() { return {}; }
bool Villager::DecideOnAutoBreed() { return {}; }
void Villager::SimAutoBreed() {}
void Villager::SimWork(const BuildingCache&) {}
bool Villager::SimSickness() { return {}; }
void Villager::SimFoodEaten() {}
void Villager::CheckForDeath(const std::string&, const std::string&) {}
void Villager::CheckForSickness(const std::string&) {}
void Villager::MakePregnant(Villager*) {}
void Villager::RealtimeWorkDone(const BuildingCache&) {}
bool Villager::SimInitiatePredisposition() { return {}; }
void Villager::UseFarmingObject(const BuildingCache&) {}
void Villager::UseFarmingObject(const std::string&) {}
void Villager::UseBuildingObject(const std::string&) {}
void Villager::UseBuildingObject(InteractiveObject*) {}
void Villager::UseBuildingObject(const BuildingCache&) {}
