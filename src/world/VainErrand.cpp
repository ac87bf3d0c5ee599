/*
 * Looks for a plan's first carried thing and tells whether the place it is given to would refuse
 * it.
 */
#include "world/VainErrand.h"

#include "data/VillagerPlan.h"
#include "world/Island.h"
#include "world/Objects.h"

const InteractiveObject* FindVainErrand(const VillagerPlan& plan)
{
    const auto does = [](const char* action) { return [action](const auto& step) { return step->action == action && !step->extra.empty(); }; };
    const auto taken = std::ranges::find_if(plan.steps, does("carry"));
    // The search starts at the carrying step, so an earlier gift doesn't count. If nothing is
    // carried, it starts and stops at the end, and taken isn't read below.
    const auto given = std::find_if(taken, plan.steps.end(), does("give"));
    if (given == plan.steps.end() || (*given)->extra != (*taken)->extra)
        return nullptr;
    const InteractiveObject* place = Island::GetTarget((*given)->intObject);
    return place && !WouldWant(*place, (*given)->extra) ? place : nullptr;
}
