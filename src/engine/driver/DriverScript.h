#pragma once
#include "engine/app/AppOptions.h"
#include "engine/app/GameRun.h"

#include "engine/math/Vector.h"

#include <optional>
#include <span>
#include <vector>

struct ScriptLine;

// Plays a script, one command a line. Time moves only with its frames, and chance begins the same
// way each time, so a script gives the same result on every run.
//
// After `close`, `kill` and `away` the program starts itself anew and goes on with the next line:
// nothing but the data folder lives on, as for a player.
class DriverScript
{
public:
    DriverScript(const GameProgram& game, const AppOptions& options) : m_game(game), m_options(options) {}
    // Answers the exit code; the line that failed is told on standard error.
    int Run();

private:
    using Words = std::vector<std::string>;
    struct Command
    {
        std::string_view word;
        size_t fewest, most; // words that follow
        void (DriverScript::*run)(const Words& words);
        bool needsGame = true;
    };
    static std::span<const Command> Commands();

    void RunLine(const ScriptLine& line);
    static bool Holds(const Words& condition);
    void RunCommand(Words words);
    void Frame();
    void Frames(int count);
    void WaitSeconds(double seconds);
    void StartAnew(bool running, double secondsLater = 0);
    void StartGame();
    void EndGame();
    void EmptyDataFolder() const;

    void Start(const Words& words);
    void Saved(const Words& words);
    void Tools(const Words& words);
    void Close(const Words& words);
    void Kill(const Words& words);
    void Away(const Words& words);
    void Minimise(const Words& words);
    void Sleep(const Words& words);
    void Wait(const Words& words);
    void Pace(const Words& words);
    void Until(const Words& words);
    void Tap(const Words& words);
    void Drag(const Words& words);
    void Look(const Words& words);
    void Bring(const Words& words);
    void AwaitView(const std::string& target);
    bool Lift(const std::string& target);
    Vector2 Reach(const std::string& target);
    void Grasp(const std::string& target);
    void CarryTo(const Words& words);
    void AvoidPassersBy(const Words& words);
    void Hold(const Words& words);
    void Release(const Words& words);
    void Press(const Words& words);
    void Wheel(const Words& words);
    void Back(const Words& words);
    void Keys(const Words& words);
    void Type(const Words& words);
    void Draws(const Words& words);
    void Given(const Words& words);
    void Size(const Words& words);
    void Picture(const Words& words);
    void Print(const Words& words);
    void Expect(const Words& words);

    const GameProgram& m_game;
    AppOptions m_options;
    bool m_running = false;
    std::optional<Vector2> m_grasped; // where on the screen it stood
    double m_secondsPerFrame = 0;     // none: as fast as a window draws
    std::vector<std::string> m_given; // for the next start
};
