#pragma once
#include "engine/core/Event.h"
#include "liveops/AdDefinitions.h"

// What is known of one advertisement on its way: an object of texts that travels with every request and answer.
// It is shared, so who asked sees what the networks add.
using AdExtras = std::shared_ptr<Json>;
AdExtras MakeExtras(Json members = Json::Object());
AdExtras CopyWith(const Json& extras, std::string_view key, Json value);

// The hub of the advertisements: requests go in and answers come out here, so that nobody has to know the networks.
// Handlers run at once, in order of subscription; a network may answer before the request returns.
struct VoskoAdEvents
{
    using Id = const std::string&;
    using Extras = const AdExtras&;
    static inline Event<bool, const std::vector<std::string>&> Initialized; // whether there is a network; those that start by themselves
    static inline Event<> Terminated;
    static inline Event<Id, const std::vector<std::string>&> ManualNetworkInitialize; // "" for all
    static inline Event<Id> NetworkInitialized;
    static inline Event<Id, Extras> CanShowAdRequest, PlayAdRequest, AdDismissed;
    static inline Event<Id, bool, Extras> CanShowAdResponse;
    static inline Event<Id, bool, const AdRewards&, Extras> AdPlayedResponse;
    static inline Event<Id, Id, Extras> AdFailedResponse;
    static inline Event<Id, Id> GroupCampaignUpdated; // "" when the group has none

    static void OnInitialized(bool hasNetwork, const std::vector<std::string>& networks);
    static void OnTerminated();
    static void OnManualNetworkInitialize(Id network, const std::vector<std::string>& campaigns);
    static void OnNetworkInitialized(Id network);
    static void OnGroupCampaignUpdated(Id group, Id campaign);
    // These write the campaign into the extras, when anybody listens.
    static void OnCanShowAdRequest(Id campaign, Extras extras);
    static void OnCanShowAdResponse(Id campaign, bool isAvailable, Extras extras);
    static void OnPlayAdRequest(Id campaign, Extras extras);
    static void OnAdPlayedResponse(Id campaign, bool wasPlayed, const AdRewards& rewards, Extras extras);
    static void OnAdDismissed(Id campaign, Extras extras);
    static void OnAdFailedResponse(Id campaign, Id error, Extras extras);
};
