#pragma once

// Shown while a village is being paused.
class PausingMenu
{
public:
    static void DoShow() {}
    static void DoHide() {}
};
