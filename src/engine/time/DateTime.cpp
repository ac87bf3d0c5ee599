/*
 * Converts between counts of 100 ns ticks, calendar fields and text. From and Split are the two
 * directions of the calendar conversion and pass through the Unix epoch, because sys_days counts
 * its days from there. Parse checks its fields before it hands them to From, while ToText and
 * Format start from Split. Sums go through Saturate, and dates are then held between 0 and
 * maxTicks. The kind is a label beside the ticks, so changing it alone doesn't move the moment.
 */
#include "engine/time/DateTime.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <cmath>
#include <ctime>
#include <fmt/format.h>
#include <limits>

namespace
{
constexpr int64_t ticksPerDay = TimeSpan::perSecond * 86400;
// The start of 1970: 719162 days of 864,000,000,000 ticks. Split relies on this being a whole
// number of days.
constexpr int64_t unixEpochTicks = 621355968000000000;

int64_t Saturate(int64_t a, int64_t b)
{
    int64_t sum = 0;
    if (!__builtin_add_overflow(a, b, &sum))
        return sum;
    // Only two numbers of the same sign can overflow, so the sign of one tells which end was
    // passed.
    return a > 0 ? std::numeric_limits<int64_t>::max() : std::numeric_limits<int64_t>::min();
}

// Reads exactly `count` digits and moves on.
bool Digits(std::string_view& text, size_t count, int& value)
{
    if (text.size() < count)
        return false;
    // from_chars stops early at a non-digit and accepts a minus sign, so "1:" and "-5" both need
    // the checks below. On failure the text stays where it was, though `value` may have been
    // written.
    const auto [end, error] = std::from_chars(text.data(), text.data() + count, value);
    if (error != std::errc() || end != text.data() + count || text[0] == '-')
        return false;
    text.remove_prefix(count);
    return true;
}

// Moves on only when the letter matches, so callers can try alternatives one after the other.
bool Letter(std::string_view& text, char letter)
{
    if (text.empty() || text[0] != letter)
        return false;
    text.remove_prefix(1);
    return true;
}

// Seconds that local time is ahead of universal time at that moment.
int64_t LocalOffset(int64_t unixSeconds)
{
    const std::time_t moment = unixSeconds;
    std::tm parts{};
    localtime_r(&moment, &parts);
    return parts.tm_gmtoff;
}
}

TimeSpan TimeSpan::FromSeconds(double seconds)
{
    const double ticks = seconds * perSecond;
    // Written as a negation so that NaN is caught too, and ends at the lowest value. The bound
    // lies just under the int64_t limit, which keeps llround in range.
    if (!(std::abs(ticks) < 9.2e18))
        return {ticks > 0 ? std::numeric_limits<int64_t>::max() : std::numeric_limits<int64_t>::min()};
    return {std::llround(ticks)};
}

TimeSpan TimeSpan::operator+(TimeSpan o) const
{
    return {Saturate(ticks, o.ticks)};
}

TimeSpan TimeSpan::operator-(TimeSpan o) const
{
    // The lowest value has no positive counterpart, so negating it below would overflow.
    if (o.ticks == std::numeric_limits<int64_t>::min())
        return {std::numeric_limits<int64_t>::max()};
    return {Saturate(ticks, -o.ticks)};
}

DateTime DateTime::operator+(TimeSpan span) const
{
    // Saturating comes first: a wrapped sum could land inside the range, where the clamp wouldn't
    // notice it.
    return {std::clamp<int64_t>(Saturate(ticks, span.ticks), 0, maxTicks), kind};
}

DateTime DateTime::From(const Parts& parts, Kind kind)
{
    using namespace std::chrono;
    // A day past the end of its month runs on into the next, so 30 February 2023 becomes 2 March.
    // The month must be 1 to 12.
    const sys_days day = year(parts.year) / month(static_cast<unsigned>(parts.month)) / std::chrono::day(static_cast<unsigned>(parts.day));
    const int64_t seconds = int64_t{parts.hour} * 3600 + parts.minute * 60 + parts.second;
    const int64_t ticks = unixEpochTicks + int64_t{day.time_since_epoch().count()} * ticksPerDay + seconds * TimeSpan::perSecond;
    return {std::clamp<int64_t>(ticks, 0, maxTicks), kind};
}

DateTime DateTime::FromUnixSeconds(double seconds)
{
    return DateTime{unixEpochTicks, Kind::Universal} + TimeSpan::FromSeconds(seconds);
}

double DateTime::ToUnixSeconds() const
{
    return static_cast<double>(ticks - unixEpochTicks) / TimeSpan::perSecond;
}

DateTime::Parts DateTime::Split() const
{
    using namespace std::chrono;
    // Each side is divided by itself so that days before 1970 round down. One tick before the
    // epoch gives 719161 - 719162 = -1, the last day of 1969; dividing the difference would give
    // 0.
    const int64_t days = ticks / ticksPerDay - unixEpochTicks / ticksPerDay;
    const sys_days day{std::chrono::days(days)};
    const year_month_day date(day);
    const int64_t seconds = ticks % ticksPerDay / TimeSpan::perSecond;
    return {static_cast<int>(date.year()),
        static_cast<int>(static_cast<unsigned>(date.month())),
        static_cast<int>(static_cast<unsigned>(date.day())),
        static_cast<int>(seconds / 3600),
        static_cast<int>(seconds / 60 % 60),
        static_cast<int>(seconds % 60),
        static_cast<int>(weekday(day).c_encoding())};
}

