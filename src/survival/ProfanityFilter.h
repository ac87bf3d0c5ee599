#pragma once
#include <string>
#include <string_view>

// Whether a name may stand on a leaderboard.
namespace DisplayNameCheck
{
enum Validity
{
    Valid = 0,
    TooShort = 1,
    TooLong = 2,
    Profane = 3
};
constexpr size_t longest = 10;
Validity CheckNameValidity(const std::string& name);
// What can't be typed: only letters, "_", "=" and "." stay.
std::string StripSpecialCharacters(const std::string& text);
}

namespace ProfanityFilter
{
// Also when a word is written with look-alikes, or stands inside a longer one.
bool IsProfane(const std::string& text);
bool Matches(std::string_view word, std::string_view text);
}
