/*
 * Checks how DailyRewardsMenu::GetBonus turns a number of visits into a multiplier and a share of
 * the bar.
 */
#include "data/Rewards.h"
#include "store/DailyRewardsMenu.h"

#include <gtest/gtest.h>

TEST(DailyRewards, WhatTheVisitsAreWorth)
{
    std::vector<std::shared_ptr<const DailyRewardsMultiplierDefinition>> steps;
    // Each day is the last of its step; 0 stands for no last day, so 15 visits earn 3.
    for (const auto& [day, multiplier] : {std::pair{3, 1.0f}, {7, 1.5f}, {14, 2.0f}, {0, 3.0f}})
        steps.push_back(std::make_shared<DailyRewardsMultiplierDefinition>(DailyRewardsMultiplierDefinition{day, multiplier}));
    // The three steps with an end share the bar: 4 visits fill the first third and a quarter of
    // the next, one day of the four from 3 to 7.
    const struct { const char* fault; int visits; float multiplier, percent; } rows[] = {
        {"the bar is full too early", 3, 1, 1.0f / 3},
        {"a step begins with its last day", 4, 1.5f, 1.0f / 3 + 0.25f / 3},
        {"the last step has an end", 15, 3, 1},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        const DailyRewardsMenu::Bonus bonus = DailyRewardsMenu::GetBonus(steps, row.visits);
        EXPECT_FLOAT_EQ(bonus.multiplier, row.multiplier);
        EXPECT_FLOAT_EQ(bonus.percent, row.percent);
    }
    EXPECT_EQ(DailyRewardsMenu::GetBonus({}, 5).multiplier, 1) << "a sheet without steps gives nothing";
}
