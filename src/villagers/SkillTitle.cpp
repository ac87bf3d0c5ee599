#include "villagers/SkillTitle.h"

#include "data/EnumConvert.h"
#include "data/SkillSet.h"
#include "foundation/Utils.h"
#include "villagers/People.h"

std::string SkillTitle(SkillType skill, int value)
{
    return SkillSet::GetLevelName(value) + " " + Utils::Localize("VillagerSkill_" + EnumConvert::NameForVillager(skill));
}

std::string SkillTitle(const Villager& villager)
{
    if (const SkillType preferred = PreferredSkillOf(&villager); preferred != SkillType::none)
        return SkillTitle(preferred, SkillOf(&villager, preferred));
    return BestSkillTitle(villager);
}

std::string BestSkillTitle(const Villager& villager)
{
    const SkillType best = BestSkillOf(&villager);
    return best == SkillType::none ? Utils::Localize("Level_Untrained") : SkillTitle(best, SkillOf(&villager, best));
}
