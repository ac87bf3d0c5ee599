/*
 * Declares hub events for loading custom villages, upgrading a save, requesting saves and telling
 * how they ended. The maps travel by non-const reference, so a listener can change the caller's
 * own map and not just a copy of it.
 */
#pragma once
#include "foundation/HubEvent.h"

#include <map>
#include <string>

class SaveValue;
struct CurrencyValue;

// Loading and saving villages.
namespace EventManager::Save
{
// The maps belong to the caller; a listener that needs them after the call must copy them.
HUB_EVENT(CustomVillageLoaded, OnCustomVillageLoaded, const std::string&, std::map<std::string, SaveValue>&, std::map<std::string, int>&)
HUB_EVENT(CustomVillageRequest, OnCustomVillageRequest, const std::string&)
HUB_EVENT(UpgradeGameSaveRequest, OnUpgradeGameSaveRequest, int, std::map<std::string, SaveValue>&, std::map<std::string, int>&)
HUB_EVENT(PreSaveRequest, OnPreSaveRequest)
HUB_EVENT(SaveGameRequest, OnSaveGameRequest, std::map<std::string, SaveValue>&)
HUB_EVENT(SaveCurrencyRequest, OnSaveCurrencyRequest, std::map<std::string, CurrencyValue>&)
HUB_EVENT(SaveAllRequest, OnSaveAllRequest, std::map<std::string, SaveValue>&, std::map<std::string, CurrencyValue>&)
HUB_EVENT(GameSaved, OnGameSaved)
HUB_EVENT(CurrenciesSaved, OnCurrenciesSaved)
HUB_EVENT(GameSaveFailed, OnGameSaveFailed)
HUB_EVENT(CurrenciesSaveFailed, OnCurrenciesSaveFailed)
}
