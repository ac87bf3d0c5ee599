/*
 * Ferries loads of villagers one at a time: Setup seats a load and starts Trip, or stores it while
 * a trip is under way. Trip sails in, takes the villagers out of m_villagers one by one, waits for
 * each to land, sails back and hands Setup the front of the queue. m_active chooses between the
 * two paths of Setup, so its value matters whenever Setup is called. GhostBoat keeps this course
 * and replaces only how a villager is put on board and how it appears.
 */
#include "world/DropoffBoat.h"

#include "engine/animation/StateMachine.h"
#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/DebugTool.h"
#include "foundation/events/VillagerEvents.h"
#include "presentation/EffectsController.h"
#include "screen/GameController.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "world/CameraScene.h"

REGISTER_COMPONENT(DropoffBoat);
REGISTER_COMPONENT(GhostBoat);

std::span<const Field> DropoffBoat::Fields()
{
    // Static because the returned span points into the array after the call has ended.
    static constexpr Field fields[] = {
        FIELD(DropoffBoat, "m_holders", m_holders),
        FIELD(DropoffBoat, "m_holderLayer", m_holderLayer),
        FIELD(DropoffBoat, "m_source", m_source),
        FIELD(DropoffBoat, "m_destination", m_destination),
        FIELD(DropoffBoat, "m_tempHide", m_tempHide),
        FIELD(DropoffBoat, "m_boat", m_boat),
        FIELD(DropoffBoat, "m_speed", m_speed),
    };
    return fields;
}

void DropoffBoat::Awake()
{
    SetShown(m_boat, false);
}

// A villager drops out of the count when its landing begins, since Trip removes it from
// m_villagers first.
int DropoffBoat::GetVillagerCount() const
{
    size_t count = m_villagers.size();
    for (const Load& load : m_queue)
        count += load.size();
    return static_cast<int>(count);
}

void DropoffBoat::Setup(Load villagers)
{
    // Drops references to villagers that are gone, so the loops below can use the rest unchecked.
    std::erase_if(villagers, [](const Ref<Villager>& villager) { return !villager; });
    // Trip passes a copy of the front load and leaves it in the queue; this search for an equal
    // load takes it out.
    if (const auto queued = std::find(m_queue.begin(), m_queue.end(), villagers); queued != m_queue.end())
        m_queue.erase(queued);
    if (villagers.empty())
        return;
    for (const Ref<Villager>& villager : villagers)
        villager->SetSleep(true);
    if (m_active)
    {
        DebugTool::Log("DropoffBoat: already active so queueing...");
        for (const Ref<Villager>& villager : villagers)
        {
            villager->Object().SetParent(m_tempHide.Get(), false);
            villager->Object().SetLocalPosition({});
            villager->Object().SetActive(false);
        }
        m_queue.push_back(std::move(villagers));
        return;
    }
    m_active = true;
    GameController::UpdateGameState(true, false);
    m_villagers = std::move(villagers);
    for (size_t i = 0; i < m_villagers.size(); ++i)
        if (Villager* villager = m_villagers[i].Get())
            SetupVillager(*villager, static_cast<int>(i));
    StartRoutine(Trip());
}

// ---- A trip

Routine DropoffBoat::Sail(Vector3 to, bool slowsDown)
{
    // The root of 32, so the boat has arrived within about 5.7 units. A slowing boat needs this
    // margin, because its steps shrink with the distance left and it would only creep closer.
    constexpr float near = 32; // squared
    while (m_boat)
    {
        const Vector3 way = to - m_boat->Position();
        if (way.SquareLength() <= near)
            break;
        const float distance = way.Length();
        // At speed 20 with 10 units to go, a slowing boat makes 10 units a second, another one 20.
        // In a frame of 0.1 seconds the slowing one moves 1 unit, a tenth of the way; the cap at 1
        // keeps a long frame from overshooting.
        const float step = (slowsDown ? std::min(distance, m_speed) : m_speed) * Time::DeltaTime();
        m_boat->SetPosition(m_boat->Position() + way * std::min(step / distance, 1.0f));
        co_await NextFrame();
    }
}

