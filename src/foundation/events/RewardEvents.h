/*
 * Declares hub events for chosen daily rewards, finished wheel spins and the dismissal of the
 * reward menu.
 */
#pragma once
#include "foundation/HubEvent.h"

#include <memory>
#include <string>

struct DailyRewardsItemDefinition;

// Wheels, calendars and rewards.
namespace EventManager::Game
{
// Shared and const: a listener may hold on to the definition but not change it through this
// pointer.
HUB_EVENT(DailyRewardItemSelected, OnDailyRewardItemSelected, std::shared_ptr<const DailyRewardsItemDefinition>)
HUB_EVENT(DailyRewardWheelSpinComplete, OnDailyRewardWheelSpinComplete, const std::string&, int)
HUB_EVENT(CraftingWheelSpinComplete, OnCraftingWheelSpinComplete, const std::string&, float)
HUB_EVENT(RewardMenuDismissed, OnRewardMenuDismissed)
}
