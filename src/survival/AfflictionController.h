#pragma once
#include "engine/core/Routine.h"
#include "engine/core/Component.h"
#include "survival/AfflictionSchedule.h"
#include "survival/SurvivalFactors.h"
#include "survival/SurvivalGoals.h"

class AfflictionItemHandler;
class AfflictionStructure;
class BaseAffliction;
class InteractiveObject;
class Villager;
class WeatherEffect;
struct AfflictionToll;
struct CraftingCombinationDefinition;
struct Refusal;
struct SurvivalGameSave;

// Runs the scenario of a survival village: one affliction after the other, what they change, the goals, and
// the end. It stands in the scene of these villages only. Everywhere else its static operations answer as
// the main village needs it: every factor is 1, nothing is asked for, nothing happens.
//
// A .cpp file a job: AfflictionController (coming, going, each step), AfflictionAlerts (what the player is told),
// AfflictionHooks (what the island asks the afflictions), AfflictionWeather, AfflictionScenery (what was built against
// them and stays). What comes when stands in AfflictionSchedule, the goals in SurvivalGoals.
class AfflictionController final : public Component
{
public:
    static bool Exists() { return static_cast<bool>(s_instance); }
    static AfflictionController* Instance() { return s_instance.Get(); }
    // The scenario of the village that opens; it is known before or after the scene is there.
    static void SetMapScenario(const std::string& scenario, bool newSave);
    static const std::string& MapScenario() { return s_mapScenario; }

    // ---- By the village's clock
    static void CheckForAfflictionTick(VillageTime time);
    static void SubUpdate();
    // While the village catches up with an absence, how far it has come.
    static VillageTime Now();
    static void TellLoss(const std::string& reason); // everybody is dead; the player hears of it and leaves
    static void CompleteGame(const std::string& reason);
    static bool IsAfflictionActive(const std::string& affliction); // known in this village, running or not
    static std::string GetCurrentAffliction();
    bool ThereIsActiveAffliction() const { return ActiveAffliction() != nullptr; }
    BaseAffliction* ActiveAffliction() const { return m_schedule ? m_schedule->Running() : nullptr; }
    SurvivalGameSave& Record() const { return *m_save; }
    // Ends the affliction under way as the player has earned it.
    void EndSolved();
    // For developers: the end of this one or the start of the next; the start of a certain one.
    static void NextStep(bool punishment);
    bool ActivateAfflictionCheat(const std::string& affliction);
    static void TriggerMagicalCrack(); // opens it or closes it
    static bool MagicalCrackIsActive();

    // ---- What an affliction tells of itself
    void TellStart(const BaseAffliction& affliction);
    void Tell(const BaseAffliction& affliction); // once it is read, it needn't be told of itself any more
    static void Announce(const BaseAffliction& affliction, std::function<void()> whenRead = {}); // what it is and what helps
    static std::string TollText(const AfflictionToll& toll);                                     // "Ana, two huts"; empty when it has cost nothing
    void TellEnd(const BaseAffliction& affliction);
    bool IsSolved() const { return solutionTriggered; } // the one that ends now

    // ---- Goals
    static void UpdateMilestoneValues(SurvivalMilestone::Stat stat, int value);
    static std::vector<std::shared_ptr<SurvivalMilestone>> MapMilestones();

    // ---- What the island asks the afflictions
    // Objects that take a crafted item now.
    static std::vector<std::string> HandleCraftingItemObject(Villager* villager, const std::string& craftedId);
    static std::string HandleItemPlan(const std::string& item, Refusal& refusal);
    static void HandleItemGive(const std::string& item);
    static bool HandleCraftedObjectRequirement(const std::string& item, std::string& message);
    // Somebody must not gather here now: the active affliction asks for it later, or another one owns it.
    static bool GatheringNeededInAffliction(const InteractiveObject* spot);
    static void HandleItemGathered(const std::string& itemId);
    static bool HandleScienceBoardRequirement(Villager* villager, std::string& failure);
    static std::string HandleScienceBoardPlan(const Villager* villager, Refusal& refusal);
    static void HandleScienceBoardDrawn(Villager* villager);
    static bool HandlePedestalRequirement(Villager* villager, std::string& failure, const InteractiveObject* pedestal);
    static std::string HandlePedestalPlan(const Villager* villager, Refusal& refusal, const InteractiveObject* pedestal);
    static bool HandlePedestalsTriggered(); // true when an affliction took the trigger
    static std::string HandleStructureItemPlan(Refusal& refusal);
    // A recipe that must not be mixed now: the active affliction asks for it later, or another one owns it.
    static bool CombinationNeededInAffliction(const CraftingCombinationDefinition& recipe);
    // Something that the village has may be what a solution waits for.
    static void CheckForSolutions();
    static void DoVillagerSimSickness(Villager& villager);
    // A value that an affliction keeps. None of them keeps any yet.
    static bool GetAfflictionState(const std::string& /*affliction*/, const std::string& /*state*/, int& value)
    {
        value = -1;
        return false;
    }
    static int GetTechCosts() { return SurvivalStartingState::GetTechCosts(); } // below 0: the usual costs

