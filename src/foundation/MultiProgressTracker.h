/*
 * Turns counts of started and finished queries into one share for ProgressTracking.
 * SetupNewQueries registers the tracker and raises the total; when the finished count reaches it,
 * all three counts return to zero and the tracker turns inactive.
 */
#pragma once
#include "foundation/ProgressTracking.h"

// Counts queries: each is half done when it starts and done when it finishes.
class MultiProgressTracker : public BaseProgressTracker
{
public:
    void Start() { ProgressTracking::AddQuery(*this); }
    void OnDestroy() { ProgressTracking::RemoveQuery(*this); }
    void SetupNewQueries(int count)
    {
        Start();
        m_total += count;
    }
    void StartQuery(int count = 1) { m_started += count; }
    void FinishQuery(int count = 1)
    {
        // Without a batch a late finish is dropped, so it can't count towards the next one.
        if (m_total <= 0)
            return;
        m_finished += count;
        if (m_finished >= m_total)
            FinishAllQuery();
    }
    void FinishAllQuery() { m_total = m_started = m_finished = 0; }

    // Of 4 queries, 2 started and 1 finished give 3 * 0.5 / 4 = 0.375.
    float Progress() const override { return m_total ? static_cast<float>(m_finished + m_started) * 0.5f / static_cast<float>(m_total) : 0; }
    bool Active() const override { return m_total > 0; }
    std::string CurrentJob() const override { return m_job; }
    void SetCurrentJob(std::string job) { m_job = std::move(job); }

private:
    int m_total = 0;
    int m_started = 0;
    int m_finished = 0;
    std::string m_job;
};
