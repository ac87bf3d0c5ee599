#include "engine/app/App.h"

#include "engine/app/AppOptions.h"
#include "engine/app/ContentCheck.h"
#include "engine/app/DataFolder.h"
#include "engine/app/FramePace.h"
#include "engine/app/WindowEvents.h"
#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Graphics.h"
#include "engine/driver/DriverScript.h"
#include "engine/sound/AudioOutput.h"
#include "engine/text/Localisation.h"
#include "engine/time/Time.h"

#include <SDL.h>

#include <csignal>
#include <filesystem>
#include <malloc.h>
#include <pthread.h>
#include <sys/prctl.h>

namespace
{
constexpr Vector2 windowSize{1280, 720};

// Beside the program, or in a folder above it: both an installed game and a build find it.
std::string FindContent()
{
    std::error_code error;
    std::filesystem::path folder = std::filesystem::read_symlink("/proc/self/exe", error).parent_path();
    for (; folder.has_relative_path(); folder = folder.parent_path())
        if (std::filesystem::exists(folder / "content" / "scenes", error))
            break;
    return (folder / "content").string();
}

// Pictures are read by several threads, each with memory of its own. By default the limits follow the largest
// block that was ever freed, and what a picture has needed once is never given back.
void GiveBackFreedMemory()
{
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    mallopt(M_TRIM_THRESHOLD, 16 << 20);
}

void ShowIcon()
{
    constexpr int size = 64;
    const std::optional<std::string> path = Assets::FindByName("art", "icon");
    Picture icon = path ? Picture::Decode(Assets::Read(*path).value_or(""), size, size) : Picture();
    if (icon.IsEmpty())
        return;
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.rgba.data(), size, size, 32, size * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(Graphics::Window(), surface);
    SDL_FreeSurface(surface);
}

void TakeSignals()
{
    // SDL turns an end asked for by the system into an event; a closed terminal asks the same way.
    std::signal(SIGHUP, [](int) { GameRun::Quit(); });
    // Whoever read the log may be gone first.
    std::signal(SIGPIPE, SIG_IGN);
}

// Who started the game from a menu reads no log.
void ShowTrouble(const char* title)
{
    // The box takes no events, so signals end it again.
    for (const int signal : {SIGHUP, SIGINT, SIGTERM})
        std::signal(signal, SIG_DFL);
    // It is shown by a process of its own, which would stay when this one has ended.
    pthread_atfork(nullptr, nullptr, [] { prctl(PR_SET_PDEATHSIG, SIGKILL); });
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, title, DataFolder::Trouble().c_str(), Graphics::Window());
}
}

bool App::OpenContent(const std::string& folder)
{
    Scenes::source = [](std::string_view kind, std::string_view name) -> std::optional<std::string> {
        const std::optional<std::string> path = Assets::FindByName(kind, std::string(name) + ".json");
        return path ? Assets::Read(*path) : std::nullopt;
    };
    if (!Assets::Mount(folder))
        return false;
    for (const std::string& table : Assets::List("texts"))
        Localisation::Import(Assets::Read(table).value_or(""));
    return true;
}

int App::Run(int argc, char** argv, const GameProgram& game)
{
    GiveBackFreedMemory();
    AppOptions options;
    int exitCode = 0;
    if (!options.Read(argc, argv, exitCode))
        return exitCode;
    if (!options.checkContent && options.script.empty())
        TakeSignals();
    GameRun::hasTools = options.tools;
    GameRun::followed = options.notification;
    if (!OpenContent(FindContent()))
        return 1;
    if (options.checkContent)
        return ContentCheck::Run();
    if (!options.script.empty())
        return DriverScript(game, options).Run();
    return Play(game, options);
}

int App::Play(const GameProgram& game, const AppOptions& options)
{
    if (!Graphics::Open(Graphics::Mode::Window, windowSize, game.title))
        return 1;
    ShowIcon();
    AudioOutput::Open();

    FramePace pace;
    const auto frame = [&pace] {
        Loop::Frame(pace.Next());
        Graphics::Present();
    };
    const bool started = GameRun::Start(game, options.dataFolder.empty() ? DataFolder::Usual() : options.dataFolder, options.scene);
    if (!started && !DataFolder::Trouble().empty() && !GameRun::WantsToQuit())
        ShowTrouble(game.title);
    double lastTurn = Time::SinceStartup();
    while (started && !GameRun::WantsToQuit())
    {
        // No event tells that the machine slept with the window open.
        const double now = Time::SinceStartup();
        const bool hasSlept = now - std::exchange(lastTurn, now) >= GameRun::longestStall;
        WindowEvents::Take();
        if (WindowEvents::WantsToClose())
            break;
        if (WindowEvents::IsHidden())
        {
            GameRun::SetPaused(true, frame);
            AudioOutput::SetPaused(true);
            // Nobody looks: the game costs next to nothing until the window comes back.
            GameRun::OutOfSight.Raise();
            WindowEvents::WaitFor(0.5);
            continue;
        }
        if (hasSlept)
            GameRun::SetPaused(true, frame);
        GameRun::SetPaused(false, frame);
        AudioOutput::SetPaused(false);
        frame();
    }
    if (started)
    {
        // The window goes at once; the last answers may take a moment.
        SDL_HideWindow(Graphics::Window());
        GameRun::End(frame);
    }
    AudioOutput::Close();
    Graphics::Close();
    SDL_Quit();
    return started ? 0 : 1;
}
