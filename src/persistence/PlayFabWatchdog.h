#pragma once
#include "persistence/RequestKind.h"

#include <string>
#include <vector>

// Times the requests to the backend. One that nobody answers ends the play, since what happens from
// then on might never be saved: saving stops, and the player can start anew or quit. Once a run.
class PlayFabWatchdog
{
public:
    // Answers the request's index among those of its kind.
    int StartTimer(RequestKind kind, double extraSeconds = 0);
    void StopTimer(RequestKind kind, int index);
    void Watch();
    // Nobody hears an answer while the whole game rests: that makes no request older.
    void SetPaused(bool paused);
    // `reason` is the error's name, when there is one: some have a text of their own.
    void TriggerTimeout(RequestKind kind, int index, const std::string& reason = "");
    void SetTimeout(double seconds) { m_timeout = seconds; }

private:
    struct Timer
    {
        RequestKind kind;
        int index;
        double startedAt;
    };
    static void HandleAlertPop(const std::string& id, int button);

    std::vector<Timer> m_timers;
    double m_timeout = 300;
    double m_pausedAt = 0;
    bool m_failed = false;
};
