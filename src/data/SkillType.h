#pragma once

enum class SkillType : int
{
    none = 0,
    farming = 1,
    breeding = 2,
    research = 3,
    construction = 4,
    healing = 5,
    crafting = 6
};
