// The ways that walkers ask for.
#include "world/MapController.h"

#include "engine/core/SceneObject.h"
#include "villagers/Villager.h"

// Returns 0 when no map is loaded or the callback is empty; no search is begun then. Otherwise the
// number is the one to give to CancelSearch.
uint64_t MapController::FindPath(const TileNode* from, const TileNode* to, PathCallback callback, SearchParameters parameters)
{
    MapController* map = Loaded();
    return map && callback ? map->m_search->Search(from, to, std::move(callback), std::move(parameters)) : 0;
}

// Only turns coordinates into tiles; the search itself goes through the overload above.
uint64_t MapController::FindPath(int fromX, int fromY, int toX, int toY, PathCallback callback, SearchParameters parameters)
{
    const MapController* map = Loaded();
    return map ? FindPath(map->Tile(fromX, fromY), map->Tile(toX, toY), std::move(callback), std::move(parameters)) : 0;
}

// The villager's state is read now, so what changes during the search doesn't reach its
// parameters.
uint64_t MapController::FindPath(const TileNode* from, const TileNode* to, PathCallback callback, const Villager* villager)
{
    return FindPath(from, to, std::move(callback), SearchInfoParametersForVillager(villager));
}

uint64_t MapController::FindPath(int fromX, int fromY, int toX, int toY, PathCallback callback, const Villager* villager)
{
    return FindPath(fromX, fromY, toX, toY, std::move(callback), SearchInfoParametersForVillager(villager));
}

// Ignores 0, so the result of a FindPath that began nothing can be passed on unchecked.
void MapController::CancelSearch(uint64_t id)
{
    if (MapController* map = s_instance.Get(); map && map->m_search && id != 0)
        map->m_search->CancelSearch(id);
}

MapController::BaseSearchInfo MapController::SearchInfoForVillager(const Villager* villager)
{
    return BaseSearchInfo(SearchInfoParametersForVillager(villager));
}

// Without a villager the parameters are empty, so the search learns nothing about who walks.
// Gender is 0 for male and 1 for any other value.
MapController::SearchParameters MapController::SearchInfoParametersForVillager(const Villager* villager)
{
    if (!villager)
        return {};
    return {{"adult", villager->IsAdult()}, {"pregnant", villager->IsPregnant()}, {"sick", villager->IsSick()}, {"healthy", villager->IsHealthy()},
        {"gender", villager->Gender() == static_cast<int>(VillagerGender::male) ? 0 : 1}, {"carrying", villager->IsCarryingObjects()}, {"id", villager->ID()}};
}
