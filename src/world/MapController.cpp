/*
 * Builds the grid of the village from the map file, answers questions about its cells and drives
 * the search for ways frame by frame. SetupSearch reads the file, fills the grid, makes a new
 * search and then announces the map in two events. Between these events the cells can already be
 * asked, but IsReady is still false and Update doesn't advance the search. The static operations
 * reach the grid through Loaded, which gives null once Unload has let go of it. The cells
 * themselves live in a store outside the component, so pointers to them outlast the map.
 */
#include "world/MapController.h"

#include "engine/core/SceneObject.h"
#include "foundation/AssetLoader.h"
#include "foundation/events/SceneEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/RandomController.h"
#include "foundation/RandomExtensions.h"
#include "foundation/VillageInPlay.h"
#include "persistence/GameSaveAccount.h"

REGISTER_COMPONENT(MapController);

namespace
{
constexpr int stepsPerFrame = 64;
constexpr int stepsPerFrameHighQuality = 128;
// Cells along one side of the last square that FindNearest tries: (49 - 1) / 2 = 24 cells out from
// the middle.
constexpr int widestRing = 49;

// One grid for each size that was ever loaded, filled anew by each map: so cells stay valid for good.
std::vector<TileNode>& CellsFor(size_t count)
{
    // The key is the number of cells, so a map of 10 by 20 and one of 20 by 10 share a grid. A
    // grid grows only on its first use; later the size is the same, nothing is moved, and old
    // pointers then show the new map's cells.
    static std::map<size_t, std::vector<TileNode>> grids;
    std::vector<TileNode>& cells = grids[count];
    cells.resize(count);
    return cells;
}
}

// Asks for the grid and not for m_ready, so that those who hear OnMapPreReady can already find and
// change cells.
MapController* MapController::Loaded() { return s_instance && s_instance->m_tiles ? s_instance.Get() : nullptr; }
bool MapController::IsReady() { return s_instance && s_instance->m_ready; }
bool MapController::IsXFlipped() { return s_instance && s_instance->m_flipX; }

Vector2 MapController::TileSize()
{
    const MapController* map = Loaded();
    return map ? map->m_save.Settings.TileSize : Vector2{};
}

Vector2 MapController::GridSize()
{
    const MapController* map = Loaded();
    return map ? map->m_save.Settings.GridSize : Vector2{};
}

// ---- Life

void MapController::Awake() { s_instance = this; }

void MapController::Start()
{
    // The search must exist before the quality setting is applied, since HandleHQMode does nothing
    // without one.
    SetupSearch();
    const SettingsDefinition* settings = GameSave::Settings();
    HandleHQMode(settings && settings->hq);
    EventManager::System::HighQualityToggled.Subscribe(this, &MapController::HandleHQMode);
}

void MapController::Update()
{
    // Kept here, since an answer may unload the map.
    if (const std::shared_ptr<Search> search = m_ready ? m_search : nullptr)
        search->Update();
}

void MapController::HandleHQMode(bool highQuality)
{
    if (m_search)
        m_search->SetPriority(highQuality ? stepsPerFrameHighQuality : stepsPerFrame);
}

// ---- Loading

void MapController::SetupSearch()
{
    MapController* map = s_instance.Get();
    if (!map)
        return;
    // The old grid is let go first, so a file that can't be read leaves no map loaded instead of
    // the former one.
    map->m_tiles = nullptr;
    map->m_ready = false;
    if (!map->ReadMap())
    {
        DebugTool::LogError("Couldn't load save!");
        return;
    }
    map->BuildGrid();
    // Footprints are stamped now, before anybody asks for a way.
    EventManager::Game::OnMapPreReady();
    map->m_ready = true;
    EventManager::Game::OnMapReady();
}

bool MapController::ReadMap()
{
    m_save = {};
    const std::shared_ptr<const TextAsset> file = AssetLoader::GetAsset<TextAsset>("GameConfig/map", this);
    if (!file)
        return false;
    const Json json = Json::TryParse(file->text);
    AssetLoader::ReturnAsset(this);
    if (!json.IsObject())
        return false;
    FromJson(json, m_save);
    const GridSettingsSave& settings = m_save.Settings;
    m_columns = static_cast<int>(settings.GridSize.x);
    m_rows = static_cast<int>(settings.GridSize.y);
    // The board is a list of columns with one entry for each row. Longer columns are accepted and
    // their surplus is ignored.
    const auto isLongEnough = [this](const std::vector<std::string>& column) { return static_cast<int>(column.size()) >= m_rows; };
    // The order matters: the counts are tested before the iterator is moved by m_columns, which
    // would otherwise run past the end of a short board. BuildGrid relies on all of this and reads
    // the board without further tests.
    return settings.TileSize.x > 0 && settings.TileSize.y > 0 && m_columns > 0 && m_rows > 0
        && static_cast<int>(m_save.Board.size()) >= m_columns
        && std::all_of(m_save.Board.begin(), m_save.Board.begin() + m_columns, isLongEnough);
}

