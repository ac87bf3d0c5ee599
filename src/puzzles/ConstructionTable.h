#pragma once
#include "world/InteractiveObject.h"

// Where tools for the quests lie.
class ConstructionTable : public InteractiveObject
{
public:
    void UpdateObjectStatus() {} // which tools it offers
};
