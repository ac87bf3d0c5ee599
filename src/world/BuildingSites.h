#pragma once
#include <algorithm>
#include <string_view>

// What builders work at, whether they are sent, choose it themselves or go on while the player is away. A new
// building is a row here; what it looks like is one in buildings/RepairRules.cpp.
struct BuildingSite
{
    std::string_view id;
    // For those who choose it themselves, once the player has begun it
    bool needsRequirement = true;
    bool onlyUnfinished = false;
};

inline constexpr BuildingSite buildingSites[] = {
    {.id = "breedinghut", .needsRequirement = false},
    {"huta"},
    {"ministatue"},
    {"residencehut"},
    {.id = "healinghut", .onlyUnfinished = true},
    {.id = "school", .onlyUnfinished = true},
    {"hutb"},
    {"hutc"},
    {"clothinghut"},
    {"crafthut"},
};

inline bool IsBuildingSite(std::string_view id) { return std::ranges::find(buildingSites, id, &BuildingSite::id) != std::end(buildingSites); }
