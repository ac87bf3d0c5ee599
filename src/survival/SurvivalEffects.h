#pragma once
#include "engine/time/DateTime.h"
#include "survival/SurvivalBaseEffect.h"
#include "world/InteractiveObject.h"

class Villager;

// Buildings fall. By itself it takes one an interval; attackers only use DestroyStructure.
class DestroyStructureEffect final : public SurvivalEffect<DestroyStructureEffect>
{
public:
    void StartEffect(bool goesOn) override;
    void EffectTick() override;
    void DestroyStructure(InteractiveObject& building);
    // The designers' list, or the backend's when it is empty.
    static std::vector<Ref<InteractiveObject>> FindBuildings(const std::vector<std::string>& names);

private:
    std::vector<Ref<InteractiveObject>> m_buildings;
    DateTime LastDestroy;
};

// Stocks and rates change when it begins; the rates are as before when it ends.
class StatImpactEffect final : public SurvivalEffect<StatImpactEffect>
{
public:
    void StartEffect(bool goesOn) override;
    void EndEffect(bool villageCloses) override;
    static bool IsStat(const std::string& name);

private:
    void ChangeStat(const std::string& stat, float value, bool goesOn) const;
};

// Weather of its own for an affliction, or for a scenario while nothing afflicts it.
class WeatherEffect final : public SurvivalEffect<WeatherEffect>
{
public:
    void StartEffect(bool goesOn) override;
    void EndEffect(bool villageCloses) override;
    static void ClearAll(); // for the next village

private:
    void Apply(bool set) const;
};

// Villagers die. By itself it takes one an interval; attackers only use KillVillager.
class VillagerDeathEffect final : public SurvivalEffect<VillagerDeathEffect>
{
public:
    void StartEffect(bool goesOn) override;
    void EffectTick() override;
    void TryVillagerDeath(Villager* villager);
    void KillVillager(Villager& villager) const;
    static void ReportDeath(const Villager& villager, const std::string& cause, const std::string& extra = "");

private:
    DateTime LastDeath;
};
