#include "villagers/ElbowRoom.h"

#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/input/BoxCollider.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "world/CollisionPrintShape.h"
#include "world/MapController.h"
#include "world/TileNode.h"

#include <algorithm>

namespace
{
constexpr Vector2 body{44, 24}; // as close as two can stand: side by side, and one before the other

float Crowding(Vector2 way) { return Vector2(way.x / body.x, way.y / body.y).SquareLength(); }

std::vector<Vector2> TakenPlaces(const Villager& villager)
{
    std::vector<Vector2> places;
    if (const VillagerManager* roster = VillagerManager::Instance())
        for (const Ref<Villager>& other : roster->villagers)
            if (other && other.Get() != &villager && other->TakesRoom())
                places.push_back(other->RestingPlace());
    return places;
}

// The ground is closed cell by cell, and the cells at the foot of a table or a pot stay open for those who work
// there: who would stand among its legs stands before it.
Vector2 BeforeThings(Vector2 place)
{
    constexpr float step = 4;
    for (const BoxCollider* box : BoxCollider::At(place, Layers::Mask("Default")))
        if (const CollisionPrintShape* print = box->Object().Get<CollisionPrintShape>(); print && print->IsAtFoot(place))
            place.y = std::min(place.y, box->Object().Position().y - step);
    return place;
}

// A few stand close together. Where half the village meets, everybody takes a step back.
float RoomEach(const std::vector<Vector2>& taken, Vector2 place)
{
    constexpr float around = 5;
    constexpr std::ptrdiff_t few = 5;
    const auto near = std::ranges::count_if(taken, [place](Vector2 other) { return Crowding(place - other) < around * around; });
    return near <= few ? 1.0f : 1.4f;
}

// In staggered rows, so that those behind look over the shoulders of those in front.
std::vector<Vector2> PlacesAround(Vector2 middle, float apart)
{
    constexpr int reach = 4;
    std::vector<Vector2> places;
    for (int row = -reach; row <= reach; ++row)
        for (int column = -reach; column <= reach; ++column)
        {
            const float stagger = row % 2 == 0 ? 0 : 0.5f;
            places.push_back(middle + Vector2((static_cast<float>(column) + stagger) * body.x, static_cast<float>(row) * body.y) * apart);
        }
    return places;
}
}

Vector2 ElbowRoom::At(const Villager& villager, Vector2 place)
{
    place = BeforeThings(place);
    const std::vector<Vector2> taken = TakenPlaces(villager);
    const float room = RoomEach(taken, place);
    const auto isFree = [&taken, room](Vector2 spot) {
        return std::ranges::none_of(taken, [=](Vector2 other) { return Crowding(spot - other) < room * room; });
    };
    if (isFree(place))
        return place;
    const TileNode* ground = MapController::GetTileAt(Vector3(place));
    const MapController::BaseSearchInfo walker = MapController::SearchInfoForVillager(&villager);
    const auto mayStand = [&](Vector2 spot) {
        const TileNode* tile = MapController::GetTileAt(Vector3(spot));
        return BeforeThings(spot) == spot && (!tile || (!tile->Omit(&walker) && (!ground || tile->IsWater() == ground->IsWater())));
    };
    // Of two that are as near, the one on the villager's own side: it need not walk through the others.
    const Vector2 from = villager.Object().Position();
    std::vector<Vector2> places = PlacesAround(place, room * 1.01f);
    std::ranges::sort(places, {}, [&](Vector2 spot) { return std::pair(std::round(Crowding(spot - place) * 10), (spot - from).SquareLength()); });
    const auto found = std::ranges::find_if(places, [&](Vector2 spot) { return isFree(spot) && mayStand(spot); });
    return found == places.end() ? place : *found;
}
