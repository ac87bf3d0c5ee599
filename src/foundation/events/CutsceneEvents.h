/*
 * Declares the events of cutscenes; CutsceneDefinition is only announced here, so code that looks
 * inside one needs its full definition.
 */
#pragma once
#include "foundation/HubEvent.h"

#include <memory>
#include <string>

namespace Cutscene { struct CutsceneDefinition; }

// Stories.
namespace EventManager::Cutscenes
{
HUB_EVENT(CutsceneStarted, OnCutsceneStarted, const std::string&, std::shared_ptr<Cutscene::CutsceneDefinition>)
HUB_EVENT(CutsceneFinished, OnCutsceneFinished, const std::string&, std::shared_ptr<Cutscene::CutsceneDefinition>)
HUB_EVENT(PreRollCutsceneFinished, OnPreRollCutsceneFinished)
}
