#pragma once
#include "foundation/HubEvent.h"

#include <string>

// Alerts that open and close.
namespace EventManager::System
{
HUB_EVENT(AlertPopShowing, OnAlertPopShowing, const std::string&)
HUB_EVENT(AlertPopDismissed, OnAlertPopDismissed, const std::string&, int)
}
