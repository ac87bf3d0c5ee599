/*
 * Adds the healing hut's own conditions to the common repair rules. Being welcomed and interacting
 * both depend on the plans from the science board, and interacting also on MeetsRequirement, which
 * asks for construction research until the hut is fixed.
 */
#include "buildings/HealingHut.h"

#include "buildings/ScienceBoard.h"
#include "engine/core/SceneObject.h"
#include "persistence/GameSaveResearch.h"
#include "villagers/People.h"

REGISTER_COMPONENT(HealingHut);

std::span<const Field> HealingHut::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(RepairSite),
        FIELD(HealingHut, "scienceBoard", scienceBoard),
    };
    return fields;
}

std::span<const Reading> HealingHut::Readings()
{
    static constexpr Reading readings[] = {
        BASE_READINGS(RepairSite),
        OTHER_READINGS_ARE_ZERO,
    };
    return readings;
}

// Without a board the plans count as missing.
bool HealingHut::HasPlans() const { return scienceBoard && scienceBoard->GetHasHealingHutPlansCompleted(); }
bool HealingHut::Welcomes(Villager* villager) { return AsksNoPlansOf(villager, HasPlans()) && RepairSite::Welcomes(villager); }

bool HealingHut::InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction)
{
    Villager* villager = AsVillager(other);
    if (!villager)
        return false;
    std::string failure;
    // The base class comes last, so no work begins when a check fails. The reason in failure isn't
    // used here.
    return AsksNoPlansOf(villager, HasPlans()) && MeetsRequirement(villager, failure, true)
        && RepairSite::InteractWithObject(sourcePosition, other, userInteraction);
}

bool HealingHut::MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue)
{
    failure.clear();
    if (IsFixed() && IsAdult(villager))
        return true;
    // Repairs need a research state of 4 or more: 3 is refused, 4 goes on to the general check.
    if (!IsFixed() && GameSave::GetResearchState(SkillType::construction) <= 3)
        return Refuse(villager, failure, "fconstructionTech", "eSayNotEnoughConstructionTech");
    return InteractiveObject::MeetsRequirement(villager, failure, defaultTrue);
}
