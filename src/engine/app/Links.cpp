/*
 * Checks or builds addresses and hands them to one replaceable function, which normally asks SDL
 * to open them. Open lets web addresses through; WriteMail makes its own mailto address and skips
 * that check. While a script plays, the normal function just notes the address, and the driver can
 * ask for it as "opened".
 */
#include "engine/app/Links.h"

#include "engine/core/Log.h"
#include "engine/driver/Driver.h"

#include <SDL.h>

namespace
{
// While a script plays, no browser gets in its way.
std::string s_lastOpened = "none";
[[maybe_unused]] const bool told = Driver::Answer("opened", [](std::string_view) { return s_lastOpened; });

bool OpenWithSystem(const std::string& address)
{
    if (Driver::isPlaying)
    {
        s_lastOpened = address;
        return true;
    }
    if (SDL_OpenURL(address.c_str()) == 0)
        return true;
    Log::Warning("No program opens {}", address);
    return false;
}

bool IsWebAddress(std::string_view address)
{
    for (const std::string_view scheme : {"https://", "http://"})
        if (address.size() > scheme.size()
            && std::equal(scheme.begin(), scheme.end(), address.begin(), [](char a, char b) { return a == std::tolower(static_cast<unsigned char>(b)); }))
            // Blanks and control characters have no place in an address.
            return std::none_of(address.begin(), address.end(), [](unsigned char c) { return c <= ' ' || c == 127; });
    return false;
}
}

std::function<bool(const std::string& address)> Links::opener = OpenWithSystem;

bool Links::Open(const std::string& address)
{
    if (IsWebAddress(address))
        return opener(address);
    // No address at all is a setting that nobody made.
    if (!address.empty())
        Log::Warning("Not a web address, so not opened: {}", address);
    return false;
}

bool Links::WriteMail(std::string_view to, std::string_view subject, std::string_view body)
{
    // Unescaped, an "&" in the subject would end it there and begin another field.
    return opener(fmt::format("mailto:{}?subject={}&body={}", to, Escape(subject), Escape(body)));
}

std::string Links::Escape(std::string_view text)
{
    std::string escaped;
    // Goes byte by byte, so a blank becomes "%20" and "é" in UTF-8 becomes "%C3%A9".
    for (const unsigned char c : text)
        if (std::isalnum(c) || c == '-' || c == '.' || c == '_' || c == '~')
            escaped += static_cast<char>(c);
        else
            escaped += fmt::format("%{:02X}", c);
    return escaped;
}
