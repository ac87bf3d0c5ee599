/*
 * Shows the player's settings and carries out what is changed or tapped. Showing fills the
 * controls first and then listens to the volume bars and the sign-in events; Hiding ends the
 * listening. The flag lockInput is shared by the setting handlers and keeps a change made by code
 * from being taken for one by the player. Sign-in buttons only start the request, and the result
 * events redraw them later.
 */
#include "screen/OptionsMenu.h"

#include "data/DataStorage.h"
#include "data/JsonDefinitions.h"
#include "engine/app/Links.h"
#include "engine/core/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "engine/ui/Toggle.h"
#include "foundation/events/AudioEvents.h"
#include "foundation/events/SceneEvents.h"
#include "foundation/events/SocialEvents.h"
#include "foundation/GameLinks.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "liveops/GameServices.h"
#include "persistence/FacebookController.h"
#include "persistence/GameSaveAccount.h"
#include "presentation/SoundController.h"
#include "puzzles/PuzzleMenu.h"
#include "screen/AlertPop.h"
#include "screen/ProgressBar.h"
#include "screen/SupportMail.h"
#include "services/GamePlatform.h"
#include "services/SocialNetwork.h"

REGISTER_COMPONENT(OptionsMenu);

namespace
{
constexpr const char* achievementsTitle = "Options_GameServices_Achievements_GP";
constexpr int tapsBeforeBigHeads = 5;

// Without an active screen the answer is NONE. ShowTexts treats that like a running village: the
// main menu button is seen and pausing is possible.
GameScenes ActiveScene()
{
    const GameScreen* screen = GameSystem::ActiveGameControl();
    return screen ? screen->GameScene() : GameScenes::NONE;
}
}

std::span<const Field> OptionsMenu::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(MenuBase),
        FIELD(OptionsMenu, "mainMenuButton", mainMenuButton),
        FIELD(OptionsMenu, "restoreButton", restoreButton),
        FIELD(OptionsMenu, "editProfileButton", editProfileButton),
        FIELD(OptionsMenu, "helpButton", helpButton),
        FIELD(OptionsMenu, "music", musicToggle),
        FIELD(OptionsMenu, "sound", soundToggle),
        FIELD(OptionsMenu, "version", versionText),
        FIELD(OptionsMenu, "playerId", pfidText),
        FIELD(OptionsMenu, "pauseButton", pauseButton),
        FIELD(OptionsMenu, "pauseText", pauseText),
        FIELD(OptionsMenu, "facebookLogin", facebookLoginButton),
        FIELD(OptionsMenu, "facebookLogout", facebookLogoutButton),
        FIELD(OptionsMenu, "highQuality", highQuality),
        FIELD(OptionsMenu, "achievementButtons", achievementButtons),
        FIELD(OptionsMenu, "gameServicesButton", gameServicesButton),
        FIELD(OptionsMenu, "gameServicesText", gameServicesText),
        FIELD(OptionsMenu, "gameServicesSprite", gameServicesSprite),
        FIELD(OptionsMenu, "achievementButton", achivementButton),
        FIELD(OptionsMenu, "achievementText", achievementText),
        FIELD(OptionsMenu, "achievementSprite", achievementSprite),
    };
    return fields;
}

std::span<const Operation> OptionsMenu::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(MenuBase),
        OPERATION(OptionsMenu, HandleHQToggle),
        OPERATION(OptionsMenu, HandleFBLogin),
        OPERATION(OptionsMenu, HandleFBLogout),
        OPERATION(OptionsMenu, HandleGameSeriveLogin),
        OPERATION(OptionsMenu, HandleAchievements),
        OPERATION(OptionsMenu, HandleMakeBiggerHead),
        OPERATION(OptionsMenu, MainMenu),
        OPERATION(OptionsMenu, Support),
        OPERATION(OptionsMenu, Privacy),
        OPERATION(OptionsMenu, Pause),
        OPERATION(OptionsMenu, ResetProfile),
    };
    return operations;
}

void OptionsMenu::ShowOptions()
{
    if (s_instance)
        s_instance->Show();
}

void OptionsMenu::DoSupport() { SupportMail::AskForHelp(); }
void OptionsMenu::DoResetProfile() { GameSystem::ResetProfile(false); }

void OptionsMenu::OnAwake()
{
    s_instance = this;
    // The function is static, so the platform can call it without this menu being open.
    GamePlatform::show = ListAchievements;
}

// ---- Coming and going

