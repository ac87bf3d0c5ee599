#pragma once
#include "engine/data/Json.h"

#include <functional>
#include <span>
#include <string_view>
#include <type_traits>

class Component;

// What may be asked of a component by name. The designers' puzzles and driver scripts read the same
// table, which stands beside Fields():
//
//     std::span<const Reading> School::Readings()
//     {
//         static constexpr Reading readings[] = {
//             READING(School, "completed", IsFixed),
//         };
//         return readings;
//     }
//
// A type that answers all that another one does begins its table with BASE_READINGS(ThatType).
struct Reading
{
    std::string_view word; // empty: the readings of a base class stand here
    // A truth value, a whole number (also for an enumeration), a float or a text.
    Json (*read)(Component& component);
    std::span<const Reading> (*base)() = nullptr;
};

// Exactly this word, or none.
const Reading* FindReading(std::span<const Reading> readings, std::string_view word);

// `Member` is a member or an operation without arguments.
template <class Type, auto Member>
Json ReadOff(Component& component)
{
    const auto value = std::invoke(Member, static_cast<Type&>(component));
    if constexpr (std::is_enum_v<decltype(value)>)
        return static_cast<int>(value);
    else
        return value;
}

#define READING(Type, Word, Member) \
    Reading { Word, &ReadOff<Type, &Type::Member> }
#define BASE_READINGS(Base) \
    Reading { "", nullptr, &Base::Readings }
// In some tables any other word of a puzzle reads as 0, in all others it reads as nothing. Its row is
// found under this word.
#define OTHER_READINGS_ARE_ZERO \
    Reading { "*", [](Component&) { return Json(0); } }
