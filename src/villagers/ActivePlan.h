#pragma once
#include "data/VillagerPlan.h"

#include <memory>
#include <vector>

// A plan that somebody carries out: how far it has come, and how long each of its steps takes this time.
class ActivePlan
{
public:
    // Draws the durations; work at a slower pace takes longer.
    ActivePlan(std::shared_ptr<const VillagerPlan> plan, float workSpeed);

    const std::shared_ptr<const VillagerPlan>& Plan() const { return m_plan; }
    const std::string& Id() const;
    int Step() const { return m_step; }
    // Shared, so that a step which ends its own plan may still be read.
    std::shared_ptr<PlanSteps> CurrentStep() const;
    // The latest message on the way here, else the plan's.
    const std::string& CurrentMessage() const;
    float CurrentTime() const;
    float Length() const; // seconds of all steps
    // Negative counts go back.
    void NextStep(int count);
    bool IsFinished() const { return m_step >= Steps(); }

private:
    int Steps() const { return m_plan ? static_cast<int>(m_plan->steps.size()) : 0; }

    std::shared_ptr<const VillagerPlan> m_plan;
    int m_step = 0;
    std::vector<float> m_times;
};
