/*
 * Pairs each member of the survival records with its name in the save, and hands a scenario's
 * record to the save. The tables nest: SurvivalGameSave holds an AfflictionToll and an
 * AfflictionEnd, which has a toll of its own, so a change to the toll's table shows in both
 * places.
 */
#include "persistence/SurvivalRecords.h"

#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveKeys.h"

std::span<const Field> AfflictionToll::Fields()
{
    // Static, since the returned span only points at the table and would outlive a local one.
    static constexpr Field fields[] = {FIELD(AfflictionToll, "huts", huts), FIELD(AfflictionToll, "ruins", ruins), FIELD(AfflictionToll, "food", food),
        FIELD(AfflictionToll, "dead", dead)};
    return fields;
}

std::span<const Field> AfflictionEnd::Fields()
{
    static constexpr Field fields[] = {FIELD(AfflictionEnd, "affliction", affliction), FIELD(AfflictionEnd, "isSolved", isSolved), FIELD(AfflictionEnd, "toll", toll)};
    return fields;
}

// A member without a line here is left out of the record, so a new one has to be added to the
// struct and to this table.
std::span<const Field> SurvivalGameSave::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SurvivalGameSave, "scenario", scenario),
        FIELD(SurvivalGameSave, "activeAffliction", activeAffliction),
        FIELD(SurvivalGameSave, "startTime", startTime),
        FIELD(SurvivalGameSave, "endTime", endTime),
        FIELD(SurvivalGameSave, "nextAffliciton", nextAffliciton),
        FIELD(SurvivalGameSave, "afflictionsDone", afflictionsDone),
        FIELD(SurvivalGameSave, "multiplier", multiplier),
        FIELD(SurvivalGameSave, "complete", complete),
        FIELD(SurvivalGameSave, "lastInvasiveAttack", lastInvasiveAttack),
        FIELD(SurvivalGameSave, "lastHiddenAttack", lastHiddenAttack),
        FIELD(SurvivalGameSave, "lastVillagerDeath", lastVillagerDeath),
        FIELD(SurvivalGameSave, "lastStructureDestroyed", lastStructureDestroyed),
        FIELD(SurvivalGameSave, "attackersSeen", attackersSeen),
        FIELD(SurvivalGameSave, "toll", toll),
        FIELD(SurvivalGameSave, "told", told),
        FIELD(SurvivalGameSave, "untold", untold),
        FIELD(SurvivalGameSave, "days", days),
        FIELD(SurvivalGameSave, "daysBefore", daysBefore),
        FIELD(SurvivalGameSave, "untoldRanks", untoldRanks),
    };
    return fields;
}

// The key begins with the prefix of the village in play, so the record must belong to that village
// when this is called.
void SurvivalGameSave::SendToSave() const { GameSave::SendRecord(VillageInPlay::prefix + "Scenario", *this); }

std::span<const Field> MilestoneSave::Fields()
{
    static constexpr Field fields[] = {
        FIELD(MilestoneSave, "stat", stat),
        FIELD(MilestoneSave, "rank", rank),
        FIELD(MilestoneSave, "currentValue", currentValue),
    };
    return fields;
}
