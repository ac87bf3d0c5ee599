/*
 * Puts the laying of the floor before the repair: until baseBuilt is saved, plan and progress are
 * settled here, and afterwards both go on to RepairableHut.
 */
#include "buildings/ResidenceHut.h"

#include "world/CollisionPrintShape.h"

REGISTER_COMPONENT(ResidenceHut);

std::span<const Reading> ResidenceHut::Readings()
{
    static constexpr Reading readings[] = {
        BASE_READINGS(RepairableHut),
        READING(ResidenceHut, "base built", IsBaseBuilt),
    };
    return readings;
}

void ResidenceHut::UpdateState()
{
    RepairableHut::UpdateState();
    if (collisionPrintShape && IsOnTheIsland())
        collisionPrintShape->PrintShape();
    SetZ(0);
}

std::string ResidenceHut::DecidePlan(const Villager* source, Refusal& refusal) const
{
    return IsBaseBuilt() ? RepairableHut::DecidePlan(source, refusal) : "buildResidenceBase";
}

bool ResidenceHut::AdvanceState(Villager* source)
{
    if (IsBaseBuilt())
        return RepairableHut::AdvanceState(source);
    // This step adds no repair progress. The flag must be set before UpdateState, which reads it
    // through IsOnTheIsland.
    save->baseBuilt = true;
    UpdateState();
    Save();
    return true;
}
