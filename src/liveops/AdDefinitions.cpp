/*
 * Fills the definitions of advertisements from JSON, from a catalogue item and from values tuned
 * from afar. The Fields tables link JSON keys to members, and FromCatalogue builds a campaign from
 * them and from the item's contents. SetResources lays tuned values over what a definition already
 * holds, with Take for numbers and switches and TakeMap for maps; both leave the old value when
 * nothing usable was tuned.
 */
#include "liveops/AdDefinitions.h"

#include "services/backend/BackendRecords.h"

namespace
{
// Below zero means not tuned, while 0 is a value like others. So 0 for maxPerDay stops a campaign,
// and sending -1 does not lift a limit that is set. For the bool switches 0 gives false and 1
// gives true.
template <class T, class Tuned>
void Take(T& value, Tuned tuned)
{
    if (tuned >= 0)
        value = static_cast<T>(tuned);
}

// Replaces the map and does not merge: LS 5 and FD 10, tuned with {"LS": 8}, leave only LS 8, and
// {} leaves an empty map. Where T is int the cast cuts off fractions, so 2.9 becomes 2.
template <class T>
void TakeMap(std::map<std::string, T>& map, const std::string& text)
{
    const Json tuned = Json::TryParse(text);
    // Checked before the clearing, so that text without a JSON object keeps the old entries.
    if (!tuned.IsObject())
        return;
    map.clear();
    for (const auto& [key, value] : tuned.Members())
        map[key] = static_cast<T>(value.AsDouble());
}
}

// Key and member may differ, as extraMatch_Passive and extraMatchPassive do; it is the key that
// must match the data.
std::span<const Field> AdNetworkDefinition::Fields()
{
    using R = AdNetworkDefinition;
    static constexpr Field fields[] = {
        FIELD(R, "name", name), FIELD(R, "id", id), FIELD(R, "active", active), FIELD(R, "canCacheFromPlay", canCacheFromPlay),
        FIELD(R, "priority", priority), FIELD(R, "maxPerHour", maxPerHour), FIELD(R, "maxPerDay", maxPerDay),
        FIELD(R, "manualInit", manualInit), FIELD(R, "validAdTypes", validAdTypes), FIELD(R, "platforms", platforms),
        FIELD(R, "arguments", arguments), FIELD(R, "extraMatch_Passive", extraMatchPassive),
    };
    return fields;
}

// Some values, such as adType and minDaysBeforePlay, have no counterpart in CampaignResources, so
// SetResources cannot tune them.
std::span<const Field> AdCampaignDefinition::Fields()
{
    using R = AdCampaignDefinition;
    static constexpr Field fields[] = {
        FIELD(R, "name", name), FIELD(R, "id", id), FIELD(R, "attemptCacheOnStart", attemptCacheOnStart),
        FIELD(R, "invalidateForSeconds", invalidateForSeconds), FIELD(R, "arguments", arguments),
        FIELD(R, "forceCampaignReward", forceCampaignReward), FIELD(R, "rewards", rewards), FIELD(R, "adType", adType),
        FIELD(R, "useNetworks", useNetworks), FIELD(R, "maxPerSession", maxPerSession), FIELD(R, "maxPerDay", maxPerDay),
        FIELD(R, "minTimeBetweenPlays", minTimeBetweenPlays), FIELD(R, "minTimeBetweenAnyPlays", minTimeBetweenAnyPlays),
        FIELD(R, "minSecondsBeforePlay", minSecondsBeforePlay), FIELD(R, "minDaysBeforePlay", minDaysBeforePlay),
        FIELD(R, "eventTriggers", eventTriggers), FIELD(R, "disableForPayingUsers", disableForPayingUsers),
        FIELD(R, "disableForNonpayingUsers", disableForNonpayingUsers), FIELD(R, "groupId", groupId),
        FIELD(R, "groupWeight", groupWeight), FIELD(R, "groupTime", groupTime),
    };
    return fields;
}

