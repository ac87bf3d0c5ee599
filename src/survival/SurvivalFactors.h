#pragma once

// How a survival village differs from the usual rules while something afflicts it. Everything is multiplied
// by its factor but the share of boys among births, which counts only once it is set.
struct SurvivalFactors
{
    float MaxHealth = 1;
    float WalkingSpeed = 1;
    float SicknessRate = 1;
    float BreedingRate = 1;
    float HealingRate = 1;
    float BonusFood = 1;
    float BonusCoconuts = 1;
    float BonusFarm = 1;
    float BonusFish = 1;
    float BonusMushrooms = 1;
    float BonusTechPoints = 1;
    float BonusSkillGain = 1;
    // On the duration of work.
    float CycleBuilding = 1;
    float CycleFarming = 1;
    float CycleHarvesting = 1;
    float CycleResearch = 1;
    float ResourceSpawn = 1; // on the time until food has grown again
    float GenderRatio = 0.5f;
    bool GenderRatioOverridden = false;
};
