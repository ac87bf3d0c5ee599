#pragma once
#include "liveops/AdDefinitions.h"

struct AdCampaignSave
{
    std::string id;
    int triggersInDay = 0;
    DateTime firstDayTrigger, lastTrigger;
    std::map<std::string, int> eventTriggers; // seen since the last play that they caused
    int triggersInSession = 0;                // not saved
    static std::span<const Field> Fields();
};

// Campaigns that share a place: one of them at a time.
struct AdGroupSave
{
    std::string id;
    DateTime lastShown;
    float currentTime = 0; // seconds that the present campaign stays
    std::string currentCampaign;
    double GetTimeLeft() const;
    static std::span<const Field> Fields();
};

// What was played, and with that what may play now. Days are the server's.
struct AdCampaignsSave
{
    std::vector<AdCampaignSave> campaigns;
    int triggerVideoInDay = 0, triggerInterstitialInDay = 0;
    DateTime firstVideoDayTrigger, firstInterstitialDayTrigger;
    std::vector<AdGroupSave> groups;
    int triggerVideoInSession = 0, triggerInterstitialInSession = 0; // not saved

    void Load(const std::string& text);
    void SendToSave() const;
    // The records of campaigns and groups are made when they are first asked for.
    AdCampaignSave& Campaign(const std::string& id);
    AdGroupSave* Group(const std::string& id);

    // The campaign's own limits; those of all campaigns together are the ad system's.
    bool FollowsRules(const AdCampaignDefinition& definition);
    void SetPlayed(const AdCampaignDefinition& definition);
    // Whether the event has now happened often enough for the campaign to play; it counts on until it does.
    bool CountEvent(const AdCampaignDefinition& definition, const std::string& event);
    static std::span<const Field> Fields();
};

// Begins the count anew with the server's next day.
int& CountOfDay(int& count, DateTime firstOfDay);
