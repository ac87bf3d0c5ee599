// Pauses: of the whole application, when nobody looks at it, and of a village, when its player asks.
#include "engine/core/Log.h"
#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "foundation/events/SceneEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/GameControlAccess.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"
#include "foundation/MenuControl.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AdPop.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/BaseClientPlugin.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"
#include "screen/GameController.h"
#include "screen/PausingMenu.h"

namespace
{
// The device and the server may count the seconds of a pause this differently, and no more.
constexpr double clockTolerance = 15;
constexpr double secondsBeforePause = 3;
constexpr const char* saveLock = "application paused";

// The hour that is nearest, for reports.
int LocalHour()
{
    // Adding half an hour before the hour is read does the rounding: 14:40 becomes 15:10 and gives
    // 15, 14:20 becomes 14:50 and gives 14, and 23:40 runs into the next day and gives 0.
    return Time::LocalNow().AddMinutes(30).TimeOfDay().Hours();
}

bool IsInVillage()
{
    const GameScreen* screen = GameSystem::ActiveGameControl();
    return screen && screen->GameScene() == GameScenes::GAME;
}
}

bool GameSystem::Paused() { return s_instance && s_instance->m_paused; }
// True without an instance too, so that whoever waits for the clocks goes on waiting until there
// is one.
bool GameSystem::TimeRequested() { return !s_instance || s_instance->m_timeRequested; }

// ---- The application

void GameSystem::OnApplicationPause(bool paused)
{
    m_paused = paused;
    // Back for a moment only: the same pause goes on, and what was lived in that moment is saved as well.
    if (paused && m_timeRequested)
    {
        // The resume that is still waiting for its answer took an input lock and a subscription.
        // Both are given back here, because the next resume takes them anew. The two start times
        // stay as they are, so the later comparison covers everything since the first pause.
        StopFetchingTime();
        if (m_savesOnPause)
            SaveController::ForceSave(true);
    }
    else if (paused)
    {
        m_timeRequested = true;
        // Both clocks are read together, so that CheckClocks can measure the same pause twice and
        // compare.
        m_localPausedAt = Time::UniversalNow();
        m_serverPausedAt = GetRealServerDateTime();
        // Whoever hears of the pause locks saving as well.
        m_savesOnPause = SaveController::SavesOnPause();
        EventManager::System::EnginePaused(true);
        SaveController::LockSave(saveLock);
        if (m_savesOnPause)
            SaveController::ForceSave(true);
    }
    else if (BaseClientPlugin::LoggedIn())
    {
        // The lock and the pop-up stay until StopFetchingTime takes them away, either when the
        // answer comes or when the application is paused again before that.
        InputLock();
        AdPop::Show("AP_FetchingTime");
        EventManager::Cloud::GetTimeResponse.Subscribe(this, &GameSystem::HandleResumeTime);
        EventManager::Cloud::OnGetTimeRequest();
    }
    else
        CheckClocks();
}

void GameSystem::StopFetchingTime()
{
    EventManager::Cloud::GetTimeResponse.Unsubscribe(this, &GameSystem::HandleResumeTime);
    AdPop::Hide();
    InputUnlock();
}

void GameSystem::HandleResumeTime(DateTime)
{
    StopFetchingTime();
    CheckClocks();
}

// Measures the pause by both clocks and ends it only if they agree. 600 seconds on the device
// against 590 on the server pass; 600 against 580 reset the game. If the server's clock hasn't
// moved forward there is nothing to compare with, and the pause ends unchecked. Both resets return
// early, so the save lock and the request for time stay set.
void GameSystem::CheckClocks()
{
    const double local = (Time::UniversalNow() - m_localPausedAt).TotalSeconds();
    const double server = (GetRealServerDateTime() - m_serverPausedAt).TotalSeconds();
    if (server > 0)
    {
        if (local < 0)
        {
            DebugTool::LogError("Going back in time is not supported.");
            return GameControlAccess::ResetGame();
        }
        // A difference of exactly 15 seconds is already too much, in either direction.
        if (std::abs(local - server) >= clockTolerance)
        {
            DebugTool::LogError("Too great a difference between server and local time difference! {}", local - server);
            return GameControlAccess::ResetGame();
        }
        DebugTool::Log("Time difference {}", local - server);
    }
    // Our save lock goes before the event, so handlers no longer meet it. TimeRequested still
    // answers true to them and turns false only after the last one has run.
    SaveController::UnlockSave(saveLock);
    EventManager::System::EnginePaused(false);
    m_timeRequested = false;
}

// ---- A village pauses

void GameSystem::PauseSimulation()
{
    // A village that already sleeps is left alone, or its pause would get a new start. The pause
    // then passes through RequestPauseTime, HandlePauseTime and FinishPause. The input lock taken
    // here is held all the way: FinishPause gives it back, or HandlePausedInMenu if a village has
    // to be left first.
    if (!s_instance || GameSave::HasPaused(VillageInPlay::prefix))
        return;
    PausingMenu::DoShow();
    InputLock();
    if (IsInVillage())
        GameController::SetClosing();
    // Who reads that the village sleeps may close the window at once.
    GameSave::SetUserPausedAt(GetRealServerDateTime());
    SaveController::ForceSave(true);
    s_instance->StartRoutine(s_instance->RequestPauseTime());
}

