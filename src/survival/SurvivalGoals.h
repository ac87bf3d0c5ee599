#pragma once
#include "foundation/ClockTime.h"
#include "survival/SurvivalGameDefinition.h"

struct SurvivalGameSave;

// How far the open survival village has come: the days that it lived, its three goals, and the rank that these make.
class SurvivalGoals
{
public:
    SurvivalGoals(std::shared_ptr<const SurvivalGameDefinition> scenario, SurvivalGameSave& record);

    const std::vector<std::shared_ptr<SurvivalMilestone>>& All() const { return m_goals; }
    void Measure(SurvivalMilestone::Stat stat, int value);
    // Up to this time.
    void CountDays(VillageTime time);
    void Save(); // values and ranks
    // A rank that the player hasn't heard of yet, with what it brings.
    void Celebrate();
    struct Untold
    {
        std::string text; // a line each; empty when everything has been told
        std::vector<std::string> presents;
    };
    Untold WhatIsUntold() const;

private:
    const std::vector<std::string>& Present(int rank) const;

    std::shared_ptr<const SurvivalGameDefinition> m_scenario;
    SurvivalGameSave& m_record;
    std::vector<std::shared_ptr<SurvivalMilestone>> m_goals; // the village's own, as their values change
};
