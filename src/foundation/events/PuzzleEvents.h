/*
 * Declares hub events for technology upgrades and for the progress of puzzles.
 */
#pragma once
#include "foundation/HubEvent.h"

#include <string>

// The fixed underlying type lets the enum be passed by value without its list of values.
enum class SkillType : int;

// Riddles and research.
namespace EventManager::Game
{
HUB_EVENT(TechLevelUpgraded, OnTechLevelUpgraded, SkillType)
HUB_EVENT(PuzzleStarted, OnPuzzleStarted, const std::string&)
HUB_EVENT(PuzzleFinished, OnPuzzleFinished, const std::string&)
HUB_EVENT(PuzzleAwarded, OnPuzzleAwarded, const std::string&)
HUB_EVENT(PuzzleUpdated, OnPuzzleUpdated, const std::string&, int)
}
