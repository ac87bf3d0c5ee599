// Who may use an object.
#include "data/EnumConvert.h"
#include "data/ObjectRequirements.h"
#include "foundation/DebugTool.h"
#include "foundation/Utils.h"
#include "persistence/GameSaveResearch.h"
#include "villagers/Villager.h"
#include "world/Island.h"

namespace
{
using enum SkillType;
// The first shortfall names the reason, so the order counts.
constexpr SkillType skillOrder[] = {breeding, construction, farming, healing, research, crafting};
// Differs from skillOrder: when both crafting and farming fall short, crafting is named here, but
// farming among the skills.
constexpr SkillType techOrder[] = {breeding, construction, crafting, farming, healing, research};
// Breeding is left out, so mastery neither asks for it nor tests it.
constexpr SkillType allOfAMaster[] = {construction, farming, healing, research, crafting};

// One match is enough, by identifier or by the type of a carried object. An empty list of items
// matches nothing.
bool CarriesOneOf(const Villager& villager, const std::vector<std::string>& items)
{
    const auto isAsked = [&items](const std::string& name) { return std::find(items.begin(), items.end(), name) != items.end(); };
    const std::vector<std::string> ids = villager.GetCarryingObjectIds();
    const std::vector<InteractiveObject*> objects = villager.GetCarryingObjects();
    return std::any_of(ids.begin(), ids.end(), isAsked)
        || std::any_of(objects.begin(), objects.end(), [&](const InteractiveObject* object) { return object && isAsked(object->ObjectType()); });
}
}

bool ObjectRequirements::MeetsAllSkills(const Villager& villager) const
{
    return std::all_of(std::begin(allOfAMaster), std::end(allOfAMaster), [&](SkillType skill) { return villager.GetSkill(skill) >= skills.Get(skill); });
}

// The same test as the tech loop of MeetsRequirement, but without a villager, a reason or a
// thought.
bool ObjectRequirements::MeetsVillageTechRequirement() const
{
    return std::all_of(std::begin(techOrder), std::end(techOrder), [&](SkillType skill) { return GameSave::GetResearchState(skill) >= techtree.Get(skill); });
}

// Tests run from age through skills, techs, objects and hands to pregnancy, and the first that
// fails ends it. Most refusals fill in the failure and give the villager a thought. Some are
// silent: no villager, a missing object, a missing item, or a pregnancy that is asked for and
// absent. An empty failure therefore does not mean success; go by the result.
bool ObjectRequirements::MeetsRequirement(Villager* villager, std::string& failure, bool brings) const
{
    failure.clear();
    if (!villager)
        return false;
    const auto refuse = [&](const std::string& code, const std::string& thought) {
        failure = code;
        villager->SetCurrentThought(thought, villager->Identifier());
        return false;
    };
    // "breedingSkill", "eSayNotEnoughBreedingSkill"
    const auto refuseFor = [&](SkillType skill, const char* kind) {
        const std::string name = EnumConvert::ToStringName(skill);
        return refuse(name + kind, "eSayNotEnough" + Utils::FirstLetterToUpper(name) + kind);
    };

    // Both limits are included: with a minAge of 18, somebody aged 18 passes.
    if (villager->Age() < minAge)
        return refuse("tooYoung", "eSayTooYoung");
    if (villager->Age() > maxAge)
        return refuse("tooOld", "eSayTooOld");
    // Counts as asking for a master only when all five skills have a demand above 0. Then a
    // shortfall in healing alone is answered with "masterSkills", not "healingSkill". A demand for
    // breeding is still tested in the loop below.
    const bool asksForMaster = std::all_of(std::begin(allOfAMaster), std::end(allOfAMaster), [&](SkillType skill) { return skills.Get(skill) > 0; });
    if (asksForMaster && !MeetsAllSkills(*villager))
        return refuse("masterSkills", "eSayMasterOfAllSkills");
    for (const SkillType skill : skillOrder)
        if (villager->GetSkill(skill) < skills.Get(skill))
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
    // An item on its way counts as carried when the caller says so with brings.
    const bool hasItem = brings || CarriesOneOf(*villager, items);
    // Full hands are forgiven if one of the asked items is in them. Empty hands pass here even
    // when items are listed.
    if (notCarryingAnything && villager->IsCarryingObjects() && !hasItem)
        return refuse("handsFull", "eSayHandsAreFull");
    if (!notCarryingAnything && !items.empty() && !hasItem)
        return false;
    // A pregnant villager is turned away unless the object asks for pregnancy; the last line then
    // turns away those who are not pregnant.
    if (villager->IsPregnant() && !pregnant)
        return refuse("pregnant", "eSayCaringForBaby");
    return !pregnant || villager->IsPregnant();
}
