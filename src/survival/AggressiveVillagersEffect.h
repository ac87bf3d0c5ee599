#pragma once
#include <string>

class InteractiveObject;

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
};