// The key for the rewards is "reward" here, but "rewards" in the campaign's own table. This member
// and events hold JSON as text, which TakeMap parses later.
std::span<const Field> CampaignResources::Fields()
{
    using R = CampaignResources;
    static constexpr Field fields[] = {
        FIELD(R, "sessionFrequency", sessionFrequency), FIELD(R, "dailyFrequency", dailyFrequency), FIELD(R, "timeBetween", timeBetween),
        FIELD(R, "timeBefore", timeBefore), FIELD(R, "timeBetweenAny", timeBetweenAny), FIELD(R, "disableForPayingUsers", disableForPayingUsers),
        FIELD(R, "disableForNonpayingUsers", disableForNonpayingUsers), FIELD(R, "groupId", groupId), FIELD(R, "groupWeight", groupWeight),
        FIELD(R, "groupTime", groupTime), FIELD(R, "reward", rewards), FIELD(R, "events", events),
    };
    return fields;
}

std::span<const Field> AdControlResources::Fields()
{
    using R = AdControlResources;
    static constexpr Field fields[] = {
        FIELD(R, "maxRewardedVideoSessionFrequency", maxRewardedVideoSessionFrequency),
        FIELD(R, "maxRewardedVideoDailyFrequency", maxRewardedVideoDailyFrequency),
        FIELD(R, "maxStaticInterstitialsSessionFrequency", maxStaticInterstitialsSessionFrequency),
        FIELD(R, "maxStaticInterstitialsDailyFrequency", maxStaticInterstitialsDailyFrequency),
    };
    return fields;
}

// The custom data gives the campaign, its id included. What the item itself says is laid over it
// afterwards, so the name and the reward switch win over the same entries in the custom data.
std::shared_ptr<AdCampaignDefinition> AdCampaignDefinition::FromCatalogue(const CatalogueItem& item)
{
    auto campaign = std::make_shared<AdCampaignDefinition>(FromJson<AdCampaignDefinition>(Json::TryParse(item.customData)));
    campaign->name = item.displayName;
    campaign->forceCampaignReward = true;
    // A currency replaces the amount that the custom data gave for the same code.
    for (const auto& [code, amount] : item.containedCurrencies)
        campaign->rewards[code] = static_cast<float>(amount);
    // Items add up instead: one that is listed twice gives 2, or 3 if the custom data already had
    // 1.
    for (const std::string& contained : item.containedItems)
        ++campaign->rewards[contained];
    return campaign;
}

// Starts from the present values, not from the first definition: what an earlier call has tuned
// stays when a later one brings -1 for it.
void AdCampaignDefinition::SetResources(const CampaignResources& resources)
{
    Take(maxPerSession, resources.sessionFrequency);
    Take(maxPerDay, resources.dailyFrequency);
    Take(minSecondsBeforePlay, resources.timeBefore);
    Take(minTimeBetweenPlays, resources.timeBetween);
    Take(minTimeBetweenAnyPlays, resources.timeBetweenAny);
    // The switches are ints in the resources because a bool has no room for a third state, not
    // tuned.
    Take(disableForPayingUsers, resources.disableForPayingUsers);
    Take(disableForNonpayingUsers, resources.disableForNonpayingUsers);
    Take(groupWeight, resources.groupWeight);
    Take(groupTime, resources.groupTime);
    TakeMap(rewards, resources.rewards);
    TakeMap(eventTriggers, resources.events);
    // Empty means not tuned, so a campaign can be moved to another group this way but not taken
    // out of its group.
    if (!resources.groupId.empty())
        groupId = resources.groupId;
}

// Only the names differ between the two sides: rewarded videos are video here, static
// interstitials are interstitial. disableAll is not touched.
void AdControlDefinition::SetResources(const AdControlResources& resources)
{
    Take(maxVideoPerSession, resources.maxRewardedVideoSessionFrequency);
    Take(maxVideoPerDay, resources.maxRewardedVideoDailyFrequency);
    Take(maxInterstitialPerSession, resources.maxStaticInterstitialsSessionFrequency);
    Take(maxInterstitialPerDay, resources.maxStaticInterstitialsDailyFrequency);
}
