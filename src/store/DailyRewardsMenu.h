#pragma once

// The calendar of daily rewards. While there is none, none is due.
class DailyRewardsMenu
{
public:
    static bool HasTimeElapsed() { return false; }
    static void Display() {}
    static void DisplayIfTimeElapsed() {}
};
