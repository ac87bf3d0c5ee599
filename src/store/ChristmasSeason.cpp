/*
 * Tells from the server's clock and two title flags whether the season runs, and how long it is
 * until its start or end. Each question builds the season anew through Current and subtracts the
 * server's time, so no date is kept from one question to the next. While the server's time is
 * unknown, the answers are false or a zero span.
 */
#include "store/ChristmasSeason.h"

#include "foundation/DebugTool.h"
#include "foundation/GameSystem.h"
#include "persistence/GameSaveSales.h"

#include <optional>
#include <set>

namespace
{
// "2026-12-6"; none when there is no such day.
std::optional<DateTime> ReadDay(const std::string& text)
{
    int parts[3]{};
    char rest = 0;
    // The %c catches anything after the day: "2026-12-6x" fills four values instead of three and
    // is refused.
    if (std::sscanf(text.c_str(), "%d-%d-%d%c", &parts[0], &parts[1], &parts[2], &rest) != 3)
        return std::nullopt;
    return DateTime::Parse(fmt::format("{:04}-{:02}-{:02}T00:00:00Z", parts[0], parts[1], parts[2]));
}

DateTime DayOr(const std::string& text, const std::string& usual)
{
    if (text.empty())
        return *ReadDay(usual);
    const auto day = ReadDay(text);
    static std::set<std::string> told; // the season is looked at again and again
    if (!day && told.insert(text).second)
        DebugTool::LogError("The lights have a bad date: {}", text);
    return day ? *day : *ReadDay(usual);
}

ChristmasSeason Current()
{
    return ChristmasSeason::Of(GameSystem::GetRealServerDateTime(), GameSave::TitleFlag("christmasEvent_start", ""), GameSave::TitleFlag("christmasEvent_end", ""));
}
}

ChristmasSeason ChristmasSeason::Of(DateTime now, const std::string& start, const std::string& end)
{
    const DateTime::Parts today = now.Split();
    // January to June belong to the winter that began the year before: 2027-01-03 gives 2026, thus
    // 2026-12-20 to 2027-01-06, while 2027-07-01 gives 2027.
    const int year = today.year - (today.month <= 6 ? 1 : 0);
    return {DayOr(start, fmt::format("{}-12-20", year)), DayOr(end, fmt::format("{}-01-06", year + 1))};
}

bool ChristmasSeason::IsTimeKnown() { return GameSystem::GetRealServerDateTime() != DateTime(); }
// Both bounds are strict, and the end is the midnight (UTC) at which its day begins, so an end of
// 01-06 leaves 5 January as the last day.
bool ChristmasSeason::GetChristmasEventActive() { return IsTimeKnown() && GetTimeToStart() < TimeSpan() && GetTimeLeft() > TimeSpan(); }
TimeSpan ChristmasSeason::GetTimeToStart() { return IsTimeKnown() ? Current().start - GameSystem::GetRealServerDateTime() : TimeSpan(); }
TimeSpan ChristmasSeason::GetTimeLeft() { return IsTimeKnown() ? Current().end - GameSystem::GetRealServerDateTime() : TimeSpan(); }
