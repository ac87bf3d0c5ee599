#pragma once
#include <string>
#include <string_view>
#include <vector>

// Comma-separated rows. A cell in double quotes may hold commas, line breaks and doubled quotes.
std::vector<std::vector<std::string>> ParseCsv(std::string_view text);
