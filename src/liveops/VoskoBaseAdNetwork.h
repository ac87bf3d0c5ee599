#pragma once
#include "engine/core/Component.h"
#include "liveops/VoskoAdEvents.h"

// A source of advertisements. A class for one overrides Initialize, DoCache and DoPlay and reports what becomes of
// them; limits, time-outs and what was asked of whom are kept here.
class VoskoBaseAdNetwork : public Component
{
public:
    using Ads = std::vector<AdExtras>; // the oldest first

    void LoadFromDef(const AdNetworkDefinition& definition, const AdNetworkSecretsDefinition* secret);
    const std::string& MyName() const { return m_definition.name; }
    const AdNetworkDefinition& Definition() const { return m_definition; }

    bool Can(const std::string& type) const;
    // The hourly and daily limits hold back caching only, never what is there already.
    bool SafeToCache() const;
    bool HasCached(const std::string& type, const AdExtras& extra) const;
    void Cache(const std::string& type, const AdExtras& extra, bool toPlayAtOnce);
    void Play(const std::string& type, const AdExtras& extra);
    // When an advertisement of the campaign was last watched here, in this run; the zero date: never.
    DateTime LastPlayed(const std::string& campaign) const;

    const Ads& CachedAds() const { return m_cached; }
    const Ads& PlayingAds() const { return m_playing; }
    const Ads& PlayedAds() const { return m_played; }

    void Start() override;
    void OnEnable() override;
    void OnDisable() override;
    void Update() override;

protected:
    virtual bool Initialize(const std::vector<std::string>& campaigns) = 0;
    virtual void ConnectEvents() {}
    virtual void DisconnectEvents() {}
    // First TellCaching, then at once or later TellCached or TellNotCached.
    virtual void DoCache(const std::string& type, const AdExtras& extra) = 0;
    // First TellPlaying, then at once or later TellSuccess and TellDismissed, or TellFailed.
    virtual void DoPlay(const std::string& type, const AdExtras& extra) = 0;

    void TellCaching(const AdExtras& extra);
    void TellCached(const AdExtras& extra);
    void TellNotCached(const AdExtras& extra);
    void TellPlaying(const AdExtras& extra);
    void TellShown();                          // it is on the screen: "play_timeout" was for one that never comes
    void TellSuccess(const AdExtras& extra);   // watched to its end
    void TellDismissed(const AdExtras& extra); // closed, before or after the success
    void TellFailed(const AdExtras& extra);

    std::string Argument(const std::string& key) const;
    std::string Secret(const std::string& key) const;

private:
    // Only the newest request can run out of time.
    struct TimeOut
    {
        double at = 0; // 0: none
        AdExtras extra;
    };

    bool Match(const Json& report, const Json& ad) const;
    AdExtras Newest(const Ads& ads, const Json& report) const;
    AdExtras TakePlayed(const AdExtras& extra);
    void SetFailed(Json& extra, bool failed) const;
    void StartTimer(TimeOut& timer, const std::string& argument, const AdExtras& extra);
    void HandleManualInitialize(const std::string& network, const std::vector<std::string>& campaigns);
    void Connect(bool connected);
    void TryToStart(const std::vector<std::string>& campaigns);

    AdNetworkDefinition m_definition;
    std::map<std::string, std::string> m_secrets;
    std::vector<DateTime> m_history; // of completed plays
    Ads m_caching, m_cached, m_playing, m_played;
    TimeOut m_cacheTimer, m_playTimer;
    bool m_connected = false;
    bool m_started = false;
};
