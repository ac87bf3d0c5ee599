#pragma once

class InteractiveObject;
struct VillagerPlan;

// Where the plan takes something that isn't wanted there; none: it is wanted, or the plan takes nothing anywhere.
const InteractiveObject* FindVainErrand(const VillagerPlan& plan);