void OptionsMenu::Showing(const MenuParameters&)
{
    // Destroyed at the first showing; later ones find the Ref empty and skip it.
    if (editProfileButton)
        editProfileButton->Destroy();
    // Taps count per opening, while headAreBigger is static and outlasts the menu.
    headBigger = 0;
    ShowSettings();
    ShowTexts();
    ShowSocialButtons();
    EventManager::Facebook::FacebookAuthenticationResult.Subscribe(this, &OptionsMenu::HandleFacebookResult);
    // The event's flag goes straight in as signedIn, so a failed sign-in shows the login text
    // again.
    EventManager::GameServices::GameServiceAuthenticationResult.Subscribe(this, &OptionsMenu::ShowGameServices);
    const bool hasServices = GameServices::IsActive();
    SetShown(achievementButtons, hasServices);
    // Without active services the whole group is hidden, and its texts and sprites needn't be
    // filled.
    if (hasServices)
        ShowGameServices(GameServices::Authenticated());
}

void OptionsMenu::Hiding(bool)
{
    StopListening();
}

// Undoes the subscriptions made in Showing and ShowSettings; an event added there needs its
// counterpart here, or the closed menu would go on reacting.
void OptionsMenu::StopListening()
{
    if (musicToggle)
        musicToggle->ValueUpdate.Unsubscribe(this, &OptionsMenu::HandleMusicValue);
    if (soundToggle)
        soundToggle->ValueUpdate.Unsubscribe(this, &OptionsMenu::HandleSoundValue);
    EventManager::Facebook::FacebookAuthenticationResult.Unsubscribe(this, &OptionsMenu::HandleFacebookResult);
    EventManager::GameServices::GameServiceAuthenticationResult.Unsubscribe(this, &OptionsMenu::ShowGameServices);
}

void OptionsMenu::ShowSettings()
{
    // The bars are subscribed only after they have their values, but HandleHQToggle isn't
    // subscribed here. The lock keeps it from saving and announcing a quality that was merely read
    // from the settings.
    lockInput = true;
    if (const SettingsDefinition* settings = GameSave::Settings())
    {
        if (musicToggle)
            musicToggle->SetPercent(settings->music);
        if (soundToggle)
            soundToggle->SetPercent(settings->sfx);
        if (highQuality)
            highQuality->SetOn(settings->hq);
    }
    if (musicToggle)
        musicToggle->ValueUpdate.Subscribe(this, &OptionsMenu::HandleMusicValue);
    if (soundToggle)
        soundToggle->ValueUpdate.Subscribe(this, &OptionsMenu::HandleSoundValue);
    lockInput = false;
}

void OptionsMenu::ShowTexts()
{
    const GameScenes scene = ActiveScene();
    SetShown(mainMenuButton, scene != GameScenes::LOADING && scene != GameScenes::MENU);
    SetShown(restoreButton, false);
    SetShown(helpButton, !GameLinks::SupportMailbox().empty());
    SetText(versionText, Utils::Localize("Version: ", {DataStorage::VersionString()}));
    SetText(pfidText, Utils::Localize("ID: ", {GameSave::UUID()}));
    // Text and button return to their unpaused look at every opening, which undoes what Pause left
    // behind. Only in the MENU scene does the button stay off.
    SetText(pauseText, Utils::Localize("Village_Pause"));
    if (pauseButton)
        pauseButton->SetInteractable(scene != GameScenes::MENU);
}

void OptionsMenu::ShowSocialButtons()
{
    // At most one of the two buttons is seen: login when signed out, logout when signed in, and
    // neither when the network isn't available.
    const bool available = SocialNetwork::Get().IsAvailable();
    const bool loggedIn = FacebookController::LoggedIn();
    SetShown(facebookLoginButton, available && !loggedIn);
    SetShown(facebookLogoutButton, available && loggedIn);
}

void OptionsMenu::ShowGameServices(bool signedIn)
{
    if (gameServicesSprite)
        gameServicesSprite->SetSprite("GooglePlayGames");
    if (achievementSprite)
        achievementSprite->SetSprite("GooglePlayAchievements");
    SetText(achievementText, Utils::Localize(achievementsTitle));
    // One button serves both ways, so its text has to match what HandleGameSeriveLogin will do
    // next.
    SetText(gameServicesText, Utils::Localize(signedIn ? "Options_GameServices_Logout_GP" : "Options_GameServices_Login_GP"));
    // Without the puzzle book there is nothing to achieve.
    SetShown(achivementButton, signedIn && PuzzleMenu::Exists());
    // Who once signed out can always come back.
    SetShown(gameServicesButton, !signedIn || GamePlatform::Get().HasAccounts());
}

