/*
 * Fills three lists of names from the columns of a sheet, found by their headings, and offers the
 * lists as fields under the same words.
 */
#include "data/VillagerNames.h"

#include "data/CsvParser.h"

std::span<const Field> VillagerNames::Fields()
{
    static constexpr Field fields[] = {
        FIELD(VillagerNames, "FemaleNames", FemaleNames),
        FIELD(VillagerNames, "MaleNames", MaleNames),
        FIELD(VillagerNames, "LastNames", LastNames),
    };
    return fields;
}

VillagerNames::VillagerNames(std::string_view sheet)
{
    const Grid grid = CsvParser::ParseSheet(sheet);
    const auto columns = CsvParser::GetHeaderIndexes(grid);
    const auto read = [&](const char* header, std::vector<std::string>& names) {
        // A missing heading leaves its list empty instead of failing.
        const auto found = columns.find(header);
        // Row 0 holds the headings. Columns may differ in length: short rows and empty cells are
        // skipped, so no blank name gets in.
        for (size_t row = 1; found != columns.end() && row < grid.size(); ++row)
            if (const size_t column = static_cast<size_t>(found->second); column < grid[row].size() && !grid[row][column].empty())
                names.push_back(grid[row][column]);
    };
    read("FemaleNames", FemaleNames);
    read("MaleNames", MaleNames);
    read("LastNames", LastNames);
}
