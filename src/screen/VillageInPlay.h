#pragma once
#include <string>

// Which village is open, as the whole game asks it. The main village has the empty prefix; a
// survival village's is the name of its save slot.
struct VillageInPlay
{
    static inline std::string prefix;
    static inline bool simulating = false;
    static inline bool closing = false;
};
