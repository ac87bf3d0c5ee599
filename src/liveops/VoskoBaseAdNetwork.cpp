/*
 * Follows the advertisements of one network and turns its reports into answers on the hub. An
 * advertisement moves from m_caching to m_cached, m_playing and m_played as the Tell methods are
 * called, while DoCache, DoPlay and Initialize do the network's own work. Reports are matched to
 * advertisements by comparing a few extras. One timer for loading and one for playing, checked in
 * Update, report a failure when the network stays silent.
 */
#include "liveops/VoskoBaseAdNetwork.h"

#include "engine/time/Time.h"
#include "foundation/DebugTool.h"
#include "liveops/VoskoAdSystem.h"

namespace
{
constexpr auto failures = "network_failure", timedOut = "failed_by_timeout", playedAt = "played_timestamp";

bool Says(const Json& extra, const char* key, std::string_view value = "true") { return extra[key].AsText() == value; }

// What `over` says counts.
void Merge(Json& ad, const Json& over)
{
    for (const auto& [key, value] : Json(over).Members())
        ad.Set(key, value);
}

// Compares pointers, not contents, so a twin with the same extras stays. A null, as Newest returns
// when nothing fits, removes nothing.
void Remove(VoskoBaseAdNetwork::Ads& ads, const AdExtras& ad) { std::erase(ads, ad); }
}

// ---- What it is asked

void VoskoBaseAdNetwork::LoadFromDef(const AdNetworkDefinition& definition, const AdNetworkSecretsDefinition* secret)
{
    m_definition = definition;
    // The extras that Match compares when the content names none.
    if (m_definition.extraMatchPassive.empty())
        m_definition.extraMatchPassive = {"campaign_id", "type", "network"};
    if (secret)
        m_secrets = secret->arguments;
}

std::string VoskoBaseAdNetwork::Argument(const std::string& key) const
{
    const auto found = m_definition.arguments.find(key);
    return found == m_definition.arguments.end() ? "" : found->second;
}

std::string VoskoBaseAdNetwork::Secret(const std::string& key) const
{
    const auto found = m_secrets.find(key);
    return found == m_secrets.end() ? "" : found->second;
}

bool VoskoBaseAdNetwork::Can(const std::string& type) const { return std::ranges::count(m_definition.validAdTypes, type) > 0; }

// Both windows slide with the clock, and a limit of 0 means none. With maxPerHour at 2, plays 10
// and 50 minutes ago forbid another; with plays 10 and 70 minutes ago only one counts, and it is
// allowed.
bool VoskoBaseAdNetwork::SafeToCache() const
{
    const DateTime now = Time::UniversalNow();
    const auto playedWithin = [&](TimeSpan span) { return std::ranges::count_if(m_history, [&](DateTime play) { return now - play <= span; }); };
    return (m_definition.maxPerHour == 0 || playedWithin(TimeSpan::FromHours(1)) < m_definition.maxPerHour)
        && (m_definition.maxPerDay == 0 || playedWithin(TimeSpan::FromDays(1)) < m_definition.maxPerDay);
}

bool VoskoBaseAdNetwork::HasCached(const std::string& type, const AdExtras& extra) const
{
    if (!Can(type))
        return false;
    // Written into the caller's extras, because Match may compare the type and the request need
    // not name it.
    extra->Set("type", type);
    return std::ranges::any_of(m_cached, [&](const AdExtras& ad) { return Match(*extra, *ad); });
}

// Returns without any report when the type is not offered, so the caller has to ask Can first.
void VoskoBaseAdNetwork::Cache(const std::string& type, const AdExtras& extra, bool toPlayAtOnce)
{
    if (!Can(type))
        return;
    extra->Set("type", type);
    extra->Set("network", MyName());
    if (toPlayAtOnce)
        extra->Set("play_from_cache", "play");
    DoCache(type, extra);
}

void VoskoBaseAdNetwork::Play(const std::string& type, const AdExtras& extra)
{
    if (!Can(type))
        return;
    extra->Set("type", type);
    extra->Set("network", MyName());
    DoPlay(type, extra);
}

