#include "foundation/LoadingText.h"

#include <cmath>

std::string LoadingText::WithDots(const std::string& text, float seconds)
{
    m_phase = std::fmod(m_phase + 3 * seconds, 3.0f);
    const auto dots = static_cast<size_t>(std::ceil(m_phase));
    // The others take their room unseen, or a centred line would tremble.
    return text + std::string(dots, '.') + "<color=#00000000>" + std::string(3 - dots, '.') + "</color>";
}
