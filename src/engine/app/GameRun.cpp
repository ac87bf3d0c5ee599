#include "engine/app/GameRun.h"

#include "engine/app/DataFolder.h"
#include "engine/app/Preferences.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/time/Time.h"

#include <algorithm>

namespace
{
// Answers of services come on later frames; a few always pass, even when no room says it is busy.
constexpr int framesToSettle = 3;
constexpr double longestWait = 5;

std::vector<std::function<bool()>>& Holds()
{
    // Rooms may register while the program's static objects are made.
    static std::vector<std::function<bool()>> holds;
    return holds;
}
}

bool GameRun::Start(const GameProgram& game, const std::string& dataFolder, const std::string& scene)
{
    if (!DataFolder::Open(dataFolder))
        return false;
    s_game = &game;
    s_paused = false;
    game.open();
    return Scenes::Load(scene.empty() ? game.firstScene : scene, Scenes::Mode::Single) != nullptr;
}

void GameRun::SetPaused(bool paused, const std::function<void()>& frame)
{
    if (std::exchange(s_paused, paused) == paused)
        return;
    Loop::ApplicationPause(paused);
    if (!paused)
        return;
    Settle(frame);
    Preferences::Write();
}

void GameRun::Settle(const std::function<void()>& frame)
{
    const double end = Time::SinceStartup() + longestWait;
    const auto isBusy = [] { return std::any_of(Holds().begin(), Holds().end(), [](const auto& busy) { return busy(); }); };
    for (int frames = 0; frames < framesToSettle || isBusy(); ++frames)
    {
        if (Time::SinceStartup() > end)
        {
            Log::Warning("The last answers did not come in time.");
            return;
        }
        frame();
    }
}

void GameRun::End(const std::function<void()>& frame)
{
    SetPaused(true, frame);
    Loop::ApplicationQuit();
    Loop::Clear();
    Preferences::Write();
    s_game->close();
    DataFolder::Close();
    // Not at the start: who closes the terminal may be faster than that.
    s_wantsToQuit = false;
}

void GameRun::HoldWhile(std::function<bool()> isBusy)
{
    Holds().push_back(std::move(isBusy));
}