// The time is kept as text in the extras, put there by TakePlayed, and is read back as ticks.
DateTime VoskoBaseAdNetwork::LastPlayed(const std::string& campaign) const
{
    DateTime last;
    for (const AdExtras& ad : m_played)
        if (Says(*ad, "campaign_id", campaign))
            last.ticks = std::max(last.ticks, static_cast<int64_t>(std::strtoll((*ad)[playedAt].AsText().c_str(), nullptr, 10)));
    return last;
}

// ---- Which advertisement a report is about

// It may say less than the request did, but must contradict it nowhere.
bool VoskoBaseAdNetwork::Match(const Json& report, const Json& ad) const
{
    // At least one key must be present on both sides, or a report that says nothing would fit
    // everything. A report with just the network fits any advertisement of that network, unless it
    // disagrees on another key they share.
    bool compared = false;
    for (const std::string& key : m_definition.extraMatchPassive)
    {
        const Json *left = report.Find(key), *right = ad.Find(key);
        if (!left || !right)
            continue;
        if (left->AsText() != right->AsText())
            return false;
        compared = true;
    }
    return compared;
}

// Searches from the back, so that a vague report is taken to mean the latest advertisement. Null
// when none fits.
AdExtras VoskoBaseAdNetwork::Newest(const Ads& ads, const Json& report) const
{
    const auto found = std::find_if(ads.rbegin(), ads.rend(), [&](const AdExtras& ad) { return Match(report, *ad); });
    return found == ads.rend() ? nullptr : *found;
}

// ---- What becomes of it

void VoskoBaseAdNetwork::TellCaching(const AdExtras& extra)
{
    // There is one timer for loading, not one for each advertisement: a further request starts it
    // anew, and the earlier one is no longer timed.
    StartTimer(m_cacheTimer, "cache_timeout", extra);
    m_caching.push_back(extra);
}

void VoskoBaseAdNetwork::TellCached(const AdExtras& extra)
{
    m_cacheTimer.at = 0;
    AdExtras ad = Newest(m_caching, *extra);
    Remove(m_caching, ad);
    // A report that fits nothing still gives an advertisement, made of what the report says.
    if (!ad)
        ad = MakeExtras();
    Merge(*ad, *extra);
    SetFailed(*ad, false);
    // Has to be in the list before the hub is told, since a play request is handled at once and
    // looks for it there.
    m_cached.push_back(ad);
    const std::string campaign = (*ad)["campaign_id"].AsText();
    // Sent as a separate object, so that what handlers write into the answer does not reach the
    // stored advertisement.
    const AdExtras answer = MakeExtras(*ad);
    if (Says(*ad, "play_from_cache", "play"))
        VoskoAdEvents::OnPlayAdRequest(campaign, answer);
    else
        VoskoAdEvents::OnCanShowAdResponse(campaign, true, answer);
}

void VoskoBaseAdNetwork::TellNotCached(const AdExtras& extra)
{
    m_cacheTimer.at = 0;
    const AdExtras ad = Newest(m_caching, *extra);
    const AdExtras answer = MakeExtras(ad ? *ad : Json::Object());
    Merge(*answer, *extra);
    // The name of this network is now among the failed, so a retry goes to the others.
    SetFailed(*answer, true);
    // What only took too long may still arrive.
    if (!Says(*extra, timedOut))
        Remove(m_caching, ad);
    const std::string campaign = (*answer)["campaign_id"].AsText();
    if (Says(*answer, "retry_notcached"))
        VoskoAdEvents::OnCanShowAdRequest(campaign, answer);
    else
        VoskoAdEvents::OnCanShowAdResponse(campaign, false, answer);
}

void VoskoBaseAdNetwork::TellPlaying(const AdExtras& extra)
{
    AdExtras ad = Newest(m_cached, *extra);
    Remove(m_cached, ad);
    // An advertisement loaded for one campaign can be played for another if the content does not
    // match by campaign. It then takes the id of the one that plays it, so that the play and its
    // reward count there.
    if (!ad)
        ad = MakeExtras(*extra);
    else if (const Json* campaign = extra->Find("campaign_id"))
        ad->Set("campaign_id", *campaign);
    m_playing.push_back(ad);
    StartTimer(m_playTimer, "play_timeout", ad);
}

