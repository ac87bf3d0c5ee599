#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A length of time in units of 100 ns.
struct TimeSpan
{
    int64_t ticks = 0;

    static constexpr int64_t perSecond = 10'000'000;

    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
    static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
    static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

    double TotalSeconds() const { return static_cast<double>(ticks) / perSecond; }
    double TotalMinutes() const { return TotalSeconds() / 60; }
    double TotalHours() const { return TotalSeconds() / 3600; }
    double TotalDays() const { return TotalSeconds() / 86400; }
    // The whole parts, as a clock shows them.
    int Days() const { return static_cast<int>(ticks / (perSecond * 86400)); }
    int Hours() const { return static_cast<int>(ticks / (perSecond * 3600) % 24); }
    int Minutes() const { return static_cast<int>(ticks / (perSecond * 60) % 60); }
    int Seconds() const { return static_cast<int>(ticks / perSecond % 60); }

    auto operator<=>(const TimeSpan&) const = default;
    // Sums stop at the ends of the range instead of overflowing.
    TimeSpan operator+(TimeSpan o) const;
    TimeSpan operator-(TimeSpan o) const;
    TimeSpan operator-() const { return TimeSpan{} - *this; }
    TimeSpan& operator+=(TimeSpan o) { return *this = *this + o; }
    TimeSpan& operator-=(TimeSpan o) { return *this = *this - o; }
};

// A point in time: units of 100 ns since the start of year 1. The zero date means "not set".
struct DateTime
{
    enum class Kind
    {
        None = 0,
        Universal = 1,
        Local = 2
    };

    int64_t ticks = 0;
    Kind kind = Kind::None;

    static constexpr int64_t maxTicks = 3155378975999999999;

    struct Parts
    {
        int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
        int dayOfWeek = 1; // Sunday is 0
    };
    static DateTime From(const Parts& parts, Kind kind = Kind::Universal);
    static DateTime FromUnixSeconds(double seconds);
    static DateTime Max() { return {maxTicks, Kind::None}; }

    // ISO 8601 with up to seven digits of fraction; "Z", an offset or nothing tells the kind.
    static std::optional<DateTime> Parse(std::string_view text);
    std::string ToText() const;
    // Patterns of d, M, y, H, m, s letters: "ddd, MMM dd yyy", "dd/MM/yyy".
    std::string Format(std::string_view pattern) const;

    Parts Split() const;
    DateTime Date() const { return {ticks - ticks % (TimeSpan::perSecond * 86400), kind}; }
    TimeSpan TimeOfDay() const { return {ticks % (TimeSpan::perSecond * 86400)}; }
    double ToUnixSeconds() const;
    bool IsSet() const { return ticks != 0; }

    // The kind says how to read the ticks; it takes no part in comparing.
    bool operator==(const DateTime& o) const { return ticks == o.ticks; }
    auto operator<=>(const DateTime& o) const { return ticks <=> o.ticks; }
    // Sums stop at the zero date and at the last date.
    DateTime operator+(TimeSpan span) const;
    DateTime operator-(TimeSpan span) const { return *this + -span; }
    TimeSpan operator-(const DateTime& o) const { return {ticks - o.ticks}; }
    DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
    DateTime& operator-=(TimeSpan span) { return *this = *this - span; }
    DateTime AddSeconds(double n) const { return *this + TimeSpan::FromSeconds(n); }
    DateTime AddMinutes(double n) const { return *this + TimeSpan::FromMinutes(n); }
    DateTime AddHours(double n) const { return *this + TimeSpan::FromHours(n); }
    DateTime AddDays(double n) const { return *this + TimeSpan::FromDays(n); }
};
