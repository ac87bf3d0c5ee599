#pragma once
#include <string>

// The status line of the loading screens: the text with one to three dots that run once a second.
class LoadingText
{
public:
    std::string WithDots(const std::string& text, float seconds);

private:
    float m_phase = 0;
};
