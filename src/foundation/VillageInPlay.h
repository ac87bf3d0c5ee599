#pragma once
#include "foundation/GameState.h"

#include <map>
#include <string>

// Which village is open and how it stands, as the whole game asks it. The village's screen
// (screen/GameController.h) keeps it; without one there is the neutral state of Reset.
struct VillageInPlay
{
    // Of its saved keys. The main village has the empty one; a survival village's is the name of its save slot.
    static inline std::string prefix;
    static bool IsSurvival() { return !prefix.empty(); }
    static inline bool loaded = false; // its records are there
    static inline bool ready = false;  // people can be seen and sent to work
    static inline bool closing = false;

    // ---- What stands in the way of playing
    static inline GameState state = GameState::Invalid;
    static bool HasState(GameState flags) { return HasAny(state, flags); }

    // ---- Time that passes in steps of a simulation: the time away, or a slice of the time in play
    static inline bool simulating = false;
    static inline bool simulatingInPlay = false;
    // What a simulation counts: "food", "dead", "deadold" …
    static inline std::map<std::string, int> counts;
    static void Count(const std::string& id, int amount) { counts[id] += amount; }
    static int Counted(const std::string& id)
    {
        const auto found = counts.find(id);
        return found == counts.end() ? 0 : found->second;
    }

    // Counted. While held, a resume starts the game anew only after a long absence: the player was sent
    // away by the game itself.
    static inline int restartLocks = 0;
    static void LockRestart() { ++restartLocks; }
    static void UnlockRestart() { restartLocks = restartLocks > 0 ? restartLocks - 1 : 0; }

    static void Reset()
    {
        prefix.clear();
        counts.clear();
        loaded = ready = closing = simulating = simulatingInPlay = false;
        state = GameState::Invalid;
        restartLocks = 0;
    }
};
