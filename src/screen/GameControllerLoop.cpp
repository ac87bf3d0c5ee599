// A village, frame by frame.
#include "engine/time/Time.h"
#include "data/GameSettings.h"
#include "foundation/DebugTool.h"
#include "foundation/EventManager.h"
#include "foundation/GameSystem.h"
#include "persistence/GameSave.h"
#include "presentation/TutorialController.h"
#include "screen/GameController.h"
#include "survival/AfflictionController.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"

namespace
{
constexpr float subUpdateCycle = 5; // seconds until every object had its slow update

// The island's own rules take turns, one a second. A new village knows most of them only when its
// people have been chosen.
struct IslandCheck
{
    void (*run)();
    bool skippedWhenNew;
};
constexpr IslandCheck islandChecks[] = {
    {Tutorial::TutorialController::PerformCheck, false},
    {Island::CheckForCropRegrowth, true},
    {Island::CheckForIslandFrogInfestation, true},
    {Island::CheckForIslandCracks, true},
    {GameSave::CheckPuzzleProgress, true},
    {[] { Island::CheckForIslandEvent(); }, true},
    {Island::CheckForDailyRewardCrate, true},
    {[] { GameController::UpdateGameState(true, true); }, false},
    {AfflictionController::SubUpdate, true},
};
}

float GameController::SliceSeconds()
{
    return GameSettings::gameYearToRealSeconds / static_cast<float>(GameSettings::ageSlices);
}

TimeSpan GameController::GetTimeTilNextSimLoop()
{
    if (!s_instance)
        return {};
    return TimeSpan::FromSeconds(std::max(0, static_cast<int>(SliceSeconds()) - static_cast<int>(s_instance->m_simulationTime)));
}

void GameController::OnUpdate()
{
    VillagerManager* roster = VillagerManager::Instance();
    if (!m_ready || VillageInPlay::closing || !m_sceneLoaded || GameSystem::TimeRequested() || !roster)
        return;
    m_lastSeen = GameSystem::GetGameDateTime();
    m_stateIsFresh = std::exchange(m_updateState, false);
    if (m_stateIsFresh)
        UpdateGameState(true, false);

    const float seconds = Time::DeltaTime();
    m_subUpdateTime += seconds;
    m_simulationTime += seconds;
    m_checkTime += seconds;

    roster->UpdateVillagers();
    if (m_subUpdateTime >= subUpdateCycle / static_cast<float>(std::max(1, Island::GetSubUpdateObjectCount())))
    {
        m_subUpdateTime = 0;
        Island::SubUpdate();
    }
    if (m_checkTime >= 1)
    {
        m_checkTime = 0;
        if (!GameSave::IsSimulating())
            RunNextCheck();
    }
    if (m_simulationTime >= SliceSeconds())
        SimulateSlices();
}

void GameController::RestartChecks()
{
    m_checkTime = 1;
    m_checkIndex = 0;
}

void GameController::RunNextCheck()
{
    const IslandCheck& check = islandChecks[m_checkIndex];
    if (m_checkIndex == 0 && !m_stateIsFresh)
        UpdateGameState(true, false);
    if (m_checkIndex != 7 || !m_startGameReported)
        if (!check.skippedWhenNew || !GameSave::IsNewVillage())
            check.run();
    m_checkIndex = (m_checkIndex + 1) % static_cast<int>(std::size(islandChecks));
}

// Everybody grows older by the slices of a game year that have passed.
void GameController::SimulateSlices()
{
    VillagerManager* roster = VillagerManager::Instance();
    const float slice = SliceSeconds();
    const DateTime now = GameSystem::GetVillageDateTime();
    EventManager::Game::OnGameTick();
    while (m_simulationTime >= slice)
    {
        m_simulationTime -= slice;
        VillageInPlay::simulating = m_inGameSimulating = true;
        m_updateState = true;
        const Island::BuildingCache cache = Island::GetBuildingCache();
        while (!roster->VillagersSimUpdate(-1, now, now.AddSeconds(-slice), cache))
            DebugTool::Log("Another slice for those who lag");
        for (const auto& [id, building] : cache)
            building->PostSimSave();
        if (m_simulationTime < slice)
        {
            m_inGameSimulating = false;
            VillageInPlay::simulating = m_catchUps > 0;
            GameSave::SetVillageLastSave(GameSystem::GetGameDateTime());
        }
        ForgetState();
        roster->VillagersAliveCheck("");
        roster->VillagersAllSickCheck();
    }
}
