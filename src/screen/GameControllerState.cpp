// What stands in the way of playing, and who is told.
#include "data/EnumConvert.h"
#include "foundation/EventManager.h"
#include "liveops/AnalyticSystem.h"
#include "liveops/VoskoAdSystem.h"
#include "persistence/GameSave.h"
#include "presentation/CutsceneController.h"
#include "presentation/TutorialController.h"
#include "screen/GameController.h"
#include "screen/MenuController.h"
#include "villagers/VillagerManager.h"
#include "world/CameraController.h"
#include "world/Island.h"

namespace
{
template <bool (VillagerManager::*question)() const>
bool AskRoster()
{
    const VillagerManager* roster = VillagerManager::Instance();
    return roster && (roster->*question)();
}

struct StateRule
{
    GameState flag;
    bool (*holds)();
    bool blocks; // normal play
};
constexpr StateRule stateRules[] = {
    {GameState::Tutorial, Tutorial::TutorialController::AnyTutorialActive, true},
    {GameState::NewVillage, GameSave::IsNewVillage, true},
    {GameState::SimulatingAway, GameSave::IsSimulating, true},
    {GameState::Cutscene, [] { return CutsceneController::currentCutscene != nullptr; }, true},
    {GameState::Menu, MenuController::IsShowing, true},
    {GameState::Presentation, [] { return Island::IsShowingCrack() || CameraController::IsCameraLocked() || Island::BoatsActive(); }, true},
    {GameState::NoVillagers, AskRoster<&VillagerManager::AllVillagersDead>, true},
    {GameState::NoAdults, AskRoster<&VillagerManager::NoAdultVillagers>, false},
    {GameState::AllMale, AskRoster<&VillagerManager::VillagersAllMale>, false},
    {GameState::AllFemale, AskRoster<&VillagerManager::VillagersAllFemale>, false},
    {GameState::CantBreed, [] { return VillagerManager::Exists() && VillagerManager::Instance()->UnbreedableVillage(true); }, false},
};
}

void GameController::UpdateGameState(bool forced, bool allowGameStartReport)
{
    if (!s_instance || !s_instance->m_ready)
        return;
    if (forced)
        s_instance->RecomputeState(allowGameStartReport);
    else
        s_instance->m_updateState = true;
}

void GameController::ResetTimerCheck()
{
    UpdateGameState(true, false);
    if (s_instance)
        s_instance->RestartChecks();
}

void GameController::SetState(GameState flag, bool active)
{
    if (HasAny(VillageInPlay::state, flag) == active)
        return;
    EventManager::Game::OnGameStateChanged(flag, active);
    VillageInPlay::state = active ? VillageInPlay::state | flag : VillageInPlay::state & ~flag;
    m_checkIndex = 0;
}

void GameController::ForgetState()
{
    VillageInPlay::state = GameState::Invalid;
    m_updateState = true;
}

void GameController::RecomputeState(bool allowGameStartReport)
{
    // Who is told of a change may change the state itself. That is told in the next frame, since the
    // present change does not count yet.
    if (m_isRecomputing)
    {
        m_updateState = true;
        return;
    }
    m_isRecomputing = true;
    const bool isNormal = TellState();
    m_isRecomputing = false;
    // No ad plays while somebody is being taught.
    VoskoAdSystem::AdControl().disableAll = Tutorial::TutorialController::AnyTutorialActive();
    if (!isNormal || !allowGameStartReport || m_startGameReported)
        return;
    m_startGameReported = true;
    VoskoAdSystem::PlayAdPassive("ADC009");
    AnalyticSystem::ReportEvent("HFSG.GAME.START_GAME", "gameStates", EnumConvert::ToStringNames(VillageInPlay::state));
}

// Whether nothing stands in the way of playing.
bool GameController::TellState()
{
    const bool hasIsland = Island::Exists() && CameraController::Exists();
    SetState(GameState::Invalid, !hasIsland);
    if (!hasIsland)
        return false;
    bool isNormal = true;
    for (const StateRule& rule : stateRules)
    {
        const bool holds = rule.holds();
        SetState(rule.flag, holds);
        isNormal &= !holds || !rule.blocks;
    }
    SetState(GameState::Normal, isNormal);
    return isNormal;
}
