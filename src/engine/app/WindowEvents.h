#pragma once

// Brings what the window tells to where it belongs: fingers, wheel and keys to Input, size to Graphics.
class WindowEvents
{
public:
    // Takes everything that has arrived.
    static void Take();
    // Sleeps until something arrives or the time has passed.
    static void WaitFor(double seconds);

    // Minimised or hidden. A window without the focus is still looked at.
    static bool IsHidden() { return s_hidden; }
    // The window's button was pressed, or the system asks the program to end.
    static bool WantsToClose() { return s_wantsToClose; }

private:
    static void TakeQueued();
    static inline bool s_hidden = false;
    static inline bool s_wantsToClose = false;
};
