#include "villagers/Villager.h"

void Villager::DecideWhatToDo() {}
bool Villager::DecideOnCuriousBehavior() { return {}; }
bool Villager::DecideOnEnlightenedBehavior() { return {}; }
bool Villager::DecideOnDayToDayBehavior() { return {}; }
bool Villager::DecideOnRecreation() { return {}; }
bool Villager::DecideOnExoticBehavior() { return {}; }
bool Villager::DecideOnSickBehavior(int) { return {}; }
bool Villager::InitiateWorkPlan(SkillType) { return {}; }
bool Villager::DecideOnInteraction(Villager*) { return {}; }
SkillType Villager::DecideOnWork() { return {}; }
bool Villager::DecideOnIdle(int) { return {}; }
void Villager::DecideOnNursingBehavior() {}
bool Villager::DecideOnChildBehavior() { return {}; }
bool Villager::InitiatePredisposition() { return {}; }
std::string Villager::GetBuildingPlan(std::string&) { return {}; }
std::string Villager::GetBuildingForConstruction() { return {}; }
InteractiveObject* Villager::GetBuildingForConstruction(const BuildingCache&) { return {}; }
