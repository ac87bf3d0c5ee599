#pragma once
#include <string>

// What a village was promised and has not been told yet: a story, a feast, a sight on the island, somebody's death. It is saved with the village's
// flags and struck off when it was told to its end, so it comes at the next visit when the game is closed or killed
// meanwhile, or the player leaves for the menu.
class Owed
{
public:
    // Writes it down and tells it as soon as the stage is free. The kind is a row of the table in Owed.cpp.
    static void Promise(const std::string& kind, const std::string& what);
    static void TellAll(); // to who has come back

    // For who tells it without delay.
    static void WriteDown(const std::string& kind, const std::string& what = "");
    static void StrikeOff(const std::string& kind, const std::string& what = "");
    static void StrikeOffAll(const std::string& kind);
    static bool IsOwed(const std::string& kind, const std::string& what);
    static bool IsAnyOwed(const std::string& kind);

    // The second chapter has begun, but nobody has seen to the end how: the village loads with the island of the first.
    static constexpr const char* eruption = "eruption";
    static std::string FlagOf(const std::string& kind, const std::string& what = "");
};
