#pragma once

// Holds the main loop to the game's frame rate and measures the frames.
class FramePace
{
public:
    // Sleeps until the next frame is due; answers the seconds since the last one.
    double Next();

    // While one lives, frames follow each other at once: for a screen that waits for work spread over frames.
    class Hurry
    {
    public:
        Hurry() { ++s_hurries; }
        ~Hurry() { --s_hurries; }
        Hurry(const Hurry&) = delete;
        Hurry& operator=(const Hurry&) = delete;
    };

private:
    static inline int s_hurries = 0;
    double m_last = -1;
    double m_due = 0;
};
