/*
 * Declares hub events for signing in to other services, linking accounts and sharing, divided
 * among three namespaces.
 */
#pragma once
#include "foundation/HubEvent.h"

#include <string>

// Accounts elsewhere.
namespace EventManager::Cloud
{
HUB_EVENT(GameServiceAuthenticationResult, OnGameServiceAuthenticationResult, bool)
HUB_EVENT(PlayfabFacebookLinkedResult, OnPlayfabFacebookLinkedResult, bool)
}

namespace EventManager::Facebook
{
HUB_EVENT(FacebookNameResult, OnFacebookNameResult, const std::string&)
HUB_EVENT(FacebookInitialized, OnFacebookInitialized)
HUB_EVENT(FacebookAuthenticationResult, OnFacebookAuthenticationResult, bool, bool)
HUB_EVENT(FacebookUserShared, OnFacebookUserShared, const std::string&)
HUB_EVENT(FacebookUserNotShared, OnFacebookUserNotShared, const std::string&)
}

namespace EventManager::GameServices
{
// Not the event of the same name in Cloud: the two are separate, and subscribing to one does not
// subscribe to the other.
HUB_EVENT(GameServiceAuthenticationResult, OnGameServiceAuthenticationResult, bool)
}
