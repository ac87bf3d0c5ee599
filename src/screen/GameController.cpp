/*
 * Brings a village up when its screen is activated and clears it away when the screen is left.
 * OnActivate subscribes to the events and loads the save named by the prefix, which must be set by
 * then. HandleVillageLoaded passes the scenario on and has the villagers check for their setup;
 * the start trigger then begins the fade from black and simulates the time away. How the village
 * stands is kept in VillageInPlay, which Awake resets and OnDeactivate partly clears. The other
 * handlers mostly ask for the game state to be computed again.
 */
#include "screen/GameController.h"

#include "buildings/TechMenu.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "foundation/DebugTool.h"
#include "foundation/events/CameraEvents.h"
#include "foundation/events/CutsceneEvents.h"
#include "foundation/events/MenuEvents.h"
#include "foundation/events/SaveEvents.h"
#include "foundation/events/SceneEvents.h"
#include "foundation/events/StoreEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/events/VillagerEvents.h"
#include "foundation/GameControlAccess.h"
#include "foundation/GameInputControl.h"
#include "foundation/GameSystem.h"
#include "nature/CollectionsMenu.h"
#include "persistence/GameSaveVillages.h"
#include "presentation/CutsceneController.h"
#include "presentation/SoundController.h"
#include "puzzles/PuzzleMenu.h"
#include "screen/AlertPop.h"
#include "screen/MenuController.h"
#include "screen/NewVillageMenu.h"
#include "screen/RewardMenu.h"
#include "survival/AfflictionController.h"
#include "survival/SurvivalMilestoneMenu.h"
#include "villagers/VillagerManager.h"
#include "world/Island.h"
#include "world/MapController.h"

REGISTER_COMPONENT(GameController);

std::span<const Field> GameController::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(GameScreen),
        FIELD(GameController, "blackoutSprite", m_blackoutSprite),
    };
    return fields;
}

std::span<const Operation> GameController::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(GameScreen),
        OPERATION(GameController, StoreButtonPressed),
        OPERATION(GameController, LavaStoneButtonPressed),
        OPERATION(GameController, TotemsButtonPressed),
        OPERATION(GameController, PetsButtonPressed),
        OPERATION(GameController, TechPointsButtonPressed),
        OPERATION(GameController, CollectionsButtonPressed),
        OPERATION(GameController, OpenPuzzles),
        OPERATION(GameController, OpenTech),
        OPERATION(GameController, DoBackAction),
    };
    return operations;
}

void GameController::Awake()
{
    s_instance = this;
    VillageInPlay::Reset();
    progressTracker.Start();
}

void GameController::OnDestroy()
{
    OnDestroyed();
    // If another instance has taken over in its Awake, the village in play is that one's and must
    // not be reset here.
    if (s_instance.Names(this))
        VillageInPlay::Reset();
}

// Without an instance the prefix is dropped, and Awake resets VillageInPlay, so it has to be set
// between Awake and activation.
void GameController::SetVillagePrefix(const std::string& prefix)
{
    if (s_instance)
        VillageInPlay::prefix = prefix;
}

// HandleVillageLoaded reads this together with the flag from SetNewMapSave, so both must be set
// before loading ends.
void GameController::SetScenarioGiven(const std::string& scenario)
{
    if (s_instance)
        s_instance->m_scenarioGiven = scenario;
}

void GameController::SetNewMapSave(bool isNew)
{
    if (s_instance)
        s_instance->m_newMapSave = isNew;
}

void GameController::SetClosing()
{
    if (s_instance)
        VillageInPlay::closing = true;
}

void GameController::ShowNewVillagerPopup()
{
    if (!NewVillageMenu::CheckOpen())
        NewVillageMenu::ShowNewVillageMenu();
}

// ---- Coming and going

bool GameController::HasWhatItNeeds() const { return MapController::IsReady() && VillagerManager::Exists(); }

