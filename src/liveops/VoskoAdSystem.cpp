/*
 * Decides whether a campaign may play and which network serves it. The game's calls go through
 * Begin into a routine that saves first and then hands over to AdPop; the end comes back to
 * HandlePlayed, which counts the play, chooses anew for the groups and waits for the balances.
 * Requests arrive over the VoskoAdEvents hub and are passed to a network or refused. Campaigns,
 * limits and counts are static, so they may be filled before the component exists, but nothing
 * plays until there is both an instance and a loaded save.
 */
#include "liveops/VoskoAdSystem.h"

#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/TriggerEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/RandomExtensions.h"
#include "liveops/AdPop.h"
#include "liveops/MediationAdNetwork.h"
#include "liveops/TestAdNetworks.h"
#include "persistence/SaveController.h"

REGISTER_COMPONENT(VoskoAdSystem);

namespace
{
constexpr double patience = 20; // seconds, with the backend
constexpr auto unknownCampaign = "Need a campaign id to be able to track.";

// Gives the adding of any network class the same signature, so that a plain function pointer fits
// into the table below.
template <class Network>
VoskoBaseAdNetwork& AddTo(SceneObject& object) { return object.Add<Network>(); }

// Ties the names used in the content to classes. CreateNetworks passes over a definition whose
// name has no row here, so a new network class needs one.
constexpr struct
{
    std::string_view name;
    VoskoBaseAdNetwork& (*add)(SceneObject& object);
} networkClasses[] = {
    {"TestAdNetwork", AddTo<TestAdNetwork>},
    {"FailAdNetwork", AddTo<FailAdNetwork>},
    {"SlowAdNetwork", AddTo<SlowAdNetwork>},
    {"RandomAdNetwork", AddTo<RandomAdNetwork>},
    {"appslovin", AddTo<MediationAdNetwork>},
};

// The campaign's own arguments go in first, so that none of them can replace the id or the rewards
// written after them.
void AddCampaignIntoExtra(const AdCampaignDefinition& campaign, Json& extra)
{
    for (const auto& [key, value] : campaign.arguments)
        extra.Set(key, value);
    Json rewards = Json::Object();
    for (const auto& [code, amount] : campaign.rewards)
        rewards.Set(code, amount);
    extra.Set("campaign_id", campaign.id);
    // Kept as text like the other extras; VoskoBaseAdNetwork::TellSuccess parses it again when the
    // advertisement is paid for.
    extra.Set("rewards", rewards.Dump());
    if (campaign.forceCampaignReward)
        extra.Set("force_campaign_reward", "true");
}
}

// ---- Definitions

std::shared_ptr<AdCampaignDefinition> VoskoAdSystem::GetAdCampaignDefinitionByID(const std::string& id)
{
    const auto found = std::ranges::find_if(s_campaigns, [&](const auto& campaign) { return campaign->id == id; });
    return found == s_campaigns.end() ? nullptr : *found;
}

// Removing before adding keeps one entry for each id, which the lookup by id counts on. The new
// one stands last, and whoever still holds the old definition keeps it alive through the shared
// pointer.
void VoskoAdSystem::AddCampaign(std::shared_ptr<AdCampaignDefinition> campaign)
{
    std::erase_if(s_campaigns, [&](const auto& known) { return known->id == campaign->id; });
    s_campaigns.push_back(std::move(campaign));
}

void VoskoAdSystem::Initialize(const Definitions& definitions)
{
    if (s_instance)
        return;
    s_isAmazon = definitions.isAmazon;
    // What AddCampaign brought earlier stays: the definitions only fill in the ids that are still
    // unknown. Of two with the same id in this list, the first wins.
    for (const auto& campaign : definitions.campaigns)
        if (!GetAdCampaignDefinitionByID(campaign->id))
            s_campaigns.push_back(campaign);
    SceneObject::Create("VoskoAdSystem").Add<VoskoAdSystem>().CreateNetworks(definitions);
    TellReady();
}

void VoskoAdSystem::Awake()
{
    s_instance = this;
    Object().SurviveSceneLoads();
    VoskoAdEvents::CanShowAdRequest.Subscribe(this, &VoskoAdSystem::HandleCanShowRequest);
    VoskoAdEvents::PlayAdRequest.Subscribe(this, &VoskoAdSystem::HandlePlayRequest);
    EventManager::System::EventTriggered.Subscribe(this, &VoskoAdSystem::HandleEvent);
}

