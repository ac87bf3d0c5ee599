// Who may use an object.
#include "data/EnumConvert.h"
#include "data/ObjectRequirements.h"
#include "foundation/DebugTool.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveResearch.h"
#include "villagers/People.h"
#include "world/Island.h"

namespace
{
using enum SkillType;
// The first shortfall names the reason, so the order counts.
constexpr SkillType skillOrder[] = {breeding, construction, farming, healing, research, crafting};
constexpr SkillType techOrder[] = {breeding, construction, crafting, farming, healing, research};
constexpr SkillType allOfAMaster[] = {construction, farming, healing, research, crafting};
}

bool ObjectRequirements::MeetsAllSkills(const Villager& villager) const
{
    return std::all_of(std::begin(allOfAMaster), std::end(allOfAMaster), [&](SkillType skill) { return SkillOf(&villager, skill) >= skills.Get(skill); });
}

bool ObjectRequirements::MeetsVillageTechRequirement() const
{
    return std::all_of(std::begin(techOrder), std::end(techOrder), [&](SkillType skill) { return GameSave::GetResearchState(skill) >= techtree.Get(skill); });
}

bool ObjectRequirements::MeetsRequirement(Villager* villager, std::string& failure, bool brings) const
{
    failure.clear();
    if (!villager)
        return false;
    const auto refuse = [&](const std::string& code, const std::string& thought) {
        failure = code;
        Think(villager, thought);
        return false;
    };
    // "breedingSkill", "eSayNotEnoughBreedingSkill"
    const auto refuseFor = [&](SkillType skill, const char* kind) {
        const std::string name = EnumConvert::ToStringName(skill);
        return refuse(name + kind, "eSayNotEnough" + Utils::FirstLetterToUpper(name) + kind);
    };

    if (AgeOf(villager) < minAge)
        return refuse("tooYoung", "eSayTooYoung");
    if (AgeOf(villager) > maxAge)
        return refuse("tooOld", "eSayTooOld");
    const bool asksForMaster = std::all_of(std::begin(allOfAMaster), std::end(allOfAMaster), [&](SkillType skill) { return skills.Get(skill) > 0; });
    if (asksForMaster && !MeetsAllSkills(*villager))
        return refuse("masterSkills", "eSayMasterOfAllSkills");
    for (const SkillType skill : skillOrder)
        if (SkillOf(villager, skill) < skills.Get(skill))
            return refuseFor(skill, "Skill");
    for (const SkillType skill : techOrder)
        if (GameSave::GetResearchState(skill) < techtree.Get(skill))
            return refuseFor(skill, "Tech");

    for (const std::string& object : objects)
        if (!object.empty() && !Island::GetTarget(object))
        {
            DebugTool::Log("get target? {} {}", objects.size(), object);
            return false;
        }
    const bool hasItem = brings || CarriesOneOf(villager, items);
    if (notCarryingAnything && HasFullHands(villager) && !hasItem)
        return refuse("handsFull", "eSayHandsAreFull");
    if (!notCarryingAnything && !items.empty() && !hasItem)
        return false;
    if (IsPregnant(villager) && !pregnant)
        return refuse("pregnant", "eSayCaringForBaby");
    return !pregnant || IsPregnant(villager);
}
