/*
 * Moves time by hand with Loop::Frame and checks the scaled, unscaled and total clocks, then how
 * dates are read, written and added. Total time is compared with exact sums, so it must be zero
 * when a test begins.
 */
#include "engine/core/Loop.h"
#include "engine/time/Time.h"

TEST(Clock, FramesMoveEveryClockAndNothingElseDoes)
{
    const DateTime start = Time::UniversalNow();
    Time::SetScale(2);
    Loop::Frame(0.25);
    // Universal time moves by the real 0.25 seconds; the scale of 2 reaches only DeltaTime, 0.25 *
    // 2 = 0.5.
    EXPECT_EQ(Time::UniversalNow(), start.AddSeconds(0.25));
    EXPECT_FLOAT_EQ(Time::DeltaTime(), 0.5f);
    EXPECT_FLOAT_EQ(Time::UnscaledDeltaTime(), 0.25f);
    EXPECT_DOUBLE_EQ(Time::SinceStartup(), 0.25);

    Time::SetDeviceDate(start.AddDays(-3)); // the player turns the clock back
    EXPECT_DOUBLE_EQ(Time::SinceStartup(), 0.25);
}

TEST(Clock, AStallCountsAsOneLongFrame)
{
    Loop::Frame(60);
    // A step of 60 seconds is capped for the game, while the total still counts it in full.
    EXPECT_LT(Time::DeltaTime(), 0.5f);
    EXPECT_DOUBLE_EQ(Time::SinceStartup(), 60);
}

TEST(Clock, DatesReadWhatTheyWrite)
{
    const struct
    {
        const char* text;
        DateTime::Kind kind;
        const char* written;
    } rows[] = {
        {"2026-01-02T03:04:05Z", DateTime::Kind::Universal, "2026-01-02T03:04:05Z"},
        {"2026-01-02T03:04:05.1234567", DateTime::Kind::None, "2026-01-02T03:04:05.1234567"},
        {"0001-01-01T00:00:00", DateTime::Kind::None, "0001-01-01T00:00:00"},
        {"2024-02-29T23:59:59.50Z", DateTime::Kind::Universal, "2024-02-29T23:59:59.5Z"},
    };
    for (const auto& row : rows)
    {
        const auto date = DateTime::Parse(row.text);
        ASSERT_TRUE(date) << row.text;
        EXPECT_EQ(date->kind, row.kind) << row.text;
        EXPECT_EQ(date->ToText(), row.written);
    }
    for (const char* wrong : {"", "yesterday", "2026-13-01T00:00:00Z", "2026-02-30T00:00:00Z", "2026-01-02T03:04"})
        EXPECT_FALSE(DateTime::Parse(wrong)) << wrong;
}

TEST(Clock, SumsOnDatesStopAtTheEnds)
{
    EXPECT_EQ(DateTime{}.AddDays(-1), DateTime{});
    EXPECT_EQ(DateTime::Max().AddDays(1), DateTime::Max());
    // The sum would overflow a signed 64-bit number, so it stays at the largest value.
    EXPECT_EQ((TimeSpan{INT64_MAX} + TimeSpan::FromDays(1)).ticks, INT64_MAX);
}
