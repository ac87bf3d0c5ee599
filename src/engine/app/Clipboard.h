#pragma once
#include <string>

// Text that the player carries to and from other programs. Without a window it stays in this one.
class Clipboard
{
public:
    static std::string Text();
    static void SetText(const std::string& text);

private:
    static inline std::string s_own;
};
