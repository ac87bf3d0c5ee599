// For driver scripts: the calendar of presents as earlier days have left it.
#include "engine/driver/Driver.h"
#include "foundation/GameSystem.h"
#include "persistence/GameSave.h"

namespace
{
// "Day 4", "TimeLastCollected -25h"
void Change(std::string_view words)
{
    const size_t blank = std::min(words.find(' '), words.size());
    DailyRewardsData& data = GameSave::DailyRewards();
    Driver::SetMember(DailyRewardsData::Fields(), &data, words.substr(0, blank), std::string(words.substr(std::min(blank + 1, words.size()))),
        GameSystem::GetRealServerDateTime());
    GameSave::SetDailyRewardsState(data.Day, data.TimeLastCollected, data.NumCheckIns);
}

std::string Member(std::string_view name)
{
    const Json data = ToJson(GameSave::DailyRewards());
    if (!data.Has(name))
        throw Driver::Failure(fmt::format("the calendar of presents has no \"{}\"", name));
    return data[name].IsText() ? data[name].AsText() : data[name].Dump();
}

[[maybe_unused]] const bool registered = Driver::Answer("daily", Member) && Driver::Given("daily", Change);
}
