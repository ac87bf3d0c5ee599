// For driver scripts: the calendar of presents as earlier days have left it.
#include "engine/driver/Driver.h"
#include "foundation/GameSystem.h"
#include "persistence/GameSaveIsland.h"

namespace
{
// "Day 4", "TimeLastCollected -25h"
void Change(std::string_view words)
{
    const auto [member, value] = Driver::TakeWord(words);
    DailyRewardsData& data = GameSave::DailyRewards();
    // The server's time goes along as the point from which "-25h" counts; 25 hours is more than a
    // day, so the next present is due.
    Driver::SetMember(DailyRewardsData::Fields(), &data, member, std::string(value), GameSystem::GetRealServerDateTime());
    // data refers to the calendar itself, so these are the values that SetMember has just written.
    GameSave::SetDailyRewardsState(data.Day, data.TimeLastCollected, data.NumCheckIns);
}

std::string Member(std::string_view name)
{
    const Json data = ToJson(GameSave::DailyRewards());
    if (!data.Has(name))
        throw Driver::Failure(fmt::format("the calendar of presents has no \"{}\"", name));
    // Text is given bare, since Dump would put it in quotes.
    return data[name].IsText() ? data[name].AsText() : data[name].Dump();
}

[[maybe_unused]] const bool registered = Driver::Answer("daily", Member) && Driver::Given("daily", Change);
}
