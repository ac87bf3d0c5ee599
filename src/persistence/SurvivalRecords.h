#pragma once
#include "engine/data/Field.h"
#include "foundation/ClockTime.h"

// A survival village's scenario and ranks.

// What the affliction under way has cost its village so far.
struct AfflictionToll
{
    int huts = 0;
    std::vector<std::string> ruins; // which huts; none in records of older versions
    int food = 0;
    std::vector<std::string> dead; // their names

    static std::span<const Field> Fields();
};

// An affliction that ended before the player's eyes.
struct AfflictionEnd
{
    std::string affliction; // empty: none
    bool isSolved = false;
    AfflictionToll toll;

    static std::span<const Field> Fields();
};

struct SurvivalGameSave
{
    std::string scenario;
    std::string activeAffliction;
    VillageTime startTime;
    VillageTime endTime;
    VillageTime nextAffliciton;
    int afflictionsDone = 0;
    float multiplier = 1;
    bool complete = false;
    VillageTime lastInvasiveAttack;
    VillageTime lastHiddenAttack;
    VillageTime lastVillagerDeath;
    VillageTime lastStructureDestroyed;
    VillageTime attackersSeen; // when they began or last had a turn
    AfflictionToll toll;
    bool told = false;    // the player has read what afflicts it now
    AfflictionEnd untold; // the player hasn't read of this end
    int days = 0;         // that the village has lived, the first one counts; 0: not counted yet
    TimeSpan daysBefore;  // what an older version counted besides
    int untoldRanks = -1; // the player hasn't heard of those above this one; -1: of all

    static std::span<const Field> Fields();
    void SendToSave() const;
};

struct MilestoneSave
{
    std::string stat;
    std::string rank;
    int currentValue = 0;

    static std::span<const Field> Fields();
};
