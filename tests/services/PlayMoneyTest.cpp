/*
 * Checks that the purse of play money fills with time that has really passed and not with a
 * changed calendar. A manual clock moves elapsed time and device date separately, and the purse is
 * written out and read back to stand for a restart.
 */
#include "services/PlayMoney.h"

#include "engine/time/Time.h"
#include "services/backend/BackendContent.h"

#include <gtest/gtest.h>

TEST(PlayMoney, OnlyTimeFillsThePurse)
{
    BackendContent::Get() = {};
    BackendContent::Get().catalogue = {{.itemId = "PlayMoney", .customData = R"({"aDay": 200, "most": 500})"}};
    Time::UseManualClock(DateTime::From({2026, 6, 1, 12, 0, 0}));
    PlayMoney purse;
    // With nothing kept, the purse begins with one day's 200.
    purse.Read({});
    EXPECT_EQ(purse.Left(), 200);
    purse.Take(150);
    Time::SetDeviceDate(Time::UniversalNow().AddDays(300));
    EXPECT_EQ(purse.Left(), 50) << "the clock was put forward";
    Time::AdvanceManually(86400 * 0.75);
    EXPECT_EQ(purse.Left(), 50);
    EXPECT_NEAR(purse.SecondsToNext(), 86400 * 0.25, 1);

    // The program ends, and begins half a day later.
    const Json kept = purse.Write();
    Time::AdvanceManually(86400 * 0.5);
    PlayMoney next;
    next.Read(kept);
    // The 0.75 days before the restart count along with the 0.5 after it: one full day is over,
    // and 50 + 200 = 250.
    EXPECT_EQ(next.Left(), 250);
    Time::AdvanceManually(86400 * 9);
    EXPECT_EQ(next.Left(), 500) << "as much as the catalogue allows";
    const Json full = next.Write();
    Time::SetDeviceDate(Time::UniversalNow().AddDays(-20));
    next.Read(full);
    EXPECT_EQ(next.Left(), 500) << "a clock that was put back takes nothing away";

    // The real clock knows how long the machine has been running, and needs its calendar only after a start.
    Time::Reset();
    next.Read({});
    Json put = next.Write();
    // With the same machine start, 1.1 days on the calendar add nothing. With another start the
    // calendar is all there is, and one full day brings 400.
    put.Set("at", Time::UniversalNow().AddDays(-1.1).ToText());
    next.Read(put);
    EXPECT_EQ(next.Left(), 200) << "the calendar was put forward while the program was closed";
    put.Set("machineStart", "another");
    next.Read(put);
    EXPECT_EQ(next.Left(), 400);
    BackendContent::Get() = {};
}
