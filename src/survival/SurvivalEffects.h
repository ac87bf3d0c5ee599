#pragma once
#include "foundation/ClockTime.h"
#include "survival/SurvivalBaseEffect.h"

class InteractiveObject;
class Villager;
struct SurvivalFactors;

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
    VillageTime LastDestroy;
};

// Stocks change when it begins; rates are others as long as it runs.
class StatImpactEffect final : public SurvivalEffect<StatImpactEffect>
{
public:
    void StartEffect(bool goesOn) override;
    void EndEffect(bool villageCloses) override;
    static bool IsStat(const std::string& name);
    void ApplyTo(SurvivalFactors& factors) const;

private:
    void ChangeStock(const char* currency, float factor) const;

    std::vector<size_t> m_changes; // those of the stats that chance has chosen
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
    // The grave tells which affliction it was.
    static void LetDie(Villager& villager, const std::string& affliction, const std::string& reason);
    static void ReportDeath(const Villager& villager, const std::string& cause, const std::string& extra = "");

private:
    VillageTime LastDeath;
};
