#pragma once
#include "data/SkillSet.h"

class Villager;
struct SheetBlock;

// Who may use an object.
struct ObjectRequirements
{
    int minAge = 0; // game years
    int maxAge = 200;
    SkillSet skills;   // the villager's own skills
    SkillSet techtree; // the village's research
    bool pregnant = false;
    bool ignorePregnant = false;
    bool notCarryingAnything = true;
    std::vector<std::string> items;   // one of them must be carried
    std::vector<std::string> objects; // all of them must stand on the island

    static std::span<const Field> Fields();
    void ReadSheetExtras(const SheetBlock& block);

    // Breeding is not compared.
    bool MeetsAllSkills(const Villager& villager) const;
    bool MeetsVillageTechRequirement() const;
    // Names the first thing that is missing and lets the villager think it.
    // Who brings what is wanted may have it in hand.
    bool MeetsRequirement(Villager* villager, std::string& failure, bool brings = false) const;
};
