#pragma once
#include "engine/app/GameRun.h"

struct AppOptions;

// The program around the game: command line, content, window and main loop.
class App
{
public:
    // What `main` is made of; answers the exit code.
    static int Run(int argc, char** argv, const GameProgram& game);

    // Makes the folder "content" known to assets, scenes and templates. False, with one sentence in
    // the log, when it can't be read.
    static bool OpenContent(const std::string& folder);

private:
    static int Play(const GameProgram& game, const AppOptions& options);
};
