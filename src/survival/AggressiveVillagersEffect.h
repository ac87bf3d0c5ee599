#pragma once
#include "survival/SurvivalEffects.h"

struct VillagerPlan;

// Attackers come over a survival village. Either one of its own people is taken: now and then it puts on
// another shape and strikes. Or waves of invaders land at the entrance, each goes for a target of its own and
// leaves again.
class AggressiveVillagersEffect final : public SurvivalEffect<AggressiveVillagersEffect>
{
public:
    enum class TerminationType // what becomes of attackers
    {
        Exit,
        Reversion,
        Death
    };

    // The one that began last; none outside a survival village.
    static AggressiveVillagersEffect* Instance() { return s_instance; }
    static bool IsActive() { return s_instance && s_instance->Active; }
    static bool IsActive(std::string_view model) { return IsActive() && s_instance->villagerModel == model; }
    ~AggressiveVillagersEffect() override;
    AggressiveVillagersEffect() = default;
    AggressiveVillagersEffect(const AggressiveVillagersEffect&) = default;

    void StartEffect(bool goesOn) override;
    void EffectTick() override;
    void EndEffect(bool villageCloses) override;

    TerminationType Termination() const;
    const std::string& Entrance() const { return entrance; }
    void AttackObject(InteractiveObject* target); // one strike
    // A copy of "InvasiveVillagerExit" with this effect's way out.
    std::shared_ptr<VillagerPlan> GetExitPlan() const;

protected:
    void StartTriggers(bool goesOn) override;

private:
    bool IsInvasive() const { return type == "Invasive"; }
    static void BeginWait(); // of the attacks that nobody sees
    bool IsTimeToAttack() const;
    void StrikeUnseen();
    void SendHiddenVillagers();
    void SendInvasiveVillagers();
    void HiddenAttack(Villager& villager, const std::string& target) const;
    void Land(Villager& invader, const std::string& target) const;
    Villager* CreateInvader() const;
    void EndHidden();
    // Identifiers of what is still free to be attacked; empty when nothing is.
    std::string PickTarget(const Villager* attacker, std::vector<std::string>& chosen) const;
    std::string GetRandomVillagerToAttack(const Villager* attacker, const std::vector<std::string>& chosen) const;
    std::string GetRandomStructure(const std::vector<std::string>& chosen) const;
    void SetWayOut(VillagerPlan& plan, size_t step) const;

    static inline AggressiveVillagersEffect* s_instance = nullptr;
    int m_interval = 10; // minutes of village time
    int m_ticksDelay = 0;
    VillageTime m_lastAttempt;
    std::vector<Ref<InteractiveObject>> m_buildings;
    std::vector<Ref<Villager>> m_hiddenAttackers;
    // Carry out the strikes, as the affliction's own effects say or plainly.
    std::shared_ptr<DestroyStructureEffect> m_destroyStructure = std::make_shared<DestroyStructureEffect>();
    std::shared_ptr<VillagerDeathEffect> m_villagerDeath = std::make_shared<VillagerDeathEffect>();
};
