#pragma once
#include "data/SkillType.h"
#include "persistence/BuildingSaves.h"
#include "world/InteractiveObject.h"

class Bear;
class CraftHut;
class HealingHut;
class MiniStatue;
class Mural;
class Observatory;
class Reservoir;
class School;
class StatueBase;
class WaterOil;
class WaterWheel;

// Where researchers draw the plans for what is to be built. A plan is drawn once and for all. Easy ones
// come in the order in which the village gets that far; some take a master and much research.
class ScienceBoard : public InteractiveObject
{
public:
    std::string ObjectType() const override { return "ScienceBoard"; }
    void OnEnable() override;
    void OnDisable() override;
    void UpdateState() override;
    bool SubUpdateLoop() override { return true; } // a drawing goes when its thing is built
    void SubUpdate() override { UpdateState(); }
    void OnSaveLoaded() override;
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override;
    bool MeetsRequirement(Villager* villager, std::string& failure, bool defaultTrue) override;
    bool AdvanceState(Villager* source) override;
    static std::span<const Field> Fields();
    static std::span<const Reading> Readings();

    bool GetCraftHutPlansCompleted() const { return save->hasCraftPlans; }
    bool GetMiniStatueCompleted() const { return save->hasMiniStatuePlans; }
    bool GetWaterWheelCompleted() const { return save->hasWaterWheelPlans; }
    bool GetHasYellowStatueCompleted() const { return save->hasYellowStatuePlans; }
    bool GetHasMuralPlansCompleted() const { return save->hasMuralPlans; }
    bool GetHasObservatoryPlansCompleted() const { return save->hasObservatoryPlans; }
    bool GetHasHealingHutPlansCompleted() const { return save->hasHealingHutPlans; }
    bool GetHasSchoolPlansCompleted() const { return save->hasSchoolPlans; }
    bool GetHasWaterOilPlansCompleted() const { return save->hasWaterOilPlans; }
    bool AwaitsYellowStatue() const; // until it is finished, nobody draws anything else

private:
    struct Plan;
    static std::span<const Plan> Plans();
    const Plan* NextPlan(bool forMasters) const; // the first one that can be drawn now
    int CountDrawn() const;
    void Draw(const Plan& plan);
    void DrawMiniStatue(Villager* chief);
    bool WantsMiniStatue(const Villager* villager) const;
    void HandleTechLevelUpgraded(SkillType) { UpdateState(); }

    Saved<ScienceBoardSave> save{m_record};

    // Set in the scene.
    Ref<CraftHut> craftHut;
    Ref<WaterWheel> waterWheel;
    Ref<StatueBase> blueStatueBase;
    Ref<MiniStatue> miniStatue;
    Ref<StatueBase> yellowStatue;
    Ref<Mural> mural;
    Ref<Observatory> observatory;
    Ref<HealingHut> healingHut;
    Ref<School> school;
    Ref<WaterOil> waterOil;
    Ref<Reservoir> reservoir;
    Ref<Bear> bear;
};
