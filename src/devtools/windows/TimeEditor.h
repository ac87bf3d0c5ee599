#pragma once
#include "devtools/toolkit/FloatingWindow.h"
#include "engine/time/DateTime.h"
#include "foundation/MultiProgressTracker.h"

// Moves the open village through time, as if the player had been away.
class TimeEditor final : public Scopix::FloatingWindow
{
public:
    void OnDestroy() override { progressTracker.OnDestroy(); }
    // What was typed, cut to whole units; a game year is a number of seconds.
    static TimeSpan SpanOf(const std::string& text, double secondsPerUnit);
    void CheckTimeSpan(TimeSpan span);

protected:
    void OnAwake() override { progressTracker.Start(); }
    bool HandleClose() override { return !simulation.IsRunning(); }
    void DrawContent() override;

private:
    Routine ProcessAge(TimeSpan span);
    void AddServerTimeOffset();

    std::string m_fields[5];
    MultiProgressTracker progressTracker;
    RoutineHandle simulation;
};