// One list serves both subscribing and unsubscribing, so an event added here is also released when
// the screen is left.
template <class Change>
void GameController::ForEachSubscription(Change change)
{
    change(EventManager::Game::StartSimulationTrigger, &GameController::HandleStartSimulationTrigger);
    change(EventManager::Save::PreSaveRequest, &GameController::HandlePreSaveRequest);
    change(Scenes::Loaded, &GameController::HandleLevelLoaded);
    change(EventManager::System::SceneFullyChanged, &GameController::HandleSceneChanged);
    change(EventManager::Menu::MenuOpened, &GameController::HandleMenuOpened);
    change(EventManager::Menu::MenuFullyClosed, &GameController::HandleMenuFullyClosed);
    change(EventManager::Camera::CameraLocked, &GameController::HandleCameraLocked);
    change(EventManager::Game::VillagerDied, &GameController::HandleVillagerDied);
    change(EventManager::Cutscenes::CutsceneStarted, &GameController::HandleCutscene);
    change(EventManager::Cutscenes::CutsceneFinished, &GameController::HandleCutscene);
    change(EventManager::Game::GameReady, &GameController::HandleGameReady);
    change(EventManager::System::OnEnginePaused, &GameController::HandlePause);
}

void GameController::OnActivate()
{
    // Not when the transition ends: the village may be awake before, and a later pause would move the view.
    m_initialPan = false;
    m_asksForTutorial = false;
    // No count of days from 0 up equals -1, so UpdateLeaderboard sends the first one after
    // entering, even if it matches that of the village before.
    m_days = -1;
    m_subUpdateTime = 0;
    m_simulationTime = 0;
    if (m_blackoutSprite)
    {
        m_blackoutSprite->Object().SetActive(true);
        m_blackoutSprite->colour = Colour::Black();
    }
    // Comes before the load, so the handlers are in place even if the answer arrives at once.
    ForEachSubscription([this](auto& event, auto operation) { event.Subscribe(this, operation); });
    const std::string prefix = VillageInPlay::prefix;
    // The answer may come after the screen was left or destroyed, hence both checks. The copied
    // prefix names the village that was asked for, even if VillageInPlay has moved on.
    GameSave::LoadCustomGame(prefix, [self = Ref<GameController>(this), prefix](bool success, const std::shared_ptr<VillageSaveGroup>&) {
        if (self && self->Active())
            self->HandleVillageLoaded(prefix, success);
    });
}

void GameController::OnDeactivate()
{
    VillageInPlay::ready = false;
    // Otherwise HandlePause could measure a pause in the next village from the last frame of this
    // one.
    m_lastSeen = {};
    VillageInPlay::closing = false;
    VillageInPlay::loaded = false;
    m_sceneLoaded = false;
    // Nobody tells this screen any more that the pause has ended.
    m_pauseLock.reset();
    // Comes before cutscenes and messages are ended below, so events they raise no longer reach
    // this screen.
    ForEachSubscription([this](auto& event, auto operation) { event.Unsubscribe(this, operation); });
    // Tutorials, stories and messages belong to the village that is left.
    SetState(GameState::Invalid, true);
    VillageInPlay::state = GameState::Invalid;
    CutsceneController::EndWithVillage();
    AlertPop::EndWithVillage();
    RewardMenu::EndWithVillage();
    SoundController::StopAllSFX();
}

void GameController::HandleVillageLoaded(const std::string& prefix, bool success)
{
    if (!success)
    {
        // Whatever the answer to the alert, it leads back to the menu. The loaded flag stays false
        // and the villagers are not set up.
        DebugTool::LogError("Couldn't load village!");
        AlertPop::ShowAlert("badVillage", "Oops!", fmt::format("Couldn't load village: \"{}\"", prefix),
            [](const std::string&, int) { GameControlAccess::GotoMenu(false); });
        return;
    }
    VillageInPlay::loaded = true;
    // The scenario is in place before the villagers check for their setup, which comes last.
    AfflictionController::SetMapScenario(m_scenarioGiven, m_newMapSave);
    if (VillagerManager* roster = VillagerManager::Instance())
        roster->CheckForSetup();
}

void GameController::HandleStartSimulationTrigger()
{
    // Villagers who are set up later don't start the simulation again.
    EventManager::Game::StartSimulationTrigger.Unsubscribe(this, &GameController::HandleStartSimulationTrigger);
    // A fade left over from an earlier start would otherwise write the same colour alongside the
    // new one.
    m_removeBlackout.Stop();
    m_removeBlackout = StartRoutine(RemoveBlackout());
    // A new village has no absence to make up for. Otherwise, a last save at 10:00 and a game time
    // of 12:30 give two and a half hours to simulate.
    const TimeSpan away = GameSave::IsNewVillage() ? TimeSpan() : GameSystem::GetGameDateTime() - GameSave::VillagerLastSave();
    DebugTool::Log("Server time {}, last save {}, away {} s", GameSystem::GetRealServerDateTime().ToText(),
        GameSave::VillagerLastSave().date.ToText(), away.TotalSeconds());
    SimulateTime(away, true);
}

