/*
 * Drops a batch of things around a spot whenever its growing cycle is over, then starts the next
 * cycle. Update asks CanGenerate and, if it agrees, calls Generate. A potion comes in through
 * MakeAvailable, which clears the stored date so that the cycle counts as over. After such a
 * hurried batch the next cycle is stored only when the last thing of the batch is gone.
 */
#include "nature/ResourceGeneratingSpot.h"

#include "data/ObjectProperties.h"
#include "engine/core/SceneObject.h"
#include "foundation/RandomController.h"
#include "foundation/VillageInPlay.h"
#include "nature/Gathering.h"
#include "persistence/NatureSaves.h"
#include "world/Island.h"
#include "world/MapController.h"

REGISTER_COMPONENT(ResourceGeneratingSpot);

void ResourceGeneratingSpot::OnSaveLoaded()
{
    // A new place begins with a whole cycle.
    if (!IsStored())
        BeginCycle(GameSystem::GetVillageDateTime());
}

void ResourceGeneratingSpot::BeginCycle(VillageTime since)
{
    m_cycle->lastCollect = since;
    m_cycle->nextCollectTime = Gathering::DrawGrowingTime(properties.get());
    Save();
}

std::string ResourceGeneratingSpot::GetItem()
{
    return properties ? properties->rechargeItem : "";
}

float ResourceGeneratingSpot::GetNextCollectTime() const
{
    return m_cycle->nextCollectTime;
}

float ResourceGeneratingSpot::GetLastCollected() const
{
    return Growth{m_cycle->lastCollect}.Passed();
}

bool ResourceGeneratingSpot::CanGenerate()
{
    if (!properties || m_ripenedAt.IsSet() || !MapController::IsReady() || !VillageInPlay::HasState(GameState::Normal))
        return false;
    const Growth cycle{m_cycle->lastCollect, m_cycle->nextCollectTime};
    // A missing date counts as ripe; MakeAvailable relies on this.
    return !cycle.HasBegun() || cycle.IsDone();
}

void ResourceGeneratingSpot::MakeAvailable()
{
    m_cycle->lastCollect = {};
    m_ripenedAt = {};
    MakeAvailableImp();
    Save();
}

void ResourceGeneratingSpot::Generate()
{
    if (!CanGenerate())
        return;
    constexpr float spread = 16;
    const int count = properties->rechargeAmount + RandomController::GetInt(properties->rechargeAmountRand);
    m_brought = nullptr;
    for (int i = 0; i < count; ++i)
        if (SceneObject* thing = Island::CreatePrefab(GetItem(), "CraftingResources", "", &Object()))
        {
            thing->SetPosition(Object().Position() + Vector3(WhereItBegins() + RandomController::GetVec2(spread, -spread)));
            m_brought = thing;
        }
    // The next cycle counts from now and not from the end of the old one, so cycles missed in a
    // long absence are not made up for.
    const VillageTime now = GameSystem::GetVillageDateTime();
    // Without a date it comes again after a start: what was hurried on has a price, and waits for its end.
    if (m_brought && !m_cycle->lastCollect.IsSet())
        m_ripenedAt = now;
    else
        BeginCycle(now);
}

void ResourceGeneratingSpot::HandleGone(const SceneObject* thing)
{
    // The cycle counts from when the batch appeared, not from when it was taken: ripened at 100
    // with a cycle of 60 and taken at 130, the next is due at 160. The exchange empties
    // m_ripenedAt, which blocks CanGenerate as long as it is set.
    if (m_ripenedAt.IsSet() && m_brought.Get() == thing)
        BeginCycle(std::exchange(m_ripenedAt, {}));
}

void ResourceGeneratingSpot::Update()
{
    if (!m_brought)
        HandleGone(nullptr);
    if (CanGenerate())
        Generate();
}
