#pragma once
#include <memory>
#include <string>

class InteractiveObject;
struct VillagerPlan;

// Invaders come over a survival village. While there is none of them, nothing is attacked.
class AggressiveVillagersEffect
{
public:
    enum class TerminationType
    {
        Exit,
        Reversion,
        Death
    };
    std::string start; // the place where they land
    TerminationType terminationType = TerminationType::Exit;

    static AggressiveVillagersEffect* Instance() { return nullptr; }
    static bool IsActive() { return false; }
    void AttackObject(InteractiveObject* /*target*/) {}
    // "InvasiveVillagerExit" with this effect's way out; none: as the plan says.
    std::shared_ptr<VillagerPlan> GetExitPlan() const { return nullptr; }
};
