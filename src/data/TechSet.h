#pragma once
#include "data/SkillType.h"

// For each skill a value for each research level: what it costs, or the chapter that opens it.
struct TechSet
{
    std::vector<int> research;
    std::vector<int> breeding;
    std::vector<int> farming;
    std::vector<int> healing;
    std::vector<int> construction;
    std::vector<int> crafting;

    // An empty list for anything that is no skill.
    const std::vector<int>& Get(SkillType skill) const;
    const std::vector<int>& Get(std::string_view name) const;
    // The level is clamped to those that exist; 0 when none does.
    int GetRequiredTechForSkillLevel(SkillType skill, int level) const;
};
