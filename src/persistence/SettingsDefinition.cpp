/*
 * Ties each setting to its name in the data; a member without an entry is left out.
 */
#include "persistence/SettingsDefinition.h"

std::span<const Field> SettingsDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SettingsDefinition, "music", music),
        FIELD(SettingsDefinition, "sfx", sfx),
        FIELD(SettingsDefinition, "hq", hq),
        FIELD(SettingsDefinition, "hqDetected", hqDetected),
    };
    return fields;
}
