/*
 * Numbers the skills and gives them the names that sheet cells can use.
 */
#pragma once
#include "engine/data/Field.h"

enum class SkillType : int
{
    none = 0,
    farming = 1,
    breeding = 2,
    research = 3,
    construction = 4,
    healing = 5,
    crafting = 6,
    max = 7 // the count, no skill
};

// max has no name here, so a cell with "max" or "7" is refused.
ENUM_NAMES(SkillType, ENUM_NAME(SkillType, none), ENUM_NAME(SkillType, farming), ENUM_NAME(SkillType, breeding),
    ENUM_NAME(SkillType, research), ENUM_NAME(SkillType, construction), ENUM_NAME(SkillType, healing), ENUM_NAME(SkillType, crafting));
