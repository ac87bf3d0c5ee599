#pragma once
#include "engine/core/Event.h"

#include <fmt/format.h>
#include <string>

// The device log: one line a message on standard error, and to whoever listens.
class Log
{
public:
    enum class Level
    {
        Info,
        Warning,
        Error
    };

    static void Write(Level level, const std::string& text);

    template <class... Args>
    static void Info(fmt::format_string<Args...> format, Args&&... args)
    {
        Write(Level::Info, fmt::format(format, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Warning(fmt::format_string<Args...> format, Args&&... args)
    {
        Write(Level::Warning, fmt::format(format, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Error(fmt::format_string<Args...> format, Args&&... args)
    {
        Write(Level::Error, fmt::format(format, std::forward<Args>(args)...));
    }

    // Faults that would repeat every frame (a missing picture, say) are told once a run.
    static void WarningOnce(const std::string& text);

    static inline Event<Level, const std::string&> Written;
    // Below this level nothing reaches standard error.
    static inline Level quietBelow = Level::Info;
};
