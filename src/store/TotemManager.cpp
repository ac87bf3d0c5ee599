/*
 * Keeps the poles in step with the totems the player has. An inventory update and the map becoming
 * ready both lead to the same pass: the saved list is compared with the server inventory, what it
 * lacks is appended and saved, and the whole list is dealt out over the poles. Poles that got
 * something new are sunk at once and handed to a routine that moves the camera there and lets them
 * rise. Before the map is ready the pass does nothing, and the map's event makes up for it.
 */
#include "store/TotemManager.h"

#include "data/StoreItemDefinition.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/time/Time.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/events/VillagerEvents.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveIsland.h"
#include "screen/MenuController.h"
#include "store/TotemPole.h"
#include "villagers/People.h"
#include "villagers/VillagerManager.h"
#include "world/CameraScene.h"
#include "world/MapController.h"

REGISTER_COMPONENT(TotemManager);

namespace
{
constexpr const char* beds = "Totem5";

// One entry for each copy: an item with 3 remaining uses gives its id three times. A count of 0 or
// less still gives one.
std::vector<std::string> Owned()
{
    std::vector<std::string> totems;
    for (const auto& item : GameSave::ServerInventory())
        if (item->ItemId.starts_with("Totem"))
            totems.insert(totems.end(), static_cast<size_t>(std::max(item->RemainingUses, 1)), item->ItemId);
    return totems;
}

// Takes out a single copy, so that duplicates are matched one against one.
void TakeOut(std::vector<std::string>& totems, const std::string& one)
{
    if (const auto found = std::ranges::find(totems, one); found != totems.end())
        totems.erase(found);
}
}

void TotemManager::Awake()
{
    for (TotemPole* pole : Object().GetAllInChildren<TotemPole>(true))
        m_poles.emplace_back(pole);
    // Counted before MakeRoom adds poles, which are numbered from here on.
    m_planted = m_poles.size();
    EventManager::Cloud::ServerInventoryUpdated.Subscribe(this, &TotemManager::HandleInventory);
    EventManager::Game::MapReady.Subscribe(this, &TotemManager::HandleMapReady);
    HandleInventory();
}

void TotemManager::HandleInventory()
{
    if (!MapController::IsReady())
        return;
    // With A, B saved and A, A, B in the inventory, one A is left as added. A saved totem that the
    // inventory no longer lists stays in the list.
    std::vector<std::string> totems = GameSave::Totems(), added = Owned();
    for (const std::string& totem : totems)
        TakeOut(added, totem);
    totems.insert(totems.end(), added.begin(), added.end());
    if (!added.empty())
    {
        // Saved before the events go out, so a later pass finds these totems in the list and
        // doesn't announce them again.
        GameSave::SetTotems(totems);
        EventManager::Game::OnNewTotemAdded();
        for (auto count = std::ranges::count(added, beds); count > 0; --count)
        {
            EventManager::Game::OnVillagersMaxUpdated();
            if (const VillagerManager* people = VillagerManager::Instance())
                AnalyticSystem::ReportEvent("HFSG.VILLAGE.INCREASE_POPULATION_MAX", {{"value", people->MaxVillageSize()}, {"source", beds}});
        }
    }

    MakeRoom(totems.size());
    // Those that are new stand at the end of the list, and so on the last poles.
    std::vector<Ref<TotemPole>> rising;
    // With 5 totems, 1 of them new, on poles of 3 places, firstNew is 4. The first pole ends at 3
    // and stays as it is; the second ends at 5 and rises, together with the old totem on it. Poles
    // beyond the list get an empty span, which hides their places.
    const size_t firstNew = totems.size() - added.size();
    size_t first = 0;
    for (const Ref<TotemPole>& pole : m_poles)
    {
        const size_t count = std::min(pole->Places(), totems.size() - first);
        pole->Show(std::span(totems).subspan(first, count));
        first += count;
        if (count == 0 || first <= firstNew)
            continue;
        pole->Sink(); // until the view is there
        rising.push_back(pole);
    }
    if (!rising.empty())
        StartRoutine(Present(std::move(rising)));
}

// The row goes on beyond its first pole, in the same zigzag.
void TotemManager::MakeRoom(size_t totems)
{
    size_t places = 0;
    for (const Ref<TotemPole>& pole : m_poles)
        places += pole->Places();
    // The distance between poles is taken from the first two, so with fewer in the scene none can
    // be added. A new pole without places ends the work, or the loop would go on for ever.
    while (places < totems && m_planted >= 2)
    {
        SceneObject* object = Scenes::Instantiate("TotemPole", &Object());
        TotemPole* pole = object ? object->Get<TotemPole>() : nullptr;
        if (!pole || pole->Places() == 0)
            return;
        const Vector3 first = m_poles[0]->Object().LocalPosition(), second = m_poles[1]->Object().LocalPosition();
        const size_t number = m_poles.size() - m_planted;
        // With the first pole at x 10 and the second at x 4, the added ones stand at 16, 22 and so
        // on, in turn at the height of the second and of the first.
        Vector3 place = number % 2 == 0 ? second : first;
        place.x = first.x + (first.x - second.x) * static_cast<float>(number + 1);
        object->SetLocalPosition(place);
        object->name = fmt::format("Pole{}", m_poles.size());
        m_poles.emplace_back(pole);
        places += pole->Places();
    }
}

namespace
{
Wait Arrives()
{
    constexpr double patience = 4; // seconds for the way there
    // Unscaled time, so the wait also ends when game time is slowed or halted.
    const double latest = Time::UnscaledRunning() + patience;
    return Until([latest] { return !CameraController::TargetActive(32) || Time::UnscaledRunning() >= latest; });
}

// The view of whoever is nearest to this place.
std::optional<Vector2> PeopleNear(const Vector3& place)
{
    // Stays empty when nobody is alive. Only the distance in the plane counts, not the depth.
    std::optional<Vector3> nearest;
    ForEachLiving([&](Villager* villager) {
        const Vector3 position = ObjectOf(*villager).Position();
        if (!nearest || Distance(Vector2(position), Vector2(place)) < Distance(Vector2(*nearest), Vector2(place)))
            nearest = position;
    });
    return nearest ? std::optional(CameraController::ViewOf(*nearest)) : std::nullopt;
}
}

// The list is taken by value because the routine outlives the call that starts it.
Routine TotemManager::Present(std::vector<Ref<TotemPole>> rising)
{
    Turn turn(Act::Scene);
    co_await turn.Comes();
    const CameraScene scene(turn);
    const SceneObject* view = CameraController::MainCameraTransform();
    // Has to be read before the camera gets its new target; the way back is chosen by it.
    const Vector3 before = view ? view->Position() : Vector3();
    CameraController::SetTarget(Object().Position());
    co_await Arrives();
    // The poles rise side by side, each in a routine of its own, and the scene waits for the last
    // of them.
    std::vector<RoutineHandle> rises;
    for (const Ref<TotemPole>& pole : rising)
        rises.push_back(pole->StartRoutine(pole->Rise()));
    while (std::ranges::any_of(rises, &RoutineHandle::IsRunning))
        co_await NextFrame();
    co_await Seconds(1);
    if (const std::optional<Vector2> people = PeopleNear(before))
        CameraController::SetTarget(*people);
}
