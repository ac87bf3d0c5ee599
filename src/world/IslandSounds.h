#pragma once
#include "engine/core/Ref.h"

#include <array>
#include <random>

class SoundSource;

// What the island itself sounds like where the player looks: waves and gulls by the shore, birds by day, crickets at
// night, wind, rain, and thunder in a storm.
class IslandSounds
{
public:
    void Update(); // once a frame
    void Stop();

private:
    enum Kind
    {
        Waves,
        Gulls,
        Birds,
        Crickets,
        Wind,
        Rain,
        kinds
    };
    struct Loop
    {
        Ref<SoundSource> voice;
        float volume = 0;
        float wanted = 0;
    };

    void Listen();
    void Thunder();
    float Chance(float low, float high);

    std::array<Loop, kinds> m_loops;
    float m_untilNext = 0; // seconds until it listens again
    float m_untilThunder = 8; // never behind the loading screen
    std::minstd_rand m_chance{2}; // what is only heard takes no draws from the game
};