    // ---- Factors
    static inline SurvivalFactors factors;
    static float BonusTechPoints() { return factors.BonusTechPoints; }
    static float BonusFood() { return factors.BonusFood; }
    static float BonusMushrooms() { return factors.BonusMushrooms; }
    static float BonusFish() { return factors.BonusFish; }
    static float BonusFarm() { return factors.BonusFarm; }
    static float BonusCoconuts() { return factors.BonusCoconuts; }
    static float BonusSkillGain() { return factors.BonusSkillGain; }
    static float MaxHealth() { return factors.MaxHealth; }
    static float WalkingSpeed() { return factors.WalkingSpeed; }
    static float SicknessRate() { return factors.SicknessRate; }
    static float BreedingRate() { return factors.BreedingRate; }
    static float HealingRate() { return factors.HealingRate; }
    static float CycleBuilding() { return factors.CycleBuilding; }
    static float CycleFarming() { return factors.CycleFarming; }
    static float CycleHarvesting() { return factors.CycleHarvesting; }
    static float CycleResearch() { return factors.CycleResearch; }
    static float ResourceSpawn() { return factors.ResourceSpawn; }
    static bool GenderRatioOverridden() { return factors.GenderRatioOverridden; }
    static float GenderRatio() { return factors.GenderRatio; }
    static void ResetStats() { factors = {}; }
    static void UpdateFactors(); // from the effects that run

    // ---- Weather
    static Colour MapTint() { return SurvivalStartingState::Instance ? SurvivalStartingState::Instance->MapTint : Colour::White(); }
    static void SetWeather(float intensity, const Colour& clouds, bool set);
    // True while an affliction makes the rain.
    static bool GetWeatherIntensityOverride(float& intensity);
    static void UpdateCloudColorOverride();
    static void SetAurora(bool set);
    WeatherEffect* GetDefaultWeather() const; // of the scenario; none without one
    bool ThereIsWeatherActive() const;        // of the affliction under way

    // ---- Who lives there at first
    static std::string VillagerModel() { return Beginning() ? Beginning()->villagerStats.VillagerModel : "Default"; }
    static int PresetVillagerCount() { return Beginning() ? Beginning()->villagerStats.startingVillagers : 5; }
    static float MaleVillagerStart() { return Beginning() ? Beginning()->villagerStats.VillagerGenderDistribution : 0.5f; } // the share of men
    static float OverageVillagerStart() { return Beginning() ? Beginning()->villagerStats.VillagerAgeDistribution : 0.5f; } // the share of adults

    // ---- Attackers
    // A named place of the scenario as plans tell it; none for an unknown one.
    static const Vector2* PlanPoint(const std::string& name);
    static Vector3 Location(const std::string& name); // where that is in this village; the origin for an unknown one

    // ---- What was built against afflictions (AfflictionScenery.cpp)
    std::vector<Ref<AfflictionStructure>> allStructures;
    std::vector<Ref<AfflictionStructure>> activeStructures; // of the affliction under way
    void SetupActiveStructures();                           // of several only one shows
    void AddStructure(const std::string& location);
    void RemoveStructure(const std::string& location);

    void Awake() override;
    void Update() override; // whoever looks on is told at once
    void OnDestroy() override;
    static std::span<const Field> Fields();

private:
    static const SurvivalStartingState* Beginning() { return s_instance ? s_instance->m_startingState.get() : nullptr; }

    // ---- Coming
    void Begin();
    void InitializeAflictions();
    void GiveFirstSupplies() const;

    void Step(VillageTime time);
    void IslandTick();
    void CheckFirstPlay(bool alsoDuringTutorials);

    // ---- Telling
    void TellRunning();
    void TellUntoldEnd();
    Routine TellLossOnceRecorded(std::string reason);

    SceneObject* ShowStructure(const std::string& location, const std::string& sprite);
    std::string GetActiveStructureSpriteName() const;
    // The afflictions may grow in number while they are asked.
    template <class Question>
    static bool AnyAffliction(Question question);
    template <class Question>
    static std::string FirstPlan(Refusal& refusal, Question question);
    template <class Question>
    static bool Accepts(std::string& message, Question question);

    static inline Ref<AfflictionController> s_instance;
    static inline std::string s_mapScenario;

    std::shared_ptr<const SurvivalGameDefinition> m_def;
    std::shared_ptr<SurvivalStartingState> m_startingState; // this village's own, as its effects remember things
    std::shared_ptr<SurvivalGameSave> m_save;
    std::optional<AfflictionSchedule> m_schedule;
    std::optional<SurvivalGoals> m_goals;
    VillageTime m_time; // of the last step
    bool m_init = false;
    bool solutionTriggered = false;
    bool m_announces = false; // an alert tells of what afflicts the village
    bool m_tellsEnd = false;  // or has ended

    float m_rainIntensity = 0;
    Colour m_cloudColor;
    bool m_weatherOverride = false;

    std::map<std::string, std::string> afflictionStructures; // place to picture
    std::map<std::string, Ref<SceneObject>> afflictionStructureObjects;

    // Set in the scene.
    std::vector<Ref<SceneObject>> auroras;
};
