#pragma once
#include <string>

// Which village is open, as the whole game asks it. The main village has the empty prefix; a
// survival village's is the name of its save slot.
struct VillageInPlay
{
    static inline std::string prefix;
    static inline bool simulating = false;
    static inline bool closing = false;

    // Counted. While held, a resume starts the game anew only after a long absence: the player was sent
    // away by the game itself.
    static inline int restartLocks = 0;
    static void LockRestart() { ++restartLocks; }
    static void UnlockRestart() { restartLocks = restartLocks > 0 ? restartLocks - 1 : 0; }

    static void Reset()
    {
        prefix.clear();
        simulating = closing = false;
        restartLocks = 0;
    }
};
