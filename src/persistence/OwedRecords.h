#pragma once
#include <string>
#include <vector>

// What a village was promised and has not been told yet: a story, a feast, a sight on the island, somebody's death. It is saved with the village's
// flags and struck off when it was told to its end.
class OwedRecords
{
public:
    static void WriteDown(const std::string& kind, const std::string& what = "");
    static void StrikeOff(const std::string& kind, const std::string& what = "");
    static void StrikeOffAll(const std::string& kind);
    static bool IsOwed(const std::string& kind, const std::string& what);
    static bool IsAnyOwed(const std::string& kind);
    static std::vector<std::string> All();                       // each with its kind before it
    static std::vector<std::string> AllOf(const std::string& kind);

    // The second chapter has begun, but nobody has seen to the end how: the village loads with the island of the first.
    static constexpr const char* eruption = "eruption";
    static std::string FlagOf(const std::string& kind, const std::string& what = "");
};
