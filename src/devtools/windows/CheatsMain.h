#pragma once
#include "devtools/toolkit/AlertWindow.h"
#include "devtools/windows/ItemPicker.h"

// The developers' first window: a button for each cheat and for each other window. It also makes the alerts and
// pickers of all of them.
class CheatsMain final : public Scopix::FloatingWindow
{
public:
    // None without a cheats window. The answer is the number of the pressed button.
    static Scopix::AlertWindow* SShowAlert(const std::string& title, const std::string& message, bool blocker, Vector2 size,
        const std::vector<std::string>& buttons, Scopix::AlertWindow::CloseAction onClose, Scopix::AlertType type = Scopix::AlertType::NoScroll);
    static void SShowItemPicker(const std::string& title, ItemPicker::Entries entries, ItemPicker::CloseAction onClose);
    // "Confirm" or "Cancel".
    static void Confirm(const std::string& message, std::function<void()> action, Vector2 size = Scopix::AlertWindow::usualSize);
    // Under a cover, until the backend has everything or refuses.
    static void SaveAndWait();

    void SkipTutorial();
    void TriggerCrack();
    void KillEveryone();
    void EveryoneMaster();
    void UnlockAllScenarios();
    void UnlockSurvivalMode();
    void ResetGame();
    void MapReload();
    void ToggleHud();
    void HandleScale(float scale);

protected:
    void OnAwake() override;
    void DrawContent() override;

private:
    template <class T>
    static T* Make(const char* templateName, const std::string& name);
    Routine WaitForSave(Ref<Scopix::AlertWindow> alert);

    static inline Ref<CheatsMain> s_instance;
    std::vector<Ref<Scopix::FloatingWindow>> m_tools;
};
