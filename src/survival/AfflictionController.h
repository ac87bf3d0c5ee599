#pragma once
#include "survival/SurvivalGameDefinition.h"
#include "world/InteractiveObject.h"

struct CraftingCombinationDefinition;

// What survival mode changes in the rest of the game. Outside a survival village every factor is 1.
class AfflictionController
{
public:
    static void UpdateMilestoneValues(SurvivalMilestone::Stat, int) {}
    static void CheckForAfflictionTick(DateTime) {}
    static void SubUpdate() {}
    // The scenario of the village that opens next; `newSave` when it begins.
    static void SetMapScenario(const std::string& scenario, bool /*newSave*/) { s_mapScenario = scenario; }
    static const std::string& MapScenario() { return s_mapScenario; }
    static void CompleteGame(const std::string& /*reason*/) {}
    static bool Exists() { return false; }

    // Objects that take a crafted item while the active affliction asks for it.
    static std::vector<std::string> HandleCraftingItemObject(Villager* /*villager*/, const std::string& /*craftedId*/) { return {}; }
    // Somebody must not gather here now: the active affliction asks for it later, or another one owns it.
    static bool GatheringNeededInAffliction(const InteractiveObject* /*spot*/) { return false; }
    static void HandleItemGathered(const std::string& /*itemId*/) {}
    // Work on the science board that the active affliction asks for.
    static bool HandleScienceBoardRequirement(Villager* /*villager*/, std::string& failure)
    {
        failure.clear();
        return false;
    }
    static std::string HandleScienceBoardPlan(Villager* /*villager*/, Refusal& refusal)
    {
        refusal = {};
        return {};
    }
    static void HandleScienceBoardDrawn(Villager* /*villager*/) {}
    // The same for the pedestals around the pond; the last one tells that the active affliction took the trigger.
    static bool HandlePedestalRequirement(Villager* /*villager*/, std::string& failure, const InteractiveObject* /*pedestal*/)
    {
        failure.clear();
        return false;
    }
    static std::string HandlePedestalPlan(Villager* /*villager*/, Refusal& refusal, const InteractiveObject* /*pedestal*/)
    {
        refusal = {};
        return {};
    }
    static bool HandlePedestalsTriggered() { return false; }
    // A recipe that must not be mixed now: the active affliction asks for it later, or another one owns it.
    static bool CombinationNeededInAffliction(const CraftingCombinationDefinition& /*recipe*/) { return false; }
    static void TriggerMagicalCrack() {} // for developers: opens it or closes it
    // A value that an active affliction keeps; false when it isn't active.
    static bool GetAfflictionState(const std::string& /*affliction*/, const std::string& /*state*/, int& value)
    {
        value = -1;
        return false;
    }
    static int GetTechCosts() { return -1; } // of the scenario; below 0: the usual costs

    // ---- Factors
    static float BonusTechPoints() { return 1; }
    static float BonusFood() { return 1; }
    static float BonusMushrooms() { return 1; }
    static float BonusFish() { return 1; }
    static float BonusFarm() { return 1; }
    static float BonusCoconuts() { return 1; }
    static float BonusSkillGain() { return 1; }
    static float MaxHealth() { return 1; }
    static float WalkingSpeed() { return 1; }
    static float SicknessRate() { return 1; }
    static float BreedingRate() { return 1; }
    static float HealingRate() { return 1; }
    // On the duration of work.
    static float CycleBuilding() { return 1; }
    static float CycleFarming() { return 1; }
    static float CycleHarvesting() { return 1; }
    static float CycleResearch() { return 1; }
    static float ResourceSpawn() { return 1; } // on the time until food has grown again

    // ---- Weather
    static Colour MapTint() { return SurvivalStartingState::Instance ? SurvivalStartingState::Instance->MapTint : Colour::White(); }
    // True while an affliction makes the rain.
    static bool GetWeatherIntensityOverride(float& intensity)
    {
        intensity = 0;
        return false;
    }
    static void UpdateCloudColorOverride() {}

    // ---- Who lives there
    static bool GenderRatioOverridden() { return false; }
    static float GenderRatio() { return 0.5f; }
    static std::string VillagerModel() { return "Default"; }
    static int PresetVillagerCount() { return 5; }
    static float MaleVillagerStart() { return 0.5f; }    // the share of men
    static float OverageVillagerStart() { return 0.5f; } // the share of adults
    // A named place of the scenario; the origin for an unknown one.
    static Vector3 Location(const std::string& /*name*/) { return {}; }

private:
    static inline std::string s_mapScenario;
};
