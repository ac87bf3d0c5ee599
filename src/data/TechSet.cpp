/*
 * Finds the list of a skill and reads one level's value from it; unknown skills give an empty list
 * instead of an error.
 */
#include "data/TechSet.h"

#include "data/EnumConvert.h"

#include <algorithm>

const std::vector<int>& TechSet::Get(SkillType skill) const
{
    // Static, since a reference to it is returned.
    static const std::vector<int> none;
    switch (skill)
    {
    case SkillType::farming: return farming;
    case SkillType::breeding: return breeding;
    case SkillType::research: return research;
    case SkillType::construction: return construction;
    case SkillType::healing: return healing;
    case SkillType::crafting: return crafting;
    default: return none;
    }
}

const std::vector<int>& TechSet::Get(std::string_view name) const
{
    return Get(EnumConvert::SkillFromName(name));
}

int TechSet::GetRequiredTechForSkillLevel(SkillType skill, int level) const
{
    const std::vector<int>& values = Get(skill);
    // Has to come before the clamp, whose upper bound would be -1 for an empty list.
    if (values.empty())
        return 0;
    // With three values, level 5 reads index 2 and level -1 reads index 0.
    return values[static_cast<size_t>(std::clamp(level, 0, static_cast<int>(values.size()) - 1))];
}
