#include "foundation/GameControlAccess.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "foundation/EventManager.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"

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
    static constexpr Operation operations[] = {
        OPERATION(GameControlAccess, IntroCutscene),
        OPERATION(GameControlAccess, OpenCrafting),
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

void GameControlAccess::OnDestroy()
{
    if (s_instance.Names(this))
        s_instance.Clear();
    EventManager::Load::GameLoaded.Unsubscribe(this, &GameControlAccess::HandleGameLoaded);
}

void GameControlAccess::GotoMenu(bool)
{
    if (s_instance)
        GameSystem::SetGameControl(s_instance->m_menuControl.Get());
}

void GameControlAccess::GotoCustomGame(const std::string&, bool, const std::string&, bool) {}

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
    if (GameScreen* screen = GameSystem::ActiveGameControl(); s_instance && screen)
        screen->Hide();
}

void GameControlAccess::ShowViews()
{
    if (GameScreen* screen = GameSystem::ActiveGameControl(); s_instance && screen)
        screen->Show();
}

void GameControlAccess::IntroCutscene() {}
void GameControlAccess::OpenCrafting() {}
void GameControlAccess::HandleGameLoaded() { GotoMenu(false); }
