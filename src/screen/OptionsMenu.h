#pragma once

// The player's settings, and the way to the support.
class OptionsMenu
{
public:
    static void DoSupport() {}
};
