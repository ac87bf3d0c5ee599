#pragma once
#include <string>

// What the growing potion would change: everybody too young to have children grows up at once, for good.
class GrowingPotion
{
public:
    static constexpr const char* item = "PotionAging";
    static int CountYoung(); // in this village
    // For its card: how many. For the question before it is sold: also which open riddle needs a child.
    static std::string Note();
    static std::string Question();
};
