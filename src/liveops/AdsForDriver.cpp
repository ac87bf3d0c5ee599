// How scripts bring advertisements into a game that has none.
#include "engine/assets/Assets.h"
#include "engine/driver/Driver.h"

namespace
{
void AddTo(const char* file, Json entry)
{
    Json list = Json::TryParse(Assets::Read(file).value_or("[]"));
    std::erase_if(list.Items(), [&](const Json& known) { return known["id"] == entry["id"]; });
    list.Add(std::move(entry));
    Assets::Replace(file, list.Dump());
}

// "ADC004 SlowAdNetwork", "ADC009 TestAdNetwork interstitial", or "village/ADC010 TestAdNetwork" for one of a group: before
// the start. The campaign pays two lavastones.
void AddCampaign(std::string_view words)
{
    std::istringstream rest{std::string(words)};
    std::string id, network, type;
    rest >> id >> network;
    if (network.empty())
        throw Driver::Failure("which campaign, and which network has it?");
    std::getline(rest >> std::ws, type);
    const size_t slash = id.find('/');
    const std::string group = slash == std::string::npos ? "" : id.substr(0, slash);
    id.erase(0, slash + 1); // nothing without a group
    AddTo("backend/catalogue.json",
        Json::Object({{"id", "Ad" + id}, {"class", "ad"}, {"name", id}, {"currencies", Json::Object({{"LS", 2}})},
            {"custom", Json::Object({{"id", id}, {"adType", type.empty() ? "rewarded video" : type}, {"useNetworks", Json::List({network})}, {"groupId", group}})}}));
    AddTo("GameConfig/adnetworks.json",
        Json::Object({{"name", network}, {"id", network}, {"active", true}, {"canCacheFromPlay", true}, {"validAdTypes", Json::List({"rewarded video", "interstitial"})},
            {"platforms", Json::List({"google play"})}, {"arguments", Json::Object({{"time_to_succeed", "6"}})}}));
}

[[maybe_unused]] const bool registered = Driver::Given("ad", AddCampaign);
}
