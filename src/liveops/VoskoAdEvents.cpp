/*
 * Raises the hub's events and writes a log line for each in builds that are not a release. What
 * concerns one campaign goes through a single template, which also writes the campaign's id into
 * the shared extras before the handlers see them; news of networks and groups is raised as it
 * comes. Nothing is kept here between calls.
 */
#include "liveops/VoskoAdEvents.h"

#include "data/DataStorage.h"
#include "foundation/DebugTool.h"

namespace
{
void Note(std::string_view event, const std::string& about)
{
    if (!DataStorage::IsRelease())
        DebugTool::Log("Ads: {} {}", event, about);
}

// `more` is what stands between the campaign and the extras in the event's signature: a played
// answer reaches its handlers as campaign, wasPlayed, rewards, extras.
template <class Hub, class... More>
void Tell(std::string_view event, const Hub& hub, const std::string& campaign, const AdExtras& extras, More&&... more)
{
    // The extras are read here even when nobody listens, so they must not be null. The log shows
    // them before the id is written.
    Note(event, campaign + "\n" + extras->Dump(2));
    if (!hub.HasHandlers())
        return;
    // This changes the caller's own object, and an id that was there before is replaced.
    extras->Set("campaign_id", campaign);
    hub.Raise(campaign, std::forward<More>(more)..., extras);
}
}

AdExtras MakeExtras(Json members) { return std::make_shared<Json>(std::move(members)); }

AdExtras CopyWith(const Json& extras, std::string_view key, Json value)
{
    AdExtras copy = MakeExtras(extras);
    copy->Set(key, std::move(value));
    return copy;
}

void VoskoAdEvents::OnInitialized(bool hasNetwork, const std::vector<std::string>& networks)
{
    Note("Initialized", std::to_string(networks.size()));
    Initialized.Raise(hasNetwork, networks);
}
void VoskoAdEvents::OnTerminated()
{
    Note("Terminated", "");
    Terminated.Raise();
}
void VoskoAdEvents::OnManualNetworkInitialize(Id network, const std::vector<std::string>& campaigns)
{
    Note("ManualNetworkInitialize", network);
    ManualNetworkInitialize.Raise(network, campaigns);
}
void VoskoAdEvents::OnNetworkInitialized(Id network)
{
    Note("NetworkInitialized", network);
    NetworkInitialized.Raise(network);
}
void VoskoAdEvents::OnGroupCampaignUpdated(Id group, Id campaign)
{
    Note("GroupCampaignUpdated", group + " " + campaign);
    GroupCampaignUpdated.Raise(group, campaign);
}

void VoskoAdEvents::OnCanShowAdRequest(Id campaign, Extras extras) { Tell("CanShowAdRequest", CanShowAdRequest, campaign, extras); }
void VoskoAdEvents::OnPlayAdRequest(Id campaign, Extras extras) { Tell("PlayAdRequest", PlayAdRequest, campaign, extras); }
void VoskoAdEvents::OnAdDismissed(Id campaign, Extras extras) { Tell("AdDismissed", AdDismissed, campaign, extras); }
void VoskoAdEvents::OnCanShowAdResponse(Id campaign, bool isAvailable, Extras extras)
{
    Tell("CanShowAdResponse", CanShowAdResponse, campaign, extras, isAvailable);
}
void VoskoAdEvents::OnAdPlayedResponse(Id campaign, bool wasPlayed, const AdRewards& rewards, Extras extras)
{
    Tell("AdPlayedResponse", AdPlayedResponse, campaign, extras, wasPlayed, rewards);
}
void VoskoAdEvents::OnAdFailedResponse(Id campaign, Id error, Extras extras)
{
    Tell("AdFailedResponse", AdFailedResponse, campaign, extras, error);
}