Routine GameController::RemoveBlackout()
{
    constexpr float fadeTime = 0.5f;
    // Behind the loading screen already: whatever opens next never stands before a black village.
    const auto canBeSeen = [] { return VillageInPlay::ready; };
    co_await Until(canBeSeen);
    co_await Seconds(0.1);
    co_await EndOfFrame();
    if (!m_blackoutSprite)
        co_return;
    const double start = Time::Running();
    // Measured from the start and not added up by frame, so slow frames make the fade coarser but
    // not longer. After 0.25 s the colour is halfway, 0.25 / 0.5.
    for (double elapsed = 0; elapsed <= fadeTime; elapsed = Time::Running() - start)
    {
        m_blackoutSprite->colour = Lerp(Colour::Black(), Colour::Clear(), static_cast<float>(elapsed) / fadeTime);
        co_await NextFrame();
    }
    // The loop seldom hits the end exactly: after frames at 0.49 s and 0.51 s the last colour
    // drawn was at 98 percent, so the rest is cleared here.
    m_blackoutSprite->colour = Colour::Clear();
    m_blackoutSprite->Object().SetActive(false);
}

// ---- Events

void GameController::HandlePreSaveRequest()
{
    EventManager::Game::OnVillagerUpdateSavedPosition();
}

void GameController::HandleLevelLoaded(Scene& scene)
{
    // Compared by address: the active scene itself counts as Single, one loaded beside it as
    // Added.
    EventManager::System::EngineSceneChanged(scene, &scene == &Scenes::Active() ? Scenes::Mode::Single : Scenes::Mode::Added);
}

void GameController::HandleSceneChanged(GameScenes now, GameScenes)
{
    // Set by the game scene only; OnDeactivate takes it back.
    if (now == GameScenes::GAME)
        m_sceneLoaded = true;
}

void GameController::HandleGameReady()
{
    RestartChecks();
    // The exchange clears the wish before asking, so a second GameReady does not ask again.
    if (std::exchange(m_asksForTutorial, false))
        AskForTutorial();
}

void GameController::HandleMenuFullyClosed(MenuBase*)
{
    // With more menus waiting, the state is left alone, so play does not resume for a moment
    // between two of them. Unforced, the change comes in the next frame.
    if (MenuController::QueueCount() <= 0)
        UpdateGameState(false, false);
}

// ---- Buttons

void GameController::OpenStore(const char* tab, const char* source)
{
    DebugTool::LogWarning("The store opens at {}, from {}", tab, source);
    // Only the event goes out here; opening the store is up to those who listen.
    EventManager::Store::OnOpenStore(tab, source);
}

void GameController::CollectionsButtonPressed()
{
    CollectionsMenu::ShowCollections();
}

void GameController::OpenPuzzles()
{
    // A survival village shows its milestones in place of the puzzles.
    if (!VillageInPlay::IsSurvival())
        PuzzleMenu::ShowPuzzles();
    else
        SurvivalMilestoneMenu::ViewMilestones(VillageInPlay::prefix, AfflictionController::MapScenario());
}

void GameController::OpenTech()
{
    TechMenu::ShowTech();
}

void GameController::CancelInput()
{
    // Does nothing without an instance or without an input control on its object.
    if (s_instance)
        if (GameInputControl* input = s_instance->Object().Get<GameInputControl>())
            input->CancelInput();
}

void GameController::OnBackAction()
{
    // A drag or a pending answer is taken back first, so it takes another back action to get to
    // the question about leaving.
    if (GameInputControl* input = Object().Get<GameInputControl>(); input && (input->IsDragging() || input->IsAnswerDue()))
        return input->TakeBack();
    // Only button 0 leaves the village. The reference is checked because the screen may be gone by
    // the time the player answers.
    AlertPop::ShowYesNo("menu", "AP_MainMenu_Title", "AP_MainMenu_Msg", "AP_MainMenu_Yes", [self = Ref<GameController>(this)](const std::string&, int button) {
        if (self && button == 0)
            self->GotoMenu();
    });
}
