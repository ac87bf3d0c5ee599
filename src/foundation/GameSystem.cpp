/*
 * Keeps the active screen, a counted input lock and the game's clocks behind static calls, which
 * reach the component through the instance that Awake sets. The clocks build on each other: server
 * time less the player's pauses is game time, and that less the simulation's pauses is village
 * time. The conversions to and from seconds and years start at the present village time.
 */
#include "foundation/GameSystem.h"

#include "data/GameSettings.h"
#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/DebugTool.h"
#include "foundation/GameScreen.h"
#include "persistence/BaseClientPlugin.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveVillages.h"

REGISTER_COMPONENT(GameSystem);

namespace
{
constexpr int frameRate = 30;
}

std::span<const Field> GameSystem::Fields()
{
    static constexpr Field fields[] = {
        FIELD(GameSystem, "defaultControl", m_defaultControl),
        FIELD(GameSystem, "inputBlocker", m_inputBlocker),
        FIELD(GameSystem, "uiCanvasRoot", m_uiCanvasRoot),
    };
    return fields;
}

void GameSystem::Awake()
{
    Time::SetTargetFrameRate(frameRate);
    s_instance = this;
    SetShown(m_inputBlocker, false);
    // Comes after the instance is set, because SetGameControl does nothing without one.
    SetGameControl(m_defaultControl.Get());
}

void GameSystem::SetGameControl(GameScreen* screen)
{
    if (!s_instance || !screen)
        return;
    GameScreen* before = s_instance->m_gameControl.Get();
    // Stored before Activate runs, so that code called from there already finds the new screen as
    // the active one. The screen before it is handed over and is null the first time.
    s_instance->m_gameControl = screen;
    DebugTool::Log("GameSystem::SetGameControl {}", screen->Object().name);
    screen->Activate(before);
}

GameScreen* GameSystem::ActiveGameControl() { return s_instance ? s_instance->m_gameControl.Get() : nullptr; }
SceneObject* GameSystem::UICanvasRoot() { return s_instance ? s_instance->m_uiCanvasRoot.Get() : nullptr; }

// ---- Input

void GameSystem::InputLock()
{
    if (!s_instance)
        return;
    ++s_instance->m_inputBlockRequest;
    SetShown(s_instance->m_inputBlocker, true);
}

void GameSystem::InputUnlock()
{
    // Counts down first, and only the last unlock gets past this line: with two locks, 2 to 1
    // returns and 1 to 0 hides the blocker. One unlock too many gives -1, which is put back to 0
    // below, so that the next lock counts as 1 again.
    if (!s_instance || --s_instance->m_inputBlockRequest > 0)
        return;
    s_instance->m_inputBlockRequest = 0;
    SetShown(s_instance->m_inputBlocker, false);
}

int GameSystem::InputLocks() { return s_instance ? s_instance->m_inputBlockRequest : 0; }
bool GameSystem::IsInputLocked() { return InputLocks() > 0; }

// ---- Clocks

DateTime GameSystem::GetRealServerDateTime()
{
    return s_instance ? BaseClientPlugin::GetUTCTime() : DateTime();
}

GameTime GameSystem::GetGameDateTime()
{
    return {GetRealServerDateTime() - GameSave::UserPauseTime()};
}

VillageTime GameSystem::GetVillageDateTime()
{
    return {GetGameDateTime().date - GameSave::SimulationPauseTime()};
}

float GameSystem::GetHoursSinceStart()
{
    return static_cast<float>(GameSave::VillageAge().TotalHours());
}

float GameSystem::GetYearsSinceVillageDateTime(VillageTime time)
{
    return GameSettings::realSecondsToGameYear * GetRealSecondsSinceVillageDateTime(time);
}

VillageTime GameSystem::GetVillageDateTimeFromYears(float years)
{
    return GetVillageDateTimeFromRealSeconds(GameSettings::gameYearToRealSeconds * years);
}

float GameSystem::GetRealSecondsSinceVillageDateTime(VillageTime time)
{
    return static_cast<float>((GetVillageDateTime() - time).TotalSeconds());
}

VillageTime GameSystem::GetVillageDateTimeFromRealSeconds(float seconds)
{
    // The argument is an age, hence the minus sign, and its fraction is cut off: 90.7 gives the
    // moment 90 seconds ago.
    return GetVillageDateTime().AddSeconds(-std::trunc(seconds));
}