// The statics outlive the component, so they are emptied by hand. After this the save, the limits
// and the campaigns have to be given again before anything can play.
void VoskoAdSystem::OnDestroy()
{
    s_campaigns.clear();
    s_control = {};
    s_save = {};
    s_isAmazon = s_isLoaded = false;
    VoskoAdEvents::OnTerminated();
}

void VoskoAdSystem::CreateNetworks(const Definitions& definitions)
{
    std::vector<std::string> automatic;
    for (const AdNetworkDefinition& definition : definitions.networks)
    {
        // The name picks the class, while the id, further down, picks the secrets.
        const auto row = std::ranges::find(networkClasses, definition.name, [](const auto& known) { return known.name; });
        const bool isForHere = std::ranges::count(definition.platforms, s_isAmazon ? "amazon" : "google play") > 0;
        if (!definition.active || !isForHere || row == std::end(networkClasses))
            continue;
        SceneObject& object = SceneObject::Create(definition.name);
        object.SetParent(&Object());
        VoskoBaseAdNetwork& network = row->add(object);
        const auto secret = std::ranges::find(definitions.secrets, definition.id, &AdNetworkSecretsDefinition::id);
        // The definition has to be in place before the network's Start runs, since that reads from
        // it whether to wait for a manual start. Without matching secrets the network gets null.
        network.LoadFromDef(definition, secret == definitions.secrets.end() ? nullptr : &*secret);
        m_networks.push_back(&network);
        if (!definition.manualInit)
            automatic.push_back(definition.id);
    }
    // Highest priority first, and stable, so that equals keep the order of the content: 1, 5, 5
    // becomes 5, 5, 1 with the earlier 5 in front. The searches below take the first network that
    // fits and so depend on this order.
    std::ranges::stable_sort(m_networks, std::greater(), [](const auto& network) { return network->Definition().priority; });
    VoskoAdEvents::OnInitialized(!m_networks.empty(), automatic);
    StartRoutine(CacheOnStart());
}

Routine VoskoAdSystem::CacheOnStart()
{
    co_await RealSeconds(5);
    // A copy, because the handlers of a request run at once and may add a campaign, which would
    // spoil the loop over the original list. Each request gets extras of its own, as the campaign
    // is written into them.
    const auto campaigns = s_campaigns;
    for (const auto& campaign : campaigns)
        if (campaign->attemptCacheOnStart)
            VoskoAdEvents::OnCanShowAdRequest(campaign->id, MakeExtras());
}

// ---- Requests: the first network that has one, or can get one

VoskoAdSystem::Networks VoskoAdSystem::Candidates(const AdCampaignDefinition& campaign, const Json& extra) const
{
    // Keeps the order of m_networks, so the highest priority still comes first.
    Networks candidates;
    // Names that VoskoBaseAdNetwork::SetFailed wrote. If A stands before B and A failed, the
    // repeated request carries A's name here and only B is left. An empty useNetworks allows all
    // networks.
    const auto& failed = extra["network_failure"].Items();
    for (const auto& network : m_networks)
        if (network && std::ranges::count(failed, Json(network->MyName())) == 0
            && (campaign.useNetworks.empty() || std::ranges::count(campaign.useNetworks, network->MyName()) > 0))
            candidates.push_back(network.Get());
    return candidates;
}

// Looks for the latest play on any network, so changing the network does not shorten the wait.
int VoskoAdSystem::SecondsToWait(const AdCampaignDefinition& campaign) const
{
    DateTime last;
    for (const auto& network : m_networks)
        if (network)
            last = std::max(last, network->LastPlayed(campaign.id));
    // The seconds passed are cut to whole ones, so the rest is rounded up: with 60 to wait and
    // 12.7 passed, 60 - 12 = 48 remain. After the clock went back by 30 seconds, the same campaign
    // waits 60 + 30 = 90.
    const double since = (Time::UniversalNow() - last).TotalSeconds();
    // A clock that was set back must not lock a campaign that never waits.
    return campaign.invalidateForSeconds > 0 && since < campaign.invalidateForSeconds ? campaign.invalidateForSeconds - static_cast<int>(since) : 0;
}

