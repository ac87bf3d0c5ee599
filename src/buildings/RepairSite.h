#pragma once
#include "buildings/RepairRules.h"
#include "data/SkillType.h"
#include "persistence/BuildingSaves.h"
#include "world/InteractiveObject.h"

// A building that stands broken at first and is repaired step by step. It shows how far it has come,
// tells it when touched, may burn once, and can be damaged by afflictions. What varies in data is a row
// in RepairRules.cpp, the rest overrides operations here.
//
// RepairSite.cpp is what it shows and keeps, RepairSiteWork.cpp its work, RepairSiteDamage.cpp the rest.
class RepairSite : public InteractiveObject
{
public:
    explicit RepairSite(Building building) : m_rules(RepairRules::For(building)) {}
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    std::string ObjectType() const override { return m_rules.type; }
    std::string ObserveMessage() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnVillagePrep(bool forced) override;
    void UpdateState() override;
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    std::span<const Taking> Takings() const override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    void ReportState() override;
    void TouchStart(GameInputControl* handler) override;
    bool AdvanceState(Villager* source) override;
    Vector2 GetStandPoint(Villager* source) override;
    void DestroyFromAffliction(Colour tint, const std::string& hint) override;
    void AddSteps(int steps) override;
    int Progress() const override { return GetProgress(); }
    bool IsFixed() const override { return properties && GetProgress() >= GetMaxProgress(); }

    int GetProgress() const { return m_building->progress; }
    int GetMaxProgress() const;
    int GetAmountCompleted() const { return std::min(GetProgress(), GetMaxProgress()); }
    bool IsOnFire() const { return m_building->onFire; }
    void Extinguish();

protected:
    Saved<BuildingSave> m_building{m_record}; // what every class's own record holds
    // How far it has come: 0 broken, 1 half repaired, 2 whole.
    virtual int Stage() const;
    virtual bool IsReadyForWork() const { return !m_rules.needsKnowledge || MeetsVillageTechRequirement(); }
    // After each step that leaves it whole, also when it had long been repaired.
    virtual void HandleFixed(Villager* /*source*/, bool /*justNow*/) {}

    // For work that somebody has to plan first: the villager says so when there are none.
    static bool AsksNoPlansOf(Villager* villager, bool hasPlans);
    // For who comes when all is repaired.
    bool MeetsVisitorRequirement(Villager* villager, std::string& failure);
    void CatchFire(); // once in its life
    void LoseProgress(int steps);
    void SaveWork(); // at once, or when the time away is over

private:
    void HandleTechLevelUpgraded(SkillType) { UpdateState(); }
    std::string DescribeState(); // empty when there is nothing to do
    void ShowStage(int stage);
    void ForgetDamage();
    void ReportStep();
    void UndoFire(); // half of the work that it took, too

    const RepairRules& m_rules;
    int currentState = -1; // the stage that it shows
    std::string spriteName;

    // Set in the scene.
    Ref<SceneObject> hammerRepair;
    Ref<SceneObject> grindstoneRepair;
    Ref<SceneObject> fireObject;
    Ref<SceneObject> lights; // of windows and door, at night
};