void VoskoBaseAdNetwork::TellShown()
{
    constexpr double longestAd = 300; // seconds; nobody sits before a picture that never ends
    // A timer at 0 has ended or was never wanted, and a late report must not wake it.
    if (m_playTimer.at != 0)
        m_playTimer.at = Time::UnscaledRunning() + longestAd;
}

// The first report of its end, whether of its success or that it was closed, counts as the play.
AdExtras VoskoBaseAdNetwork::TakePlayed(const AdExtras& extra)
{
    m_playTimer.at = 0;
    AdExtras ad = Newest(m_playing, *extra);
    // The first report moves the advertisement to m_played and stamps it. A second one finds it
    // there, so a success followed by a dismissal is one play.
    if (ad)
    {
        const DateTime now = Time::UniversalNow();
        Remove(m_playing, ad);
        m_played.push_back(ad);
        // SafeToCache counts these for the hourly and daily limits, while the stamp below serves
        // the wait of the campaign.
        m_history.push_back(now);
        ad->Set(playedAt, std::to_string(now.ticks));
    }
    else if (ad = Newest(m_played, *extra); !ad)
    {
        DebugTool::LogError("{} reports an advertisement that nobody asked for: {}", MyName(), extra->Dump());
        ad = MakeExtras();
    }
    // Goes into the stored advertisement, so that what one report leaves there is seen by the
    // next, such as ad_success by TellDismissed.
    Merge(*ad, *extra);
    SetFailed(*ad, false);
    return ad;
}

void VoskoBaseAdNetwork::TellSuccess(const AdExtras& extra)
{
    const AdExtras ad = TakePlayed(extra);
    const std::string id = (*ad)["campaign_id"].AsText();
    AdRewards rewards;
    const auto campaign = VoskoAdSystem::GetAdCampaignDefinitionByID(id);
    if (campaign)
        rewards = campaign->rewards;
    // A forced reward is always the campaign's own. Otherwise a readable object in the extras
    // replaces it entirely: if the campaign gives 5 and the extras say 10, 10 is paid, but 5 when
    // forced.
    const bool isForced = campaign && (campaign->forceCampaignReward || Says(*ad, "force_campaign_reward"));
    if (const Json sent = Json::TryParse((*ad)["rewards"].AsText()); !isForced && sent.IsObject())
    {
        rewards.clear();
        for (const auto& [code, amount] : sent.Members())
            rewards[code] = amount.AsFloat();
    }
    // It was closed before the reward came: a usual end after all.
    if (ad->Remove("ad_canceled"))
        ad->Set("ad_dismissed", "true");
    ad->Set("ad_success", "true");
    VoskoAdEvents::OnAdPlayedResponse(id, true, rewards, MakeExtras(*ad));
}

void VoskoBaseAdNetwork::TellDismissed(const AdExtras& extra)
{
    const AdExtras ad = TakePlayed(extra);
    // Closed before any success counts as canceled for now; TellSuccess turns that into dismissed
    // if the reward still comes.
    ad->Set(Says(*ad, "ad_success") ? "ad_dismissed" : "ad_canceled", "true");
    VoskoAdEvents::OnAdDismissed((*ad)["campaign_id"].AsText(), MakeExtras(*ad));
}

void VoskoBaseAdNetwork::TellFailed(const AdExtras& extra)
{
    m_playTimer.at = 0;
    const AdExtras ad = Newest(m_playing, *extra);
    const AdExtras answer = MakeExtras(ad ? *ad : Json::Object());
    Merge(*answer, *extra);
    SetFailed(*answer, true);
    // After a time-out the advertisement stays in m_playing, so that a late success still finds it
    // and its campaign.
    if (!Says(*extra, timedOut))
        Remove(m_playing, ad);
    const std::string campaign = (*answer)["campaign_id"].AsText();
    if (Says(*answer, "retry_adfailed"))
        VoskoAdEvents::OnPlayAdRequest(campaign, answer);
    else
        VoskoAdEvents::OnAdFailedResponse(campaign, (*answer)["error"].AsText(), answer);
}

