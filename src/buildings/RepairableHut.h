#pragma once
#include "buildings/RepairSite.h"
#include "persistence/BuildingSaves.h"

// One of the three huts that families live in. Each makes room for two more villagers.
class RepairableHut : public RepairSite
{
public:
    explicit RepairableHut(Building building = Building::FamilyHut) : RepairSite(building) {}
    static std::span<const Reading> Readings();

    void HutCatchChapter2Fire() { CatchFire(); }
    void HutBreak(int steps) { LoseProgress(steps); }

protected:
    Saved<BreedingHutSave> save{m_record};
};
