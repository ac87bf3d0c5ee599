/*
 * Flattens a script into the order in which its lines run. A Reader splits each file into numbered
 * lines, and ReadLine either keeps a line or sends what stands behind it, such as a block or
 * another script, through Read again. The script's own words go into one map for the whole
 * reading, so a word must be defined before the line that uses it. Rounds aren't copied out: they
 * become counts of lines to jump, measured on the growing list.
 */
#include "engine/driver/ScriptLines.h"

#include "engine/data/Files.h"
#include "engine/driver/Driver.h"
#include "engine/text/PlainText.h"

#include <algorithm>
#include <filesystem>
#include <fmt/ranges.h>
#include <map>

namespace
{
using Words = std::vector<std::string>;
using Lines = std::vector<ScriptLine>;

struct OwnWord
{
    Words parameters; // "%who"
    Lines lines;
};

class Reader
{
public:
    Lines lines;

    void ReadFile(const std::string& file)
    {
        const std::optional<std::string> text = ::ReadFile(file);
        if (!text)
            throw Driver::Failure("there is no script " + file);
        Read(Split(*text, file, 1));
    }

private:
    std::map<std::string, OwnWord> m_own;
    int m_depth = 0;

    // With step 0 all lines keep one number, so the lines of a phrase point to the script line
    // that used it. A line break at the very end adds no empty line.
    static Lines Split(std::string_view text, const std::string& file, int number, int step = 1)
    {
        Lines split;
        for (size_t begin = 0; begin < text.size(); number += step)
        {
            const size_t end = std::min(text.find('\n', begin), text.size());
            split.push_back({file, number, std::string(text.substr(begin, end - begin))});
            begin = end + 1;
        }
        return split;
    }

    // The lines from there to the "end" that belongs to them.
    static Lines TakeBlock(const Lines& source, size_t& place)
    {
        // The caller has already stepped past the opening line, hence the -1. On return the place
        // rests on the matching "end", and the loop in Read steps over it.
        const ScriptLine& opening = source[place - 1];
        Lines block;
        for (int depth = 1; place < source.size(); ++place)
        {
            const Words words = ReadWords(source[place].text);
            const std::string_view first = words.empty() ? "" : std::string_view(words[0]);
            if (first == "end" && --depth == 0)
                return block;
            // An inner "end" stays in the block together with its opening line, because the block
            // goes through Read again and needs both.
            depth += first == "repeat" || first == "if" || first == "to";
            block.push_back(source[place]);
        }
        throw Driver::Failure(fmt::format("no \"end\" belongs to \"{}\" ({}:{})", opening.text, opening.file, opening.number));
    }

    void Read(const Lines& source)
    {
        constexpr int deepest = 50;
        // Counts nested calls, and blocks and phrases count as well. The 51st level throws, which
        // stops a script that plays itself before the stack runs out.
        if (++m_depth > deepest)
            throw Driver::Failure("a script or a word stands for itself");
        for (size_t i = 0; i < source.size(); ++i)
            ReadLine(source, i);
        --m_depth;
    }

    void ReadLine(const Lines& source, size_t& i)
    {
        const ScriptLine& line = source[i];
        const Words words = ReadWords(line.text);
        const std::string first = words.empty() ? "" : words[0];
        // The path is taken from the folder of the script that holds this line, not from the
        // working directory.
        if (first == "play" && words.size() == 2)
            return ReadFile((std::filesystem::path(line.file).parent_path() / words[1]).string());
        if (first == "to" && words.size() > 1)
        {
            // Defining a word a second time replaces the first meaning for the lines that follow.
            // The definition itself adds no line to the result.
            OwnWord& own = m_own[words[1]];
            own.parameters.assign(words.begin() + 2, words.end());
            own.lines = TakeBlock(source, ++i);
        }
        else if (first == "repeat" && words.size() > 1)
            ReadRounds(std::atoi(words[1].c_str()), {words.begin() + 2, words.end()}, line, TakeBlock(source, ++i));
        else if (first == "if")
            ReadRounds(1, words, line, TakeBlock(source, ++i));
        else if (const auto own = m_own.find(first); own != m_own.end())
            ReadOwnWord(own->second, words);
        else if (const std::string_view phrase = words.size() == 2 ? Driver::FindPhrase(first) : ""; !phrase.empty())
            Read(Split(ReplaceAll(std::string(phrase), "%", words[1]), line.file, line.number, 0));
        else
            lines.push_back(line);
    }

    // The condition begins with "while" or "if"; without one, every round is played.
    void ReadRounds(int times, const Words& condition, const ScriptLine& line, const Lines& block)
    {
        // Words that aren't a number count as 0 through atoi and drop the block, whose lines the
        // caller has already passed.
        if (times <= 0)
            return;
        const size_t begin = lines.size();
        if (condition.size() > 1)
            lines.push_back({line.file, line.number, fmt::format("{}", fmt::join(condition.begin() + 1, condition.end(), " "))});
        Read(block);
        // Counted from the line after this one. With two lines at 0 and 1 this line is number 2
        // and gets back = 3, so place 3 leads to 0. A condition lies within that stretch and is
        // met again in each round.
        if (times > 1)
            lines.push_back({.file = line.file, .number = line.number, .back = static_cast<int>(lines.size() - begin) + 1, .rounds = times});
        // Known only now that the block is written out. It covers the block and the line that
        // jumps back. The index is used because a reference into the list could dangle after
        // push_back.
        if (condition.size() > 1)
            lines[begin].skipped = static_cast<int>(lines.size() - begin) - 1;
    }

    void ReadOwnWord(const OwnWord& own, const Words& words)
    {
        if (words.size() != own.parameters.size() + 1)
            throw Driver::Failure(fmt::format("\"{}\" takes {} words", words[0], own.parameters.size()));
        // Parameters are filled in on a copy, so the stored lines keep their placeholders for the
        // next use.
        Lines said = own.lines;
        for (ScriptLine& line : said)
            for (size_t i = 0; i < own.parameters.size(); ++i)
                line.text = ReplaceAll(line.text, own.parameters[i], words[i + 1]);
        Read(said);
    }
};
}

// Quotes count only at the start of a word: tap "a b" 3 gives three words. A quote that is never
// closed runs to the end of the line.
std::vector<std::string> ReadWords(std::string_view line)
{
    Words words;
    for (size_t i = 0; i < line.size();)
    {
        if (std::isspace(static_cast<unsigned char>(line[i])))
        {
            ++i;
            continue;
        }
        size_t end = line[i] == '"' ? line.find('"', i + 1) : line.find_first_of(" \t\r", i);
        if (end == std::string::npos)
            end = line.size();
        else if (line[i] == '"')
            ++end;
        words.emplace_back(line.substr(i, end - i));
        i = end;
    }
    return words;
}

std::vector<ScriptLine> ReadScript(const std::string& file)
{
    Reader reader;
    reader.ReadFile(file);
    // A member isn't moved by a plain return, so without std::move the whole list would be copied.
    return std::move(reader.lines);
}
