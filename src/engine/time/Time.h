#pragma once
#include "engine/time/DateTime.h"

// The one source of every clock. A test or the driver switches to the manual clock and moves it.
class Time
{
public:
    // Frame clocks, in seconds. Scaled time follows `scale` and stops at 0.
    static float DeltaTime() { return s_delta; }
    static float UnscaledDeltaTime() { return s_unscaledDelta; }
    static double Running() { return s_running; }
    static double UnscaledRunning() { return s_unscaledRunning; }
    static int FrameCount() { return s_frameCount; }
    static float Scale() { return s_scale; }
    static void SetScale(float scale) { s_scale = scale < 0 ? 0 : scale; }
    static int TargetFrameRate() { return s_targetFrameRate; }
    static void SetTargetFrameRate(int rate) { s_targetFrameRate = rate; }

    // Device clocks: monotonic seconds since the program started, and the date.
    static double SinceStartup();
    static DateTime UniversalNow();
    static DateTime LocalNow();

    // On the manual clock time stands still except for BeginFrame and the two operations below.
    static void UseManualClock(DateTime universalNow);
    static bool IsManual() { return s_manual; }
    // Moves all device clocks, as time does while the program runs or the machine sleeps.
    static void AdvanceManually(double seconds);
    // Moves only the date, as a person does who sets the clock of the device.
    static void SetDeviceDate(DateTime universalNow);

    // Called by the frame loop with the measured length of the frame.
    static void BeginFrame(double seconds);
    static void Reset();

private:
    static inline float s_delta = 0;
    static inline float s_unscaledDelta = 0;
    static inline double s_running = 0;
    static inline double s_unscaledRunning = 0;
    static inline int s_frameCount = 0;
    static inline float s_scale = 1;
    static inline int s_targetFrameRate = 60;
    static inline bool s_manual = false;
    static inline double s_manualSinceStartup = 0;
    static inline DateTime s_manualNow;
};
