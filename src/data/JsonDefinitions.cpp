/*
 * Lists, for each record of the JSON files, the names and the members they belong to. Unlike the
 * records read from sheets, these give no separate key, so the quoted name is the one to match and
 * changes together with the files.
 */
#include "data/JsonDefinitions.h"

std::span<const Field> MainControlDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(MainControlDefinition, "CurrenciesMaximum", CurrenciesMaximum),
        FIELD(MainControlDefinition, "CurrenciesDefault", CurrenciesDefault),
    };
    return fields;
}

std::span<const Field> AudioDefinitions::Fields()
{
    // The spelling with underscores and capitals is part of the name.
    static constexpr Field fields[] = {
        FIELD(AudioDefinitions, "def", def),
        FIELD(AudioDefinitions, "UI_Count", UI_Count),
        FIELD(AudioDefinitions, "Alert_Count", Alert_Count),
        FIELD(AudioDefinitions, "Normal_Count", Normal_Count),
        FIELD(AudioDefinitions, "Ambient_Count", Ambient_Count),
    };
    return fields;
}

std::span<const Field> AchievementDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(AchievementDefinition, "id", id),
        FIELD(AchievementDefinition, "platformIds", platformIds),
    };
    return fields;
}

std::span<const Field> AchievementDefinitions::Fields()
{
    // The achievements sit in a list under "def", as the sounds do.
    static constexpr Field fields[] = {
        FIELD(AchievementDefinitions, "def", def),
    };
    return fields;
}
