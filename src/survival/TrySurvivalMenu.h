#pragma once

// Tells that survival villages can be founded from now on, and unlocks them. While there is no such menu, they stay locked.
class TrySurvivalMenu
{
public:
    static void SurvivalUnlocked() {}
};
