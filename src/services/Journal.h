#pragma once
#include "engine/data/Json.h"

#include <string_view>

// What the game would have reported to outside services, a JSON line each, in "journal.log" beside
// the saved game. Two files of bounded size take turns, so it never grows.
class Journal
{
public:
    static void Write(std::string_view service, std::string_view what, const Json& details);
    static void Close();

    static constexpr long largestFile = 512 * 1024;
};
