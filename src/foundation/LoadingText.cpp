#include "foundation/LoadingText.h"

#include <cmath>

std::string LoadingText::WithDots(const std::string& text, float seconds)
{
    m_phase = std::fmod(m_phase + 3 * seconds, 3.0f);
    return text + " " + std::string(static_cast<size_t>(std::ceil(m_phase)), '.');
}
