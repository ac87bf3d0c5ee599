#pragma once
#include "engine/core/Component.h"
#include "liveops/AdCampaignsSave.h"
#include "liveops/VoskoAdEvents.h"
#include "persistence/SaveValue.h"

class VoskoBaseAdNetwork;

// Plays advertisements within their limits. The game names a campaign; which network shows it is decided here. Where
// there is no such campaign nothing may play, and the game goes on without.
class VoskoAdSystem : public Component
{
public:
    using Played = std::function<void(bool watched)>;
    enum CanPlayResult
    {
        MaxInterstitialPerDayReached,
        MaxInterstitialPerSessionReached,
        MaxVideoPerDayReached,
        MaxVideoPerSessionReached,
        No,
        Yes
    };

    static CanPlayResult CanPlay(const std::string& campaign);
    // Answers whether it goes on; `played` is called once it is paid for, or with false as soon as nothing comes of it.
    // A forced one skips the limits of all campaigns together. A passive one shows neither cover nor failure.
    static bool PlayAd(const std::string& campaign, const Played& played = {}, bool forced = false);
    static bool PlayAdPassive(const std::string& campaign, const Played& played = {}, bool forced = false);

    // Groups play whichever campaign is their present choice.
    static CanPlayResult CanPlayGroup(const std::string& group);
    static void PlayGroup(const std::string& group, const Played& played = {}, bool forced = false);
    static AdGroupSave* GetGroup(const std::string& group);
    static void AssignCampaign(const std::string& group);

    static AdControlDefinition& AdControl() { return s_control; }
    // May come before the definitions.
    static void LoadSave(const SaveData& data);

    struct Definitions
    {
        std::vector<AdNetworkDefinition> networks;
        std::vector<std::shared_ptr<AdCampaignDefinition>> campaigns;
        std::vector<AdNetworkSecretsDefinition> secrets;
        bool isAmazon = false;
    };
    // Only the first call counts.
    static void Initialize(const Definitions& definitions);
    static bool IsAmazon() { return s_isAmazon; }
    // Of the backend's catalogue, which may come earlier than the rest. A campaign of the same id is replaced.
    static void AddCampaign(std::shared_ptr<AdCampaignDefinition> campaign);
    static const std::vector<std::shared_ptr<AdCampaignDefinition>>& AdCampaignDefinitions() { return s_campaigns; }
    static std::shared_ptr<AdCampaignDefinition> GetAdCampaignDefinitionByID(const std::string& id);

    void Awake() override;
    void OnDestroy() override;

private:
    using Networks = std::vector<VoskoBaseAdNetwork*>;

    void CreateNetworks(const Definitions& definitions);
    Routine CacheOnStart();
    void HandleCanShowRequest(const std::string& id, const AdExtras& extra);
    void HandlePlayRequest(const std::string& id, const AdExtras& extra);
    void HandleEvent(const std::string& event, std::map<std::string, std::string>& parameters);
    Networks Candidates(const AdCampaignDefinition& campaign, const Json& extra) const;
    int SecondsToWait(const AdCampaignDefinition& campaign) const;

    static void TellReady();
    static bool Begin(const std::string& campaign, const Played& played, bool forced, bool passive);
    Routine Play(std::string campaign, bool passive, Played played);
    void HandlePlayed(const std::string& campaign, bool watched, const Played& played);
    Routine AwaitBalances();
    void HandleBalances(std::map<std::string, int>& balances);

    static inline Ref<VoskoAdSystem> s_instance;
    static inline std::vector<std::shared_ptr<AdCampaignDefinition>> s_campaigns;
    static inline AdControlDefinition s_control;
    static inline AdCampaignsSave s_save;
    static inline bool s_isAmazon = false;
    static inline bool s_isLoaded = false; // what was counted

    std::vector<Ref<VoskoBaseAdNetwork>> m_networks; // the first asked stand first
    bool m_isPlaying = false;
    bool m_awaitsBalances = false;
};
