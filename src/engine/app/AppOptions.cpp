/*
 * Reads the command line into `AppOptions` by means of one table, which serves both parsing and
 * the help text. `Read` looks up each word and calls its row's function, with the following
 * argument if the row names a value. When it answers false the program should end with `exitCode`:
 * 0 after the help, 2 after a mistake.
 */
#include "engine/app/AppOptions.h"

#include <fmt/format.h>

#include <cstdio>
#include <cstdlib>
#include <cstring>

namespace
{
struct Option
{
    const char* word;
    const char* value; // none: a switch
    const char* help;  // none: for the program's own use
    void (*set)(AppOptions& options, const char* value);
};

// A new option needs only a row here. Numbers go through `atoi` or `atoll`, so text that is no
// number counts as 0. "--round 3:12" sets `rounds[3]` to 12, as `atoi` stops at the colon; without
// a colon the round is 0.
constexpr Option table[] = {
    {"--data", "FOLDER", "keep the village in this folder", [](AppOptions& o, const char* v) { o.dataFolder = v; }},
    {"--scene", "NAME", "begin with this scene", [](AppOptions& o, const char* v) { o.scene = v; }},
    {"--drive", "SCRIPT", "play a script without a display (docs/driver.md)", [](AppOptions& o, const char* v) { o.script = v; }},
    {"--window", nullptr, "with --drive: play in a window, in real time", [](AppOptions& o, const char*) { o.inWindow = true; }},
    {"-v", nullptr, "with --drive: print every line and event", [](AppOptions& o, const char*) { o.verbose = true; }},
    {"--luck", "N", "with --drive: chance falls another way", [](AppOptions& o, const char* v) { o.luck = std::atoi(v); }},
    {"--tools", nullptr, "Q, P and Z together open the windows for developers", [](AppOptions& o, const char*) { o.tools = true; }},
    {"--check-content", nullptr, "list everything in the content that names nothing", [](AppOptions& o, const char*) { o.checkContent = true; }},
    {"--notification", "TEXT", nullptr, [](AppOptions& o, const char* v) { o.notification = v; }},
    {"--line", "N", nullptr, [](AppOptions& o, const char* v) { o.line = std::atoi(v); }},
    {"--starts", "N", nullptr, [](AppOptions& o, const char* v) { o.starts = std::atoi(v); }},
    {"--round", "LINE:N", nullptr, [](AppOptions& o, const char* v) { o.rounds[std::atoi(v)] = std::atoi(std::strchr(v, ':') ? std::strchr(v, ':') + 1 : ""); }},
    {"--clock", "TICKS", nullptr, [](AppOptions& o, const char* v) { o.clock = std::atoll(v); }},
    {"--running", nullptr, nullptr, [](AppOptions& o, const char*) { o.running = true; }},
    {"--own-folder", nullptr, nullptr, [](AppOptions& o, const char*) { o.ownsDataFolder = true; }},
};

void PrintHelp()
{
    std::string help = "Hearthfolk, a village on an island.\n\n";
    // Word and value share a column of 18 characters: "--data FOLDER" has 13 and gets five spaces
    // more. Rows without help are left out.
    for (const Option& option : table)
        if (option.help)
            help += fmt::format("  {:<18} {}\n", option.value ? fmt::format("{} {}", option.word, option.value) : option.word, option.help);
    std::fputs(help.c_str(), stdout);
}
}

bool AppOptions::Read(int argc, char** argv, int& exitCode)
{
    exitCode = 0;
    // Begins at 1, after the program's own name. Options take effect one by one, so those before a
    // mistake are already set, and a repeated one replaces its earlier value.
    for (int i = 1; i < argc; ++i)
    {
        const std::string_view word = argv[i];
        if (word == "--help" || word == "-h")
            return PrintHelp(), false;
        const Option* found = nullptr;
        for (const Option& option : table)
            if (option.word == word)
                found = &option;
        // An option that needs a value can't be the last word.
        if (!found || (found->value && i + 1 == argc))
        {
            fmt::print(stderr, "{} {}; see --help\n", word, found ? "needs a value" : "is no option");
            exitCode = 2;
            return false;
        }
        // Steps over the value, so it isn't read as an option. It is taken as it stands: "--data
        // --tools" names a folder "--tools".
        found->set(*this, found->value ? argv[++i] : nullptr);
    }
    return true;
}
