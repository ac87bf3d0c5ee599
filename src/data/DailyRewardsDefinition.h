#pragma once
#include "engine/data/Field.h"

// The calendar of check-in prizes, its multipliers and the prize pools of the daily wheel.

struct SheetBlock;

struct DailyRewardsItemDefinition
{
    enum class RewardType
    {
        TechPoints = 0,
        Food = 1,
        CraftItem = 2,
        WheelSpin = 3,
        LavaStone = 4,
        Special = 5 // made by the menu, not by designers
    };
    int day = 0;
    RewardType rewardType = RewardType::Food;
    std::string parameter; // an amount, or the id of a pool or item
    std::string sprite;

    static std::span<const Field> Fields();
    void ReadSheetExtras(const SheetBlock& block);
    static RewardType RewardTypeFromString(const std::string& word);
    int GetParameterAsInt(int defaultValue) const;
};

struct DailyRewardsMultiplierDefinition
{
    int day = 0; // holds up to this number of check-ins
    float multiplier = 0;

    static std::span<const Field> Fields();
};

struct DailyRewardsRewardPoolItemDefinition
{
    std::string id;
    int amount = 0;

    static std::span<const Field> Fields();
};

struct DailyRewardsRewardPoolDefinition
{
    std::string id;
    std::vector<std::shared_ptr<DailyRewardsRewardPoolItemDefinition>> items;

    static std::span<const Field> Fields();
};

struct DailyRewardsDefinition
{
    std::vector<std::shared_ptr<const DailyRewardsItemDefinition>> m_items;
    std::vector<std::shared_ptr<const DailyRewardsMultiplierDefinition>> m_multipliers;
    std::vector<std::shared_ptr<const DailyRewardsRewardPoolDefinition>> m_rewardPools;

    static std::span<const Field> Fields();
    void LoadFromCSV(std::string_view sheet);
    const std::vector<std::shared_ptr<const DailyRewardsItemDefinition>>& Items() const { return m_items; }
    const std::vector<std::shared_ptr<const DailyRewardsMultiplierDefinition>>& Multipliers() const { return m_multipliers; }
    int GetNumDays() const { return static_cast<int>(m_items.size()); }
    std::shared_ptr<const DailyRewardsRewardPoolDefinition> GetRewardPool(const std::string& id) const;
};
