/*
 * Declares hub events for the steps of a tutorial, its targets and its messages.
 */
#pragma once
#include "foundation/HubEvent.h"

#include <string>

// Lessons.
namespace EventManager::Tutorial
{
// Names as short as Started and Finished rely on their namespace, so a using directive for it
// invites clashes.
HUB_EVENT(StepStarted, OnStepStarted, const std::string&, int)
HUB_EVENT(StepFinished, OnStepFinished, const std::string&, int)
HUB_EVENT(Started, OnStarted, const std::string&, int)
HUB_EVENT(Finished, OnFinished, const std::string&)
HUB_EVENT(TargetSet, OnTargetSet, const std::string&, const std::string&, const std::string&, bool)
HUB_EVENT(TargetReleased, OnTargetReleased, const std::string&, const std::string&)
HUB_EVENT(MessageDismissed, OnMessageDismissed)
HUB_EVENT(MessageShown, OnMessageShown, const std::string&, bool, const std::string&)
}
