#pragma once
#include "engine/data/Json.h"
#include "foundation/GameScreen.h"

// The main menu: into the village, to the survival villages, away from the game.
class MenuControl : public GameScreen
{
public:
    GameScenes GameScene() const override { return GameScenes::MENU; }

    // ---- Buttons of the menu
    void PlayGame();
    void PlaySecondGame();
    void FacebookLogin();
    void CoralmootPromo();
    void AskForNewVillage();
    void ResetGame(); // deletes the main village, without a question
    // The village will have been left alone for so much longer.
    void HourSkip2() { SkipHours(2); }
    void HourSkip4() { SkipHours(4); }
    void HourSkip12() { SkipHours(12); }
    void HourSkip24() { SkipHours(24); }

    // The marker shows exactly while the main village is paused.
    static void UpdatePauseState();

    void OnDestroy() override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnActivate() override;
    void OnDeactivate() override;
    void OnBackAction() override;

private:
    void HandleFacebookAuthentication(bool success, bool linked);
    void SkipHours(int hours);

    static inline Ref<MenuControl> s_instance;
    Ref<SceneObject> m_pausedHolder;
    Ref<SceneObject> m_facebookButton;
    Ref<SceneObject> m_clockButtons; // for developers
};
