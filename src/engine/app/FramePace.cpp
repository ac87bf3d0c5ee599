#include "engine/app/FramePace.h"

#include "engine/time/Time.h"

#include <algorithm>
#include <chrono>
#include <thread>

double FramePace::Next()
{
    const double length = 1.0 / std::max(Time::TargetFrameRate(), 1);
    const double now = Time::SinceStartup();
    // A little early, so that a display of the same rate sets the beat when it makes us wait.
    constexpr double early = 0.001;
    if (s_hurries > 0)
        m_due = std::min(m_due, now);
    if (m_due - now > early)
        std::this_thread::sleep_for(std::chrono::duration<double>(m_due - now - early));
    const double start = Time::SinceStartup();
    // After a long frame the next ones are not hurried.
    m_due = std::max(m_due, start - length) + length;
    const double passed = m_last < 0 ? length : start - m_last;
    m_last = start;
    return passed;
}
