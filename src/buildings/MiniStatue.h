#pragma once
#include "buildings/RepairSite.h"
#include "persistence/BuildingSaves.h"

class StatueBase;

// A small likeness of the blue statue, whose third part it completes. It is hidden until the chief has
// drawn its plans.
class MiniStatue : public RepairSite
{
public:
    MiniStatue() : RepairSite(Building::MiniStatue) {}
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings() { return {}; } // no puzzle counts it among the huts

    void OnVillagePrep(bool forced) override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool AdvanceState(Villager* source) override;

    void Reveal(); // its plans have been drawn

protected:
    Saved<BreedingHutSave> save{m_record};
    void HandleFixed(Villager* source, bool justNow) override;

private:
    Ref<StatueBase> blueStatueBase;
};
