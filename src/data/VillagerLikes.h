/*
 * Numbers the likes from 0 and gives them their texts; none is -1, so the real ones can index an
 * array of maxLikes elements.
 */
#pragma once
#include "engine/data/Field.h"

// What a villager can like or dislike.
enum class VillagerLikes : int
{
    none = -1,
    ants = 0,
    crowds,
    resting,
    laundry,
    medicine,
    turnips,
    butterflies,
    flowers,
    bees,
    // This is 9, counting from ants at 0. The table below repeats that number by hand, so a like
    // inserted above this line would make "the dark" name its neighbour.
    thedark,
    caves,
    herbs,
    berries,
    rocks,
    bushes,
    driftwood,
    fish,
    swimming,
    running,
    dance,
    work,
    // Has to stay last: work is 20, which makes this 21. It has no text in the table.
    maxLikes // the count
};

// Sheets may write "the dark" or "thedark"; the first is the text shown.
ENUM_NAMES(VillagerLikes, ENUM_NAME(VillagerLikes, none), ENUM_NAME(VillagerLikes, ants), ENUM_NAME(VillagerLikes, crowds),
    ENUM_NAME(VillagerLikes, resting), ENUM_NAME(VillagerLikes, laundry), ENUM_NAME(VillagerLikes, medicine),
    ENUM_NAME(VillagerLikes, turnips), ENUM_NAME(VillagerLikes, butterflies), ENUM_NAME(VillagerLikes, flowers),
    ENUM_NAME(VillagerLikes, bees), {"the dark", 9}, ENUM_NAME(VillagerLikes, thedark), ENUM_NAME(VillagerLikes, caves),
    ENUM_NAME(VillagerLikes, herbs), ENUM_NAME(VillagerLikes, berries), ENUM_NAME(VillagerLikes, rocks),
    ENUM_NAME(VillagerLikes, bushes), ENUM_NAME(VillagerLikes, driftwood), ENUM_NAME(VillagerLikes, fish),
    ENUM_NAME(VillagerLikes, swimming), ENUM_NAME(VillagerLikes, running), ENUM_NAME(VillagerLikes, dance),
    ENUM_NAME(VillagerLikes, work));
