/*
 * Keeps the one backend client and ties it to the game's events. Awake registers the instance and
 * lets the derived client prepare in PreInit before it subscribes, so these events can't reach it
 * unprepared. The static functions can be called without a client: getters then return a default
 * and setters do nothing.
 */
#include "persistence/BaseClientPlugin.h"

#include "engine/core/SceneObject.h"
#include "foundation/events/SaveEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/events/VillageEvents.h"
#include "persistence/CurrencyValue.h"
#include "persistence/SaveValue.h"

void BaseClientPlugin::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    progressTracker.Start();
    PreInit();
    EventManager::Game::LoadingControlStarted.Subscribe(this, &BaseClientPlugin::HandleInitializeRequest);
    EventManager::Save::SaveAllRequest.Subscribe(this, &BaseClientPlugin::HandleSaveAllRequest);
    EventManager::Cloud::CloudScriptRequest.Subscribe(this, &BaseClientPlugin::HandleCloudScriptRequest);
    EventManager::Cloud::CloudScriptResponse.Subscribe(this, &BaseClientPlugin::HandleCloudScriptResponse);
}

void BaseClientPlugin::HandleInitializeRequest()
{
    // The flag is set before the login begins, so the loading event and a direct call to
    // Initialize together start one login. SetInitialized(false) makes another possible.
    if (std::exchange(m_initialized, true))
        return;
    DoLoginFlow();
}

void BaseClientPlugin::Initialize()
{
    if (s_instance)
        s_instance->HandleInitializeRequest();
}

DateTime BaseClientPlugin::GetUTCTime() { return s_instance ? s_instance->InternalUTCTime() : DateTime(); }
std::string BaseClientPlugin::UUID() { return s_instance ? s_instance->m_uuid : ""; }

void BaseClientPlugin::SetInitialized(bool initialized)
{
    if (s_instance)
        s_instance->m_initialized = initialized;
}

void BaseClientPlugin::SetLoggedIn(bool loggedIn)
{
    if (s_instance)
        s_instance->m_loggedIn = loggedIn;
}

void BaseClientPlugin::SetUUID(const std::string& uuid)
{
    if (s_instance)
        s_instance->m_uuid = uuid;
}
