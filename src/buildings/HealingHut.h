#pragma once
#include "buildings/RepairSite.h"
#include "persistence/BuildingSaves.h"

class ScienceBoard;

// Adults learn healing here. It can only be repaired with the plans from the science board.
class HealingHut : public RepairSite
{
public:
    HealingHut() : RepairSite(Building::HealingHut) {}
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool Welcomes(Villager* villager) override;
    bool InteractWithObject(Vector3 sourcePosition, InteractiveObject* other, bool userInteraction) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;

protected:
    Saved<HealingHutSave> save{m_record};

private:
    bool HasPlans() const;

    Ref<ScienceBoard> scienceBoard;
};
