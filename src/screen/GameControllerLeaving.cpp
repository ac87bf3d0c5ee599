// Pauses of the application while a village is open, and the ways out of it.
#include "engine/app/GameRun.h"
#include "foundation/DebugTool.h"
#include "foundation/GameControlAccess.h"
#include "foundation/GameSystem.h"
#include "persistence/GameSaveAccount.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"
#include "screen/AlertPop.h"
#include "screen/GameController.h"
#include "survival/AfflictionController.h"

namespace
{
// After a longer absence the game starts anew; longer still when the game itself sent its player away.
constexpr double minutesToRestart = 5;
constexpr double minutesToRestartWhenLocked = 20;
}

void GameController::LockRestart()
{
    if (s_instance)
        VillageInPlay::LockRestart();
}

void GameController::UnlockRestart()
{
    if (s_instance)
        VillageInPlay::UnlockRestart();
}

void GameController::HandlePause(bool paused)
{
    if (paused)
    {
        m_pausedTime = GameSystem::GetGameDateTime();
        // A machine that slept tells of it afterwards.
        if (m_lastSeen.IsSet() && (m_pausedTime - m_lastSeen).TotalSeconds() >= GameRun::longestStall)
            m_pausedTime = m_lastSeen;
        m_pauseLock.emplace("engine paused");
        return;
    }
    // The village was entered while nobody looked: its own time away covers the rest.
    if (!m_pauseLock)
        return;
    const TimeSpan away = GameSystem::GetGameDateTime() - m_pausedTime;
    if (away.TotalMinutes() >= (VillageInPlay::restartLocks > 0 ? minutesToRestartWhenLocked : minutesToRestart))
    {
        DebugTool::Log("Restarting game because we've been away too long! (lock: {})", VillageInPlay::restartLocks);
        VillageInPlay::ready = false;
        SaveController::LockSave("engine unpause with restart");
        // Who was on the way out is not brought back.
        if (!VillageInPlay::closing)
            GameControlAccess::SetAutoPlay(VillageInPlay::prefix);
        return GameControlAccess::ResetGame();
    }
    m_pauseLock.reset();
    if (VillageInPlay::ready && !VillageInPlay::closing)
        SimulateTime(away, false);
    VillageInPlay::restartLocks = 0;
}

Routine GameController::Leave(bool survival)
{
    {
        const InputGuard noInput;
        VillageInPlay::closing = true;
        if (SaveController::ShouldSave())
            AlertPop::ShowBlocker("saving", "AP_Saving_Title", "AP_Saving_Msg");
        co_await SaveController::UntilSaved(false);
    }
    AlertPop::Hide("saving");
    if (SaveController::ShouldSave())
        co_return StayOpen();
    GameControlAccess::GotoMenu(survival);
    // The next visit simulates the time until then.
    GameSave::SetSimCompleted(false);
}

// What the backend does not take lives on in the open village only.
void GameController::StayOpen()
{
    VillageInPlay::closing = false;
    AlertPop::Hide("storageFull");
    AlertPop::ShowAlert("notSaved", "AP_NotSaved_Title", "AP_NotSaved_Msg");
}

void GameController::UpdateLeaderboard()
{
    if (!s_instance)
        return;
    const int days = GameSave::GetDays(VillageInPlay::prefix);
    if (std::exchange(s_instance->m_days, days) == days)
        return;
    DebugTool::LogWarning("Sending to leaderboard");
    AfflictionController::UpdateMilestoneValues(SurvivalMilestone::Stat::DaysReached, days);
    GameSave::UpdateStatisticValue(ScenarioGiven(), days);
}
