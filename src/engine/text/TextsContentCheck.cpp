// A text with a comma outside of quotes would end there, in the middle of a sentence.
#include "engine/app/ContentCheck.h"
#include "engine/assets/Assets.h"
#include "engine/data/Csv.h"

[[maybe_unused]] static const bool registered = ContentCheck::Register([] {
    for (const std::string& table : Assets::List("texts"))
    {
        const auto rows = ParseCsv(Assets::Read(table).value_or(""));
        for (const auto& row : rows)
            if (row.size() > rows.front().size())
                ContentCheck::Fault(table, row.front(), "has more cells than there are languages: a text with commas needs quotes");
    }
});
