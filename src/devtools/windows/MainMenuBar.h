#pragma once
#include "devtools/toolkit/AlertWindow.h"

// The menu of a layout of editor windows. The game's own developers' interface opens without it.
class MainMenuBar final : public Scopix::FloatingWindow
{
public:
    void HandleFileChanged(int option);
    void HandleViewChanged(int option);
    void Load();
    void SaveAs();
    void Quit();
    void AddSceneView();

    // Nothing without a menu.
    static void SShowAlert(const std::string& title, const std::string& message, bool blocker, Vector2 size, const std::vector<std::string>& buttons,
        Scopix::AlertWindow::CloseAction onClose, Scopix::AlertType type = Scopix::AlertType::NoScroll);
    static std::span<const Field> Fields();

protected:
    void OnAwake() override { s_instance = this; }
    void DrawContent() override;

private:
    static void ShowTool(const Ref<Scopix::FloatingWindow>& window);

    static inline Ref<MainMenuBar> s_instance;
    Ref<Scopix::FloatingWindow> m_viewTileDefinitions, m_viewGridSettings, m_viewTool, m_viewAStarTool;
};
