// Texts that a player would miss, or read only half of.
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/data/Csv.h"

#include <set>

namespace
{
void CheckTable(const std::string& table)
{
    // A table that can't be read is parsed as empty text.
    const auto rows = ParseCsv(Assets::Read(table).value_or(""));
    std::set<std::string> keys;
    for (const auto& row : rows)
    {
        const std::string& key = row.front();
        if (key.empty())
            continue;
        // It would end at that comma, in the middle of a sentence.
        if (row.size() > rows.front().size())
            ContentCheck::Fault(table, key, "has more cells than there are languages: a text with commas needs quotes");
        // Cell 0 is the key and cell 1 the first language, the one whose words are required; an
        // empty cell further right raises no fault here.
        if (row.size() < 2 || row[1].empty())
            ContentCheck::Fault(table, key, "has no words");
        else if (row[1].find('{') != std::string::npos)
            ContentCheck::Fault(table, key, "a place that the code fills is written [0]");
        // The insertion fails for a key that is already in the set, so a third copy is reported
        // again.
        if (!keys.insert(key).second)
            ContentCheck::Fault(table, key, "stands twice, so one of its texts is never read");
    }
}

// Initialising this constant is what registers the check; its value is not read.
[[maybe_unused]] const bool registered = ContentCheck::Register([] {
    for (const std::string& table : Assets::List("texts"))
        CheckTable(table);
    if (const auto table = Assets::FindByName("bundles", "Localization.csv"))
        CheckTable(*table);
});
}
