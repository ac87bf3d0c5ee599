#pragma once
#include <string>

// Tells what was achieved. While there is none, nothing shows.
class PuzzleCompletedMenu
{
public:
    static void ShowPuzzleComplete(const std::string& /*puzzle*/) {}
};
