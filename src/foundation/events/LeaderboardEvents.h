/*
 * Declares hub events for asking for rankings and for setting a user name. A request and its
 * answer are separate events, tied together only by the arguments that they carry.
 */
#pragma once
#include "foundation/HubEvent.h"

#include <string>
#include <vector>

// Enough for the references below, but code that reads an entry needs the full definition.
struct LeaderboardEntry;

// Names and rankings.
namespace EventManager::Cloud
{
HUB_EVENT(LeaderboardRequest, OnLeaderboardRequest, const std::string&, int, int)
HUB_EVENT(LeaderboardRequestCurrent, OnLeaderboardRequestCurrent, const std::string&)
HUB_EVENT(LeaderboardResponse, OnLeaderboardResponse, const std::string&, std::vector<LeaderboardEntry>&)
HUB_EVENT(LeaderboardResponseCurrent, OnLeaderboardResponseCurrent, const std::string&, LeaderboardEntry&)
HUB_EVENT(UsernameSetRequest, OnUsernameSetRequest, const std::string&)
HUB_EVENT(UsernameSetResponse, OnUsernameSetResponse, const std::string&)
HUB_EVENT(UsernameSetFailed, OnUsernameSetFailed)
}
