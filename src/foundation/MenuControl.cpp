/*
 * Runs the main menu: it starts or resumes the main game, leads to the survival saves, signs in to
 * Facebook, quits, and deletes the main village. Its choices depend on the saved state in
 * GameSave, read anew when they are made. OnActivate must set s_instance before UpdatePauseState,
 * which goes through it. Deleting runs from a question through a backend request to a notice, and
 * the reset of the game itself comes last.
 */
#include "foundation/MenuControl.h"

#include "engine/app/GameRun.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/SocialEvents.h"
#include "foundation/GameControlAccess.h"
#include "foundation/GameSystem.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/BackendRequest.h"
#include "persistence/FacebookController.h"
#include "persistence/GameSaveKeys.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSavePuzzles.h"
#include "persistence/GameSaveSurvival.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"
#include "screen/AlertPop.h"
#include "survival/SurvivalSaveSelectMenu.h"

REGISTER_COMPONENT(MenuControl);

std::span<const Field> MenuControl::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(GameScreen),
        FIELD(MenuControl, "pausedHolder", m_pausedHolder),
        FIELD(MenuControl, "facebookButton", m_facebookButton),
        FIELD(MenuControl, "clockButtons", m_clockButtons),
    };
    return fields;
}

std::span<const Operation> MenuControl::Operations()
{
    static constexpr Operation operations[] = {
        BASE_OPERATIONS(GameScreen),
        OPERATION(MenuControl, PlayGame),
        OPERATION(MenuControl, PlaySecondGame),
        OPERATION(MenuControl, FacebookLogin),
        OPERATION(MenuControl, CoralmootPromo),
        OPERATION(MenuControl, AskForNewVillage),
        OPERATION(MenuControl, ResetGame),
        OPERATION(MenuControl, HourSkip2),
        OPERATION(MenuControl, HourSkip4),
        OPERATION(MenuControl, HourSkip12),
        OPERATION(MenuControl, HourSkip24),
        OPERATION(MenuControl, DoBackAction),
    };
    return operations;
}

void MenuControl::OnActivate()
{
    s_instance = this;
    SetShown(m_clockButtons, GameRun::hasTools);
    // Called directly to set the button before any event arrives.
    HandleFacebookAuthentication(false, false);
    EventManager::Facebook::FacebookAuthenticationResult.Subscribe(this, &MenuControl::HandleFacebookAuthentication);
    UpdatePauseState();
}

void MenuControl::OnDeactivate()
{
    EventManager::Facebook::FacebookAuthenticationResult.Unsubscribe(this, &MenuControl::HandleFacebookAuthentication);
}

void MenuControl::OnDestroy() { OnDestroyed(); }

void MenuControl::OnBackAction()
{
    // The empty village is tested first, so the message for a paused one appears only when it has
    // people.
    const char* message = !GameSave::MainHasPeople() ? "AP_QuitEmpty_Msg" : GameSave::MainHasPaused() ? "AP_QuitAsleep_Msg" : "AP_Quit_Msg";
    AlertPop::ShowYesNo("quit", "AP_Quit_Title", message, "AP_Quit_Yes", [](const std::string&, int button) {
        if (button == 0)
            GameRun::Quit();
    });
}

void MenuControl::UpdatePauseState()
{
    // Before the first activation, or on a menu without the holder, nothing happens.
    if (s_instance && s_instance->m_pausedHolder)
        s_instance->m_pausedHolder->SetActive(GameSave::MainHasPaused());
}

// What the answer says doesn't matter: the controller knows who is signed in now.
void MenuControl::HandleFacebookAuthentication(bool, bool)
{
    SetShown(m_facebookButton, !FacebookController::LoggedIn());
}

void MenuControl::PlayGame()
{
    // A paused main game just runs on; only one that isn't paused goes through GotoCustomGame.
    if (GameSave::MainHasPaused())
        GameSystem::UnpauseSimulation();
    else
        GameControlAccess::GotoCustomGame("", false, "", false);
}

void MenuControl::PlaySecondGame()
{
    if (!GameSave::SurvivalUnlocked())
    {
        // The hammer message needs both solved; with only one of them the general message stays.
        const bool hasHammer = GameSave::MainHasSolved("setup_camp") && GameSave::MainHasSolved("crafting_hut");
        return AlertPop::ShowAlert("survivalLocked", "AP_SurvivalLocked_Title", hasHammer ? "AP_SurvivalHammer_Msg" : "AP_SurvivalLocked_Msg");
    }
    SurvivalSaveSelectMenu::SelectSaveMenuScreen(0);
}

void MenuControl::FacebookLogin()
{
    FacebookController::Login();
}

void MenuControl::CoralmootPromo()
{
    AnalyticSystem::ReportEvent("HFSG.CROSSPROMO.MENU_CORAL");
}

void MenuControl::SkipHours(int hours)
{
    // Without an open village there are no times to move, so one is loaded first and the call
    // repeated from the callback. When the main one has no people, or loading fails, nothing is
    // skipped.
    if (!GameSave::HasVillage())
    {
        // None has been open since the start: the main one is meant.
        if (GameSave::MainHasPeople())
            GameSave::LoadCustomGame("", [self = Ref<MenuControl>(this), hours](bool success, const auto&) {
                if (success && self)
                    self->SkipHours(hours);
            });
        return;
    }
    const TimeSpan skipped = TimeSpan::FromHours(hours);
    // Both times go back by the same amount, so the distance between them stays. With 4 hours,
    // 10:00 becomes 06:00, as if it had been stored that much earlier.
    GameSave::SetSimulationPauseTime(GameSave::SimulationPauseTime() - skipped);
    GameSave::SetVillageLastSave(GameSave::VillagerLastSave() - skipped, true);
    SaveController::ForceSave(); // a click on "Play" may follow at once, which reads it again
}

// ---- Deleting the main village

void MenuControl::AskForNewVillage()
{
    // With nobody in the village there is nothing to lose, so play starts without the question.
    if (!GameSave::MainHasPeople())
        return PlayGame();
    AlertPop::Show({.id = "askNewVillage", .title = "AP_AskNewVillage_Title", .message = "AP_AskNewVillage_Msg",
        .buttons = {"AP_AskNewVillage_Yes", "AP_No"}, .kinds = {AlertPop::AnswerKind::Loses, AlertPop::AnswerKind::Leaves},
        .onClose = [self = Ref<MenuControl>(this)](const std::string&, int button) {
            // Any answer but the first leaves the village alone, and so does one given after the
            // menu is gone.
            if (self && button == 0)
                self->ResetGame();
        }});
}

void MenuControl::ResetGame()
{
    // The backend deletes first: the game is reset only after its success and once the notice is
    // closed, while a failure is just told to the player. The handlers capture nothing, so they
    // don't use this menu.
    BackendRequest::Ask(*this, "DeleteVillage", Json(),
        [](const Json&) {
            AlertPop::ShowAlert("newVillage", "AP_NewVillage_Title", "AP_NewVillage_Msg",
                [](const std::string&, int) { GameControlAccess::ResetGame(); });
        },
        [](BackendRequest::Failure failure) { BackendRequest::TellNotDeleted(failure, "AP_ResetFailed"); }, BackendRequest::deleting);
}
