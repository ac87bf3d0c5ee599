#pragma once
#include "engine/time/DateTime.h"

// The seasonal event of the coloured lights. It has no date as long as nobody runs it.
class ChristmasLightbulbs
{
public:
    static TimeSpan GetTimeToStart() { return {}; }
    static bool GetChristmasEventActive() { return false; }
};
