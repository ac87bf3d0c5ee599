#pragma once

// Holds the main loop to the game's frame rate and measures the frames.
class FramePace
{
public:
    // Sleeps until the next frame is due; answers the seconds since the last one.
    double Next();

private:
    double m_last = -1;
    double m_due = 0;
};
