/*
 * Draws a File and a View menu and turns the chosen index into an action. File entries run member
 * functions through a table; View entries add a scene view or bring one of four tool windows to
 * the front. SShowAlert is separate from the menus: it goes through s_instance, which OnAwake
 * sets, to find where in the scene a new alert belongs. The option numbers follow the order of the
 * lists in DrawContent.
 */
#include "devtools/windows/MainMenuBar.h"

#include "devtools/toolkit/Controls.h"
#include "devtools/toolkit/FileDialogueWindow.h"
#include "devtools/windows/SceneView.h"
#include "engine/app/DataFolder.h"
#include "engine/app/GameRun.h"
#include "engine/core/Scenes.h"

using Scopix::FileDialogueWindow;

REGISTER_COMPONENT(MainMenuBar);

std::span<const Field> MainMenuBar::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(Scopix::FloatingWindow),
        FIELD(MainMenuBar, "tileDefinitions", m_viewTileDefinitions),
        FIELD(MainMenuBar, "gridSettings", m_viewGridSettings),
        FIELD(MainMenuBar, "tool", m_viewTool),
        FIELD(MainMenuBar, "aStarTool", m_viewAStarTool),
    };
    return fields;
}

// ---- File

void MainMenuBar::HandleFileChanged(int option)
{
    // New and Save wait for something that is edited here.
    static constexpr void (MainMenuBar::*actions[])() = {nullptr, &MainMenuBar::Load, nullptr, &MainMenuBar::SaveAs, &MainMenuBar::Quit};
    // Options 1, 3 and 4 reach a function. 0 and 2 meet a null entry and -1 or 5 fall outside the
    // table, so all of these do nothing.
    const auto action = option >= 0 && option < static_cast<int>(std::size(actions)) ? actions[option] : nullptr;
    if (action)
        (this->*action)();
}

void MainMenuBar::Load()
{
    // While a dialogue is up the request is dropped, so its type and folder stay as they are.
    if (!FileDialogueWindow::IsShowing())
        FileDialogueWindow::Show(FileDialogueWindow::Type::LoadFile, DataFolder::Path(), nullptr);
}

void MainMenuBar::SaveAs()
{
    if (!FileDialogueWindow::IsShowing())
        FileDialogueWindow::Show(FileDialogueWindow::Type::SaveFile, DataFolder::Path(), nullptr);
}

void MainMenuBar::Quit()
{
    GameRun::Quit();
}

// ---- View

void MainMenuBar::HandleViewChanged(int option)
{
    // The order must match the names in DrawContent after "Scene view". Option 2, "Grid settings",
    // takes tools[1], and option 4 is the last one accepted.
    const Ref<Scopix::FloatingWindow> tools[] = {m_viewTileDefinitions, m_viewGridSettings, m_viewTool, m_viewAStarTool};
    if (option == 0)
        AddSceneView();
    else if (option > 0 && option <= static_cast<int>(std::size(tools)))
        ShowTool(tools[option - 1]);
}

void MainMenuBar::AddSceneView()
{
    SceneView::Add(Object().Parent());
}

void MainMenuBar::ShowTool(const Ref<Scopix::FloatingWindow>& window)
{
    if (!window)
        return;
    if (!window->Showing())
        window->SetShowing(true);
    window->BringToFocus();
}

// ---- Alerts

void MainMenuBar::SShowAlert(const std::string& title, const std::string& message, bool blocker, Vector2 size, const std::vector<std::string>& buttons,
    Scopix::AlertWindow::CloseAction onClose, Scopix::AlertType type)
{
    // The alert is created under the same parent as the menu, which is why it needs the menu's
    // instance.
    SceneObject* object = s_instance ? Scenes::Instantiate("DeveloperAlert", s_instance->Object().Parent()) : nullptr;
    if (!object)
        return;
    object->name = "Alert_" + title;
    object->Get<Scopix::AlertWindow>()->Show(title, message, blocker, buttons, std::move(onClose), type, size);
}

void MainMenuBar::DrawContent()
{
    static const std::vector<std::string> file{"New", "Load…", "Save", "Save as…", "Quit"};
    static const std::vector<std::string> views{"Scene view", "Tile definitions", "Grid settings", "Tool", "Path tool"};
    // No choice stays, so each can be made again.
    int chosen = -1;
    if (Controls::Choice("File", chosen, file))
        HandleFileChanged(chosen);
    Controls::SameLine();
    // Reset first, or the index chosen under File would be taken as the present choice of View.
    if (chosen = -1; Controls::Choice("View", chosen, views))
        HandleViewChanged(chosen);
}
