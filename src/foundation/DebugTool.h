#pragma once
#include "engine/core/Log.h"

// The developers' log. It is off in play: a call then costs one test, and its text is never built.
class DebugTool
{
public:
    static inline bool disabled = true;

    template <class... Args>
    static void Log(fmt::format_string<Args...> format, Args&&... args)
    {
        Write(::Log::Level::Info, format, std::forward<Args>(args)...);
    }
    template <class... Args>
    static void LogWarning(fmt::format_string<Args...> format, Args&&... args)
    {
        Write(::Log::Level::Warning, format, std::forward<Args>(args)...);
    }
    template <class... Args>
    static void LogError(fmt::format_string<Args...> format, Args&&... args)
    {
        Write(::Log::Level::Error, format, std::forward<Args>(args)...);
    }

    // Without colour mark-up: each "<" up to the next ">" goes, also one that nothing closes.
    static std::string RemoveTags(std::string_view text);

private:
    template <class... Args>
    static void Write(::Log::Level level, fmt::format_string<Args...> format, Args&&... args)
    {
        if (disabled)
            return;
        ::Log::Write(level, RemoveTags(fmt::format(format, std::forward<Args>(args)...)));
    }
};