Routine DropoffBoat::Trip()
{
    {
        // Until everybody has landed nothing else draws the eye away; the player may look about.
        Turn turn(Act::Scene);
        co_await turn.Comes();
        if (m_boat)
        {
            m_boat->SetPosition(m_source);
            m_boat->SetActive(true);
        }
        {
            // Ends with its block, before the boat sets sail, while the turn lasts until the last
            // villager has landed.
            const CameraScene scene(turn);
            CameraController::SetTarget(m_destination);
            co_await UntilCameraArrives(32);
        }
        co_await Sail(m_destination, true);
        while (!m_villagers.empty())
        {
            // Copied, because the erase destroys the entry. The index passed on is what remains:
            // three villagers get 2, 1 and 0.
            const Ref<Villager> next = m_villagers.front();
            m_villagers.erase(m_villagers.begin());
            if (next)
                co_await AppearifyVillager(next, static_cast<int>(m_villagers.size()));
        }
    }
    co_await Seconds(1);
    if (StateMachine* picture = m_boat ? m_boat->Get<StateMachine>() : nullptr)
        picture->SetBool("Home", true);
    co_await Sail(m_source, false);
    SetShown(m_boat, false);
    // Must be false before Setup runs, or the load would be queued again instead of sailing. The
    // game state is reset only when no load waits.
    m_active = false;
    if (m_queue.empty())
        GameController::UpdateGameState(false, false);
    else
        Setup(m_queue.front());
}

// ---- Passengers

SceneObject* DropoffBoat::Seat(int index) const
{
    return index >= 0 && index < SeatCount() ? m_holders[index].Get() : nullptr;
}

void DropoffBoat::PutOnBoard(Villager& villager)
{
    villager.Object().SetParent(m_boat.Get(), false);
    villager.Object().SetLocalPosition({});
    villager.SubUpdate();
}

void DropoffBoat::SetupVillager(Villager& villager, int index)
{
    // Villagers from the queue were switched off there. One without a seat stays at the boat's
    // origin, where PutOnBoard leaves it.
    villager.Object().SetActive(true);
    PutOnBoard(villager);
    SceneObject* seat = Seat(index);
    if (!seat)
        return;
    villager.Object().SetParent(seat, false);
    villager.Object().SetPosition(seat->Position());
    if (index < static_cast<int>(m_holderLayer.size()))
        villager.SetSortingOrder(m_holderLayer[index]);
}

void DropoffBoat::JoinVillage(Villager& villager)
{
    villager.Object().SetParent(VillagerManager::Exists() ? VillagerManager::Instance()->VillagerHolder() : nullptr);
    // Undoes the drawing order that a seat may have given.
    villager.SetSortingOrder(0);
    EventManager::Game::OnVillagersUpdated();
}

Routine DropoffBoat::AppearifyVillager(Ref<Villager> villager, int)
{
    villager->SetPosition(villager->Object().Position());
    villager->UpdateCurrentNode();
    villager->SetSleep(false);
    villager->SetIdlePlan("boat_walkoff", true);
    co_await Seconds(1);
    // Asked again because the villager may have gone during the wait. Until here it still hangs on
    // the boat or its seat.
    if (villager)
        JoinVillage(*villager);
}

void GhostBoat::SetupVillager(Villager& villager, int)
{
    villager.Object().SetActive(false);
    PutOnBoard(villager);
}

Routine GhostBoat::AppearifyVillager(Ref<Villager> villager, int index)
{
    // Villagers beyond the seats share them: index 5 with 4 seats gives seat 1. Without seats, -1
    // makes Seat return none and avoids a division by zero.
    if (SceneObject* seat = Seat(SeatCount() > 0 ? index % SeatCount() : -1))
        villager->SetPosition(seat->Position());
    villager->UpdateCurrentNode();
    villager->DecideWhatToDo();
    EffectsController::Spawn("VillagerReincarnate", villager->Object().Position());
    co_await Seconds(1);
    if (villager)
    {
        villager->Object().SetActive(true);
        villager->SetSleep(false);
    }
    co_await Seconds(1);
    if (villager)
        JoinVillage(*villager);
}
