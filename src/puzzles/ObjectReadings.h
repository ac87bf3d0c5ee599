#pragma once
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <variant>

class InteractiveObject;

// What may be asked of the island's objects by name: "firepit" whether it has "started", "scarecrow" for its "ropes".
// Puzzles and driver scripts read the same table.
struct ObjectReadings
{
    using Value = std::variant<bool, int, float, std::string>;
    struct Reading
    {
        std::string_view keyword;
        Value (*read)(InteractiveObject&);
    };

    std::string_view type; // as ObjectType() says
    bool (*isOne)(const InteractiveObject&);
    bool unknownIsZero; // what a keyword gives that isn't in the list; else it gives nothing
    std::span<const Reading> readings;

    // None for an object or a keyword without an answer.
    static std::optional<Value> Read(InteractiveObject& object, std::string_view keyword);
};
