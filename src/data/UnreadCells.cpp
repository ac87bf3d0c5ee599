#include "data/UnreadCells.h"

#include "data/SheetBlock.h"
#include "engine/app/ContentCheck.h"

// A cell that nobody took has a misspelt key, stands twice, or lies where the format can't see it. A
// headline above everything and remarks behind values are for people.
void UnreadCells::Tell(const std::string& name, const std::string& sheet, const std::function<void()>& read)
{
    std::set<std::pair<int, int>> used;
    SheetBlock::usedCells = &used;
    read();
    SheetBlock::usedCells = nullptr;
    // Files of another form are not read as blocks.
    if (used.empty())
        return;
    const Grid grid = CsvParser::ParseSheet(sheet);
    const auto isUsed = [&used](int row, int column) { return used.contains({row, column}); };
    for (int row = isUsed(0, 0) || isUsed(0, 1) ? 0 : 1; row < static_cast<int>(grid.size()); ++row)
        for (int column = 0; column < static_cast<int>(grid[row].size()); ++column)
            if (const std::string& cell = grid[row][column]; !cell.empty() && cell != "[entry]" && !isUsed(row, column)
                && !(isUsed(row, column - 1) && isUsed(row, column - 2)))
                ContentCheck::Fault(name, fmt::format("row {}", row + 1), fmt::format("nobody reads \"{}\"", cell));
}
