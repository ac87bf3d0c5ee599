/*
 * Joins the name of a level and the localized name of a skill, after choosing which skill of a
 * villager to show.
 */
#include "villagers/SkillTitle.h"

#include "data/EnumConvert.h"
#include "data/SkillSet.h"
#include "foundation/Utils.h"
#include "villagers/Villager.h"

std::string SkillTitle(SkillType skill, int value)
{
    return SkillSet::GetLevelName(value) + " " + Utils::Localize("VillagerSkill_" + EnumConvert::NameForVillager(skill));
}

std::string SkillTitle(const Villager& villager)
{
    if (const SkillType preferred = villager.PreferedSkill(); preferred != SkillType::none)
        return SkillTitle(preferred, villager.PreferedSkillValue());
    return BestSkillTitle(villager);
}

std::string BestSkillTitle(const Villager& villager)
{
    // Zero means that there is no skill to name, so the title is the untrained one alone.
    const int best = villager.MaxSkillValue();
    return best > 0 ? SkillTitle(villager.MaxSkillType(), best) : Utils::Localize("Level_Untrained");
}