void VoskoAdSystem::HandleCanShowRequest(const std::string& id, const AdExtras& extra)
{
    // The error goes into a copy, so that it does not stay behind in the extras of whoever asked.
    const auto refuse = [&](const std::string& error) { VoskoAdEvents::OnCanShowAdResponse(id, false, CopyWith(*extra, "error", error)); };
    const auto campaign = GetAdCampaignDefinitionByID(id);
    if (!campaign)
        return refuse(unknownCampaign);
    // Must come before the networks are asked, since they compare their advertisements with what
    // the extras say.
    AddCampaignIntoExtra(*campaign, *extra);
    if (SecondsToWait(*campaign) > 0)
        return refuse("Cannot request ad. Campaign invalidated temporarily. " + id);
    const Networks candidates = Candidates(*campaign, *extra);
    for (VoskoBaseAdNetwork* network : candidates)
        if (network->HasCached(campaign->adType, extra))
        {
            const AdExtras answer = CopyWith(*extra, "type", campaign->adType);
            answer->Set("network", network->MyName());
            VoskoAdEvents::OnCanShowAdResponse(id, true, answer);
        }
    for (VoskoBaseAdNetwork* network : candidates)
        if (network->SafeToCache() && network->Can(campaign->adType))
            return network->Cache(campaign->adType, extra, false);
    refuse("Unable to cache an ad on any networks. " + id);
}

void VoskoAdSystem::HandlePlayRequest(const std::string& id, const AdExtras& extra)
{
    // `response` is the error that the event itself carries, `error` the text in the extras; the
    // two differ when the networks are used up.
    const auto refuse = [&](const std::string& response, const std::string& error) {
        VoskoAdEvents::OnAdFailedResponse(id, response, CopyWith(*extra, "error", error));
    };
    const auto campaign = GetAdCampaignDefinitionByID(id);
    if (!campaign)
        return refuse(unknownCampaign, unknownCampaign);
    AddCampaignIntoExtra(*campaign, *extra);
    if (const int seconds = SecondsToWait(*campaign); seconds > 0)
    {
        const std::string error = fmt::format("This campaign needs {} seconds to pass to play. {}", seconds, id);
        return refuse(error, error);
    }
    const Networks candidates = Candidates(*campaign, *extra);
    // All candidates are asked for a ready advertisement before any has to load one. A lower
    // network with one in hand therefore goes before a higher one without.
    for (VoskoBaseAdNetwork* network : candidates)
        if (network->HasCached(campaign->adType, extra))
            return network->Play(campaign->adType, extra);
    // Some networks can load within Play. For the others the request is marked to play at once,
    // and TellCached sends a new play request when the advertisement is there, which the loop
    // above then serves.
    for (VoskoBaseAdNetwork* network : candidates)
        if (network->SafeToCache() && network->Can(campaign->adType))
            return network->Definition().canCacheFromPlay ? network->Play(campaign->adType, extra) : network->Cache(campaign->adType, extra, true);
    // Also the end of a chain of retries, once the networks that failed have all been left out.
    refuse("All defined ad networks are used up for this campaign. " + id, "Unable to play an ad on any networks. " + id);
}

// ---- Limits

VoskoAdSystem::CanPlayResult VoskoAdSystem::CanPlay(const std::string& id)
{
    const auto campaign = GetAdCampaignDefinitionByID(id);
    // Until the save is loaded the counts mean nothing, so the answer is No rather than a limit
    // reached.
    if (!s_instance || !s_isLoaded || s_control.disableAll || !campaign)
        return No;
    // A negative limit means none, and 0 forbids at once. With a limit of 3, a count of 2 may
    // still play and a count of 3 may not.
    const auto isReached = [](int count, int limit) { return limit >= 0 && count >= limit; };
    // The day is asked before the session, so it is the one reported when both are used up. Other
    // types of advertisement have no common limit, only the rules of their campaign.
    if (campaign->adType == "interstitial")
    {
        if (isReached(CountOfDay(s_save.triggerInterstitialInDay, s_save.firstInterstitialDayTrigger), s_control.maxInterstitialPerDay))
            return MaxInterstitialPerDayReached;
        if (isReached(s_save.triggerInterstitialInSession, s_control.maxInterstitialPerSession))
            return MaxInterstitialPerSessionReached;
    }
    else if (campaign->adType == "rewarded video")
    {
        if (isReached(CountOfDay(s_save.triggerVideoInDay, s_save.firstVideoDayTrigger), s_control.maxVideoPerDay))
            return MaxVideoPerDayReached;
        if (isReached(s_save.triggerVideoInSession, s_control.maxVideoPerSession))
            return MaxVideoPerSessionReached;
    }
    return s_save.FollowsRules(*campaign) ? Yes : No;
}

