// What stands in the way of playing, and who is told.
#include "data/EnumConvert.h"
#include "foundation/events/VillageEvents.h"
#include "liveops/AnalyticSystem.h"
#include "liveops/VoskoAdSystem.h"
#include "presentation/TutorialController.h"
#include "screen/GameController.h"
#include "screen/Stage.h"
#include "world/CameraController.h"
#include "world/Island.h"

void GameController::UpdateGameState(bool forced, bool allowGameStartReport)
{
    if (!s_instance || !VillageInPlay::ready)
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
    for (const Stage::Rule& rule : Stage::Rules())
    {
        if (rule.flag == GameState::None)
            continue;
        const bool holds = rule.holds();
        SetState(rule.flag, holds);
        isNormal &= !holds || !rule.blocksPlay;
    }
    SetState(GameState::Normal, isNormal);
    return isNormal;
}