// Who failed is left out when the request goes on to the next network.
void VoskoBaseAdNetwork::SetFailed(Json& extra, bool failed) const
{
    Json* known = extra.Find(failures);
    // Success has nothing to clear when no list exists, and does not create one.
    if (!known && !failed)
        return;
    Json names = known ? *known : Json::List();
    // Removed before it is added, so a name stands there once. From A, B, a new failure of A gives
    // B, A; a success of A leaves B.
    std::erase(names.Items(), Json(MyName()));
    if (failed)
        names.Add(MyName());
    extra.Set(failures, std::move(names));
}

// ---- Time-outs

void VoskoBaseAdNetwork::StartTimer(TimeOut& timer, const std::string& argument, const AdExtras& extra)
{
    // Used when the content gives no number. A given 0 switches the time-out off, since `at` then
    // stays 0, the mark of a resting timer.
    double seconds = 4;
    if (const Json given = Json::TryParse(Argument(argument)); given.IsNumber())
        seconds = given.AsDouble();
    // Holds a copy of the extras as they were at the start, which Update reports from.
    timer = {seconds == 0 ? 0 : Time::UnscaledRunning() + seconds, MakeExtras(*extra)};
}

void VoskoBaseAdNetwork::Update()
{
    // The exchange stops the timer before anything is reported, so each run-out is told once even
    // if the report starts another request.
    const auto isOver = [](TimeOut& timer) { return timer.at != 0 && Time::UnscaledRunning() >= timer.at && std::exchange(timer.at, 0) != 0; };
    const auto report = [](const TimeOut& timer, const char* error) {
        const AdExtras extra = CopyWith(*timer.extra, "error", error);
        // Tells TellNotCached and TellFailed to keep the advertisement in its list, as it may only
        // be late.
        extra->Set(timedOut, "true");
        return extra;
    };
    if (isOver(m_cacheTimer))
        TellNotCached(report(m_cacheTimer, "Caching ad timed out!"));
    if (isOver(m_playTimer))
        TellFailed(report(m_playTimer, "Playing ad timed out!"));
}

// ---- Starting

void VoskoBaseAdNetwork::Start()
{
    if (m_definition.manualInit)
        VoskoAdEvents::ManualNetworkInitialize.Subscribe(this, &VoskoBaseAdNetwork::HandleManualInitialize);
    else if (std::vector<std::string> campaigns; !m_started)
    {
        // The ids known at this moment; campaigns added later are not passed to Initialize.
        for (const auto& campaign : VoskoAdSystem::AdCampaignDefinitions())
            campaigns.push_back(campaign->id);
        TryToStart(campaigns);
    }
}

void VoskoBaseAdNetwork::HandleManualInitialize(const std::string& network, const std::vector<std::string>& campaigns)
{
    if (!m_started && (network.empty() || network == MyName()))
        TryToStart(campaigns);
}

void VoskoBaseAdNetwork::TryToStart(const std::vector<std::string>& campaigns)
{
    // Connected before Initialize, so that what the network reports during its start is not lost.
    // If it fails, the connection is undone and a later manual request may try again.
    Connect(true);
    m_started = Initialize(campaigns);
    if (m_started)
        VoskoAdEvents::OnNetworkInitialized(MyName());
    else
        Connect(false);
}

void VoskoBaseAdNetwork::Connect(bool connected)
{
    // A repeated call with the same state does nothing, so the events are not connected twice when
    // both TryToStart and OnEnable ask for it.
    if (std::exchange(m_connected, connected) == connected)
        return;
    if (connected)
        ConnectEvents();
    else
        DisconnectEvents();
}

void VoskoBaseAdNetwork::OnEnable()
{
    // Before a successful start there is nothing to reconnect; TryToStart does that itself.
    if (m_started)
        Connect(true);
}

// m_started stays as it is, so OnEnable can reconnect without starting the network again.
void VoskoBaseAdNetwork::OnDisable() { Connect(false); }
