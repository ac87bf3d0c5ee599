#pragma once
#include <string>

// One row of a leaderboard as the game shows it.
struct LeaderboardEntry
{
    int rank = 0;
    std::string player = "null"; // the name
    std::string uuid;
    int daysSurvived = 0;
    bool loading = false; // what the player shows to others is still on its way
    int position = -1;
};
