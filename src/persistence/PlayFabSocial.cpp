// The link between the player and a social account, through which the same village can be reached.
#include "engine/app/GameRun.h"
#include "foundation/events/SocialEvents.h"
#include "foundation/GameControlAccess.h"
#include "persistence/PlayFabClientPlugin.h"
#include "persistence/SaveController.h"
#include "persistence/Windows.h"
#include "services/SocialNetwork.h"

// A successful sign-in links the account, a failed one unlinks it; both need a logged-in player
// and `triggerLink`.
void PlayFabClientPlugin::HandleFacebookAuthenticationResult(bool success, bool triggerLink)
{
    if (!BaseClientPlugin::LoggedIn() || !triggerLink)
        return;
    // HandleLinked closes one query and opens another around its save. The link paths that give up
    // close two at once.
    progressTracker.SetupNewQueries(2);
    if (success)
        return LinkSocial(false);
    Backend::Get().UnlinkSocial(Expect<NoValue>(
        RequestKind::UnlinkSocial, 2, [this](const NoValue&) { HandlePlayfabUnlinkSuccess(); },
        [this](const BackendError& error, int index) {
            EventManager::Cloud::OnPlayfabFacebookLinkedResult(false);
            HandleError(error, RequestKind::UnlinkSocial, index);
        }));
}

void PlayFabClientPlugin::LinkSocial(bool force)
{
    Backend::Get().LinkSocial(SocialNetwork::Get().AccessToken(), force,
        Expect<NoValue>(
            RequestKind::LinkSocial, 0, [this](const NoValue&) { HandleLinked(true); },
            [this, force](const BackendError& error, int index) {
                // Only the first, unforced attempt may lead to the player's choice. A forced one
                // that fails is final, so the question can't come round again.
                if (!force)
                    return HandleFacebookLinkError(error, index);
                progressTracker.FinishQuery(2);
                EventManager::Cloud::OnPlayfabFacebookLinkedResult(false);
                HandleError(error, RequestKind::LinkSocial, index);
            }));
}

// `saveEvenWhenLocked` is true after a link just made, and false when the backend says that it
// existed already.
void PlayFabClientPlugin::HandleLinked(bool saveEvenWhenLocked)
{
    EventManager::Cloud::OnPlayfabFacebookLinkedResult(true);
    progressTracker.FinishQuery();
    progressTracker.StartQuery();
    SaveController::ForceSave(saveEvenWhenLocked);
    progressTracker.FinishQuery();
}

// Two of the errors are no failures: AlreadyLinked counts as success, and LinkedToAnother leaves
// the choice to the player. The others end the attempt.
void PlayFabClientPlugin::HandleFacebookLinkError(const BackendError& error, int index)
{
    if (error.code == BackendError::AlreadyLinked)
        return HandleLinked(false);
    if (error.code == BackendError::LinkedToAnother)
        return Windows::askWhichVillage([self = Ref<PlayFabClientPlugin>(this)](bool doOverride) {
            // The question may stay open longer than the plugin lives.
            if (self)
                self->HandleFacebookAlert(doOverride);
        });
    progressTracker.FinishQuery(2);
    HandleError(error, RequestKind::LinkSocial, index);
}

// The player takes the village that the social account leads to, or keeps this one and moves the account.
void PlayFabClientPlugin::HandleFacebookAlert(bool doOverride)
{
    if (!doOverride)
        return LinkSocial(true);
    // The answer isn't looked at: whichever button closes the window, the game is reset.
    Windows::Tell("facebookReset", "AP_Facebook_Reset_Title", "AP_Facebook_Reset_Msg",
        [](const std::string&, int) { GameControlAccess::ResetGame(); });
}

void PlayFabClientPlugin::HandlePlayfabUnlinkSuccess()
{
    // Locked before anybody is told, so that no ordinary save slips in between the unlinking and
    // the quitting that follows the window.
    SaveController::LockSave("Unlink facebook");
    EventManager::Cloud::OnPlayfabFacebookLinkedResult(false);
    progressTracker.FinishQuery();
    Windows::Tell("facebookReset", "AP_Facebook_Restart_Title", "AP_Facebook_Restart_Msg", [](const std::string&, int) { GameRun::Quit(); });
}
