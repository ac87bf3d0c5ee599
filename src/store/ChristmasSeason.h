#pragma once
#include "engine/time/DateTime.h"

// The days in winter on which the tree of lights stands on the island, by the server's clock.
struct ChristmasSeason
{
    DateTime start, end;

    // Of the winter that runs or comes next. A date is told as "2026-12-20"; one that is none counts as the usual one.
    static ChristmasSeason Of(DateTime now, const std::string& start, const std::string& end);

    static bool IsTimeKnown(); // else there is no season, and no time to or of it
    static bool GetChristmasEventActive();
    static TimeSpan GetTimeToStart();
    static TimeSpan GetTimeLeft();
};
