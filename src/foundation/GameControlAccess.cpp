/*
 * Leads static callers to the full screens. The switches go through the one instance that Awake
 * stores and do nothing while there is none; each hands its screen to GameSystem. For a village
 * the prefix, the scene and, in the alternate world, the scenario are set first, because the game
 * screen reads its scene name as it is activated. The end of loading starts the first such switch,
 * to the main menu or to the village waiting in autoPlay.
 */
#include "foundation/GameControlAccess.h"

#include "buildings/CraftingMenu.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"
#include "persistence/GameSaveSurvival.h"
#include "presentation/CutsceneController.h"
#include "screen/GameController.h"
#include "screen/MenuController.h"
#include "screen/OptionsMenu.h"
#include "survival/SurvivalPlayButton.h"
#include "survival/SurvivalSaveSelectMenu.h"
#include "world/Island.h"
#include "world/Objects.h"

REGISTER_COMPONENT(GameControlAccess);

std::span<const Field> GameControlAccess::Fields()
{
    static constexpr Field fields[] = {
        FIELD(GameControlAccess, "gameSystemRoot", m_gameSystemRoot),
        FIELD(GameControlAccess, "loadingControl", m_loadingControl),
        FIELD(GameControlAccess, "gameControl", m_gameControl),
        FIELD(GameControlAccess, "mapControl", m_mapControl),
        FIELD(GameControlAccess, "menuControl", m_menuControl),
    };
    return fields;
}

std::span<const Operation> GameControlAccess::Operations()
{
    // The last two are static and have no member to bind, so lambdas call them and ignore the
    // component and the argument.
    static constexpr Operation operations[] = {
        OPERATION(GameControlAccess, IntroCutscene),
        OPERATION(GameControlAccess, OpenCrafting),
        OPERATION(GameControlAccess, OpenOptions),
        {"HideViews", [](Component&, const Argument&) { HideViews(); }},
        {"ShowViews", [](Component&, const Argument&) { ShowViews(); }},
    };
    return operations;
}

void GameControlAccess::Awake()
{
    s_instance = this;
    EventManager::Load::GameLoaded.Subscribe(this, &GameControlAccess::HandleGameLoaded);
    if (m_gameSystemRoot)
        m_gameSystemRoot->SurviveSceneLoads();
}

void GameControlAccess::GotoMenu(bool survival)
{
    if (!s_instance)
        return;
    MenuController::ClearQueue();
    GameSystem::SetGameControl(s_instance->m_menuControl.Get());
    if (!survival)
        return;
    // Reached only on the way to survival, after the menu screen has been handed over.
    SurvivalSaveSelectMenu::SelectSaveMenuScreen(0);
    SurvivalPlayButton::Unlock();
}

void GameControlAccess::GotoCustomGame(const std::string& prefix, bool alternateWorld, const std::string& scenario, bool newSave)
{
    if (!s_instance)
        return;
    GameController::SetVillagePrefix(prefix);
    // Written on each call, so the scene of an earlier visit to the other world doesn't stay. It
    // must be set before GotoGame, since Activate picks its overlay and scene by it.
    s_instance->m_gameControl->m_sceneToLoad = alternateWorld ? "IslandMapB" : "IslandMap";
    if (alternateWorld)
    {
        GameController::SetScenarioGiven(scenario);
        GameController::SetNewMapSave(newSave);
    }
    GotoGame();
}

void GameControlAccess::GotoVillage(const std::string& prefix)
{
    // The empty prefix skips the search and gives the main world. Any other prefix means the
    // alternate world, even if no scenario is found: "x" then becomes ("x", true, "", false).
    const auto survival = prefix.empty() ? nullptr : GameSave::GetScenarioInMap(prefix);
    GotoCustomGame(prefix, !prefix.empty(), survival ? survival->scenario : "", false);
}

void GameControlAccess::GotoGame()
{
    if (s_instance)
        GameSystem::SetGameControl(s_instance->m_gameControl.Get());
}

void GameControlAccess::GotoMap()
{
    if (s_instance)
        GameSystem::SetGameControl(s_instance->m_mapControl.Get());
}

void GameControlAccess::ResetGame()
{
    if (s_instance)
        Scenes::LoadLater("Reset", Scenes::Mode::Single);
}

void GameControlAccess::HideViews()
{
    // The screen comes from GameSystem, so this acts on whichever one is active, not on a screen
    // held here.
    if (GameScreen* screen = GameSystem::ActiveGameControl(); s_instance && screen)
        screen->Hide();
}

void GameControlAccess::ShowViews()
{
    if (GameScreen* screen = GameSystem::ActiveGameControl(); s_instance && screen)
        screen->Show();
}

void GameControlAccess::IntroCutscene()
{
    CutsceneController::PlayCutscene("cs_intro");
}

void GameControlAccess::OpenCrafting()
{
    InteractiveObject* hut = Island::GetTarget("crafthut");
    if (!hut)
        return;
    // The button stays when an affliction has torn the hut down.
    IsFixed(*hut) ? CraftingMenu::ShowCrafting() : ReportState(*hut);
}

void GameControlAccess::OpenOptions()
{
    OptionsMenu::ShowOptions();
}

void GameControlAccess::HandleGameLoaded()
{
    // The request is taken out before it is used, so it counts for one end of loading; the next
    // goes to the menu unless a new one is set. A request with the empty prefix is still a request
    // and opens the main village.
    if (const auto village = std::exchange(autoPlay, std::nullopt))
        GotoVillage(*village);
    else
        GotoMenu(false);
}
