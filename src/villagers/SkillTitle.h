#pragma once
#include "data/SkillType.h"

#include <string>

class Villager;

// What somebody is called after the best skill, as panels show it: "ADEPT FARMER".
std::string SkillTitle(SkillType skill, int value);
// By the skill that the player prefers for the villager, else by the one it is best at.
std::string SkillTitle(const Villager& villager);
std::string BestSkillTitle(const Villager& villager);
