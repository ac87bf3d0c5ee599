/*
 * Fixes the duration of each step when a plan begins, then walks through the steps by index. The
 * durations are drawn once, so CurrentTime and Length agree for the whole run. A missing plan has
 * no steps and counts as finished from the start.
 */
#include "villagers/ActivePlan.h"

#include "foundation/RandomController.h"
#include "foundation/Utils.h"
#include "survival/AfflictionController.h"

#include <numeric>

namespace
{
// Afflictions slow some work down; plans are told apart by a word in their name.
float AfflictionFactor(const std::string& plan, const PlanSteps& step)
{
    if (step.action != "work")
        return 1;
    float factor = 1;
    // A name that holds several of the words gets the product of their factors. The words are in
    // capitals, so the name must be, too.
    if (plan.find("BUILD") != plan.npos)
        factor *= AfflictionController::CycleBuilding();
    if (plan.find("FARM") != plan.npos)
        factor *= AfflictionController::CycleFarming();
    if (plan.find("HARVEST") != plan.npos)
        factor *= AfflictionController::CycleHarvesting();
    if (step.extra == "researching")
        factor *= AfflictionController::CycleResearch();
    return factor;
}
}

ActivePlan::ActivePlan(std::shared_ptr<const VillagerPlan> plan, float workSpeed) : m_plan(std::move(plan))
{
    if (!m_plan)
        return;
    const std::string id = Utils::ToUpper(m_plan->id);
    m_times.reserve(m_plan->steps.size());
    for (const auto& step : m_plan->steps)
    {
        // With a timer of 4, a draw of 1, an affliction factor of 2 and a workSpeed of 1.5, the
        // step takes 15 seconds.
        const float time = static_cast<float>(step->timer) + RandomController::GetFloat(static_cast<float>(step->randTimer), 0);
        m_times.push_back(time * AfflictionFactor(id, *step) * (step->speedAffected ? workSpeed : 1));
    }
}

const std::string& ActivePlan::Id() const
{
    static const std::string none;
    return m_plan ? m_plan->id : none;
}

std::shared_ptr<PlanSteps> ActivePlan::CurrentStep() const
{
    return IsFinished() ? nullptr : m_plan->steps[static_cast<size_t>(m_step)];
}

const std::string& ActivePlan::CurrentMessage() const
{
    static const std::string none;
    // A finished plan starts at its last step; without a plan the index is -1 and the loop doesn't
    // run.
    for (int i = std::min(m_step, Steps() - 1); i >= 0; --i)
        if (const std::string& message = m_plan->steps[static_cast<size_t>(i)]->message; !message.empty())
            return message;
    return m_plan ? m_plan->messageId : none;
}

float ActivePlan::CurrentTime() const { return IsFinished() ? 0 : m_times[static_cast<size_t>(m_step)]; }
float ActivePlan::Length() const { return std::accumulate(m_times.begin(), m_times.end(), 0.0f); }
// Stops at Steps(), which means finished; going back from there makes the plan active again.
void ActivePlan::NextStep(int count) { m_step = std::clamp(m_step + count, 0, Steps()); }
