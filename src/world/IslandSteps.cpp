#include "world/Island.h"
bool Island::AdvanceState(Villager*, InteractiveObject*, const std::string&) { return true; }
std::string Island::ApplyGenericReward(const IslandActionDefinition*, Villager*, const std::string&) { return {}; }
