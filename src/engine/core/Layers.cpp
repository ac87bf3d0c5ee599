/*
 * Translates between layer numbers and names through one table, in which a layer's number is its
 * position.
 */
#include "engine/core/Layers.h"

#include <algorithm>
#include <iterator>

namespace
{
constexpr std::string_view names[] = {"Default", "TransparentFX", "Ignore Raycast", "", "Water", "UI", "", "", "NotMain", "Cutscene"};
}

int Layers::Number(std::string_view name)
{
    const auto found = std::find(std::begin(names), std::end(names), name);
    // "Water" stands fifth and answers 4; an empty name answers -1 whatever the table holds.
    return found == std::end(names) || name.empty() ? -1 : static_cast<int>(found - std::begin(names));
}

std::string_view Layers::Name(int number)
{
    return number >= 0 && number < static_cast<int>(std::size(names)) ? names[number] : std::string_view();
}