// Consumes the text from the front, and gives nothing as soon as a piece doesn't fit.
std::optional<DateTime> DateTime::Parse(std::string_view text)
{
    Parts parts;
    if (!Digits(text, 4, parts.year) || !Letter(text, '-') || !Digits(text, 2, parts.month) || !Letter(text, '-')
        || !Digits(text, 2, parts.day))
        return std::nullopt;
    // A date alone means midnight, from the defaults in Parts.
    if (!text.empty())
        if ((!Letter(text, 'T') && !Letter(text, ' ')) || !Digits(text, 2, parts.hour) || !Letter(text, ':')
            || !Digits(text, 2, parts.minute) || !Letter(text, ':') || !Digits(text, 2, parts.second))
            return std::nullopt;
    const std::chrono::year_month_day date(std::chrono::year(parts.year), std::chrono::month(static_cast<unsigned>(parts.month)),
        std::chrono::day(static_cast<unsigned>(parts.day)));
    // Has to come before From, which would turn 2023-02-29 into 1 March instead of refusing it.
    if (!date.ok() || parts.year < 1 || parts.hour > 23 || parts.minute > 59 || parts.second > 59)
        return std::nullopt;
    DateTime result = From(parts, Kind::None);
    if (Letter(text, '.'))
    {
        // The first digit is worth 1,000,000 ticks, so ".25" adds 2,000,000 + 500,000. After seven
        // digits the unit is 0, and further digits are read but add nothing.
        int64_t unit = TimeSpan::perSecond / 10;
        while (!text.empty() && text[0] >= '0' && text[0] <= '9')
        {
            result.ticks += (text[0] - '0') * unit;
            unit /= 10;
            text.remove_prefix(1);
        }
    }
    if (text.empty())
        return result;
    if (Letter(text, 'Z') && text.empty())
    {
        result.kind = Kind::Universal;
        return result;
    }
    // An offset is folded in: the result is universal time.
    const bool ahead = text[0] == '+';
    int hours = 0;
    int minutes = 0;
    if ((!Letter(text, '+') && !Letter(text, '-')) || !Digits(text, 2, hours) || !Letter(text, ':') || !Digits(text, 2, minutes)
        || !text.empty())
        return std::nullopt;
    const TimeSpan offset = TimeSpan::FromMinutes(hours * 60 + minutes);
    // A clock that is ahead shows a later hour, so its offset is taken away: 12:00:00+02:00 is
    // 10:00 universal time.
    result = ahead ? result - offset : result + offset;
    result.kind = Kind::Universal;
    return result;
}

std::string DateTime::ToText() const
{
    const Parts parts = Split();
    std::string text = fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", parts.year, parts.month, parts.day, parts.hour,
        parts.minute, parts.second);
    if (const int64_t fraction = ticks % TimeSpan::perSecond)
    {
        // Padding keeps the leading zeros that give the digits their place. 2,500,000 ticks become
        // ".2500000", then ".25"; as the fraction isn't 0, a digit is left after the point.
        text += fmt::format(".{:07}", fraction);
        text.erase(text.find_last_not_of('0') + 1);
    }
    if (kind == Kind::Universal)
        text += 'Z';
    else if (kind == Kind::Local)
    {
        // The ticks hold local time, but LocalOffset expects universal time. The first lookup
        // treats them as universal and gives a rough offset; the second looks again at the
        // corrected moment, which matters near a clock change.
        const int64_t guess = static_cast<int64_t>(ToUnixSeconds());
        const int64_t minutes = LocalOffset(guess - LocalOffset(guess)) / 60;
        // The sign is written apart because -30 minutes / 60 is 0 hours, which would lose it.
        text += fmt::format("{}{:02}:{:02}", minutes < 0 ? '-' : '+', std::abs(minutes) / 60, std::abs(minutes) % 60);
    }
    return text;
}

std::string DateTime::Format(std::string_view pattern) const
{
    static constexpr std::string_view days[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};
    static constexpr std::string_view months[] = {"January", "February", "March", "April", "May", "June", "July", "August",
        "September", "October", "November", "December"};
    const Parts parts = Split();
    std::string text;
    for (size_t i = 0; i < pattern.size();)
    {
        const char letter = pattern[i];
        size_t count = 0;
        // A run of one letter is a single field, and its length picks the form: "d" gives 5, "dd"
        // 05, "ddd" a short name and "dddd" the full one.
        while (i < pattern.size() && pattern[i] == letter)
            ++i, ++count;
        const auto number = [&](int value) { text += fmt::format("{:0{}}", value, count); };
        switch (letter)
        {
        case 'd':
            if (count > 2)
                text += days[parts.dayOfWeek].substr(0, count == 3 ? 3 : 99);
            else
                number(parts.day);
            break;
        case 'M':
            if (count > 2)
                text += months[parts.month - 1].substr(0, count == 3 ? 3 : 99);
            else
                number(parts.month);
            break;
        // Only "yy" cuts the century; "yyy" pads to three digits and so still shows 2024 in full.
        case 'y': count == 2 ? number(parts.year % 100) : number(parts.year); break;
        case 'H': number(parts.hour); break;
        // Hours 0 and 12 both show as 12, and 13 as 1: (13 + 11) % 12 + 1.
        case 'h': number((parts.hour + 11) % 12 + 1); break;
        case 'm': number(parts.minute); break;
        case 's': number(parts.second); break;
        default: text.append(count, letter);
        }
    }
    return text;
}