void MapController::BuildGrid()
{
    m_flipX = VillageInPlay::IsSurvival();
    if (m_flipX)
        DebugTool::Log("World flipped along x axis!");
    // Its pointers lead into the former grid and would mix with those of the new one.
    m_cellsOfType.clear();
    m_tiles = &CellsFor(static_cast<size_t>(m_columns) * static_cast<size_t>(m_rows));
    for (int y = 0; y < m_rows; ++y)
        for (int x = 0; x < m_columns; ++x)
        {
            // Only the reading is mirrored: with 10 columns, cell x = 0 takes column 9 of the file
            // and x = 9 takes column 0. The cells keep ordinary coordinates, so nothing after this
            // has to think of the flip.
            const std::string& type = m_save.Board[m_flipX ? m_columns - 1 - x : x][y];
            TileNode& tile = *Tile(x, y);
            tile.SetPosition(x, y);
            // A type without a definition gets an empty one here, so later lookups find it and
            // SetTileAt accepts it.
            tile.SetFromMetadata(type, m_save.TileTypeDefinitions[type]);
            m_cellsOfType[type].push_back(&tile);
        }
    // From here on the cells know more than the file.
    m_save.Board.clear();
    // The new search takes over the steps per frame of the one before, so the quality setting
    // survives loading another map.
    const int priority = m_search ? m_search->Priority() : stepsPerFrame;
    m_search = std::make_shared<Search>(*m_tiles, m_columns, m_rows, priority);
}

void MapController::Unload()
{
    MapController* map = s_instance.Get();
    if (!map)
        return;
    map->m_save = {};
    map->m_tiles = nullptr;
    map->m_ready = false;
    // The search is emptied but kept, because BuildGrid reads its priority when the next map is
    // loaded.
    if (map->m_search)
        map->m_search->ClearSearches();
    EventManager::Game::OnMapUnloaded();
}

// ---- Cells

TileNode* MapController::Tile(int x, int y) const
{
    // Cells lie column by column: with 20 rows, (3, 5) is at 3 * 20 + 5 = 65. Coordinates outside
    // give the closest cell of the edge. The grid must be there, so static callers go through
    // Loaded first.
    return &(*m_tiles)[std::clamp(x, 0, m_columns - 1) * m_rows + std::clamp(y, 0, m_rows - 1)];
}

TileNode* MapController::GetTileAt(const Vector3& position)
{
    const MapController* map = Loaded();
    if (!map)
        return nullptr;
    int x, y;
    GetTilePosition(position - map->Object().Position(), x, y);
    return map->Tile(x, y);
}

void MapController::GetTilePosition(const Vector3& position, int& x, int& y)
{
    // The position is relative to the map's object, which GetTileAt subtracts beforehand.
    // Fractions are cut towards zero, so 2.7 tiles gives 2 and -0.5 gives 0. Without a map the
    // tile size is zero and the answer is (0, 0).
    const Vector2 size = TileSize();
    // Nothing on the island lies farther out; beyond it a whole number could not hold the answer.
    constexpr float farOut = 1e6f;
    x = size.x > 0 ? static_cast<int>(std::clamp(position.x / size.x, -farOut, farOut)) : 0;
    y = size.y > 0 ? static_cast<int>(std::clamp(position.y / size.y, -farOut, farOut)) : 0;
}

// The cells of a square around a cell; those beyond the edge of the map come back as cells of the edge.
std::vector<TileNode*> MapController::GetSquareEdge(int x, int y, int size) const
{
    if (size <= 0)
        return {};
    if (size == 1)
        return {Tile(x, y)};
    // An even size reaches one cell farther up and right: size 4 goes from -1 to +2, size 3 from
    // -1 to +1.
    const int up = size / 2;
    const int down = (size - 1) / 2;
    std::vector<TileNode*> cells;
    cells.reserve(static_cast<size_t>(4 * size - 4));
    // The upper and lower rows include the corners, and the loop after this adds the sides without
    // them. For size 3 that is 6 + 2 = 8 cells, as reserved.
    for (int j = 0; j < size; ++j)
    {
        cells.push_back(Tile(x - down + j, y + up));
        cells.push_back(Tile(x - down + j, y - down));
    }
    for (int j = 1; j < size - 1; ++j)
    {
        cells.push_back(Tile(x + up, y - down + j));
        cells.push_back(Tile(x - down, y - down + j));
    }
    return cells;
}

template <class Test>
TileNode* MapController::FindNearest(TileNode* tile, Test fits) const
{
    // The cell itself comes first, then squares of growing size. The first square with a fitting
    // cell ends the search, so a corner three cells off both ways is taken before a cell four
    // straight off. The starting cell must not be null.
    if (fits(*tile))
        return tile;
    for (int size = 3; size <= widestRing; size += 2)
    {
        TileNode* nearest = nullptr;
        float distance = 0;
        for (TileNode* candidate : GetSquareEdge(tile->x, tile->y, size))
            if (fits(*candidate))
                if (const float away = tile->EstimateCost(*candidate, nullptr); !nearest || away < distance)
                {
                    nearest = candidate;
                    distance = away;
                }
        if (nearest)
            return nearest;
    }
    return nullptr;
}

