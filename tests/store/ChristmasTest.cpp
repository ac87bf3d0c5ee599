/*
 * Feeds ChristmasSeason::Of a current day with a start and an end as text, and compares both ends
 * of the season it returns.
 */
#include "store/ChristmasSeason.h"

#include <gtest/gtest.h>

TEST(TreeOfLights, ItsSeason)
{
    const auto day = [](int year, int month, int day) { return DateTime::From({year, month, day}); };
    // Rows without usable texts expect 20 December to 6 January: 3 January 2027 falls into the
    // season begun in 2026, and 1 July 2026 looks ahead to it.
    const struct { const char* fault; DateTime now; const char *startFlag, *endFlag; DateTime start, end; } rows[] = {
        {"January belongs to the winter that began in December", day(2027, 1, 3), "", "", day(2026, 12, 20), day(2027, 1, 6)},
        {"summer waits for the next one", day(2026, 7, 1), "", "", day(2026, 12, 20), day(2027, 1, 6)},
        {"a day may have one digit", day(2026, 12, 1), "2026-12-6", "2027-1-2", day(2026, 12, 6), day(2027, 1, 2)},
        {"a date that is none counts", day(2026, 12, 1), "2026-13-45", "soon", day(2026, 12, 20), day(2027, 1, 6)},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        const auto season = ChristmasSeason::Of(row.now, row.startFlag, row.endFlag);
        EXPECT_EQ(season.start, row.start);
        EXPECT_EQ(season.end, row.end);
    }
}
