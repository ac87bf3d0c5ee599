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
        BeginCycle();
}

void ResourceGeneratingSpot::BeginCycle()
{
    m_cycle->lastCollect = GameSystem::GetVillageDateTime();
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
    if (!properties || !MapController::IsReady() || !VillageInPlay::HasState(GameState::Normal))
        return false;
    const Growth cycle{m_cycle->lastCollect, m_cycle->nextCollectTime};
    return !cycle.HasBegun() || cycle.IsDone();
}

void ResourceGeneratingSpot::MakeAvailable()
{
    m_cycle->lastCollect = {};
    MakeAvailableImp();
    Save();
}

void ResourceGeneratingSpot::Generate()
{
    if (!CanGenerate())
        return;
    constexpr float spread = 16;
    const int count = properties->rechargeAmount + RandomController::GetInt(properties->rechargeAmountRand);
    for (int i = 0; i < count; ++i)
        if (SceneObject* thing = Island::CreatePrefab(GetItem(), "CraftingResources", "", &Object()))
            thing->SetPosition(Object().Position() + Vector3(RandomController::GetVec2(spread, -spread)));
    BeginCycle();
}

void ResourceGeneratingSpot::Update()
{
    if (CanGenerate())
        Generate();
}
