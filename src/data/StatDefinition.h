#pragma once
#include "engine/data/Field.h"
#include "engine/core/Ref.h"

class Villager;

// One line of the summary that the player sees after time has passed.
struct StatDefinition
{
    std::string name; // text key
    float count = 0;
    bool isInt = true;
    bool singular = false;                 // a villager counts once at most
    bool isNews = false;                   // a whole sentence, which needs no number
    std::vector<Ref<Villager>> references; // whom the line is about

    static std::span<const Field> Fields();
    StatDefinition() = default;
    StatDefinition(std::string name, float count, bool isInt = true, bool singular = false)
        : name(std::move(name)), count(count), isInt(isInt), singular(singular)
    {
    }
};
