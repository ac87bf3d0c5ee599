#pragma once
#include "data/DailyRewardsDefinition.h"
#include "screen/MenuWindow.h"
#include "screen/PrizeWheel.h"

class Image;

// A slice of the daily wheel: a currency, or a crafting item out of a pool.
class DailyRewardsWheelSlice final : public WheelSlice
{
public:
    void Setup(const DailyRewardsRewardPoolItemDefinition& prize);
    const std::string& RewardId() const { return m_rewardId; }
    int RewardAmount() const { return m_amount; }
    static std::span<const Field> Fields();

private:
    Ref<Image> m_picture;
    std::string m_rewardId;
    int m_amount = 0;
};

// The wheel of the calendar of presents, which lies over it. It turns by itself, tells the event hub what it has
// stopped on, and stays open.
class DailyRewardsWheel final : public MenuWindow
{
public:
    void OpenAndSpin(const DailyRewardsRewardPoolDefinition& prizes);
    static std::span<const Field> Fields();

private:
    Routine Spin();

    Ref<PrizeWheel> m_wheel;
    RoutineHandle m_spin;
};
