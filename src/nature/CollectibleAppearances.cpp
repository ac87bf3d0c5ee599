/*
 * Lets collectibles turn up on the island for a while and handles their being picked up. Once the
 * map is ready, the manager ticks its groups about once a second; a group either waits for its
 * current item's time to run out or rolls for a new one, and shows it by switching on an object
 * that was hidden at setup. Picking it up goes another way: the object hides itself and reports
 * its name, and the group isn't told, so the group stays occupied until the time is over.
 */
#include "nature/CollectibleAppearances.h"

#include "data/DataStorage.h"
#include "engine/core/SceneObject.h"
#include "engine/input/BoxCollider.h"
#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "foundation/events/SceneEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomController.h"
#include "foundation/RandomExtensions.h"
#include "nature/CollectiblesManager.h"
#include "nature/NewCollectibleMenu.h"
#include "nature/OpenGround.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveVillages.h"
#include "world/Island.h"

REGISTER_COMPONENT(CollectibleObject);
REGISTER_COMPONENT(CollectibleAppearanceGroupManager);

// ---- A thing on the ground

std::span<const Field> CollectibleObject::Fields()
{
    static constexpr Field fields[] = {BASE_FIELDS(InteractiveObject)};
    return fields;
}

void CollectibleObject::OnSetup() { Hide(); }

void CollectibleObject::Activate(Vector2 place)
{
    Object().SetPosition(place);
    SetZ(0);
    Object().SetActive(true);
    // Comes after the move, so that the interest rect lies where the object now is.
    UpdateInterestRectPositionOnly();
}

void CollectibleObject::Hide() { Object().SetActive(false); }

bool CollectibleObject::AdvanceState(Villager*)
{
    Hide();
    CollectiblesManager::ItemAcquired(identifier);
    NewCollectibleMenu::ShowItem(identifier);
    return true;
}

// ---- When and where

std::span<const Field> CollectibleAppearanceGroup::Fields()
{
    static constexpr Field fields[] = {
        FIELD(CollectibleAppearanceGroup, "m_id", m_id),
        FIELD(CollectibleAppearanceGroup, "m_spawnPoints", m_spawnPoints),
    };
    return fields;
}

// If two definitions share the id, the last one wins; without one, Update returns at once and the
// group stays idle.
void CollectibleAppearanceGroup::Initialize()
{
    for (const auto& definition : DataStorage::CollectibleAppearanceGroups())
        if (definition->id == m_id)
            m_definition = definition;
    if (!m_definition)
        DebugTool::LogWarning("No definition found for appearance group: {}", m_id);
}

// An item qualifies if it belongs to this group, is below its limit for the session, has reached
// its first day and isn't owned yet. A limit of 0 means no limit; with a limit of 2, the item
// drops out once two of its appearances have ended, as Disappear does the counting.
std::vector<std::shared_ptr<const CollectibleItemDefinition>> CollectibleAppearanceGroup::Candidates() const
{
    std::vector<std::shared_ptr<const CollectibleItemDefinition>> candidates;
    for (const auto& item : DataStorage::CollectibleItems())
    {
        const auto seen = m_numAppearancesThisSession.find(item->id);
        const int timesSeen = seen == m_numAppearancesThisSession.end() ? 0 : seen->second;
        const bool mayAppear = item->appearancesPerSession == 0 || item->appearancesPerSession > timesSeen;
        if (item->appearanceGroup == m_id && mayAppear && item->appearanceMinDay <= GameSave::VillageAge().TotalDays()
            && GameSave::GetItemCount(item->id) == 0)
            candidates.push_back(item);
    }
    return candidates;
}

