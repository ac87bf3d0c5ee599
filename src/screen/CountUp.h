#pragma once
#include <algorithm>
#include <cmath>
#include <numbers>

// A number that counts up, after a while, and swells once a second meanwhile.
class CountUp
{
public:
    void Begin(float delay, float duration)
    {
        m_delay = delay;
        m_duration = duration;
        m_time = m_phase = 0;
    }
    // False while there is nothing new to show.
    bool Step(float seconds)
    {
        if (m_duration <= 0)
            return false;
        if (m_delay > 0)
        {
            m_delay = std::max(m_delay - seconds, 0.0f);
            return false;
        }
        if (m_time < m_duration)
        {
            m_time = std::min(m_time + seconds, m_duration);
            m_phase = std::fmod(m_phase + seconds, 1.0f);
        }
        else if (m_phase > 0)
            // The last swelling ends whole.
            m_phase = m_phase + seconds >= 1 ? 0 : m_phase + seconds;
        else
            m_duration = 0;
        return true;
    }
    float Part() const { return m_duration > 0 ? m_time / m_duration : 1; }
    float Scale() const { return 1 + 0.125f * std::sin(2 * std::numbers::pi_v<float> * m_phase); }

private:
    float m_delay = 0;
    float m_duration = 0; // 0: at rest
    float m_time = 0;
    float m_phase = 0; // of the swelling, 0 to 1
};
