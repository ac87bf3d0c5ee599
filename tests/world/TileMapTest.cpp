/*
 * Checks the map's queries against small text maps: finding cells by place, type or effect,
 * mirroring, path searches, and footprints that objects stamp into the cells. Drawn turns the
 * loaded map back into the kind of text SmallMap reads, so the two can be compared. The controller
 * answers through static calls, so SmallMap::Load has to run first; Unload and SetupSearch take
 * the map away and bring it back without a new file.
 */
#include "world/SmallMap.h"

#include "engine/core/Random.h"
#include "engine/core/Scenes.h"
#include "world/CollisionPrintShape.h"

namespace
{
// Samples the middle of each cell, top row first, and ends each row with a line break. It needs a
// loaded map, because the tile is dereferenced as it comes, and at() throws for a type that has no
// letter.
std::string Drawn()
{
    static const std::map<std::string, char> letters{
        {"grass", '.'}, {"wall", '#'}, {"deep_water", '~'}, {"shallow_water", '-'}, {"slope", '/'}, {"flower", 'f'}, {"dirt", ','}};
    std::string picture;
    const Vector2 size = MapController::GridSize();
    for (float y = size.y - 1; y >= 0; --y, picture += '\n')
        for (float x = 0; x < size.x; ++x)
            picture += letters.at(MapController::GetTileAt({x * 10 + 5, y * 10 + 5})->type);
    return picture;
}

// The circles are pasted in as raw JSON and must form a valid array. A scale of -1 mirrors the
// object in x.
CollisionPrintShape& Shape(Vector3 place, const char* circles, bool autoUnprint = false, float scale = 1)
{
    SceneObject& object = *Scenes::InstantiateFrom(Json::Parse(fmt::format(
        R"({{"position":[{},{}],"scale":[{},1,1],"components":[{{"type":"CollisionPrintShape","m_circles":{},"m_autoUnprint":{}}}]}})", place.x, place.y,
        scale, circles, autoUnprint)));
    return *object.Get<CollisionPrintShape>();
}
}

TEST(TileMap, CellsUnderAndNearAPlace)
{
    SmallMap file({"~~~~~", "..#.f", "..#..", "....."});
    file.Load();
    ASSERT_TRUE(MapController::IsReady());
    const auto cell = [](const TileNode* tile) { return tile ? fmt::format("{},{}", tile->x, tile->y) : "none"; };
    EXPECT_EQ(cell(MapController::GetTileAt({27, 11})), "2,1");
    // Places outside are clamped to the border: x -300 becomes column 0 and y 9000 becomes row 3,
    // the topmost of four.
    EXPECT_EQ(cell(MapController::GetTileAt({-300, 9000})), "0,3") << "a place beyond the map has no cell";
    EXPECT_EQ(MapController::GetTileAt({27, 11})->GetWorldPosition(), Vector2(25, 15));

    const MapController::BaseSearchInfo pregnant({{"pregnant", true}});
    // The cell at 2,1 is a wall, and 1,1, 3,1 and 2,0 lie equally near at 10 units, so this pins
    // down the order of the search.
    EXPECT_EQ(cell(MapController::GetNearestTileAt({25, 15}, nullptr)), "2,0") << "the first met of equally near cells wins";
    // The start is deep water: the plain search accepts that cell, while the one for a pregnant
    // villager moves on to the land below.
    EXPECT_EQ(cell(MapController::GetNearestTileAt({5, 35}, &pregnant)), "0,2");
    EXPECT_EQ(cell(MapController::GetNearestTileAt({5, 35})), "0,3");
    EXPECT_EQ(cell(MapController::GetNearestTileTypeAt({5, 5}, "flower")), "4,2");
    EXPECT_EQ(cell(MapController::GetRandomTileType("flower")), "4,2");
    EXPECT_EQ(cell(MapController::GetRandomWalkEffect("petals")), "4,2");
    EXPECT_EQ(cell(MapController::GetRandomTileType("lava")), "none");

    // A changed cell answers for itself, yet random picks go by the file.
    MapController::SetTileAt(4, 2, "wall");
    // An unknown type is refused, so the cell stays grass.
    MapController::SetTileAt(0, 0, "nonsense");
    EXPECT_EQ(cell(MapController::GetNearestTileTypeAt({5, 5}, "flower")), "none");
    EXPECT_EQ(cell(MapController::GetRandomTileType("flower")), "4,2");
    EXPECT_EQ(MapController::GetTileAt({5, 5})->type, "grass");
}

TEST(TileMap, SurvivalVillagesSeeItMirrored)
{
    VillageInPlay::prefix = "slot1";
    SmallMap file({"#.f", "..."});
    file.Load();
    EXPECT_TRUE(MapController::IsXFlipped());
    EXPECT_EQ(Drawn(), "f.#\n...\n");
    // With a width of 3, the flower in column 2 of the file lands in column 3 - 1 - 2 = 0.
    EXPECT_EQ(MapController::GetRandomTileType("flower")->x, 0);
    std::string name;
    EXPECT_TRUE(MapController::GetTileTypeDefinition(MapController::GetTileAt({0, 15}), &name));
    EXPECT_EQ(name, "flower");
}

