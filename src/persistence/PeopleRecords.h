/*
 * Declares two kinds of save record, one for a dead villager and one for how often a villager was
 * reborn; both list their fields through Fields() and are keyed by id.
 */
#pragma once
#include "data/SkillSet.h"
#include "data/VillagerGender.h"
#include "engine/data/Field.h"
#include "foundation/ClockTime.h"

// Who has died, and who was born again.

struct VillagerSave;

struct TombStoneSave
{
    // An unfilled record has the key -1.
    int id = -1;
    int uniqueId = -1;
    int sourceId = -1;
    std::string name;
    SkillSet skills;
    VillageTime birthDate;
    VillageTime deathDate;
    VillagerGender gender = VillagerGender::none;
    std::string causeOfDeath;
    std::string necklace;
    std::string headSkin;
    std::string torsoSkin;
    std::string legSkin;
    std::string hatSkin;
    std::string hairSkin;
    int reincarnation = -1;
    int listIndex = -1;

    static std::span<const Field> Fields();
    int Key() const { return id; }
    static std::shared_ptr<TombStoneSave> Of(const VillagerSave& villager);
    float Age() const; // at death, in game years
};

struct ReincarnationTracking
{
    // The default id here is 0, not -1 as in TombStoneSave, so one test for an unfilled record
    // doesn't fit both.
    int listIndex = -1;
    int id = 0; // unique id of the villager
    int reincarnationCount = 0;

    static std::span<const Field> Fields();
    int Key() const { return id; }
};
