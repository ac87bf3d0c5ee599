/*
 * Turns rows of text into a map file in a temporary folder, mounts that folder and creates the
 * loader for it. Load then adds the map controller and runs a frame, after which the map can be
 * queried. Being a separate step, it lets tests put objects into the scene before the map arrives.
 */
#pragma once
#include "TemporaryFolder.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"
#include "foundation/AssetLoader.h"
#include "foundation/VillageInPlay.h"
#include "world/MapController.h"

// An island of tiles, 10 by 10 units each, drawn in text: the first row lies at the top.
class SmallMap
{
public:
    // The first row sets the width, so there must be at least one row and the others may not be
    // shorter. A character outside the table makes at() throw.
    explicit SmallMap(std::vector<std::string> rows)
    {
        static const std::map<char, std::string> types{
            {'.', "grass"}, {'#', "wall"}, {'~', "deep_water"}, {'-', "shallow_water"}, {'/', "slope"}, {'f', "flower"}, {',', "dirt"}};
        const auto value = [](const char* key, const char* text, int type) {
            return fmt::format(R"({{"key":"{}","item":{{"Item":"{}","Type":{}}}}})", key, text, type);
        };
        const auto definition = [](const std::string& values) { return R"({"m_values":{"list":[)" + values + "]}}"; };
        std::string board;
        for (size_t x = 0; x < rows[0].size(); ++x)
        {
            std::string column;
            // The board is stored column by column with y counted from the bottom, so the rows #.
            // and f~ become [flower, wall] and [deep_water, grass]. Testing before the decrement
            // lets the unsigned y stop at 0.
            for (size_t y = rows.size(); y-- > 0;)
                column += (column.empty() ? "\"" : ",\"") + types.at(rows[y][x]) + "\"";
            board += (x ? ",[" : "[") + column + "]";
        }
        m_folder.Write("GameConfig/map.json",
            fmt::format(R"({{"Settings":{{"Type":0,"TileSize":{{"x":10,"y":10}},"GridSize":{{"x":{},"y":{}}}}},"TileTypeDefinitions":{{)", rows[0].size(), rows.size())
                + R"("grass":)" + definition("") + R"(,"dirt":)" + definition("") + R"(,"shallow_water":)" + definition("")
                + R"(,"flower":)" + definition(value("effect_type", "petals", 0)) + R"(,"wall":)" + definition(value("solid", "true", 3))
                + R"(,"deep_water":)" + definition(value("deep_water", "true", 3) + "," + value("speed", "0.5", 2))
                + R"(,"slope":)" + definition(value("slope_speed", "0.5", 2) + "," + value("slope_y", "1", 2)) + R"(},"Board":[)" + board + "]}");
        Assets::Mount(m_folder.path);
        SceneObject::Create("AssetLoader").Add<AssetLoader>();
    }
    ~SmallMap()
    {
        // Members are destroyed after this body, so the folder still exists while it is unmounted.
        // The prefix is shared state that would otherwise carry over into the next test.
        Assets::Unmount(m_folder.path);
        VillageInPlay::prefix.clear();
    }
    MapController& Load()
    {
        MapController& map = SceneObject::Create("Map").Add<MapController>();
        Loop::Frame(0.02);
        return map;
    }

private:
    TemporaryFolder m_folder;
};
