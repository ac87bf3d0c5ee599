#pragma once
#include <string>

// The small message that asks the player to wait.
class AdPop
{
public:
    static void Show(const std::string& message); // a text or its key
    static void Hide();
};
