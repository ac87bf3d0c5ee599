// The village comes up, lives from frame to frame and grows older slice by slice.
#include "data/GameSettings.h"
#include "data/StatDefinition.h"
#include "foundation/DebugTool.h"
#include "foundation/events/IslandEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/LayoutUtils.h"
#include "foundation/VillageInPlay.h"
#include "liveops/GameSwrveBridge.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/StatusReport.h"
#include "survival/AfflictionController.h"
#include "survival/AggressiveVillagersEffect.h"
#include "villagers/Villager.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

namespace
{
// Those called may add and remove villagers, so the length is read anew each time.
template <class Step>
void ForEach(const std::vector<Ref<Villager>>& villagers, Step step)
{
    for (size_t i = 0; i < villagers.size(); ++i)
        if (Villager* villager = villagers[i].Get())
            step(*villager);
}

// Of a long time away only so much makes people older, when the makers say so from afar.
bool StaysYoung(TimeSpan away, TimeSpan passed)
{
    const VillagerDeathControlResource& tuning = GameSwrveBridge::villagerDeathRes;
    if (!tuning.applyKZ8SimTimeToAgeOnly || tuning.applyKZ8SimTime)
        return false;
    const TimeSpan day = TimeSpan::FromDays(1), night = TimeSpan::FromHours(8);
    return away >= day ? passed > day : away >= night && passed > night;
}

// After work, a birth or an embrace. Those who die otherwise are told elsewhere.
void TellDeath(Villager& villager)
{
    const std::string message = villager.KilledByAffliction && !villager.DeathHint.empty() ? villager.DeathHint : "decomposingMessage";
    villager.SetCurrentThought(message, villager.Identifier());
    EventManager::Game::OnStatusUpdate(StatusReport{.id = villager.Identifier(), .message = message, .important = true});
}
}

// ---- Coming up

void VillagerManager::HandleMapReady()
{
    EventManager::Game::MapReady.Unsubscribe(this, &VillagerManager::HandleMapReady);
    m_mainCamera = LayoutUtils::GetCameraForLayer("Default", "NotMain");
    m_mapReady = true;
    CheckForSetup();
}

void VillagerManager::CheckForSetup()
{
    if (m_mapReady && VillageInPlay::loaded)
        SetupVillagers(false, true);
}

void VillagerManager::SetupVillagers(bool saveNewVillage, bool firstLoad)
{
    const auto records = GameSave::Villagers().GetObjects(); // a copy: new villagers may get new numbers
    for (const std::shared_ptr<VillagerSave>& record : records)
        if (Villager* known = record->id >= 0 ? GetVillager(record->id) : nullptr)
            known->SetupLoad(record, false);
        else if (Villager* villager = CreateVillager(record, false); villager && !firstLoad)
            newVillagers.push_back(villager);
    if (firstLoad)
        if (Villager* observer = CreateObserver())
            observer->SetIdlePlan("obs_hidden", true);

    EventManager::Game::OnRegisterObjects();
    EventManager::Game::OnVillagePrep(true);
    EventManager::Game::OnVillagersReady();
    GameSave::ClearSummaryStat();
    m_ready = true;
    if (saveNewVillage)
    {
        const GameTime now = GameSystem::GetGameDateTime();
        GameSave::SetIsNewVillage(false);
        GameSave::SetVillageLastSave(now);
        GameSave::SetSimulationPauseTime({});
        GameSave::SetVillageStartedDate(GameSystem::GetVillageDateTime());
    }
    // What a scenario does to people waits for them; a new village has none yet.
    if (!GameSave::IsNewVillage())
        EventManager::Game::OnInitializeAfflictions();
    EventManager::Game::OnStartSimulationTrigger();
}

// ---- Each frame

void VillagerManager::UpdateVillagers()
{
    const auto update = [](Villager& villager) { villager.TimedUpdate(); };
    ForEach(villagers, update);
    ForEach(dummyVillagers, update);
    ForEach(aggressiveVillagers, update);
    // Invaders are twice as quick while they attack.
    if (AggressiveVillagersEffect::IsActive())
        ForEach(aggressiveVillagers, update);
}

void VillagerManager::SubUpdateVillagers()
{
    const auto update = [](Villager& villager) { villager.SubUpdate(); };
    ForEach(villagers, update);
    ForEach(dummyVillagers, update);
}

// ---- A slice of a game year for everybody who lags behind

bool VillagerManager::VillagersSimUpdate(int currentLoop, VillageTime currentTime, VillageTime startSim, const Villager::BuildingCache& buildingCache)
{
    const TimeSpan slice = TimeSpan::FromSeconds(GameSettings::SliceSeconds());
    const bool isTimeToWork = currentLoop > 0 && currentLoop % 2 == 0;
    const bool isTimeToBreed = currentLoop > 0 && currentLoop % 4 == 0;
    VillageTime sliceTime = currentTime; // of the first villager who is advanced
    bool isDone = true;

    ForEach(villagers, [&](Villager& villager) {
        if (!villager.IsAlive())
            return;
        VillagerSave& status = *villager.GetStatus();
        if (status.lastProcessed > currentTime)
        {
            status.lastProcessed = currentTime; // somebody set the clock back
            return villager.Save();
        }
        if (status.lastProcessed + slice >= currentTime)
            return;
        status.lastProcessed += slice;
        if (sliceTime == currentTime)
            sliceTime = status.lastProcessed;
        if (StaysYoung(currentTime - startSim, sliceTime - startSim))
            status.birthDay += slice;

        isDone = false;
        villager.SimFoodEaten();
        const bool survives = villager.IsAlive() && villager.SimSickness();
        if (survives && villager.IsPregnant())
            villager.SimPregnancy();
        else if (survives && villager.IsAdult())
        {
            if (isTimeToWork)
                villager.SimWork(buildingCache);
            if (isTimeToBreed)
                villager.SimAutoBreed();
        }
        villager.Save();
        if (!villager.IsDead())
            return;
        // Whoever comes back hears of everybody who is gone, whatever they died of.
        GameSave::SetSummaryStat({"Stat_VillagerDied", 1, true, true}, &villager);
        if (survives)
            TellDeath(villager);
    });
    Island::CheckForSimCropGrowth(sliceTime);
    AfflictionController::CheckForAfflictionTick({sliceTime});
    return isDone;
}
