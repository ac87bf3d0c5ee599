// Numbers in the sheets that the game would take and that make no sense: a time below zero, somebody of 140 years.
#include "data/DataStorage.h"
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/data/Csv.h"
#include "engine/text/PlainText.h"

namespace
{
// What an event takes away, and what can't be bought at all.
constexpr std::string_view mayBeNegative[] = {"value", "techCost"};
constexpr float oldest = 120; // years

bool IsAge(const std::string& word)
{
    const std::vector<std::string> words = SplitText(ToLower(word), ' ');
    return std::ranges::find(words, "age") != words.end();
}

void CheckNumber(const std::string& sheet, size_t row, const std::string& word, float number)
{
    const std::string where = fmt::format("row {}", row + 1);
    if (number < 0 && std::ranges::find(mayBeNegative, word) == std::end(mayBeNegative))
        ContentCheck::Fault(sheet, where, fmt::format("\"{}\" is below zero", word));
    if (IsAge(word) && number > oldest)
        ContentCheck::Fault(sheet, where, fmt::format("\"{}\": nobody gets {} years old", word, number));
}

[[maybe_unused]] const bool registered = ContentCheck::Register([] {
    for (const std::string& name : DataStorage::FileNames())
        if (const std::optional<std::string> path = Assets::FindByName("bundles", name + ".csv"))
        {
            const std::vector<std::vector<std::string>> rows = ParseCsv(Assets::Read(*path).value_or(""));
            for (size_t row = 0; row < rows.size(); ++row)
                for (size_t i = 1; i < rows[row].size(); ++i)
                    // "time:2" holds one as well.
                    if (const std::optional<float> number = ParseFraction(rows[row][i].substr(rows[row][i].find(':') + 1)))
                        CheckNumber(name, row, rows[row][i - 1], *number);
        }
});
}
