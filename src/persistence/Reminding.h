#pragma once
#include "foundation/ClockTime.h"

#include <string>
#include <variant>
#include <vector>

// Something that the player would like to hear of while nobody looks at the village.
struct Reminder
{
    std::string kind; // begins the keys of its texts
    std::variant<VillageTime, GameTime> at;
};

// Base of the records that know when that is: in the menu there are no objects that could be asked.
struct Reminding
{
    virtual ~Reminding() = default;
    virtual std::vector<Reminder> Reminders() const = 0;
};
