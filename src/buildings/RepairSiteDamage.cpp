// The fire of the second chapter, and what afflictions do to a building.
#include "buildings/RepairSite.h"
#include "persistence/GameSave.h"

void RepairSite::OnVillagePrep(bool forced)
{
    // Some villages come to the second chapter without having seen the volcano; others left in the midst of it, and it
    // begins again.
    const int chapter = GameSave::IslandGeneric().chapter;
    if (m_rules.catchesFire && chapter == 2)
        CatchFire();
    else if (m_rules.catchesFire && chapter < 2)
        UndoFire();
    if (forced && m_rules.catchesFire)
        UpdateState();
}

void RepairSite::CatchFire()
{
    if (!m_rules.catchesFire || !m_record.chapter2Fire || *m_record.chapter2Fire || IsOnFire())
        return;
    *m_record.chapter2Fire = true;
    *m_record.onFire = true;
    LoseProgress(GetProgress() - GetProgress() / 2);
}

void RepairSite::UndoFire()
{
    if (!m_record.chapter2Fire || !*m_record.chapter2Fire)
        return;
    *m_record.chapter2Fire = *m_record.onFire = false;
    *m_record.progress = std::min(GetProgress() * 2, GetMaxProgress());
    Save();
}

void RepairSite::LoseProgress(int steps)
{
    if (!m_record.progress)
        return;
    *m_record.progress = std::max(GetProgress() - steps, 0);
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
    *m_record.onFire = false;
    Save();
    UpdateState();
}

void RepairSite::DestroyFromAffliction(Colour tint, const std::string& hint)
{
    InteractiveObject::DestroyFromAffliction(tint, hint);
    LoseProgress(GetProgress());
    UpdateState();
}
