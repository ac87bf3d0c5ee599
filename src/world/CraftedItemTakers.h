#pragma once
#include <string>
#include <vector>

// The objects that use up a crafted item, in the order in which they are asked.
std::vector<std::string> TakersOfCraftedItem(const std::string& item);
