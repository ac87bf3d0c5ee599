/*
 * Fixes the numbers and the texts that stand for a villager's gender.
 */
#pragma once
#include "engine/data/Field.h"

enum class VillagerGender : int
{
    none = -1,
    male = 0,
    female = 1
};

ENUM_NAMES(VillagerGender, ENUM_NAME(VillagerGender, none), ENUM_NAME(VillagerGender, male), ENUM_NAME(VillagerGender, female));
