#pragma once
#include "engine/time/DateTime.h"
#include "foundation/HubEvent.h"

#include <string>

// Requests that are on their way.
namespace EventManager::Networking
{
HUB_EVENT(NetworkCallFinished, OnNetworkCallFinished, const std::string&, DateTime)
HUB_EVENT(NetworkCallStarted, OnNetworkCallStarted, const std::string&, DateTime)
}
