#pragma once
#include "engine/core/Component.h"
#include "world/ASyncGridSearhc.h"
#include "world/SaveDefinition.h"
#include "world/TileNode.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class Villager;

// From the first cell to the last, both included; empty when there is no way.
using TilePath = std::vector<TileNode*>;
using PathCallback = std::function<void(bool found, const TilePath& path)>;

// The walkable ground of the open village: which cell lies where, the nearest one that a walker may
// enter, and the way between two cells. Ways are searched over several frames. Without a loaded map
// every operation answers nothing and changes nothing. Cells stay valid for good: who keeps one may read
// it after the map was unloaded.
class MapController : public Component
{
public:
    using BaseSearchInfo = VoskoGridAStar::BaseSearchInfo;
    using SearchParameters = VoskoGridAStar::SearchParameters;

    static bool IsReady();
    static bool IsXFlipped(); // survival villages lie on the mirrored island
    static Vector2 TileSize();
    static Vector2 GridSize();

    // ---- Cells
    static TileNode* GetTileAt(const Vector3& position);                  // clamped into the grid
    static void GetTilePosition(const Vector3& position, int& x, int& y); // not clamped
    // The nearest of what lies within 24 cells.
    static TileNode* GetNearestTile(TileNode* tile, const BaseSearchInfo* info = nullptr);
    static TileNode* GetNearestTileAt(const Vector3& position, const BaseSearchInfo* info = nullptr);
    static TileNode* GetNearestDryTileAt(const Vector3& position);
    static TileNode* GetNearestTileType(TileNode* tile, const std::string& type);
    static TileNode* GetNearestTileTypeAt(const Vector3& position, const std::string& type);
    static TileNode* GetRandomWalkableTile(const BaseSearchInfo* info = nullptr);
    static TileNode* GetRandomTileType(const std::string& type); // by what the map file says
    static TileNode* GetRandomWalkEffect(const std::string& effectType);
    static const Metadata* GetTileTypeDefinition(const TileNode* tile, std::string* typeName = nullptr);
    static const std::map<std::string, Metadata>& GetTileTypeDefinitions();
    static void SetTileAt(int x, int y, const std::string& type);

    // ---- Ways. The callback runs on a later frame; 0 names no search.
    static uint64_t FindPath(const TileNode* from, const TileNode* to, PathCallback callback, const Villager* villager);
    static uint64_t FindPath(const TileNode* from, const TileNode* to, PathCallback callback, SearchParameters parameters = {});
    static uint64_t FindPath(int fromX, int fromY, int toX, int toY, PathCallback callback, const Villager* villager);
    static uint64_t FindPath(int fromX, int fromY, int toX, int toY, PathCallback callback, SearchParameters parameters = {});
    static void CancelSearch(uint64_t id);
    static BaseSearchInfo SearchInfoForVillager(const Villager* villager);
    static SearchParameters SearchInfoParametersForVillager(const Villager* villager);

    // ---- Loading
    static void SetupSearch();
    static void Unload(); // searches end without an answer

    void Awake() override;
    void Start() override;
    void Update() override;

private:
    using Search = VoskoGridAStar::ASyncGridSearhc<TileNode>;

    static MapController* Loaded(); // the instance, if it has a grid
    void HandleHQMode(bool highQuality);
    bool ReadMap();
    void BuildGrid();
    TileNode* Tile(int x, int y) const; // clamped
    std::vector<TileNode*> GetSquareEdge(int x, int y, int size) const;
    template <class Test>
    TileNode* FindNearest(TileNode* tile, Test fits) const;
    template <class Test>
    TileNode* FindRandom(Test fits) const;

    static inline Ref<MapController> s_instance;
    std::shared_ptr<Search> m_search;
    std::vector<TileNode>* m_tiles = nullptr;                    // column by column
    std::map<std::string, std::vector<TileNode*>> m_cellsOfType; // in the file, whatever was stamped onto them since; row by row from below
    SaveDefinition m_save;
    int m_columns = 0;
    int m_rows = 0;
    bool m_ready = false;
    bool m_flipX = false;
};
