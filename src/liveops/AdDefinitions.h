#pragma once
#include "engine/data/Field.h"

struct CatalogueItem;

// What an advertisement pays: currencies by their code, or items.
using AdRewards = std::map<std::string, float>;

// A source of advertisements.
struct AdNetworkDefinition
{
    std::string name; // chooses its class; campaigns name it too
    std::string id;
    bool active = false;
    bool canCacheFromPlay = false;     // plays without having cached anything
    int priority = 0;                  // higher ones are asked first
    int maxPerHour = 0, maxPerDay = 0; // completed plays after which nothing more is cached; 0: no limit
    bool manualInit = false;
    std::vector<std::string> validAdTypes;
    std::vector<std::string> platforms;
    std::map<std::string, std::string> arguments;
    std::vector<std::string> extraMatchPassive; // what tells the reports of one advertisement from another's
    static std::span<const Field> Fields();
};

// The keys to a network, which no file of the game holds.
struct AdNetworkSecretsDefinition
{
    std::string id; // the network's
    std::map<std::string, std::string> arguments;
};

// What is tuned from afar; -1 and empty texts leave the campaign as it is.
struct CampaignResources
{
    int sessionFrequency = -1, dailyFrequency = -1;
    float timeBetween = -1, timeBefore = -1, timeBetweenAny = -1;
    int disableForPayingUsers = -1, disableForNonpayingUsers = -1;
    std::string groupId;
    float groupWeight = -1, groupTime = -1;
    std::string rewards, events; // JSON
    static std::span<const Field> Fields();
};

// A place in the game where an advertisement may play, with its limits and what it pays.
struct AdCampaignDefinition
{
    std::string name;
    std::string id;
    bool attemptCacheOnStart = false;
    int invalidateForSeconds = 0; // after a play
    std::map<std::string, std::string> arguments;
    bool forceCampaignReward = false; // whatever the network says
    AdRewards rewards;
    std::string adType;                                        // "rewarded video", "interstitial", "rewarded interstitial"
    std::vector<std::string> useNetworks;                      // empty: all
    int maxPerSession = -1, maxPerDay = -1;                    // -1: no limit
    float minTimeBetweenPlays = 0, minTimeBetweenAnyPlays = 0; // seconds
    float minSecondsBeforePlay = 0, minDaysBeforePlay = 0;     // since the first launch
    std::map<std::string, int> eventTriggers;                  // plays by itself after so many events
    bool disableForPayingUsers = false, disableForNonpayingUsers = false;
    std::string groupId;
    float groupWeight = 1;
    float groupTime = 0; // seconds that it stays its group's choice

    static std::shared_ptr<AdCampaignDefinition> FromCatalogue(const CatalogueItem& item);
    void SetResources(const CampaignResources& resources);
    static std::span<const Field> Fields();
};

struct AdControlResources
{
    int maxRewardedVideoSessionFrequency = -1, maxRewardedVideoDailyFrequency = -1;
    int maxStaticInterstitialsSessionFrequency = -1, maxStaticInterstitialsDailyFrequency = -1;
    static std::span<const Field> Fields();
};

// Limits for all campaigns together; -1: none.
struct AdControlDefinition
{
    int maxVideoPerSession = -1, maxVideoPerDay = -1;
    int maxInterstitialPerSession = -1, maxInterstitialPerDay = -1;
    bool disableAll = false;
    void SetResources(const AdControlResources& resources);
};