void CollectibleAppearanceGroup::Update()
{
    if (!m_definition)
        return;
    const VillageTime now = GameSystem::GetVillageDateTime();
    // A time that was never set counts as passed, so the first check needn't wait for an interval.
    const auto hasPassed = [&now](VillageTime since, int seconds) { return !since.IsSet() || (now - since).TotalSeconds() >= seconds; };
    if (m_activeCollectible)
    {
        if (hasPassed(m_lastActivationTime, m_definition->appearanceDuration))
            Disappear();
        return;
    }
    if (!hasPassed(m_lastAppearanceCheckTime, m_definition->appearanceInterval))
        return;
    const auto candidates = Candidates();
    // The check time isn't touched here, so a group without candidates looks again on its next
    // update and rolls as soon as one qualifies.
    if (candidates.empty())
        return;
    // Stored before the roll, so a failed roll also costs a whole appearanceInterval.
    m_lastAppearanceCheckTime = now;
    if (RandomController::GetInt(100, 0) < m_definition->appearanceChance)
        Appear(RandomExtensions::GetRandom(candidates));
}

void CollectibleAppearanceGroup::Appear(const std::shared_ptr<const CollectibleItemDefinition>& item)
{
    // Set before the lookups: if the object or the area is missing, the group still counts as
    // occupied for appearanceDuration, and the warning isn't repeated on the next update.
    m_activeCollectible = item;
    m_lastActivationTime = GameSystem::GetVillageDateTime();
    const Ref<BoxCollider> area = m_spawnPoints.empty() ? Ref<BoxCollider>() : RandomExtensions::GetRandom(m_spawnPoints);
    CollectibleObject* object = dynamic_cast<CollectibleObject*>(Island::GetTarget(item->id));
    if (!object || !area)
        return DebugTool::LogWarning("Could not find collectible: {}", item->id);
    object->Activate(OpenGround::DrawSpot(*area));
}

void CollectibleAppearanceGroup::Disappear()
{
    if (CollectibleObject* object = dynamic_cast<CollectibleObject*>(Island::GetTarget(m_activeCollectible->id)))
        object->Hide();
    // Counted at the end of the stay, so an item that is out while BeginAnew clears the counts
    // goes to the new session's account. The id is needed here, hence the reset comes last.
    ++m_numAppearancesThisSession[m_activeCollectible->id];
    m_activeCollectible = nullptr;
}

void CollectibleAppearanceGroup::BeginAnew() { m_numAppearancesThisSession.clear(); }

// ---- All groups

std::span<const Field> CollectibleAppearanceGroupManager::Fields()
{
    static constexpr Field fields[] = {FIELD(CollectibleAppearanceGroupManager, "m_appearanceGroups", m_appearanceGroups)};
    return fields;
}

void CollectibleAppearanceGroupManager::Awake()
{
    EventManager::Game::MapReady.Subscribe(this, &CollectibleAppearanceGroupManager::HandleMapReady);
    EventManager::System::OnEnginePaused.Subscribe(this, &CollectibleAppearanceGroupManager::HandlePause);
}

void CollectibleAppearanceGroupManager::HandleMapReady()
{
    for (CollectibleAppearanceGroup& group : m_appearanceGroups)
        group.Initialize();
    m_isReady = true;
}

// Coming back from a pause starts a new session for the limits.
void CollectibleAppearanceGroupManager::HandlePause(bool paused)
{
    if (!paused)
        for (CollectibleAppearanceGroup& group : m_appearanceGroups)
            group.BeginAnew();
}

void CollectibleAppearanceGroupManager::Update()
{
    m_sinceUpdate += Time::UnscaledDeltaTime();
    if (!m_isReady || GameSave::IsSimulating() || m_sinceUpdate < 1)
        return;
    m_sinceUpdate = 0;
    // The time of day is left out, so the comparison below changes once per date.
    const VillageTime today{GameSystem::GetVillageDateTime().date.Date()};
    // Who leaves the village open finds as much as who comes back every day.
    const bool isNewDay = std::exchange(m_day, today) != today;
    for (CollectibleAppearanceGroup& group : m_appearanceGroups)
    {
        if (isNewDay)
            group.BeginAnew();
        group.Update();
    }
}
