#pragma once
#include <string>

// Somebody wants what they can't pay.
class Shortage
{
public:
    // Says how much of the currency is missing and how the island gives it, then offers the page of the store
    // that sells it.
    static void Tell(const std::string& currency, int price);
};
