// The fire of the second chapter, and what afflictions do to a building.
#include "buildings/RepairSite.h"
#include "persistence/GameSave.h"

void RepairSite::OnVillagePrep(bool forced)
{
    // Some villages come to the second chapter without having seen the volcano.
    if (m_rules.catchesFire && GameSave::IslandGeneric().chapter == 2)
        CatchFire();
    if (forced && m_rules.catchesFire)
        UpdateState();
}

void RepairSite::CatchFire()
{
    if (!m_rules.catchesFire || m_building->chapter2Fire || IsOnFire())
        return;
    m_building->chapter2Fire = true;
    m_building->onFire = true;
    LoseProgress(GetProgress() - GetProgress() / 2);
}

void RepairSite::LoseProgress(int steps)
{
    m_building->progress = std::max(GetProgress() - steps, 0);
    currentState = m_rules.showsDamageAtOnce ? -1 : 0;
    Save();
}

bool RepairSite::MeetsCraftedObjectRequirement(Villager*, const std::string& item, std::string&, bool)
{
    return IsOnFire() && item == "water_resource" && VillagerInteractingCount() == 0;
}

void RepairSite::HandleGive(Villager*, const std::string& item)
{
    if (!IsOnFire() || item != "water_resource")
        return;
    m_building->onFire = false;
    Save();
    UpdateState();
}

void RepairSite::DestroyFromAffliction(Colour tint, const std::string& hint)
{
    InteractiveObject::DestroyFromAffliction(tint, hint);
    LoseProgress(GetProgress());
    UpdateState();
}
