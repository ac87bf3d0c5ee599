#pragma once

// The banner that shows what the player was given.
class RewardMenu
{
public:
    static void ShowReward(bool /*priority*/, int /*lavastone*/, int /*techpoints*/, int /*food*/, bool /*fromLemur*/ = false) {}
};
