#include "engine/time/Time.h"

#include <chrono>
#include <ctime>

double Time::SinceStartup()
{
    // Goes on while the machine sleeps, which the standard library's steady clock does not.
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_BOOTTIME, &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
    };
    static const double start = now();
    return s_manual ? s_manualSinceStartup : now() - start;
}

DateTime Time::UniversalNow()
{
    using namespace std::chrono;
    return s_manual ? s_manualNow : DateTime::FromUnixSeconds(duration<double>(system_clock::now().time_since_epoch()).count());
}

DateTime Time::LocalNow()
{
    const DateTime now = UniversalNow();
    // The manual clock knows no time zone, so that a run gives the same result everywhere.
    if (s_manual)
        return {now.ticks, DateTime::Kind::Local};
    const std::time_t moment = static_cast<std::time_t>(now.ToUnixSeconds());
    std::tm parts{};
    localtime_r(&moment, &parts);
    return {(now + TimeSpan::FromSeconds(static_cast<double>(parts.tm_gmtoff))).ticks, DateTime::Kind::Local};
}

void Time::UseManualClock(DateTime universalNow)
{
    s_manual = true;
    s_manualNow = {universalNow.ticks, DateTime::Kind::Universal};
}

void Time::AdvanceManually(double seconds)
{
    s_manualSinceStartup += seconds;
    s_manualNow += TimeSpan::FromSeconds(seconds);
}

void Time::SetDeviceDate(DateTime universalNow)
{
    s_manualNow = {universalNow.ticks, DateTime::Kind::Universal};
}

void Time::BeginFrame(double seconds)
{
    if (s_manual)
        AdvanceManually(seconds);
    // A frame after a long stall counts as a third of a second, so nothing jumps across the map.
    const double counted = seconds > 1.0 / 3 ? 1.0 / 3 : seconds;
    s_unscaledDelta = static_cast<float>(counted);
    s_delta = static_cast<float>(counted) * s_scale;
    s_unscaledRunning += counted;
    s_running += s_delta;
    ++s_frameCount;
}

void Time::Reset()
{
    s_delta = s_unscaledDelta = 0;
    s_running = s_unscaledRunning = 0;
    s_frameCount = 0;
    s_scale = 1;
    s_manual = false;
    s_manualSinceStartup = 0;
}
