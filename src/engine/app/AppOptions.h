#pragma once
#include <cstdint>
#include <map>
#include <string>

// What the command line asks for.
struct AppOptions
{
    std::string dataFolder; // empty: the usual one
    std::string scene;      // empty: the game's first
    std::string script;     // for the driver
    bool checkContent = false;
    bool inWindow = false; // the driver plays visibly, in real time
    bool verbose = false;
    bool tools = false;       // developers may open their windows
    std::string notification; // which one the player has followed here
    int luck = 0;             // another one lets chance fall otherwise for the driver
    // Where the driver goes on after it has started the program anew.
    int line = 0;
    int starts = 0;            // of the program, before this one
    std::map<int, int> rounds; // that were played, by the line that ends them
    int64_t clock = 0;
    bool running = false;
    bool ownsDataFolder = false;

    // False when the program shall end with the exit code: help was asked for, or a word is unknown.
    bool Read(int argc, char** argv, int& exitCode);
};
