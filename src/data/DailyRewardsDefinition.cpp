/*
 * Reads the daily rewards sheet into prizes by day, multipliers and reward pools, and answers
 * lookups on them. LoadFromCSV parses the text once and takes three labelled lists from the same
 * grid. The prize type is a word in the sheet, so it has no Key in the field table and goes
 * through ReadSheetExtras to become an enum value. A prize's parameter stays text until
 * GetParameterAsInt is asked for a number.
 */
#include "data/DailyRewardsDefinition.h"

#include "data/CsvDefinitions.h"
#include "engine/text/PlainText.h"
#include "foundation/DebugTool.h"

std::span<const Field> DailyRewardsItemDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(DailyRewardsItemDefinition, "day", day).Key("day"),
        FIELD(DailyRewardsItemDefinition, "rewardType", rewardType),
        FIELD(DailyRewardsItemDefinition, "parameter", parameter).Key("parameter"),
        FIELD(DailyRewardsItemDefinition, "sprite", sprite).Key("sprite"),
    };
    return fields;
}

std::span<const Field> DailyRewardsMultiplierDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(DailyRewardsMultiplierDefinition, "day", day).Key("day"),
        FIELD(DailyRewardsMultiplierDefinition, "multiplier", multiplier).Key("multiplier"),
    };
    return fields;
}

std::span<const Field> DailyRewardsRewardPoolItemDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(DailyRewardsRewardPoolItemDefinition, "id", id).Key("id"),
        FIELD(DailyRewardsRewardPoolItemDefinition, "amount", amount).Key("amount"),
    };
    return fields;
}

std::span<const Field> DailyRewardsRewardPoolDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(DailyRewardsRewardPoolDefinition, "id", id).Key("id"),
        FIELD(DailyRewardsRewardPoolDefinition, "items", items).Key("items", SheetLayout::Flush),
    };
    return fields;
}

std::span<const Field> DailyRewardsDefinition::Fields()
{
    static constexpr Field fields[] = {
        FIELD(DailyRewardsDefinition, "m_items", m_items),
        FIELD(DailyRewardsDefinition, "m_multipliers", m_multipliers),
        FIELD(DailyRewardsDefinition, "m_rewardPools", m_rewardPools),
    };
    return fields;
}

// Uses the word's position in the list as the enum value, so "craftItem" at position 2 gives
// CraftItem. Spelling and case must match exactly. Any other word, the empty one included, is
// logged and becomes Food.
DailyRewardsItemDefinition::RewardType DailyRewardsItemDefinition::RewardTypeFromString(const std::string& word)
{
    // Keep this order equal to RewardType, 0 to 4. Special has no word, so a sheet cannot ask for
    // it.
    static constexpr std::string_view words[] = {"techPoints", "food", "craftItem", "wheelSpin", "lavaStone"};
    for (size_t i = 0; i < std::size(words); ++i)
        if (words[i] == word)
            return static_cast<RewardType>(i);
    DebugTool::LogError("Unknown daily rewards type: {}", word);
    return RewardType::Food;
}

void DailyRewardsItemDefinition::ReadSheetExtras(const SheetBlock& block)
{
    rewardType = RewardTypeFromString(block.Get<std::string>("type"));
}

// A parameter that does not parse as a whole number, such as a worded pool id, gives defaultValue
// and logs nothing here.
int DailyRewardsItemDefinition::GetParameterAsInt(int defaultValue) const
{
    return ParseWhole(parameter).value_or(defaultValue);
}

void DailyRewardsDefinition::LoadFromCSV(std::string_view sheet)
{
    const Grid grid = CsvParser::ParseSheet(sheet);
    m_items = CsvDefinitions::Labelled<DailyRewardsItemDefinition>(grid, "daily rewards table");
    m_multipliers = CsvDefinitions::Labelled<DailyRewardsMultiplierDefinition>(grid, "multipliers");
    m_rewardPools = CsvDefinitions::Labelled<DailyRewardsRewardPoolDefinition>(grid, "reward pools");
}

// Returns the first pool with this id, or null when there is none, so the result needs a check.
// The shared pointer keeps the pool alive even if LoadFromCSV later replaces the lists.
std::shared_ptr<const DailyRewardsRewardPoolDefinition> DailyRewardsDefinition::GetRewardPool(const std::string& id) const
{
    for (const auto& pool : m_rewardPools)
        if (pool->id == id)
            return pool;
    return nullptr;
}
