#pragma once
#include <functional>
#include <string>
#include <string_view>

// Hands addresses to the program that the player uses for them.
class Links
{
public:
    // Web pages only (http and https); everything else is dropped with a line in the log.
    static bool Open(const std::string& address);
    // Begins a mail in the player's mail program.
    static bool WriteMail(std::string_view to, std::string_view subject, std::string_view body);

    // Every character outside letters, digits and "-._~" in percent form.
    static std::string Escape(std::string_view text);

    // Gets the whole address as one argument. Tests record here instead.
    static std::function<bool(const std::string& address)> opener;
};
