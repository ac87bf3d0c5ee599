#pragma once
#include "data/SkillType.h"
#include "data/VillagerLikes.h"

#include <string>
#include <string_view>
#include <vector>

class Villager;

// What panels write about a villager.
struct VillagerTexts
{
    // "ADEPT BUILDER"
    static std::string SkillTitle(SkillType skill, int value);
    // By the best skill; "BEGINNER" without any.
    static std::string BestSkillTitle(const Villager& villager);
    static std::string Likes(const std::vector<VillagerLikes>& likes, std::string_view separator);
};
