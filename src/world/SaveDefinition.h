#pragma once
#include "engine/data/Field.h"
#include "foundation/Metadata.h"

#include <map>
#include <string>
#include <vector>

// The designers' map file "GameConfig/map".

enum class GridType : int
{
    Square = 0,
    Isometric = 1
};

struct GridSettingsSave
{
    GridType Type = GridType::Square; // kept for the file's sake
    Vector2 TileSize;                 // in world units
    Vector2 GridSize;                 // columns and rows

    static std::span<const Field> Fields();
};

struct SaveDefinition
{
    GridSettingsSave Settings;
    std::map<std::string, Metadata> TileTypeDefinitions;
    std::vector<std::vector<std::string>> Board; // type names, [column from the left][row from the bottom]

    static std::span<const Field> Fields();
};
