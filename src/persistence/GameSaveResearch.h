#pragma once
#include "data/SkillSet.h"

#include <string>

// How far the village's knowledge has come.
namespace GameSave
{
SkillSet& ResearchStates();
int GetResearchState(SkillType skill);
int GetResearchState(const std::string& skill);
void SetResearchState(SkillType skill, int value);
void SetResearchState(const std::string& skill, int value);
void IncreaseResearchState(SkillType skill, int value); // the village has learnt something, and the island shows it
void IncreaseResearchState(const std::string& skill, int value);
bool MaxedResearchState();
}
