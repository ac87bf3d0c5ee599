#pragma once
#include "buildings/RepairableHut.h"
#include "persistence/BuildingSaves.h"

// The big house of the second chapter. Before it can be repaired somebody has to lay its floor; until
// then villagers walk across its place.
class ResidenceHut : public RepairableHut
{
public:
    ResidenceHut() : RepairableHut(Building::ResidenceHut) {}
    static std::span<const Reading> Readings();

    std::string ObserveMessage() override { return IsBaseBuilt() ? RepairableHut::ObserveMessage() : "residencehutBaseObs"; }
    bool IsOnTheIsland() const override { return RepairableHut::IsOnTheIsland() && IsBaseBuilt(); }
    void UpdateState() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    void SetZ(float offset = 0) override { RepairableHut::SetZ(offset + (IsBaseBuilt() ? 0 : 0.1f)); }
    bool AdvanceState(Villager* source) override;

    bool IsBaseBuilt() const { return save->baseBuilt; }

protected:
    int Stage() const override { return IsBaseBuilt() ? RepairableHut::Stage() + 1 : 0; }

private:
    Saved<ResidenceHutSave> save{m_record};
};
