/*
 * Keeps the record of played advertisements and decides from it whether a campaign may play now.
 * FollowsRules reads the record and SetPlayed updates it after a play; both use CountOfDay, which
 * zeroes a count of the day once the server's day has changed. Load and SendToSave read and write
 * the record as JSON by way of the Fields tables, and a change stays in memory until SendToSave is
 * called. The session counts are not in those tables, so they are not written.
 */
#include "liveops/AdCampaignsSave.h"

#include "foundation/GameSystem.h"
#include "liveops/AdPop.h"
#include "liveops/VoskoAdSystem.h"
#include "persistence/GameSaveKeys.h"
#include "persistence/GameSaveProfile.h"

// The texts are keys of the saved JSON: after a renaming, what was saved under the old key is no
// longer found. The table is static, so the span stays valid after the return.
std::span<const Field> AdCampaignSave::Fields()
{
    static constexpr Field fields[] = {
        FIELD(AdCampaignSave, "id", id),
        FIELD(AdCampaignSave, "triggersInDay", triggersInDay),
        FIELD(AdCampaignSave, "firstDayTrigger", firstDayTrigger),
        FIELD(AdCampaignSave, "lastTrigger", lastTrigger),
        FIELD(AdCampaignSave, "eventTriggers", eventTriggers),
    };
    return fields;
}

std::span<const Field> AdGroupSave::Fields()
{
    static constexpr Field fields[] = {
        FIELD(AdGroupSave, "id", id),
        FIELD(AdGroupSave, "lastShown", lastShown),
        FIELD(AdGroupSave, "currentTime", currentTime),
        FIELD(AdGroupSave, "currentCampaign", currentCampaign),
    };
    return fields;
}

// The groups are written like the rest, but Load puts back the ones that it had before reading.
std::span<const Field> AdCampaignsSave::Fields()
{
    static constexpr Field fields[] = {
        FIELD(AdCampaignsSave, "campaigns", campaigns),
        FIELD(AdCampaignsSave, "triggerVideoInDay", triggerVideoInDay),
        FIELD(AdCampaignsSave, "triggerInterstitialInDay", triggerInterstitialInDay),
        FIELD(AdCampaignsSave, "firstVideoDayTrigger", firstVideoDayTrigger),
        FIELD(AdCampaignsSave, "firstInterstitialDayTrigger", firstInterstitialDayTrigger),
        FIELD(AdCampaignsSave, "groups", groups),
    };
    return fields;
}

void AdCampaignsSave::Load(const std::string& text)
{
    const Json saved = Json::TryParse(text);
    // Text that gives no JSON object leaves the whole record as it was.
    if (!saved.IsObject())
        return;
    // Groups are chosen anew in each run.
    const std::vector<AdGroupSave> kept = std::move(groups);
    campaigns.clear();
    FromJson(saved, *this);
    groups = kept;
}

void AdCampaignsSave::SendToSave() const { GameSave::SendStringToSave("vasData", ToJson(*this).Dump()); }

// A missing record is added to the vector, which may move the others, so a reference from an
// earlier call must not be used after a call with a new id.
AdCampaignSave& AdCampaignsSave::Campaign(const std::string& id)
{
    const auto found = std::ranges::find(campaigns, id, &AdCampaignSave::id);
    return found != campaigns.end() ? *found : campaigns.emplace_back(AdCampaignSave{.id = id});
}

AdGroupSave* AdCampaignsSave::Group(const std::string& id)
{
    const auto found = std::ranges::find(groups, id, &AdGroupSave::id);
    if (found != groups.end())
        return &*found;
    // Only a group that some campaign definition names gets a record; an empty or unknown id gives
    // null, which the caller has to expect.
    const bool isKnown = !id.empty() && std::ranges::any_of(VoskoAdSystem::AdCampaignDefinitions(), [&](const auto& campaign) { return campaign->groupId == id; });
    return isKnown ? &groups.emplace_back(AdGroupSave{.id = id}) : nullptr;
}

