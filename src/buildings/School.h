#pragma once
#include "world/InteractiveObject.h"

// Where villagers take lessons. While the island has none, nobody learns.
class School : public InteractiveObject
{
public:
    void AdvanceSchoolTeaching(Villager* /*villager*/) {}
};