Routine GameSystem::RequestPauseTime()
{
    co_await Seconds(secondsBeforePause);
    // Subscribed before asking, so that even an answer that comes at once is heard.
    EventManager::Cloud::GetTimeResponse.Subscribe(this, &GameSystem::HandlePauseTime);
    EventManager::Cloud::OnGetTimeRequest();
}

void GameSystem::HandlePauseTime(DateTime)
{
    EventManager::Cloud::GetTimeResponse.Unsubscribe(this, &GameSystem::HandlePauseTime);
    // Replaces the start that PauseSimulation noted before the wait, now that the backend has
    // answered. The time in the event is not used; the server clock is read instead.
    GameSave::SetUserPausedAt(GetRealServerDateTime());
    GameSave::SetSimCompleted(false);
    GameSave::SetPauseCount(GameSave::PauseCount() + 1);
    StartRoutine(FinishPause());
}

Routine GameSystem::FinishPause()
{
    co_await SaveController::UntilSaved(false);
    // Still having something to save after the wait means that the pause wasn't written. It is
    // taken back: the start is cleared, the window and the input lock go, and the village stays
    // open.
    if (SaveController::ShouldSave())
    {
        GameSave::SetUserPausedAt({});
        GameSave::SetSimCompleted(true);
        PausingMenu::DoHide();
        InputUnlock();
        co_return GameController::StayOpen();
    }
    AnalyticSystem::ReportEvent("HFSG.GAME.PAUSE_GAME", {{"localDeviceTime", LocalHour()}, {"count", GameSave::PauseCount()}});
    if (IsInVillage())
    {
        // The window and the lock must outlast the change of scene, so HandlePausedInMenu removes
        // them once the menu is there. It has to be subscribed before the change begins.
        EventManager::System::SceneFullyChanged.Subscribe(this, &GameSystem::HandlePausedInMenu);
        GameControlAccess::GotoMenu(false);
        co_return;
    }
    MenuControl::UpdatePauseState();
    PausingMenu::DoHide();
    InputUnlock();
}

void GameSystem::HandlePausedInMenu(GameScenes now, GameScenes)
{
    // Changes to other scenes are passed over and the subscription stays until the menu comes.
    if (now != GameScenes::MENU)
        return;
    EventManager::System::SceneFullyChanged.Unsubscribe(this, &GameSystem::HandlePausedInMenu);
    PausingMenu::DoHide();
    InputUnlock();
}

// ---- A paused village goes on

void GameSystem::UnpauseSimulation()
{
    if (GameSave::MainHasPaused())
        UnpauseVillage("");
}

void GameSystem::UnpauseSimulation(const std::string& prefix)
{
    if (GameSave::HasPaused(prefix))
        UnpauseVillage(prefix);
}

void GameSystem::UnpauseVillage(const std::string& prefix)
{
    if (!s_instance)
        return;
    // The answer of the backend brings no prefix, so it waits in this member for HandleUnpauseTime
    // and FinishUnpause.
    s_instance->m_unpausingPrefix = prefix;
    InputLock();
    EventManager::Cloud::GetTimeResponse.Subscribe(s_instance.Get(), &GameSystem::HandleUnpauseTime);
    EventManager::Cloud::OnGetTimeRequest();
}

void GameSystem::HandleUnpauseTime(DateTime)
{
    EventManager::Cloud::GetTimeResponse.Unsubscribe(this, &GameSystem::HandleUnpauseTime);
    GameController::SetVillagePrefix(m_unpausingPrefix);
    const TimeSpan paused = GameSave::HasPausedFor(m_unpausingPrefix);
    // Rounds to the nearest hour; by default halves go to the even one, so 2.5 gives 2 and 3.5
    // gives 4.
    const int hours = static_cast<int>(std::nearbyint(static_cast<float>(paused.TotalHours())));
    AnalyticSystem::ReportEvent("HFSG.GAME.UNPAUSE_GAME", {{"timeSincePause", hours}, {"localDeviceTime", LocalHour()}});
    // The old values are read now and travel as arguments, because the routine overwrites both and
    // needs them again if saving fails.
    StartRoutine(FinishUnpause(GameSave::UserPausedAt(), GameSave::UserPauseTime()));
}

Routine GameSystem::FinishUnpause(DateTime pausedAt, TimeSpan pausedBefore)
{
    // The pause that ends is added to the earlier ones: 2 hours before and 3 now make 5. Its
    // length is asked for while its start is still noted; the next line clears that.
    GameSave::SetUserPauseTime(pausedBefore + GameSave::HasPausedFor(m_unpausingPrefix));
    GameSave::SetUserPausedAt({});
    co_await SaveController::UntilSaved(false);
    InputUnlock();
    if (SaveController::ShouldSave())
    {
        // The new values weren't written, so both old ones return and the village counts as paused
        // from the same moment as before.
        GameSave::SetUserPausedAt(pausedAt);
        GameSave::SetUserPauseTime(pausedBefore);
        co_return GameController::StayOpen();
    }
    GameController::WasPaused(true);
    GameControlAccess::GotoVillage(m_unpausingPrefix);
}
