#pragma once
#include "engine/math/Rect.h"
#include "foundation/ClockTime.h"
#include "foundation/GameScreen.h"
#include "foundation/VillageInPlay.h"
#include "persistence/SaveController.h"
#include "screen/MenuBase.h"

#include <optional>
#include <string>
#include <vector>

class Image;
class Scene;
class Villager;
namespace Cutscene { struct CutsceneDefinition; }
struct VillageSaveGroup;
struct VillagerSave;

// The screen of a village, the main one or a survival village: brings it up, runs it frame by frame,
// simulates the time that its player was away, and leaves it again. Without an instance every static
// operation answers the neutral value.
//
// A .cpp file a job: GameController (coming and going, buttons), GameControllerLoop (each frame),
// GameControllerState (what stands in the way of playing), GameControllerTimeAway, GameControllerLeaving
// (pauses and the ways out), GameControllerVillagers (a new village's first people).
class GameController final : public GameScreen
{
public:
    static GameController* Instance() { return s_instance.Get(); }
    static bool Exists() { return static_cast<bool>(s_instance); }

    // ---- The village in play; how it stands is in VillageInPlay.
    static void SetVillagePrefix(const std::string& prefix);
    static std::string ScenarioGiven() { return s_instance ? s_instance->m_scenarioGiven : ""; }
    static void SetScenarioGiven(const std::string& scenario);
    static bool NewMapSave() { return s_instance && s_instance->m_newMapSave; }
    static void SetNewMapSave(bool isNew);
    static bool Ready() { return s_instance && VillageInPlay::ready; } // can be played
    static void SetClosing();
    static void StayOpen(); // since it can't be saved
    static void ShowNewVillagerPopup();

    // ---- What stands in the way of playing. Changes are told once each, before they count.
    // Not forced: in the next frame.
    static void UpdateGameState(bool forced, bool allowGameStartReport);
    static void ResetTimerCheck(); // and the checks of the island start over

    // ---- Time. Villages live in slices of a game year.
    static float GetSimulationTimer() { return s_instance ? s_instance->m_simulationTime : 0; }
    static TimeSpan GetTimeTilNextSimLoop();
    void SimulateTime(TimeSpan timePassed, bool showSummary);
    // The player paused the village: nothing happened meanwhile.
    static void WasPaused(bool paused);

    // ---- Pauses and the ways out
    static void LockRestart();
    static void UnlockRestart();
    static void CancelInput(); // of the finger that touches the village
    static void UpdateLeaderboard();
    // As soon as everything is saved.
    void GotoMenu() { StartRoutine(Leave(false)); }
    void GotoSurvival() { StartRoutine(Leave(true)); }

    static int RandomAge(); // of somebody who comes to a new village, in years
    // A random person; gender 0 is male, 1 female, -1 leaves it to chance. It has no ids yet.
    static std::shared_ptr<VillagerSave> GenerateNewVillagerSave(int gender, int age);
    // A newcomer asks whether it wants to be shown around.
    static void AskForTutorial();
    static bool OwesTutorialQuestion();

    // ---- Buttons of the village
    void StoreButtonPressed() { OpenStore("storeFront", "storeButton"); }
    void LavaStoneButtonPressed() { OpenStore("LavaStone", "storeFront"); }
    void TotemsButtonPressed() { OpenStore("Totems", "storeFront"); }
    void PetsButtonPressed() { OpenStore("Pets", "storeFront"); }
    void TechPointsButtonPressed() { OpenStore("TechPoints", "storeFront"); }
    void CollectionsButtonPressed();
    void OpenPuzzles();
    void OpenTech();

    GameScenes GameScene() const override { return GameScenes::GAME; }
    bool HasWhatItNeeds() const override; // ground to walk on, and somebody to walk there
    void Awake() override;
    void OnDestroy() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnBackAction() override;
    void OnActivate() override;
    void OnDeactivate() override;
    void OnUpdate() override;

private:
    struct CatchUp;

    template <class Change>
    void ForEachSubscription(Change change);
    void OpenStore(const char* tab, const char* source);

    // ---- Events
    void HandleVillageLoaded(const std::string& prefix, bool success);
    void HandleStartSimulationTrigger();
    void HandlePreSaveRequest();
    void HandleLevelLoaded(Scene& scene);
    void HandleSceneChanged(GameScenes now, GameScenes before);
    void HandleMenuOpened(MenuBase*, const MenuParameters&) { UpdateGameState(false, false); }
    void HandleMenuFullyClosed(MenuBase*);
    void HandleCameraLocked(bool) { UpdateGameState(false, false); }
    void HandleVillagerDied(Villager*) { UpdateGameState(false, false); }
    void HandleCutscene(const std::string&, std::shared_ptr<Cutscene::CutsceneDefinition>) { UpdateGameState(false, false); }
    void HandleGameReady();
    void HandlePause(bool paused);

    // ---- Each frame
    Routine RemoveBlackout();
    void RestartChecks();
    void RunNextCheck();
    void SimulateSlices();

    // ---- State
    void RecomputeState(bool allowGameStartReport);
    bool TellState();
    void SetState(GameState flag, bool active);
    void ForgetState(); // all flags are told anew

    // ---- Time away
    Routine TimeSimulation(TimeSpan timePassed, bool showSummary);
    void BeginCatchUp(CatchUp& run);
    void ShowTimeToGo(TimeSpan left);
    void ReportCatchUp(const CatchUp& run) const;

    // ---- The first people of a village
    void PopulateNewVillage();
    void AddNewVillager(int gender, int age, const std::string& skin = "");
    void PickStartVillagers();
    void PresetSurvivalVillagers();

    Routine Leave(bool survival);

    static inline Ref<GameController> s_instance;
    std::string m_scenarioGiven; // the survival scenario to open
    bool m_newMapSave = false;   // it begins
    bool m_sceneLoaded = false;
    Ref<Image> m_blackoutSprite;
    RoutineHandle m_removeBlackout;

    // Seconds that the frames have collected
    float m_subUpdateTime = 0;
    float m_simulationTime = 0;
    float m_checkTime = 0;
    int m_checkIndex = 0;

    bool m_updateState = false;  // in the next frame
    bool m_stateIsFresh = false; // was computed in this frame
    bool m_isRecomputing = false;
    bool m_startGameReported = false;

    int m_catchUps = 0; // running
    bool m_wasPaused = false;
    bool m_initialPan = false;
    bool m_asksForTutorial = false; // as soon as the time away has been told

    GameTime m_pausedTime; // with the lock
    GameTime m_lastSeen;   // the last frame of play
    std::optional<SaveGuard> m_pauseLock;
    int m_days = -1; // last told to the leaderboard
};
