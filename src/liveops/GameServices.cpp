/*
 * Passes static calls on to the one component that Awake registers, and keeps its sign-in state.
 * Authenticate starts a sign-in whose outcome comes back as an event; HandleAuthenticationResult
 * then sets the flags, fetches the achievements already unlocked and lets the subclass store the
 * choice. Signing out goes through the same event.
 */
#include "liveops/GameServices.h"

#include "data/DataStorage.h"
#include "data/JsonDefinitions.h"
#include "engine/app/Preferences.h"
#include "engine/core/SceneObject.h"
#include "foundation/DebugTool.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/events/SocialEvents.h"
#include "services/GamePlatform.h"

#include <algorithm>

REGISTER_COMPONENT(GameServicesGooglePlay);

namespace
{
constexpr const char* staysSignedIn = "gpgsLogin";
}

void GameServices::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    // Subscribed before Authenticate, or a result that comes at once would be missed.
    EventManager::GameServices::GameServiceAuthenticationResult.Subscribe(this, &GameServices::HandleAuthenticationResult);
    Initialize();
    if (AutomaticAuthentication())
        Authenticate();
}

void GameServices::Login()
{
    if (!s_instance || s_instance->authenticating)
        return;
    // Held until the result arrives; a further Login in between does nothing. The automatic
    // sign-in in Awake doesn't set it.
    s_instance->authenticating = true;
    s_instance->Authenticate();
}

void GameServices::Signout()
{
    if (s_instance)
        s_instance->InternalSignout();
}

void GameServices::ShowAchievements()
{
    if (s_instance)
        s_instance->InternalShowAchievements();
}

void GameServices::UnlockAchievement(const std::string& platformId)
{
    if (s_instance)
        s_instance->InternalUnlockAchievement(platformId);
}

void GameServices::RetrieveAchievements()
{
    if (s_instance)
        s_instance->InternalRetrieveAchievements();
}

void GameServices::TriggerAchivement(const std::string& id)
{
    const auto achievement = s_instance ? DataStorage::GetAchievement(id) : nullptr;
    if (!achievement)
        return;
    // The designers' id leads to one id per platform; for Google Play the key is "gp".
    if (const auto found = achievement->platformIds.find(s_instance->Platform()); found != achievement->platformIds.end())
        UnlockAchievement(found->second);
    else
        DebugTool::LogError("Couldn't find platform in achievement! platform: {}", s_instance->Platform());
}

void GameServices::HandleAuthenticationResult(bool success)
{
    authenticating = false;
    authenticated = success;
    // The fetch waits for the definitions; if they are still to come, HandleDefinitionLoaded makes
    // up for it and unsubscribes.
    if (success && DataStorage::Loaded())
        RetrieveAchievements();
    else if (success)
        EventManager::Load::DefinitionLoaded.Subscribe(this, &GameServices::HandleDefinitionLoaded);
    InternalAuthenticatedResult(success);
}

void GameServices::HandleDefinitionLoaded()
{
    EventManager::Load::DefinitionLoaded.Unsubscribe(this, &GameServices::HandleDefinitionLoaded);
    RetrieveAchievements();
}

// ---- The service layer's profile

bool GameServicesGooglePlay::AutomaticAuthentication() const { return Preferences::GetInt(staysSignedIn, 1) == 1; }
void GameServicesGooglePlay::Initialize() { GamePlatform::Get().Activate(); }

void GameServicesGooglePlay::Authenticate()
{
    GamePlatform::Get().SignIn([](bool success) { EventManager::GameServices::OnGameServiceAuthenticationResult(success); });
}

void GameServicesGooglePlay::InternalUnlockAchievement(const std::string& platformId)
{
    // Without a sign-in the unlock is dropped, not kept for later. The list holds what was fetched
    // and what was sent, so an id in it isn't sent again.
    if (!GamePlatform::Get().IsSignedIn() || std::ranges::find(unlockedAchievements, platformId) != unlockedAchievements.end())
        return;
    GamePlatform::Get().Unlock(platformId);
    unlockedAchievements.push_back(platformId);
}

void GameServicesGooglePlay::InternalRetrieveAchievements()
{
    // The answer may come after the component is gone, so the callback holds a Ref and tests it.
    GamePlatform::Get().LoadAchievements([self = Ref<GameServicesGooglePlay>(this)](const std::vector<std::string>& completed) {
        if (self)
            self->unlockedAchievements.insert(self->unlockedAchievements.end(), completed.begin(), completed.end());
    });
}

void GameServicesGooglePlay::InternalSignout()
{
    GamePlatform::Get().SignOut();
    // Told as a failed sign-in: the handler clears `authenticated`, and staysSignedIn becomes 0.
    EventManager::GameServices::OnGameServiceAuthenticationResult(false);
}

void GameServicesGooglePlay::InternalShowAchievements() { GamePlatform::Get().ShowAchievements(); }

void GameServicesGooglePlay::InternalAuthenticatedResult(bool success)
{
    // With nothing stored the default is 1, so the first start tries to sign in; after a 0, Awake
    // leaves it to Login.
    Preferences::SetInt(staysSignedIn, success ? 1 : 0);
    Preferences::Write();
}
