#pragma once
#include "foundation/ClockTime.h"
#include "survival/AfflictionSolutionDefinition.h"
#include "survival/SurvivalGameDefinition.h"

class AfflictionController;
class InteractiveObject;
class Villager;
struct AfflictionSave;
struct AfflictionSolutionSave;
struct Refusal;

// One plague of a scenario. All of them are of this class: what a drought has before a raid stands in its
// definition, as effects that strike and solutions that end it. Only one of a village's afflictions runs at
// a time.
//
// BaseAffliction.cpp has its life, AfflictionSolutions.cpp how the player ends it, AfflictionBelongings.cpp
// what it brings along: recipes, places and plans.
class BaseAffliction
{
public:
    BaseAffliction(AfflictionController& controller, std::shared_ptr<const AfflictionDefinition> definition);

    std::string AfflictionID;
    bool IsActive = false;

    const AfflictionDefinition& Definition() const { return *m_def; }
    const std::vector<std::shared_ptr<SurvivalBaseEffect>>& Effects() const { return m_Effects; }

    // ---- Its life
    void SetupAffliction();
    void StampRecord(); // it is new in this village
    // One tick in play; after an absence one for each game year.
    void CheckForAfflictionTick(VillageTime time);
    void StartAffliction(VillageTime time, bool gameStart); // at the start of the game it goes on
    void EndAffliction();
    void AfflictionDestroyed(); // with its village

    // ---- Solutions
    void CheckForSolutions();
    // Whether this thing belongs to it, is asked for at all, or is asked for now.
    bool CombinationIsPart(const std::string& item) const;
    bool GatheringIsPart(const std::string& item) const;
    bool IsStepItem(const std::string& item) const;
    bool IsNeeded(const std::string& item) const;
    bool GatheringIsNeeded(const std::string& item) const;
    std::vector<std::string> HandleCraftingItemObjects(const std::string& item) const;
    std::string HandleItemPlan(const std::string& item, Refusal& refusal) const;
    bool HandleItemGive(const std::string& item);
    int ItemsMissing(const std::string& item) const; // of those that have to be handed over now
    bool HandleCraftedObjectRequirement(const std::string& item, std::string& message) const;
    bool HandleScienceBoardRequirement(Villager* villager, std::string& failure) const;
    bool HandlePedestalRequirement(Villager* villager, std::string& failure, const std::string& pedestal) const;
    void HandleItemGathered(const std::string& item);
    // The plan of the first open step of this type; else the refusal of the last one.
    std::string OfferPlan(std::string_view type, Refusal& refusal) const;
    // Counts the first open step of this type.
    bool Count(std::string_view type);
    struct Work
    {
        int done = 0;
        int needed = 0;
    };
    static bool IsCondition(const std::string& condition); // of a step; one that means nothing never holds
    std::string TaskText() const;                          // what threatens and what helps now
    Work NextWork() const;                                 // what it waits for now; nothing is needed where nobody counts

private:
    void Save() const;
    void AfflictionTick(VillageTime time);
    void Punish() const;
    void ShowBelongings(bool shown);
    // The objects that a world resource has on the island, with their places.
    template <class Action>
    void ForEachPlaced(const AfflictionWorldResources& resource, Action action) const;

    // ---- Belongings
    void SetupSolutions();
    void ResetSolutionSetup();
    void AddRecipes();
    void AddWorldResources();
    void PlaceResource(const AfflictionWorldResources& resource, size_t index);
    void AddPlans();
    bool IsReady(const std::vector<std::string>& requiredSolutionIds) const;

    // ---- Solutions
    struct Open
    {
        const AfflictionSolutionDefinition* solution = nullptr;
        const SolutionStep* step = nullptr;
        int* done = nullptr;
    };
    // Every step of this type, or of any, that the player may do now, until one is taken.
    template <class Take>
    bool AnyOpenStep(std::string_view type, Take take) const;
    template <class Matches>
    bool AnyReachedStep(Matches matches, bool passesUncounted) const;
    void MakeRecords();
    bool Prerequisites(const AfflictionSolutionDefinition& solution, bool checkSelf) const;
    bool ConditionPass(const std::string& condition) const;
    bool WalkSteps(const AfflictionSolutionDefinition& solution, AfflictionSolutionSave& record);
    void Advance(const AfflictionSolutionDefinition& solution, size_t index, int& done);
    bool Complete(const AfflictionSolutionDefinition& solution, AfflictionSolutionSave& record); // true: the affliction is over
    void EndSolved(const std::string& solution);
    bool CountStep(const Open& open);
    double HoursSinceStart() const;

    AfflictionController& m_afflictionController;
    std::shared_ptr<const AfflictionDefinition> m_def;
    std::shared_ptr<AfflictionSave> m_save;                     // also the village's
    std::vector<std::shared_ptr<SurvivalBaseEffect>> m_Effects; // this village's own

    // What the set-up added to the designers' lists, to be taken back.
    std::vector<std::shared_ptr<const CraftingItemDefinition>> m_items;
    std::vector<std::shared_ptr<const CraftingCombinationDefinition>> m_recipes;
    std::vector<std::shared_ptr<const ObjectProperties>> m_properties;
    std::vector<std::shared_ptr<const VillagerPlan>> m_villagerPlans;
    std::vector<Ref<InteractiveObject>> m_objects;
};
