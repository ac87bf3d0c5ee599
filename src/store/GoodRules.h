#pragma once
#include <string>

struct StoreItemDefinition;

// Which goods the store shows, and which of them would be of use to this village now.
class GoodRules
{
public:
    // A thing that the island has no place for yet isn't sold, and a pet that must wait for another one isn't shown.
    static bool IsShown(const StoreItemDefinition& good);
    // The text that says why it can't be bought, or none.
    static std::string WhyNot(const StoreItemDefinition& good);
    // What the buyer gets: the good itself, unless it names something else.
    static const std::string& Thing(const StoreItemDefinition& good);
    // What that is called on the island, if it lives there.
    static std::string ObjectName(const StoreItemDefinition& good);
    // The good without which it is of little use, while the player hasn't got that.
    static std::string WhatElse(const StoreItemDefinition& good);
};
