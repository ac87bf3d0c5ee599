/*
 * Sends each message to standard error, unless its level is below quietBelow, and raises Written
 * for it in either case.
 */
#include "engine/core/Log.h"

#include <cstdio>
#include <unordered_set>

void Log::Write(Level level, const std::string& text)
{
    static constexpr const char* names[] = {"", "warning: ", "error: "};
    if (level >= quietBelow)
        std::fprintf(stderr, "%s%s\n", names[static_cast<int>(level)], text.c_str());
    Written.Raise(level, text);
}

void Log::WarningOnce(const std::string& text)
{
    static std::unordered_set<std::string> told;
    // Texts are compared whole, so a warning that differs in one detail is told as a new one.
    if (told.insert(text).second)
        Write(Level::Warning, text);
}