void VoskoAdSystem::LoadSave(const SaveData& data)
{
    // A save without this entry is no failure: it leaves the counts as they are and still counts
    // as loaded, or a new player would never get an advertisement.
    if (const auto saved = data.find("vasData"); saved != data.end())
        s_save.Load(saved->second.GetString());
    s_isLoaded = true;
    TellReady();
}

// Called from both Initialize and LoadSave, which may come in either order; the first of them
// finds the other half missing and stays silent.
void VoskoAdSystem::TellReady()
{
    std::map<std::string, std::string> none;
    if (s_instance && s_isLoaded)
        EventManager::System::OnEventTriggered("ads_ready", none);
}

void VoskoAdSystem::HandleEvent(const std::string& event, std::map<std::string, std::string>&)
{
    const auto campaigns = s_campaigns;
    // The trigger is erased only when Begin goes on. If it refuses, perhaps because another
    // advertisement is playing, the count stays for the next event. These plays are forced and
    // passive: they skip the common limits, but not the campaign's own rules.
    for (const auto& campaign : campaigns)
        if (s_save.CountEvent(*campaign, event) && Begin(campaign->id, {}, true, true))
            s_save.Campaign(campaign->id).eventTriggers.erase(event);
}

// ---- Playing

bool VoskoAdSystem::PlayAd(const std::string& campaign, const Played& played, bool forced) { return Begin(campaign, played, forced, false); }
bool VoskoAdSystem::PlayAdPassive(const std::string& campaign, const Played& played, bool forced) { return Begin(campaign, played, forced, true); }

// Even a forced play needs the loaded save, since the campaign's rules are checked against it. A
// refusal calls `played` before this returns.
bool VoskoAdSystem::Begin(const std::string& id, const Played& played, bool forced, bool passive)
{
    const auto campaign = GetAdCampaignDefinitionByID(id);
    // One at a time, so that each answer reaches whoever asked for it.
    const bool mayPlay = s_instance && s_isLoaded && campaign && !s_instance->m_isPlaying && (forced ? s_save.FollowsRules(*campaign) : CanPlay(id) == Yes);
    if (mayPlay)
    {
        // Set before the routine starts, so that a second call is refused while the first still
        // waits for its save. HandlePlayed clears it.
        s_instance->m_isPlaying = true;
        s_instance->StartRoutine(s_instance->Play(id, passive, played));
    }
    else if (played)
        played(false);
    return mayPlay;
}

// The campaign and the callback are taken by value, because the routine goes on after Begin has
// returned and references to its arguments could be dangling by then.
Routine VoskoAdSystem::Play(std::string campaign, bool passive, Played played)
{
    // The reward is counted on what the backend knows.
    if (SaveController::ShouldSave() && !SaveController::SaveForceLocked())
    {
        const AdCover cover("AP_SavingGame");
        const RoutineHandle saving = StartRoutine(SaveController::UntilSaved(false));
        // Unscaled time, so that a game standing still cannot stretch the wait. When patience ends
        // the advertisement is shown even if the save is still running.
        const double patienceEnds = Time::UnscaledRunning() + patience;
        co_await Until([&] { return !saving.IsRunning() || Time::UnscaledRunning() > patienceEnds; });
    }
    // The answer may come after this component is gone, so the callback holds a Ref and checks it
    // instead of trusting `this`.
    AdPop::ShowAd(campaign, passive, [self = Ref<VoskoAdSystem>(this), campaign, played](bool watched) {
        if (self)
            self->HandlePlayed(campaign, watched, played);
    });
}

