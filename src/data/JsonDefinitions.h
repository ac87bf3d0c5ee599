#pragma once
#include "data/SoundDefinition.h"
#include "engine/data/Field.h"

// Records of the designers' JSON files.

struct MainControlDefinition
{
    std::map<std::string, int> CurrenciesMaximum; // a currency without an entry has no maximum
    std::map<std::string, int> CurrenciesDefault;

    static std::span<const Field> Fields();
};

struct AudioDefinitions
{
    std::vector<std::shared_ptr<SoundDefinition>> def;
    int UI_Count = 4; // voices of each pool
    int Alert_Count = 2;
    int Normal_Count = 25;
    int Ambient_Count = 5;

    static std::span<const Field> Fields();
};

struct AchievementDefinition
{
    std::string id;
    std::map<std::string, std::string> platformIds;

    static std::span<const Field> Fields();
};

struct AchievementDefinitions
{
    std::vector<std::shared_ptr<const AchievementDefinition>> def;

    static std::span<const Field> Fields();
};
