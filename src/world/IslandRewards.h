#pragma once
#include <string_view>

namespace IslandRewards
{
// Whether an action of the designers with this id does anything to a village.
bool Knows(std::string_view id);
}
