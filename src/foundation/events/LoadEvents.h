#pragma once
#include "foundation/HubEvent.h"

#include <map>
#include <string>

class SaveValue;

// What is there now, while the game starts and a village opens.
namespace EventManager::Load
{
HUB_EVENT(DefinitionLoaded, OnDefinitionLoaded)
HUB_EVENT(SettingsLoaded, OnSettingsLoaded)
HUB_EVENT(SaveLoaded, OnSaveLoaded)
HUB_EVENT(GameLoaded, OnGameLoaded)
HUB_EVENT(MenuLoaded, OnMenuLoaded)
HUB_EVENT(BundlesLoaded, OnBundlesLoaded)
HUB_EVENT(GameFirstLoad, OnGameFirstLoad, std::map<std::string, SaveValue>&)
HUB_EVENT(GlobalCreatorInitialized, OnGlobalCreatorInitialized)
HUB_EVENT(UserLoaded, OnUserLoaded)
}
