/*
 * Cuts comma-separated text into rows of cells in one pass, with a flag that tells whether the
 * present character stands within quotes.
 */
#include "engine/data/Csv.h"

std::string_view WithoutByteOrderMark(std::string_view text)
{
    constexpr std::string_view mark = "\xEF\xBB\xBF";
    return text.starts_with(mark) ? text.substr(mark.size()) : text;
}

std::vector<std::vector<std::string>> ParseCsv(std::string_view text)
{
    text = WithoutByteOrderMark(text);
    std::vector<std::vector<std::string>> rows;
    std::vector<std::string> row;
    std::string cell;
    bool quoted = false;
    const auto endCell = [&] { row.push_back(std::move(cell)), cell.clear(); };
    const auto endRow = [&] {
        endCell();
        // A blank line is one empty cell and is dropped; a line with just a comma has two and
        // stays.
        if (row.size() > 1 || !row[0].empty())
            rows.push_back(std::move(row));
        row.clear();
    };
    for (size_t i = 0; i < text.size(); ++i)
    {
        const char c = text[i];
        // Must come before the single quote: "a""b" gives a"b.
        if (quoted && c == '"' && i + 1 < text.size() && text[i + 1] == '"')
            cell += '"', ++i;
        else if (c == '"')
            quoted = !quoted;
        else if (quoted)
            cell += c;
        else if (c == ',')
            endCell();
        else if (c == '\n')
            endRow();
        else if (c != '\r')
            cell += c;
    }
    // The last line may lack its line break.
    if (!cell.empty() || !row.empty())
        endRow();
    return rows;
}
