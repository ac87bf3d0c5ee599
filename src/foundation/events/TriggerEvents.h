#pragma once
#include "foundation/HubEvent.h"

#include <map>
#include <string>

// Things that happened and have a name.
namespace EventManager::System
{
HUB_EVENT(EventTriggered, OnEventTriggered, const std::string&, std::map<std::string, std::string>&)
}

namespace EventManager::Game
{
HUB_EVENT(FlagTriggered, OnFlagTriggered, const std::string&, bool)
}
