#pragma once
#include <string_view>

// The names of all reports. Campaigns, messages and tutorials of the makers wait for exactly these, so a new
// report takes a row here.
class EventCatalogue
{
public:
    static bool Knows(std::string_view name);
};
