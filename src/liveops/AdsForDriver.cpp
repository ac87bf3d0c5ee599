// How scripts bring advertisements into a game that has none.
#include "engine/assets/Assets.h"
#include "engine/driver/Driver.h"

namespace
{
void AddTo(const char* file, Json entry)
{
    Json list = Json::TryParse(Assets::Read(file).value_or("[]"));
    list.Add(std::move(entry));
    Assets::Replace(file, list.Dump());
}

// "ADC004 SlowAdNetwork": before the start. The campaign pays two lavastones.
void AddCampaign(std::string_view words)
{
    const size_t blank = words.find(' ');
    if (blank == std::string_view::npos)
        throw Driver::Failure("which campaign, and which network has it?");
    const std::string_view id = words.substr(0, blank), network = words.substr(blank + 1);
    AddTo("backend/catalogue.json",
        Json::Object({{"id", "Ad" + std::string(id)}, {"class", "ad"}, {"name", id}, {"currencies", Json::Object({{"LS", 2}})},
            {"custom", Json::Object({{"id", id}, {"adType", "rewarded video"}, {"useNetworks", Json::List({network})}})}}));
    AddTo("GameConfig/adnetworks.json",
        Json::Object({{"name", network}, {"id", network}, {"active", true}, {"canCacheFromPlay", true}, {"validAdTypes", Json::List({"rewarded video"})},
            {"platforms", Json::List({"google play"})}, {"arguments", Json::Object({{"time_to_succeed", "6"}})}}));
}

[[maybe_unused]] const bool registered = Driver::Given("ad", AddCampaign);
}
