#pragma once
#include "world/InteractiveObject.h"

// Where the village gathers to watch the volcano.
class VolcanoWatch : public InteractiveObject
{
public:
    std::string DecidePlan(Villager*, Refusal& refusal, bool) override
    {
        refusal = {};
        return "volcanoWatchScared";
    }
};
