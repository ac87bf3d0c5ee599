#pragma once
#include "screen/MenuBase.h"

class SummaryStatMenu : public MenuBase
{
public:
    static void RequestStats() {}
    // While it lets the days of the time away pass by: the time of the day that it shows.
    static bool DayTimeAnimating() { return false; }
    static double DayTimeAnimation() { return 0; }
};
