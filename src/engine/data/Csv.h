#pragma once
#include <string>
#include <string_view>
#include <vector>

// Some editors begin a file with a mark that belongs to no cell.
std::string_view WithoutByteOrderMark(std::string_view text);

// Comma-separated rows. A cell in double quotes may hold commas, line breaks and doubled quotes.
std::vector<std::vector<std::string>> ParseCsv(std::string_view text);
