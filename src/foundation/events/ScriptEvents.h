#pragma once
#include "engine/data/Json.h"
#include "engine/time/DateTime.h"
#include "foundation/HubEvent.h"

#include <map>
#include <string>

// What the backend is asked for and answers.
namespace EventManager::Cloud
{
HUB_EVENT(CloudScriptRequest, OnCloudScriptRequest, const std::string&, const Json&)
HUB_EVENT(CloudScriptResponse, OnCloudScriptResponse, const std::string&, const Json&)
// The script gave no answer, or one that refuses: whoever waits for it must go on without.
HUB_EVENT(CloudScriptFailed, OnCloudScriptFailed, const std::string&)
HUB_EVENT(CustomTitleData, OnCustomTitleData, std::map<std::string, std::string>&)
HUB_EVENT(GameServerLoggedIn, OnGameServerLoggedIn, const std::string&, const std::string&)
HUB_EVENT(GameServerError, OnGameServerError, const std::string&, const std::string&, const std::string&)
HUB_EVENT(GetTimeRequest, OnGetTimeRequest)
HUB_EVENT(GetTimeResponse, OnGetTimeResponse, DateTime)
}
