#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

using Grid = std::vector<std::vector<std::string>>;

// Turns a designer sheet into rows of cells. A cell is quoted only when a quote is its first
// character; a blank line gives a row without cells. Localisation tables have a reader of their own,
// ParseCsv, with the usual rules.
class CsvParser
{
public:
    static Grid ParseString(std::string_view text, bool trimTrailingEmptyLines, int maxColumnsToRead);
    // As every sheet loader reads: trailing blank rows gone, at most 50 cells a row.
    static Grid ParseSheet(std::string_view text) { return ParseString(text, true, 50); }
    // Column of each non-empty cell of the first row.
    static std::map<std::string, int> GetHeaderIndexes(const Grid& grid);
};
