/*
 * Keeps one constant row of data for each kind of repairable building and hands it out by the
 * enumeration's value. The value is the index into the table, so both must have the same order,
 * which is checked at compile time. RepairSite keeps a reference to its row, which stays valid
 * because the table lives as long as the program.
 */
#include "buildings/RepairRules.h"

namespace
{
// In the order of the enumeration.
constexpr RepairRules rules[] = {
    {.building = Building::FamilyHut, .type = "RepairableHut", .observedWhenFixed = "hutFixedObs", .finishedNews = "hutFinishedNews", .makesRoom = true, .needsKnowledge = true, .catchesFire = true, .freeStandPoints = true},
    {.building = Building::ResidenceHut, .type = "ResidenceHut", .observedWhenFixed = "hutFixedObs", .finishedNews = "hutFinishedNews", .makesRoom = true, .needsKnowledge = true, .freeStandPoints = true},
    {.building = Building::BreedingHut, .type = "BreedingHut", .plan = "forcedRepairing", .observedWhenFixed = "breedinghutFixedObs",
        .finishedNews = "breedinghutFinishedNews", .reportedStart = "BREEDING_HUT", .reportedEnd = "BREEDING_HUT"},
    {.building = Building::HealingHut, .type = "HealingHut", .sprites = {"HealingHut_Destroyed", "HealingHut_InProgress", "HealingHut_Done"},
        .planWhenFixed = "learnHealing", .observedWhenFixed = "healinghutFixedObs"},
    {.building = Building::MiniStatue, .type = "RepairableHut", .firstDigit = 1, .plan = nullptr, .planWhenFixed = nullptr, .reportedStart = "MINI_STATUE",
        .completesVillage = false, .freeStandPoints = true},
    {.building = Building::School, .type = "School", .sprites = {"Huts-School_Destroyed", "Huts-School_InProgress", "Huts-School_Done"}, .makesRoom = true},
    {.building = Building::ClothingHut, .type = "ClothingHut", .observedWhenFixed = "clothinghutFixedObs",
        .reportedStart = "CLOTHING_HUT", .reportsRoom = true, .needsKnowledge = true,
        .catchesFire = true, .freeStandPoints = true},
    {.building = Building::CraftHut, .type = "CraftHut", .observedWhenFixed = "crafthutFixedObs", .reportedStart = "CRAFT_HUT", .reportedEnd = "CRAFT_HUT"},
};

// Compares each row's own building with its position. If MiniStatue and School changed places,
// position 4 would hold value 5 and the build would stop. A new kind has to go into the
// enumeration and the table at the same place.
constexpr bool IsInOrder()
{
    for (int i = 0; const RepairRules& row : rules)
        if (static_cast<int>(row.building) != i++)
            return false;
    return true;
}
static_assert(IsInOrder());
}

const RepairRules& RepairRules::For(Building building)
{
    // There is no range check, so the value must be one that has a row.
    return rules[static_cast<int>(building)];
}
