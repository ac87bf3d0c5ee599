#pragma once
#include "engine/core/Event.h"

#include <atomic>
#include <functional>
#include <string>

// What the engine needs to know of the game that it runs.
struct GameProgram
{
    const char* title;
    const char* firstScene;
    void (*open)(); // services and data, before the first scene
    void (*close)();
};

// One run of the game, from the first scene to the last answer of its services. The window and the
// driver both play through it.
class GameRun
{
public:
    // False, with one sentence in the log, when the data folder can't be taken. Without a scene's
    // name the game begins with its first one.
    static bool Start(const GameProgram& game, const std::string& dataFolder, const std::string& scene = "");
    // Tells the game that nobody looks any more, or again, and lets it finish what it then does;
    // `frame` runs one frame.
    static void SetPaused(bool paused, const std::function<void()>& frame);
    // Seconds without a frame after which nobody can have been looking: the machine slept.
    static constexpr double longestStall = 60;
    // Pauses, says farewell and closes all.
    static void End(const std::function<void()>& frame);

    // For the game: leaves as the window's button does.
    static void Quit() { s_wantsToQuit = true; }
    static bool WantsToQuit() { return s_wantsToQuit; }
    // Developers may look behind the game: decided by the start.
    static inline bool hasTools = false;
    // Raised now and then while the window is out of sight: no frame runs then.
    static inline Event<> OutOfSight;
    // What the message said of itself that the player has followed here; empty for most starts.
    static inline std::string followed;
    // A room that waits for an answer (a save on its way) holds the end back, for a few seconds at most.
    static void HoldWhile(std::function<bool()> isBusy);

private:
    static void Settle(const std::function<void()>& frame);
    static inline const GameProgram* s_game = nullptr;
    static inline bool s_paused = false;
    static inline std::atomic<bool> s_wantsToQuit = false; // a signal may say so
};
