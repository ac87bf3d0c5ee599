#pragma once
#include "engine/data/Field.h"

// A moment in the life of a village. Its clock stands still while its player pauses it, and for as much of an absence as
// nobody lived through, so no other clock can be compared with it.
struct VillageTime
{
    DateTime date; // as it is saved

    static VillageTime Now(); // of the open village

    bool IsSet() const { return date.IsSet(); }
    bool operator==(const VillageTime&) const = default;
    auto operator<=>(const VillageTime&) const = default;
    TimeSpan operator-(const VillageTime& earlier) const { return date - earlier.date; }
    VillageTime operator+(TimeSpan span) const { return {date + span}; }
    VillageTime operator-(TimeSpan span) const { return {date - span}; }
    VillageTime AddSeconds(double n) const { return {date.AddSeconds(n)}; }
    VillageTime AddMinutes(double n) const { return {date.AddMinutes(n)}; }
    VillageTime AddDays(double n) const { return {date.AddDays(n)}; }
};
template <> struct FieldKindOf<VillageTime> : PlainKind<VillageTime, FieldKind::Form::Date> {};
