#pragma once

// The puzzle book. While there is none, nothing opens.
class PuzzleMenu
{
public:
    static constexpr bool Exists() { return false; }
    static void ShowPuzzles() {}
};
