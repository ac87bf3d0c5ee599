#pragma once
#include "engine/core/Component.h"

#include <string>
#include <vector>

// Reports how far some long work has come. Its owner keeps it; a destroyed one leaves the list.
class BaseProgressTracker : public Living
{
public:
    virtual float Progress() const = 0;
    virtual bool Active() const = 0;
    virtual std::string CurrentJob() const = 0; // a text or its key
};

// The one place that sums up all trackers, for loading screens and indicators.
class ProgressTracking : public Component
{
public:
    void Awake() override;

    static bool Exists() { return static_cast<bool>(s_instance); }
    static void AddQuery(BaseProgressTracker& tracker);
    static void RemoveQuery(BaseProgressTracker& tracker);
    static std::vector<BaseProgressTracker*> GetQuerries();
    // The mean over the active trackers; without any, 1 or 0 as asked.
    static float GetProgress(bool defaultCompleted);
    static bool IsActive();
    // The jobs of the active trackers, a line each.
    static std::string GetCurrentJob();

private:
    static inline Ref<ProgressTracking> s_instance;
    std::vector<Ref<BaseProgressTracker>> m_trackers;
};
