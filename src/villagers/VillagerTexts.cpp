/*
 * Builds localized texts from a villager's skills and likes, and keeps no state of its own.
 */
#include "villagers/VillagerTexts.h"

#include "data/EnumConvert.h"
#include "data/SkillSet.h"
#include "foundation/Utils.h"
#include "villagers/Villager.h"

std::string VillagerTexts::SkillTitle(SkillType skill, int value)
{
    const std::string job = Utils::Localize("VillagerSkill_" + EnumConvert::NameForVillager(skill));
    return Utils::ToUpper(SkillSet::GetLevelName(value) + " " + job);
}

std::string VillagerTexts::BestSkillTitle(const Villager& villager)
{
    const int best = villager.MaxSkillValue();
    // Breeding isn't among the skills compared, so whoever is good at nothing else counts as
    // untrained.
    return best > 0 ? SkillTitle(villager.MaxSkillType(), best) : Utils::ToUpper(Utils::Localize("Level_Untrained"));
}

std::string VillagerTexts::Likes(const std::vector<VillagerLikes>& likes, std::string_view separator)
{
    std::string text;
    for (const VillagerLikes like : likes)
    {
        // Puts the separator between entries only; an empty list gives an empty text.
        if (!text.empty())
            text += separator;
        text += Utils::FirstLetterToUpper(Utils::Localize("Likes_" + EnumConvert::ToStringName(like)));
    }
    return text;
}
