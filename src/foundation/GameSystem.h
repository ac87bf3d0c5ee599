#pragma once
#include "engine/core/Component.h"
#include "engine/data/Json.h"
#include "foundation/ClockTime.h"
#include "foundation/GameScenes.h"

#include <string>

class GameScreen;

// The shell of the application: the active screen, the counted input lock, the clocks, and what
// happens when the application or a village is paused or the profile is reset. Without an instance
// every operation answers the neutral value.
class GameSystem : public Component
{
public:
    static bool Exists() { return static_cast<bool>(s_instance); }

    // ---- Screens
    static void SetGameControl(GameScreen* screen);
    static GameScreen* ActiveGameControl();
    static SceneObject* UICanvasRoot();

    // ---- Input. Everybody gives back exactly the locks that were taken; routines use InputGuard.
    static void InputLock();
    static void InputUnlock();
    static bool IsInputLocked();
    static int InputLocks();

    // ---- Clocks
    static DateTime GetRealServerDateTime(); // universal time; the zero date before the first answer of the backend
    static GameTime GetGameDateTime();       // less the player's pauses of the village
    static VillageTime GetVillageDateTime(); // less the simulation's pauses too
    static float GetHoursSinceStart();
    static float GetYearsSinceVillageDateTime(VillageTime time);
    static VillageTime GetVillageDateTimeFromYears(float years);
    static float GetRealSecondsSinceVillageDateTime(VillageTime time);
    static VillageTime GetVillageDateTimeFromRealSeconds(float seconds);

    // ---- Pauses and the end of a profile (GameSystemPause.cpp, GameSystemReset.cpp)
    static bool Paused();
    static bool TimeRequested(); // the clocks are being checked after a pause: wait
    static void PauseSimulation();
    static void UnpauseSimulation();
    static void UnpauseSimulation(const std::string& prefix);
    static void ResetProfile(bool forced);

    void Awake() override;
    void OnApplicationPause(bool paused) override;
    static std::span<const Field> Fields();

private:
    // Back from a pause of the application
    void HandleResumeTime(DateTime time);
    void StopFetchingTime();
    void CheckClocks();

    // The player's pause of a village
    static void UnpauseVillage(const std::string& prefix);
    Routine RequestPauseTime();
    void HandlePauseTime(DateTime time);
    Routine FinishPause();
    void HandlePausedInMenu(GameScenes now, GameScenes before);
    void HandleUnpauseTime(DateTime time);
    Routine FinishUnpause(DateTime pausedAt, TimeSpan pausedBefore);

    // The end of a profile
    static void AskForReset(size_t question);
    void ConfirmedReset(bool forced);
    Routine SaveThenDelete();
    void ReportAndDelete();

    static inline Ref<GameSystem> s_instance;
    Ref<GameScreen> m_gameControl;
    Ref<GameScreen> m_defaultControl;
    Ref<SceneObject> m_inputBlocker;
    Ref<SceneObject> m_uiCanvasRoot;
    int m_inputBlockRequest = 0;

    DateTime m_localPausedAt;  // by the device's clock
    DateTime m_serverPausedAt; // by the server's
    std::string m_unpausingPrefix;
    bool m_paused = false;
    bool m_timeRequested = false; // since a pause, until the clocks were compared
    bool m_savesOnPause = false;  // nobody else had locked saving when it began
};

// For routines: given back however the routine ends.
class [[nodiscard]] InputGuard
{
public:
    InputGuard() { GameSystem::InputLock(); }
    ~InputGuard() { GameSystem::InputUnlock(); }
    InputGuard(const InputGuard&) = delete;
};
