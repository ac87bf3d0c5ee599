#pragma once
#include <string>

// Why an object has no work for a villager: a text key and the icon of the thought.
struct Refusal
{
    std::string reason;
    std::string icon;
};