// ---- Sound and quality

void OptionsMenu::HandleMusicValue(float, float percent)
{
    // The exchange raises the lock and tests its old value in one step. If a listener of
    // OnMusicToggled moves the bar, the nested call finds true and returns, leaving the lock for
    // the outer call to release.
    if (std::exchange(lockInput, true))
        return;
    if (SettingsDefinition* settings = GameSave::Settings())
        settings->music = percent;
    SoundController::SetMusicVolume(percent);
    EventManager::Audio::OnMusicToggled(percent);
    lockInput = false;
}

void OptionsMenu::HandleSoundValue(float, float percent)
{
    // Works as in HandleMusicValue. The same flag serves both bars, so neither handler can run
    // inside the other.
    if (std::exchange(lockInput, true))
        return;
    if (SettingsDefinition* settings = GameSave::Settings())
        settings->sfx = percent;
    SoundController::SetSFXVolume(percent);
    EventManager::Audio::OnSoundToggled(percent);
    lockInput = false;
    // Each change starts the wait anew. Three moves 0.2 seconds apart give one sound, half a
    // second after the last, instead of three.
    soundTest.Stop();
    soundTest = StartRoutine(SoundTest());
}

// Lets the player hear the new volume, once the bar rests.
Routine OptionsMenu::SoundTest()
{
    co_await Seconds(0.5);
    SoundController::PlayEffect("congrats");
}

void OptionsMenu::HandleHQToggle(bool isOn)
{
    // Raised while ShowSettings puts the toggle in place, so merely opening the menu saves
    // nothing.
    if (lockInput)
        return;
    if (SettingsDefinition* settings = GameSave::Settings())
        settings->hq = isOn;
    EventManager::System::OnHighQualityToggled(isOn);
    GameSave::SaveSettings();
}

void OptionsMenu::HandleMakeBiggerHead()
{
    // The first five taps only count up; the sixth finds the counter at 5 and sets the flag.
    // Further taps change nothing, and no tap here takes the flag back.
    if (headBigger < tapsBeforeBigHeads)
        ++headBigger;
    else
        headAreBigger = true;
}

// ---- Accounts and help

void OptionsMenu::HandleFBLogin() { FacebookController::Login(); }
void OptionsMenu::HandleFBLogout() { FacebookController::Logout(); }
void OptionsMenu::HandleAchievements() { GameServices::ShowAchievements(); }

// Each achievement is a solved riddle of the island.
void OptionsMenu::ListAchievements(const std::vector<std::string>& completed)
{
    std::string names;
    // The separator goes before each name but the first, so three ids give "a, b, c" with no comma
    // at either end. An empty list leaves the string empty, which selects the other message below.
    for (const std::string& id : completed)
        names += (names.empty() ? "" : ", ") + Utils::Localize("puzzle_" + id);
    // The message receives three values in this order: how many are done, how many there are, and
    // the names.
    AlertPop::ShowAlert("achievements", Utils::Localize(achievementsTitle),
        names.empty() ? Utils::Localize("Achievements_None")
                      : Utils::Localize("Achievements_Some", {std::to_string(completed.size()), std::to_string(DataStorage::Achievements().size()), names}),
        {}, false, 800);
}

void OptionsMenu::HandleGameSeriveLogin()
{
    if (GameServices::Authenticated())
    {
        Log::Info("Logout");
        GameServices::Signout();
        // Signing out is redrawn right here. After Login below nothing is redrawn yet; that waits
        // for the authentication event, which calls ShowGameServices.
        return ShowGameServices(false);
    }
    Log::Info("Login");
    GameServices::Login();
}

void OptionsMenu::Privacy()
{
    // Without a page of their own the terms are read right here.
    if (!Links::Open(GameLinks::PrivacyPolicy()))
        AlertPop::ShowAlert("terms", Utils::Localize("gdprTermsTitle"), Utils::Localize("gdprTerms"), {}, false, 800);
}

// ---- The village

// Asks first, as the back key does.
void OptionsMenu::MainMenu()
{
    // Hidden first, so that the options don't lie over the question that the screen asks. Without
    // an active screen, closing the menu is all that happens.
    Hide();
    if (GameScreen* screen = GameSystem::ActiveGameControl())
        screen->DoBackAction();
}

void OptionsMenu::Pause()
{
    // Turned off so that one opening pauses once; ShowTexts turns it on again the next time.
    if (pauseButton)
        pauseButton->SetInteractable(false);
    SetText(pauseText, Utils::Localize("Village_IsPaused"));
    GameSystem::PauseSimulation();
}
