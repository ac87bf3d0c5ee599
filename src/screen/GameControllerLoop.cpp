// A village, frame by frame.
#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/GameInputControl.h"
#include "foundation/GameSystem.h"
#include "persistence/GameSavePuzzles.h"
#include "persistence/GameSaveVillages.h"
#include "presentation/CutsceneController.h"
#include "presentation/TutorialController.h"
#include "screen/GameController.h"
#include "store/SwrvePopupTriggers.h"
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
    bool whenNew = false;
    void (*onceStarted)() = nullptr; // in its place once the first play was reported
};
// A full round takes about nine seconds, since each of the nine entries has its own turn. The
// tutorial check has to stay first: RunNextCheck refreshes the game state just before entry 0, and
// RestartChecks goes back to that entry.
constexpr IslandCheck islandChecks[] = {
    {.run = Tutorial::TutorialController::PerformCheck, .whenNew = true},
    {.run = Island::CheckForCropRegrowth},
    {.run = Island::CheckForIslandFrogInfestation},
    {.run = Island::CheckForIslandCracks},
    {.run = GameSave::CheckPuzzleProgress},
    {.run = [] { Island::CheckForIslandEvent(); }},
    {.run = Island::CheckForDailyRewardCrate},
    {.run = [] { GameController::UpdateGameState(true, true); }, .whenNew = true, .onceStarted = SwrvePopupTriggers::CheckForInvitation},
    {.run = AfflictionController::SubUpdate},
};
}

TimeSpan GameController::GetTimeTilNextSimLoop()
{
    if (!s_instance)
        return {};
    return TimeSpan::FromSeconds(std::max(0, static_cast<int>(GameSettings::SliceSeconds()) - static_cast<int>(s_instance->m_simulationTime)));
}

void GameController::OnUpdate()
{
    VillagerManager* roster = VillagerManager::Instance();
    // Leaving here also keeps the three timers still, so time spent loading, closing or waiting
    // for the clock does not count towards a slice.
    if (!VillageInPlay::ready || VillageInPlay::closing || !m_sceneLoaded || GameSystem::TimeRequested() || !roster)
        return;
    m_lastSeen = GameSystem::GetGameDateTime();
    // The request is taken down before the state is worked out, so one that is raised meanwhile
    // survives until the next frame. RunNextCheck reads m_stateIsFresh to avoid doing the same
    // work twice in a frame.
    m_stateIsFresh = std::exchange(m_updateState, false);
    if (m_stateIsFresh)
        UpdateGameState(true, false);

    const float seconds = Time::DeltaTime();
    m_subUpdateTime += seconds;
    m_simulationTime += seconds;
    m_checkTime += seconds;

    CutsceneController::PlayNext();
    roster->UpdateVillagers();
    // With ten objects a slow update is due every 5 / 10 = 0.5 seconds. The lower bound of one
    // keeps an empty island from dividing by zero.
    if (m_subUpdateTime >= subUpdateCycle / static_cast<float>(std::max(1, Island::GetSubUpdateObjectCount())))
    {
        m_subUpdateTime = 0;
        Island::SubUpdate();
    }
    if (m_checkTime >= 1)
    {
        m_checkTime = 0;
        // A story or a visitor waits until the player has put down whom they hold.
        const GameInputControl* input = Object().Get<GameInputControl>();
        // A turn that is held back is not lost: the index stays where it is, and the same check is
        // tried a second later.
        if (!GameSave::IsSimulating() && !(input && input->HoldsSomething()))
            RunNextCheck();
    }
    if (m_simulationTime >= GameSettings::SliceSeconds())
        SimulateSlices();
}

void GameController::RestartChecks()
{
    // A full second is already on the clock, so the tutorial check is due in the next frame that
    // gets through OnUpdate, unless the player holds something or a simulation runs.
    m_checkTime = 1;
    m_checkIndex = 0;
}

void GameController::RunNextCheck()
{
    const IslandCheck& check = islandChecks[m_checkIndex];
    if (m_checkIndex == 0 && !m_stateIsFresh)
        UpdateGameState(true, false);
    // In a new village the other entries do nothing, yet they still use up their second.
    if (check.whenNew || !GameSave::IsNewVillage())
        (check.onceStarted && m_startGameReported ? check.onceStarted : check.run)();
    m_checkIndex = (m_checkIndex + 1) % static_cast<int>(std::size(islandChecks));
}

// Everybody grows older by the slices of a game year that have passed.
void GameController::SimulateSlices()
{
    VillagerManager* roster = VillagerManager::Instance();
    const float slice = GameSettings::SliceSeconds();
    const VillageTime now = GameSystem::GetVillageDateTime();
    EventManager::Game::OnGameTick();
    // With a slice of 10 seconds and 25 gathered, this runs twice and leaves 5 for later frames.
    while (m_simulationTime >= slice)
    {
        m_simulationTime -= slice;
        VillageInPlay::simulating = VillageInPlay::simulatingInPlay = true;
        m_updateState = true;
        const Island::BuildingCache cache = Island::GetBuildingCache();
        // The roster is asked again with the same span, the one slice that ends now, until it
        // reports that it is done.
        while (!roster->VillagersSimUpdate(-1, now, now.AddSeconds(-slice), cache))
            DebugTool::Log("Another slice for those who lag");
        Island::SaveBuildings(cache);
        // Only the last slice lowers the flags. A catch-up that is still running keeps
        // `simulating` up through m_catchUps.
        if (m_simulationTime < slice)
        {
            VillageInPlay::simulatingInPlay = false;
            VillageInPlay::simulating = m_catchUps > 0;
            GameSave::SetVillageLastSave(GameSystem::GetGameDateTime());
        }
        // The forgotten state is worked out anew in the next frame that gets through OnUpdate, so
        // whatever holds then is announced again.
        ForgetState();
        roster->VillagersAliveCheck("");
        roster->VillagersAllSickCheck();
    }
}
