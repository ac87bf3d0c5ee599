#pragma once
#include "persistence/SaveValue.h"

#include <span>

// One step from a version to the next. It changes the loaded data; what it can't read it throws.
struct SaveUpgrade
{
    int version;
    void (*run)(SaveData& data);
};

std::span<const SaveUpgrade> SaveUpgrades();
