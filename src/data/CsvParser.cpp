/*
 * Splits sheet text into rows of cells with a small state machine, and finds columns by their
 * heading. ParseString feeds the Reader character by character, reports line breaks separately and
 * takes the grid from Finish. The Reader's state decides whether commas, quotes and line breaks
 * are text or structure. A Reader serves one text, since Finish moves the grid out.
 */
#include "data/CsvParser.h"

#include "engine/data/Csv.h"
#include "foundation/DebugTool.h"

#include <algorithm>

namespace
{
enum class State
{
    LineStart,
    ValueStart,
    Value,
    Quoted,
    Quote // just after a quote inside a quoted cell
};

class Reader
{
public:
    explicit Reader(size_t maxColumns) : m_maxColumns(maxColumns) {}

    void Character(char c)
    {
        if (c == '"')
            switch (m_state)
            {
            case State::LineStart:
            case State::ValueStart: m_state = State::Quoted; return;
            case State::Quoted: m_state = State::Quote; return;
            // A doubled quote stands for one: in "a""b" the second of the pair leaves the switch
            // for the append below, giving a"b.
            case State::Quote: m_state = State::Quoted; break;
            case State::Value: break;
            }
        else if (c == ',' && m_state != State::Quoted)
        {
            AddValue();
            m_state = State::ValueStart;
            return;
        }
        else if (m_state != State::Quoted)
            // Characters behind a closing quote open the quoted text again.
            m_state = m_state == State::Quote ? State::Quoted : State::Value;
        m_value += c;
    }

    void EndOfLine()
    {
        // A line break inside quotes belongs to the cell and is stored as \r\n whatever the text
        // used.
        if (m_state == State::Quoted)
        {
            m_value += "\r\n";
            return;
        }
        // After a comma the state is ValueStart, so "a," gives two cells, the second empty. A
        // blank line is still at LineStart and adds no cell.
        if (m_state != State::LineStart)
            AddValue();
        AddLine();
        m_state = State::LineStart;
    }

    Grid Finish()
    {
        // Text can remain here when a quoted cell was never closed, as EndOfLine then ends neither
        // the value nor the row.
        if (!m_value.empty())
            AddValue();
        if (!m_line.empty())
            AddLine();
        return std::move(m_lines);
    }

private:
    void AddValue()
    {
        // Cells beyond the limit are dropped, but the value is cleared all the same, or it would
        // run into the next cell.
        if (m_line.size() < m_maxColumns)
            m_line.push_back(std::move(m_value));
        m_value.clear();
    }
    void AddLine()
    {
        m_lines.push_back(std::move(m_line));
        m_line.clear();
    }

    size_t m_maxColumns;
    State m_state = State::LineStart;
    std::string m_value;
    std::vector<std::string> m_line;
    Grid m_lines;
};
}

Grid CsvParser::ParseString(std::string_view text, bool trimTrailingEmptyLines, int maxColumnsToRead)
{
    text = WithoutByteOrderMark(text);
    Reader reader(maxColumnsToRead ? static_cast<size_t>(maxColumnsToRead) : 1000);
    for (size_t i = 0; i < text.size(); ++i)
    {
        const char c = text[i];
        if (c != '\r' && c != '\n')
            reader.Character(c);
        // Skips the \n of a \r\n pair, which would otherwise count as a second, blank line.
        if (c == '\r' && i + 1 < text.size() && text[i + 1] == '\n')
            ++i;
        if (c == '\r' || c == '\n')
            reader.EndOfLine();
        else if (i + 1 == text.size())
            reader.EndOfLine();
    }
    Grid grid = reader.Finish();
    const auto blank = [](const std::vector<std::string>& row) {
        return std::all_of(row.begin(), row.end(), [](const std::string& cell) { return cell.empty(); });
    };
    while (trimTrailingEmptyLines && !grid.empty() && blank(grid.back()))
        grid.pop_back();
    return grid;
}

std::map<std::string, int> CsvParser::GetHeaderIndexes(const Grid& grid)
{
    std::map<std::string, int> indexes;
    if (grid.empty() || grid[0].empty())
    {
        DebugTool::Log("<color=red>Invalid csv</color>");
        return indexes;
    }
    // emplace keeps the first of two equal headings: the cells id, empty, name, id give id 0 and
    // name 2.
    for (size_t column = 0; column < grid[0].size(); ++column)
        if (!grid[0][column].empty())
            indexes.emplace(grid[0][column], static_cast<int>(column));
    return indexes;
}