double AdGroupSave::GetTimeLeft() const
{
    // Falls below zero when the time is over: with currentTime 600 and lastShown 700 seconds ago
    // the result is -100.
    return currentTime <= 0 ? 0 : currentTime - (GameSystem::GetRealServerDateTime() - lastShown).TotalSeconds();
}

// Returns the caller's own count, so that it can be raised in the same expression. Day numbers are
// compared, not the hours between: day 100 against day 101 zeroes the count even if only minutes
// have passed. Moving firstOfDay on is left to the caller.
int& CountOfDay(int& count, DateTime firstOfDay)
{
    const auto day = [](DateTime time) { return (time - DateTime()).Days(); };
    if (day(GameSystem::GetRealServerDateTime()) != day(firstOfDay))
        count = 0;
    return count;
}

// Not const, because asking may add the campaign's record and zero its count of the day.
bool AdCampaignsSave::FollowsRules(const AdCampaignDefinition& definition)
{
    AdCampaignSave& record = Campaign(definition.id);
    const DateTime now = GameSystem::GetRealServerDateTime();
    // A default time means that there was no play yet; the largest double then satisfies the
    // minimum wait.
    const auto secondsSince = [now](DateTime time) { return time == DateTime() ? std::numeric_limits<double>::max() : (now - time).TotalSeconds(); };
    const double age = (now - GameSave::FirstLaunchDate()).TotalSeconds();
    const bool hasPaid = !GameSave::IAPsLifetime().empty();
    // A limit below zero is none, while 0 forbids the campaign: with maxPerDay 3 and three plays
    // today, 3 < 3 fails. The age is in seconds, so 129600 / 86400 makes 1.5 days, and both
    // minimum ages must be reached.
    return !(hasPaid ? definition.disableForPayingUsers : definition.disableForNonpayingUsers)
        && age >= definition.minSecondsBeforePlay && age / 86400 >= definition.minDaysBeforePlay
        && (definition.maxPerSession < 0 || record.triggersInSession < definition.maxPerSession)
        && (definition.maxPerDay < 0 || CountOfDay(record.triggersInDay, record.firstDayTrigger) < definition.maxPerDay)
        && secondsSince(record.lastTrigger) >= definition.minTimeBetweenPlays
        && secondsSince(AdPop::AdLastPlayedTime()) >= definition.minTimeBetweenAnyPlays;
}

void AdCampaignsSave::SetPlayed(const AdCampaignDefinition& definition)
{
    const DateTime now = GameSystem::GetRealServerDateTime();
    const auto count = [now](int& ofDay, int& ofSession, DateTime& first) {
        // The time must move with the day's first play, or the next call would zero the count
        // again. Yesterday's 4 becomes 0 and then 1, with first set to now; the next play makes it
        // 2 and leaves first alone.
        if (CountOfDay(ofDay, first)++ == 0)
            first = now;
        ++ofSession;
    };
    AdCampaignSave& record = Campaign(definition.id);
    count(record.triggersInDay, record.triggersInSession, record.firstDayTrigger);
    record.lastTrigger = now;
    // A "rewarded interstitial" matches neither branch, so it counts for its own campaign only.
    if (definition.adType == "interstitial")
        count(triggerInterstitialInDay, triggerInterstitialInSession, firstInterstitialDayTrigger);
    else if (definition.adType == "rewarded video")
        count(triggerVideoInDay, triggerVideoInSession, firstVideoDayTrigger);
}

bool AdCampaignsSave::CountEvent(const AdCampaignDefinition& definition, const std::string& event)
{
    const auto needed = definition.eventTriggers.find(event);
    // An event that the campaign does not list is not counted, since && stops before the
    // increment. With 3 needed, the third call returns true, and so does a fourth if the count was
    // not cleared in between.
    return needed != definition.eventTriggers.end() && ++Campaign(definition.id).eventTriggers[event] >= needed->second;
}
