#pragma once
#include "survival/SurvivalGameDefinition.h"

// What survival mode changes in the rest of the game. Outside a survival village every factor is 1.
class AfflictionController
{
public:
    static void UpdateMilestoneValues(SurvivalMilestone::Stat, int) {}
    static float BonusTechPoints() { return 1; }
    static float BonusFood() { return 1; }
};
