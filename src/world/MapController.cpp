#include "world/MapController.h"

REGISTER_COMPONENT(MapController);

bool MapController::IsReady() { return false; }
bool MapController::IsXFlipped() { return false; }
Vector2 MapController::TileSize() { return {}; }
Vector2 MapController::GridSize() { return {}; }
TileNode* MapController::GetTileAt(const Vector3&) { return nullptr; }
void MapController::GetTilePosition(const Vector3&, int& x, int& y) { x = y = 0; }
TileNode* MapController::GetNearestTile(TileNode*, const BaseSearchInfo*) { return nullptr; }
TileNode* MapController::GetNearestTileAt(const Vector3&, const BaseSearchInfo*) { return nullptr; }
TileNode* MapController::GetNearestTileType(TileNode*, const std::string&) { return nullptr; }
TileNode* MapController::GetNearestTileTypeAt(const Vector3&, const std::string&) { return nullptr; }
TileNode* MapController::GetRandomWalkableTile(const BaseSearchInfo*) { return nullptr; }
TileNode* MapController::GetRandomTileType(const std::string&) { return nullptr; }
TileNode* MapController::GetRandomWalkEffect(const std::string&) { return nullptr; }
const Metadata* MapController::GetTileTypeDefinition(const TileNode*, std::string*) { return nullptr; }
void MapController::SetTileAt(int, int, const std::string&) {}
uint64_t MapController::FindPath(const TileNode*, const TileNode*, PathCallback, const Villager*) { return 0; }
uint64_t MapController::FindPath(const TileNode*, const TileNode*, PathCallback, SearchParameters) { return 0; }
uint64_t MapController::FindPath(int, int, int, int, PathCallback, const Villager*) { return 0; }
uint64_t MapController::FindPath(int, int, int, int, PathCallback, SearchParameters) { return 0; }
void MapController::CancelSearch(uint64_t) {}
MapController::BaseSearchInfo MapController::SearchInfoForVillager(const Villager*) { return {}; }
MapController::SearchParameters MapController::SearchInfoParametersForVillager(const Villager*) { return {}; }
void MapController::SetupSearch() {}
void MapController::Unload() {}
void MapController::Awake() {}
void MapController::OnDestroy() {}