TileNode* MapController::GetNearestTile(TileNode* tile, const BaseSearchInfo* info)
{
    const MapController* map = Loaded();
    return map && tile ? map->FindNearest(tile, [info](const TileNode& cell) { return !cell.Omit(info); }) : nullptr;
}

TileNode* MapController::GetNearestTileAt(const Vector3& position, const BaseSearchInfo* info)
{
    return GetNearestTile(GetTileAt(position), info);
}

TileNode* MapController::GetNearestDryTileAt(const Vector3& position)
{
    const MapController* map = Loaded();
    // Takes no walker into account: a cell must be neither omitted for everybody nor water.
    // GetTileAt can't give null here, since the map was checked just before.
    return map ? map->FindNearest(GetTileAt(position), [](const TileNode& cell) { return !cell.omit && !cell.IsWater(); }) : nullptr;
}

TileNode* MapController::GetNearestTileType(TileNode* tile, const std::string& type)
{
    const MapController* map = Loaded();
    // Compares the type a cell has now, so cells changed by SetTileAt count under their new type,
    // unlike in GetRandomTileType.
    return map && tile ? map->FindNearest(tile, [&type](const TileNode& cell) { return cell.type == type; }) : nullptr;
}

TileNode* MapController::GetNearestTileTypeAt(const Vector3& position, const std::string& type)
{
    return GetNearestTileType(GetTileAt(position), type);
}

TileNode* MapController::GetRandomWalkableTile(const BaseSearchInfo* info)
{
    // Draws a point on the whole ground and moves it to the nearest cell that may be entered.
    // Cells beside large closed areas therefore come up more often, and the answer is null if none
    // is in reach.
    const Vector2 size = TileSize() * GridSize();
    return Loaded() ? GetNearestTileAt(Vector3(RandomController::GetVec2(size, {})), info) : nullptr;
}

// Row by row from below.
template <class Test>
TileNode* MapController::FindRandom(Test fits) const
{
    // The test gets the index of a cell, counted as in Tile. Each call goes through the whole
    // grid.
    std::vector<TileNode*> cells;
    for (int y = 0; y < m_rows; ++y)
        for (int x = 0; x < m_columns; ++x)
            if (fits(x * m_rows + y))
                cells.push_back(Tile(x, y));
    return RandomExtensions::GetRandom(cells);
}

TileNode* MapController::GetRandomTileType(const std::string& type)
{
    const MapController* map = Loaded();
    if (!map)
        return nullptr;
    // Uses the lists made while loading instead of a walk through the grid.
    const auto cells = map->m_cellsOfType.find(type);
    return cells == map->m_cellsOfType.end() ? nullptr : RandomExtensions::GetRandom(cells->second);
}

TileNode* MapController::GetRandomWalkEffect(const std::string& effectType)
{
    const MapController* map = Loaded();
    return map ? map->FindRandom([&](int cell) { return (*map->m_tiles)[cell].effect_type == effectType; }) : nullptr;
}

const std::map<std::string, Metadata>& MapController::GetTileTypeDefinitions()
{
    // Gives callers something to refer to without a map. With one, the reference leads into
    // m_save, which is emptied on unloading, so unlike cells its definitions must not be kept.
    static const std::map<std::string, Metadata> none;
    const MapController* map = Loaded();
    return map ? map->m_save.TileTypeDefinitions : none;
}

const Metadata* MapController::GetTileTypeDefinition(const TileNode* tile, std::string* typeName)
{
    const std::map<std::string, Metadata>& definitions = GetTileTypeDefinitions();
    // A null tile counts as not found; typeName is then left as it was.
    const auto found = tile ? definitions.find(tile->type) : definitions.end();
    if (found == definitions.end())
        return nullptr;
    if (typeName)
        *typeName = found->first;
    return &found->second;
}

void MapController::SetTileAt(int x, int y, const std::string& type)
{
    MapController* map = Loaded();
    // Coordinates outside are refused here, because Tile would clamp them and change a cell of the
    // edge instead.
    if (!map || x < 0 || x >= map->m_columns || y < 0 || y >= map->m_rows)
        return;
    TileNode& tile = *map->Tile(x, y);
    const auto definition = map->m_save.TileTypeDefinitions.find(type);
    if (tile.type == type || definition == map->m_save.TileTypeDefinitions.end())
        return;
    // The cell must have its new data before the search brings the neighbours up to date.
    // m_cellsOfType stays as loaded.
    tile.SetFromMetadata(type, definition->second);
    map->m_search->UpdateNeighbours(x, y, true);
}
