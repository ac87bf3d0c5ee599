#pragma once
#include "engine/core/Ref.h"
#include "engine/data/Field.h"
#include "foundation/ClockTime.h"

class Villager;

// A short message that an object or a villager posts for the player; one for each identifier.
struct StatusReport
{
    std::string id;
    std::string target;  // a second object that the message names
    std::string message; // a text or its key; an empty one withdraws the report
    bool important = false;
    Ref<Villager> reporter;
    VillageTime started; // when its text was last shown
    int listIndex = -1;

    const std::string& Key() const { return id; }
    void SetStarted(); // now
    // As the player reads it: "[name]" and "[target]" stand for the two objects.
    std::string GetMessage() const;
    static std::span<const Field> Fields() { return {}; }
};
