/*
 * Ties the keys of the map file to the members of its structs; the texts must match the file,
 * whatever the members are called in the code.
 */
#include "world/SaveDefinition.h"

ENUM_NAMES(GridType, ENUM_NAME(GridType, Square), ENUM_NAME(GridType, Isometric));

std::span<const Field> GridSettingsSave::Fields()
{
    static constexpr Field fields[] = {
        FIELD(GridSettingsSave, "Type", Type),
        FIELD(GridSettingsSave, "TileSize", TileSize),
        FIELD(GridSettingsSave, "GridSize", GridSize),
    };
    return fields;
}

std::span<const Field> SaveDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SaveDefinition, "Settings", Settings),
        FIELD(SaveDefinition, "TileTypeDefinitions", TileTypeDefinitions),
        FIELD(SaveDefinition, "Board", Board),
    };
    return fields;
}
