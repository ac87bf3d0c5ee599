#pragma once
#include "screen/MenuBase.h"

class Button;
class Image;
class Label;
class ProgressBar;
class Toggle;

// The player's settings: volumes, quality, accounts, help, the pause of the village and the end of
// the profile.
class OptionsMenu : public MenuBase
{
public:
    static void ShowOptions();
    static bool CheckOpen() { return s_instance && s_instance->Open(); }
    static void DoSupport();
    static void DoResetProfile();
    // For the rest of the run villagers have heads twice as large.
    static inline bool headAreBigger = false;

    // ---- The menu's controls
    void HandleMusicValue(float value, float percent);
    void HandleSoundValue(float value, float percent);
    void HandleHQToggle(bool isOn);
    void HandleFBLogin();
    void HandleFBLogout();
    void HandleGameSeriveLogin();
    void HandleAchievements();
    void HandleMakeBiggerHead();
    void MainMenu();
    void Support() { DoSupport(); }
    void Privacy();
    void Pause();
    void ResetProfile() { DoResetProfile(); }

    void Showing(const MenuParameters& parameters) override;
    void Hiding(bool stillQueued) override;
    static std::span<const Field> Fields();
    static std::span<const Operation> Operations();

protected:
    void OnAwake() override;

private:
    void ShowSettings();
    void ShowTexts();
    void ShowSocialButtons();
    void ShowGameServices(bool signedIn);
    static void ListAchievements(const std::vector<std::string>& completed);
    void HandleFacebookResult(bool, bool) { ShowSocialButtons(); }
    void StopListening();
    Routine SoundTest();

    static inline Ref<OptionsMenu> s_instance;
    Ref<SceneObject> mainMenuButton, restoreButton, editProfileButton, helpButton;
    Ref<ProgressBar> musicToggle, soundToggle;
    Ref<Label> versionText, pfidText;
    Ref<Button> pauseButton;
    Ref<Label> pauseText;
    Ref<SceneObject> facebookLoginButton, facebookLogoutButton;
    Ref<Toggle> highQuality;
    Ref<SceneObject> achievementButtons; // holds the five below
    Ref<SceneObject> gameServicesButton, achivementButton;
    Ref<Label> gameServicesText, achievementText;
    Ref<Image> gameServicesSprite, achievementSprite;
    bool lockInput = false; // the menu itself sets the controls
    RoutineHandle soundTest;
    int headBigger = 0; // taps on the hidden switch since the menu opened
};
