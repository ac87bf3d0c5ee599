#pragma once
#include "foundation/BackButtonController.h"
#include "foundation/GameScenes.h"
#include "foundation/GameView.h"
#include "foundation/MultiProgressTracker.h"

// One of the application's full screens: loading, main menu, map, game. GameSystem switches between
// them; only the active one gets OnUpdate. A screen that names a scene comes up behind the loading
// overlay, others behind a short fade.
class GameScreen : public Component, public IBackButtonHandler
{
public:
    std::vector<Ref<GameView>> m_views;
    bool m_registerBackButton = false;
    std::string m_sceneToLoad;
    std::string m_musicToPlay;

    virtual GameScenes GameScene() const = 0;
    bool Active() const { return m_active; }
    // Of its scene, once that is loaded. Without it the screen doesn't come up.
    virtual bool HasWhatItNeeds() const { return true; }

    // Takes the place of the screen that was active before: none at the very first, or this one itself.
    void Activate(GameScreen* controlToDeactivate);
    void Deactivate();
    void Hide();
    void Show();
    void ActivateViews();
    void DeactivateViews();
    void HandleMusicToggled(float volume);
    void DoBackAction() override { OnBackAction(); }

    void Update() override;
    // A screen that overrides this calls OnDestroyed.
    void OnDestroy() override { OnDestroyed(); }
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    virtual void OnBackAction() {}
    virtual void OnHide() {}
    virtual void OnShow() {}
    virtual void OnActivate() {}     // at once, while the old screen can still be seen
    virtual void OnViewActivate() {} // when the display is covered
    virtual void OnDeactivate() {}
    virtual void OnViewDeactivate() {}
    virtual void OnUpdate() {}
    void OnDestroyed();

    MultiProgressTracker progressTracker; // loading screens wait for the work reported here

private:
    Routine SwitchAtOnce(std::function<void()> covered, std::function<void()> finished);
    void FinishSwitch(GameScenes before);

    bool m_active = false;
};

ENUM_NAMES(GameScenes, ENUM_NAME(GameScenes, NONE), ENUM_NAME(GameScenes, LOADING), ENUM_NAME(GameScenes, MENU),
    ENUM_NAME(GameScenes, MAP), ENUM_NAME(GameScenes, GAME));
