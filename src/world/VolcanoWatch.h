#pragma once
#include "world/InteractiveObject.h"

// Where the village gathers to watch the volcano.
class VolcanoWatch : public InteractiveObject
{
public:
    std::string DecidePlan(const Villager*, Refusal& refusal) const override
    {
        refusal = {};
        return "volcanoWatchScared";
    }
};
