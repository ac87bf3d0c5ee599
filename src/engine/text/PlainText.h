#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Small tools for texts that are read rather than shown: cells of sheets, names, lists that stand in one word.

// The pieces between the separators, empty ones included.
std::vector<std::string> SplitText(std::string_view text, char separator);
// The same without the empty ones.
std::vector<std::string> SplitWords(std::string_view text, char separator);
std::string ReplaceAll(std::string text, std::string_view what, std::string_view with);
std::string ToLower(std::string_view text); // the letters from A to Z

// Strict: white space around them is allowed, anything else is not.
std::optional<int> ParseWhole(std::string_view text);
std::optional<float> ParseFraction(std::string_view text);
std::optional<bool> ParseFlag(std::string_view text);
