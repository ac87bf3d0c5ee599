/*
 * Keeps a shared list of trackers and combines their progress, activity and job texts. The static
 * methods work through s_instance, which Awake sets: without it, adding does nothing and the
 * queries see an empty list. Being listed differs from being active, as idle trackers are passed
 * over in each result.
 */
#include "foundation/ProgressTracking.h"

#include "engine/core/SceneObject.h"
#include "foundation/DebugTool.h"
#include "foundation/Utils.h"

REGISTER_COMPONENT(ProgressTracking);

void ProgressTracking::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    DebugTool::Log("STARTED PROGRESS TRACKING");
}

void ProgressTracking::AddQuery(BaseProgressTracker& tracker)
{
    if (!s_instance)
        return;
    auto& trackers = s_instance->m_trackers;
    // References to destroyed trackers test as false and are swept out here, before the search for
    // a duplicate.
    std::erase_if(trackers, [](const auto& known) { return !known; });
    if (std::find(trackers.begin(), trackers.end(), &tracker) != trackers.end())
        return;
    trackers.push_back(tracker);
    DebugTool::Log("Added tracker {}", trackers.size());
}

void ProgressTracking::RemoveQuery(BaseProgressTracker& tracker)
{
    if (s_instance)
        std::erase_if(s_instance->m_trackers, [&tracker](const auto& known) { return known == &tracker; });
}

std::vector<BaseProgressTracker*> ProgressTracking::GetQuerries()
{
    // The result is a snapshot of plain pointers for use at once; it does not notice when a
    // tracker is destroyed later.
    std::vector<BaseProgressTracker*> trackers;
    if (s_instance)
        for (const auto& tracker : s_instance->m_trackers)
            if (tracker)
                trackers.push_back(tracker.Get());
    return trackers;
}

float ProgressTracking::GetProgress(bool defaultCompleted)
{
    float sum = 0;
    int count = 0;
    for (const BaseProgressTracker* tracker : GetQuerries())
        if (tracker->Active())
        {
            sum += tracker->Progress();
            ++count;
        }
    // Active trackers at 0.5 and 1 give 0.75, however many idle ones are listed.
    return count ? sum / static_cast<float>(count) : defaultCompleted ? 1.0f : 0.0f;
}

bool ProgressTracking::IsActive()
{
    for (const BaseProgressTracker* tracker : GetQuerries())
        if (tracker->Active())
            return true;
    return false;
}

std::string ProgressTracking::GetCurrentJob()
{
    std::string jobs;
    // A job whose text is empty adds no blank line.
    for (const BaseProgressTracker* tracker : GetQuerries())
        if (tracker->Active())
            if (const std::string job = Utils::Localize(tracker->CurrentJob()); !job.empty())
                jobs += (jobs.empty() ? "" : "\n") + job;
    return jobs;
}