void VoskoAdSystem::HandlePlayed(const std::string& id, bool watched, const Played& played)
{
    // Cleared before `played` is called, so that the callback can start the next advertisement.
    m_isPlaying = false;
    const auto campaign = GetAdCampaignDefinitionByID(id);
    if (watched && campaign)
    {
        // Counted before the groups choose again, since AssignCampaign asks CanPlay and has to see
        // this play.
        s_save.SetPlayed(*campaign);
        // The ids are gathered first, because AssignCampaign changes currentCampaign, the very
        // field searched for, and its handlers run at once.
        std::vector<std::string> shown;
        for (const AdGroupSave& group : s_save.groups)
            if (group.currentCampaign == id)
                shown.push_back(group.id);
        for (const std::string& group : shown)
            AssignCampaign(group);
        // Only now, so that the new choices of the groups are saved together with the count.
        s_save.SendToSave();
        StartRoutine(AwaitBalances());
    }
    if (played)
        played(watched);
}

// What was earned is on the backend and has been asked for. Nobody spends meanwhile what may not be there, and who has
// a quick backend sees no cover at all.
Routine VoskoAdSystem::AwaitBalances()
{
    constexpr double unnoticed = 0.5; // seconds
    m_awaitsBalances = true;
    // Lives as long as the routine, so the answer is heard during the short wait as well as under
    // the cover.
    const ScopedSubscription<VoskoAdSystem, std::map<std::string, int>&> answered(EventManager::Cloud::CurrenciesResponse, this, &VoskoAdSystem::HandleBalances);
    co_await RealSeconds(unnoticed);
    // An answer after 0.3 seconds ends it here without a cover; one after 3 seconds finds the
    // cover up for about 2.5. If another advertisement has begun meanwhile, it is left
    // undisturbed.
    if (!m_awaitsBalances || m_isPlaying)
        co_return;
    const AdCover cover("AP_UpdateProfile");
    const double patienceEnds = Time::UnscaledRunning() + patience;
    co_await Until([&] { return !m_awaitsBalances || Time::UnscaledRunning() > patienceEnds; });
}

// The arrival alone matters here; the amounts are not read.
void VoskoAdSystem::HandleBalances(std::map<std::string, int>&) { m_awaitsBalances = false; }

// ---- Groups

AdGroupSave* VoskoAdSystem::GetGroup(const std::string& group) { return s_instance ? s_save.Group(group) : nullptr; }

VoskoAdSystem::CanPlayResult VoskoAdSystem::CanPlayGroup(const std::string& id)
{
    const AdGroupSave* group = GetGroup(id);
    return group ? CanPlay(group->currentCampaign) : No;
}

void VoskoAdSystem::PlayGroup(const std::string& id, const Played& played, bool forced)
{
    const AdGroupSave* group = GetGroup(id);
    // Forced skips this check, but Begin still applies the campaign's own rules. The id is passed
    // as a copy, since the group's text may be rewritten by AssignCampaign while the play is under
    // way.
    if (group && (forced || CanPlayGroup(id) == Yes))
        PlayAd(std::string(group->currentCampaign), played, forced);
}

void VoskoAdSystem::AssignCampaign(const std::string& id)
{
    AdGroupSave* group = GetGroup(id);
    if (!group)
        return;
    // The two lists run side by side: a weight belongs to the campaign at the same index, so they
    // must be filled together.
    std::vector<std::shared_ptr<AdCampaignDefinition>> campaigns;
    std::vector<float> weights;
    // Only what may play now takes part. When the day's videos are used up, for example, no
    // campaign with a rewarded video can be chosen.
    for (const auto& campaign : s_campaigns)
        if (campaign->groupId == id && CanPlay(campaign->id) == Yes)
        {
            campaigns.push_back(campaign);
            weights.push_back(campaign->groupWeight);
        }
    const auto chosen = RandomExtensions::GetRandomWeighted(campaigns, weights);
    group->lastShown = GameSystem::GetRealServerDateTime();
    // Without a choice the id is emptied, while currentTime keeps its former value.
    group->currentCampaign = chosen ? chosen->id : "";
    if (chosen)
        group->currentTime = chosen->groupTime;
    // Handlers run at once and may assign this group again, so they get a copy of the id and not
    // the group's own text.
    VoskoAdEvents::OnGroupCampaignUpdated(id, std::string(group->currentCampaign));
}
