#pragma once
#include "engine/data/Field.h"
#include "data/CraftingDefinitions.h"
#include "data/ObjectProperties.h"

#include <algorithm>

// Survival scenarios and afflictions as designers describe them.

struct SheetBlock;
class SurvivalBaseEffect;

// A goal of a scenario with a value for each of its three ranks.
struct SurvivalMilestone
{
    enum class Stat
    {
        DaysReached = 0,
        HighestPopulation = 1,
        FoodGathered = 2
    };
    Stat milestoneStat = Stat::DaysReached;
    int bronzeGoal = 0;
    int silverGoal = 0;
    int goldGoal = 0;
    int currentValue = 0;

    static std::span<const Field> Fields();
    int Rank() const; // 0 none, 1 bronze, 2 silver, 3 gold
};

ENUM_NAMES(SurvivalMilestone::Stat, ENUM_NAME(SurvivalMilestone::Stat, DaysReached),
    ENUM_NAME(SurvivalMilestone::Stat, HighestPopulation), ENUM_NAME(SurvivalMilestone::Stat, FoodGathered));

struct SurvivalVillagerStats
{
    int startingVillagers = 5;
    std::string VillagerModel;
    float VillagerGenderDistribution = 0.5f;         // share of males at the start
    float VillagerGenderBreedingDistribution = 0.5f; // share of boys among births
    float VillagerAgeDistribution = 0.5f;
    int PopulationCap = 0; // 0: the usual one
    std::vector<std::string> disabledJobs;
    int DeathAge = 0; // 0: the usual one

    static std::span<const Field> Fields();
};

// The prepared village of a scenario.
struct SurvivalStartingState
{
    SurvivalVillagerStats villagerStats;
    int chapterPreset = 1;
    bool ReincarnationEnabled = true;
    float eventFrequency = 1;
    int TechLevelCosts = -1; // -1: the usual ones
    Colour MapTint;
    int researchLevel = 0;
    int farmingLevel = 0;
    int medicineLevel = 0;
    int constructionLevel = 0;
    int craftingLevel = 0;

    static std::span<const Field> Fields();
    std::vector<std::shared_ptr<SurvivalBaseEffect>> startingEffects;
    void ReadSheetExtras(const SheetBlock& block);
    void SetMapTint(const std::vector<float>& numbers);

    // ---- In a village (SurvivalStartingState.cpp). Effects remember what they did, so each village has its own.
    std::shared_ptr<SurvivalStartingState> ForVillage() const;
    void InitFirstTime() const; // the village is new: brings the island as far as the scenario says
    void Init() const;          // each time the village opens
    // The standing effects rest while an affliction runs.
    void StartEffects() const;
    void EndEffects(bool villageCloses) const;

    // The rules of the open village; none outside survival.
    static inline std::shared_ptr<const SurvivalStartingState> Instance;
    static int GetPopCap() { return Instance ? Instance->villagerStats.PopulationCap : 0; }
    static int GetMaxDeathAge() { return Instance ? Instance->villagerStats.DeathAge : 0; }
    static int GetTechCosts() { return Instance ? Instance->TechLevelCosts : -1; }
    static bool IsReincarnationDisabled() { return Instance && !Instance->ReincarnationEnabled; }
    static bool IsDisabled(const std::string& skill) // nobody learns or does it
    {
        return Instance && std::ranges::find(Instance->villagerStats.disabledJobs, skill) != Instance->villagerStats.disabledJobs.end();
    }
};

struct SurvivalGameDefinition
{
    std::string id;
    std::string unlockScenario;
    std::string unlockRank; // "Bronze", "Silver" or "Gold"
    int minStartTime = 0;   // minutes until the first affliction
    int maxStartTime = 0;
    float multiplier = 0;
    int afflictionDuration = 0;
    int afflictionInterval = 0;
    std::shared_ptr<SurvivalStartingState> startingState = std::make_shared<SurvivalStartingState>();
    std::vector<std::string> possibleAfflictions; // types or ids
    std::vector<std::shared_ptr<SurvivalMilestone>> milestones;
    std::string detailsText;
    std::string detailsImage;
    std::vector<std::string> bronzeReward;
    std::vector<std::string> silverReward;
    std::vector<std::string> goldReward;

    static std::span<const Field> Fields();
};

// Objects that an affliction places on the island, one at each location.
struct AfflictionWorldResources
{
    std::string id;
    std::string resourcePath;
    bool resourceActiveWithAffliction = true;
    std::vector<std::string> locations;
    std::vector<std::string> sprites;
    std::string observeString;
    int stepsToCompleted = 1;
    int skillMultiplier = 1;
    int startingCount = 0;
    float rechargeTime = 0;
    float rechargeTimeRand = 0;
    int rechargeAmount = 0;
    int rechargeAmountRand = 0;
    std::string rechargeItemType;
    std::string rechargeItem;
    std::string replaceWith;
    std::shared_ptr<const VillagerPlan> plan = std::make_shared<VillagerPlan>();
    ObjectCollisionType collisionType = ObjectCollisionType::normal;
    std::shared_ptr<ObjectRequirements> requirements = std::make_shared<ObjectRequirements>();
    std::vector<VillagerLikes> dislikes;
    std::vector<VillagerLikes> likes;
    std::vector<std::string> requiredTrigger;
    std::vector<std::string> rechargeItems; // what the magical crack can yield, with the weights
    std::vector<float> rechargeWeights;
    float activeDuration = 0;
    std::string useForSolution;

    static std::span<const Field> Fields();
    std::shared_ptr<ObjectProperties> CreateDefinition() const;
};

struct AfflictionCraftingItem
{
    std::string id;
    std::string sprite;
    std::string gameSprite;
    float time = 0;
    int index = -1;
    std::string page;
    std::string name;
    int tradeWorth = 0;
    std::vector<std::string> requiredSolutionIds;

    static std::span<const Field> Fields();
    std::shared_ptr<CraftingItemDefinition> CreateDefinition() const;
};

struct AfflictionCraftingCombo
{
    std::vector<std::string> items;
    int level = 1;
    std::string result;
    int resultCount = 1;
    int resultRandCount = 0;
    float time = 0;
    float randTime = 0;
    int successChance = 100;
    int chapter = 1;
    std::vector<std::string> requiredSolutionIds;

    static std::span<const Field> Fields();
    std::shared_ptr<CraftingCombinationDefinition> CreateDefinition() const;
};

struct AfflictionDefinition
{
    std::string id;
    std::vector<std::string> type;
    int severity = 0;
    int chance = 0;
    std::string startText;
    std::string endText;
    int duration = 0;    // minutes of village time
    int minInterval = 0; // until the next affliction
    int maxInterval = 0;
    std::string thumbnail;
    int villagersKilledPunishment = 0;
    std::map<std::string, int> intParamaters;
    std::vector<std::shared_ptr<AfflictionCraftingCombo>> craftingCombo;
    std::vector<std::shared_ptr<AfflictionCraftingItem>> craftingItem;
    std::vector<std::shared_ptr<AfflictionWorldResources>> worldResources;
    std::string villagerPlansFile;
    std::vector<std::string> solutionIds;
    float durationDays = 0;

    static std::span<const Field> Fields();
    std::vector<std::shared_ptr<SurvivalBaseEffect>> newEffects;
    void ReadSheetExtras(const SheetBlock& block);
    int GetIntParameter(const std::string& name) const; // 0 when absent
};
