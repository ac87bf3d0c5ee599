#pragma once
#include "engine/data/Field.h"

// A moment by one of the clocks that stand still at times, so that none can be compared with a moment of another clock.
// Without a clock of its own, in a `DateTime`, is only the real time.
template <class Clock>
struct ClockTime
{
    DateTime date; // as it is saved

    bool IsSet() const { return date.IsSet(); }
    bool operator==(const ClockTime&) const = default;
    auto operator<=>(const ClockTime&) const = default;
    TimeSpan operator-(const ClockTime& earlier) const { return date - earlier.date; }
    ClockTime operator+(TimeSpan span) const { return {date + span}; }
    ClockTime operator-(TimeSpan span) const { return {date - span}; }
    ClockTime& operator+=(TimeSpan span) { return *this = *this + span; }
    ClockTime AddSeconds(double n) const { return {date.AddSeconds(n)}; }
    ClockTime AddMinutes(double n) const { return {date.AddMinutes(n)}; }
    ClockTime AddHours(double n) const { return {date.AddHours(n)}; }
    ClockTime AddDays(double n) const { return {date.AddDays(n)}; }
};
template <class Clock> struct FieldKindOf<ClockTime<Clock>> : PlainKind<ClockTime<Clock>, FieldKind::Form::Date> {};

// Stands still while the player pauses the village.
using GameTime = ClockTime<struct GameClock>;
// Stands still then, too, and for as much of an absence as nobody lived through.
using VillageTime = ClockTime<struct VillageClock>;
