// The fire of the second chapter, and what afflictions do to a building.
#include "buildings/RepairSite.h"
#include "persistence/GameSaveIsland.h"
#include "survival/AfflictionController.h"
#include "world/Taking.h"

void RepairSite::OnVillagePrep(bool forced)
{
    // Some villages come to the second chapter without having seen the volcano; others left in the midst of it, and it
    // begins again. On the islands of survival it erupted long ago.
    const int chapter = GameSave::IslandGeneric().chapter;
    if (m_rules.catchesFire && chapter == 2 && !AfflictionController::Exists())
        CatchFire();
    else if (m_rules.catchesFire && chapter < 2)
        UndoFire();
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

void RepairSite::UndoFire()
{
    if (!m_building->chapter2Fire)
        return;
    m_building->chapter2Fire = m_building->onFire = false;
    m_building->progress = std::min(GetProgress() * 2, GetMaxProgress());
    Save();
}

void RepairSite::LoseProgress(int steps)
{
    m_building->progress = std::max(GetProgress() - steps, 0);
    Save();
}

std::span<const Taking> RepairSite::Takings() const
{
    static constexpr Taking rows[] = {Takes<&RepairSite::IsOnFire, &RepairSite::Extinguish>("water_resource", "repairFire")};
    return rows;
}

void RepairSite::Extinguish()
{
    m_building->onFire = false;
    Save();
    UpdateState();
}

void RepairSite::DestroyFromAffliction(Colour, const std::string& hint)
{
    // It shows its ruin, in the ruin's own colours.
    InteractiveObject::DestroyFromAffliction(Colour::White(), hint);
    LoseProgress(GetProgress());
    UpdateState();
}
