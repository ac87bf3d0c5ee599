#pragma once
#include "engine/data/Field.h"

// First names by gender and last names; the sheet names its columns in the first row.
struct VillagerNames
{
    std::vector<std::string> FemaleNames;
    std::vector<std::string> MaleNames;
    std::vector<std::string> LastNames;

    static std::span<const Field> Fields();
    VillagerNames() = default;
    explicit VillagerNames(std::string_view sheet);
};
