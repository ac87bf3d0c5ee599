#pragma once
#include "engine/math/Colour.h"

#include <string>
#include <vector>

// The one cup in bronze, silver and gold; a shadow of it for none.
Colour TrophyColour(int rank);

// What rewards are called in the store, a line each.
std::string RewardNames(const std::vector<std::string>& items);