TEST(TileMap, WaysEndWithTheMap)
{
    SmallMap file({"....", ".##.", "...."});
    file.Load();
    int answers = 0;
    size_t cells = 0;
    const PathCallback count = [&](bool, const TilePath& path) { ++answers, cells = path.size(); };
    EXPECT_EQ(MapController::FindPath(0, 1, 3, 1, nullptr), 0u);
    EXPECT_NE(MapController::FindPath(0, 1, 3, 1, count), 0u);
    EXPECT_EQ(answers, 0);
    Loop::Frame(0.02);
    EXPECT_EQ(answers, 1);
    // Four cells, both ends included, mean that diagonal steps are allowed, even past the corner
    // of a wall: 0,1 to row 0 or 2 in column 1, on to column 2, then 3,1. Straight steps alone
    // would need six.
    EXPECT_EQ(cells, 4u);

    // The same node comes back after Unload and SetupSearch, so a pointer held across them still
    // matches.
    TileNode* kept = MapController::GetTileAt({0, 0});
    // This search is still pending when the map goes, and its callback must stay silent even once
    // the map is back.
    MapController::FindPath(0, 1, 3, 1, count);
    MapController::Unload();
    EXPECT_FALSE(MapController::IsReady());
    EXPECT_EQ(MapController::GetTileAt({0, 0}), nullptr);
    EXPECT_EQ(MapController::FindPath(kept, kept, count), 0u);
    MapController::SetupSearch();
    Loop::Frame(0.02);
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(MapController::GetTileAt({0, 0}), kept);
}

TEST(TileMap, WithoutAFileThereIsNoMap)
{
    SceneObject::Create("AssetLoader").Add<AssetLoader>();
    SceneObject::Create("Map").Add<MapController>();
    Loop::Frame(0.02);
    EXPECT_FALSE(MapController::IsReady());
    EXPECT_EQ(MapController::GetTileAt({}), nullptr);
    EXPECT_EQ(MapController::GetRandomWalkableTile(), nullptr);
    EXPECT_EQ(MapController::FindPath(0, 0, 1, 1, [](bool, const TilePath&) {}), 0u);
}

TEST(Footprints, AreStampedWhenTheMapComes)
{
    const std::vector<std::string> meadow(5, "........");
    SmallMap file(meadow);
    // A radius of one cell: three rings, the widest reaching one cell out.
    CollisionPrintShape& hut = Shape({15, 25}, R"([{"radius":10}])");
    // Mirrored by the scale of -1, the offset of 10 leads to 45 - 10 = 35, which is column 3.
    CollisionPrintShape& pond = Shape({45, 25}, R"([{"radius":2,"center":[10,0],"tileType":"shallow_water"}])", true, -1);
    file.Load();
    EXPECT_EQ(Drawn(),
        "........\n"
        "###.....\n"
        "###-....\n"
        "###.....\n"
        "........\n")
        << "the pond's offset is mirrored with its object";

    pond.CustomPrint({{"shallow_water", "dirt"}});
    EXPECT_EQ(MapController::GetTileAt({35, 25})->type, "dirt");
    // The hut was made without m_autoUnprint, so taking its print back leaves the wall standing.
    hut.UnprintShape();
    EXPECT_EQ(MapController::GetTileAt({15, 25})->type, "wall") << "it did not remember what was there";

    MapController::Unload();
    MapController::SetupSearch();
    EXPECT_EQ(MapController::GetTileAt({15, 25})->type, "wall");
    EXPECT_EQ(MapController::GetTileAt({35, 25})->type, "dirt") << "a new map brought the water back";
    // Going inactive brings back the grass of the file, not the dirt printed last. Becoming active
    // again does not stamp by itself here; that takes a call of PrintShape.
    pond.Object().SetActive(false);
    EXPECT_EQ(MapController::GetTileAt({35, 25})->type, "grass");
    pond.Object().SetActive(true);
    EXPECT_EQ(MapController::GetTileAt({35, 25})->type, "grass");
    pond.PrintShape();
    EXPECT_EQ(MapController::GetTileAt({35, 25})->type, "shallow_water");

    CollisionPrintShape& tree = Shape({65, 25}, R"([{"radius":2}])");
    Loop::Frame(0.02);
    // The tree is inactive while the map is set up again, so its cell is grass. Activating it
    // makes up for the missed stamp, unlike the pond above, whose map had not changed in the
    // meantime.
    tree.Object().SetActive(false);
    MapController::Unload();
    MapController::SetupSearch();
    EXPECT_EQ(MapController::GetTileAt({65, 25})->type, "grass");
    tree.Object().SetActive(true);
    EXPECT_EQ(MapController::GetTileAt({65, 25})->type, "wall") << "the map came while it was out of sight";
}
