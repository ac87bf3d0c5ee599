/*
 * Plays an advertisement for a caller, covers the screen while it loads and has the backend pay
 * for it. ShowAd stores the play in m_play and Ask sends the request; the answers come back
 * through the handlers that Awake subscribes. HandlePlayed asks the backend for the payment, and
 * End clears the play and tells the caller the outcome. Update ends a play whose deadline has
 * passed. The backend's reply has two uses: HandlePayment ends the waiting play, and HandleReply
 * credits the goods, which therefore arrive even if nobody waits any more.
 */
#include "liveops/AdPop.h"

#include "buildings/TechHolder.h"
#include "engine/time/Time.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/events/AlertEvents.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/GameSystem.h"
#include "foundation/Utils.h"
#include "foundation/VillageInPlay.h"
#include "liveops/AnalyticSystem.h"
#include "liveops/GameSwrveBridge.h"
#include "liveops/VoskoAdSystem.h"
#include "persistence/BaseClientPlugin.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveResearch.h"
#include "presentation/SoundController.h"
#include "screen/AlertPop.h"
#include "screen/RewardMenu.h"

REGISTER_COMPONENT(AdPop);

namespace
{
constexpr auto payingScript = "AdWatched", techPointCampaign = "ADC003";
// Seconds that a watched play waits for its payment, and that a dismissed one waits for a late
// report that it was watched.
constexpr double patience = 20, secondsForLateReward = 5;

// Other types, such as "rewarded interstitial", get no suffix and are reported under the bare
// event name.
std::string Suffix(const std::string& type) { return type == "interstitial" ? "_SI" : type == "rewarded video" ? "_RV" : ""; }
}

std::span<const Field> AdPop::Fields()
{
    static constexpr Field fields[] = {
        FIELD(AdPop, "panel", panel),
        FIELD(AdPop, "textMessage", textMessage),
        FIELD(AdPop, "dots", dots),
    };
    return fields;
}

// Silence and the lock on restarting last exactly as long as the object. The play owns it through
// a pointer, so they can end before the play does, as in HandleDismissed.
AdPop::Quiet::Quiet()
{
    SoundController::Mute();
    VillageInPlay::LockRestart();
}

AdPop::Quiet::~Quiet()
{
    SoundController::UnMute();
    VillageInPlay::UnlockRestart();
}

void AdPop::Awake()
{
    // The static functions reach the component through this pointer and do nothing, or answer
    // false, while it is null.
    s_instance = this;
    SetShown(panel, false);
    VoskoAdEvents::CanShowAdResponse.Subscribe(this, &AdPop::HandleCanShow);
    VoskoAdEvents::AdPlayedResponse.Subscribe(this, &AdPop::HandlePlayed);
    VoskoAdEvents::AdDismissed.Subscribe(this, &AdPop::HandleDismissed);
    VoskoAdEvents::AdFailedResponse.Subscribe(this, &AdPop::HandleFailed);
    EventManager::Cloud::CloudScriptResponse.Subscribe(this, &AdPop::HandleReply);
}

// ---- The cover

void AdPop::Show(const std::string& message)
{
    if (!s_instance)
        return;
    // Only the change from hidden to shown is announced; a second Show just replaces the message.
    if (!s_instance->m_isShowing)
        EventManager::System::OnAlertPopShowing("adpop");
    s_instance->m_message = message;
    s_instance->SetShowing(true);
}

void AdPop::Hide()
{
    if (!IsShowing())
        return;
    EventManager::System::OnAlertPopDismissed("adpop", 0);
    s_instance->SetShowing(false);
}

// Reads m_message, so a new message must be set before the call. The dots start again from one.
void AdPop::SetShowing(bool showing)
{
    m_isShowing = showing;
    m_dotsTime = 0;
    SetShown(panel, showing);
    SetText(textMessage, Utils::Localize(m_message));
}

void AdPop::Update()
{
    if (m_isShowing)
    {
        // Runs from 0 up to but not including 4, once round in a second, so 2.5 shows three dots.
        // Unscaled time keeps them moving while the game's time stands still.
        m_dotsTime = std::fmod(m_dotsTime + 4 * Time::UnscaledDeltaTime(), 4.0f);
        SetText(dots, std::string(static_cast<size_t>(m_dotsTime) + 1, '.'));
    }
    // An endsAt of 0 means no deadline: Ask sets it, so loading and watching may take as long as
    // they need. HandleDismissed and HandlePlayed set a real one.
    if (!m_play || m_play->endsAt == 0 || Time::UnscaledRunning() < m_play->endsAt)
        return;
    // The backend may have paid all the same.
    if (m_play->awaitsPayment)
    {
        EventManager::Cloud::OnCurrenciesAndServerInventoryRequest();
        EventManager::Cloud::OnCloudScriptRequest("ConvertCurrencies", Json());
    }
    End(false);
}

// ---- An advertisement

void AdPop::ShowAd(const std::string& campaign, bool passive, std::function<void(bool)> result)
{
    // The caller gets its answer even without a component, so it need not check for one first.
    if (!s_instance)
        return result(false);
    // The number tells this play from later ones when a payment is answered late; see
    // HandlePayment.
    s_instance->m_play = Play{.campaign = campaign, .isPassive = passive, .result = std::move(result), .quiet = std::make_unique<Quiet>(), .number = ++s_instance->m_plays};
    AnalyticSystem::ReportEvent(passive ? "HFSG.ADS.AD_REQUESTED" : "HFSG.ADS.AD_VIEWED", {{"network", "supersonic"}, {"placement", campaign}});
    s_instance->Ask();
}

// Serves the first try and each retry. Clearing hasFailed is what lets HandleFailed react to the
// new try; the play keeps its number and its caller.
void AdPop::Ask()
{
    m_play->endsAt = 0;
    m_play->hasFailed = false;
    m_message = "AP_LoadingAd";
    SetShowing(!m_play->isPassive);
    // Sends a copy of the name, since a handler may end the play during the call and destroy the
    // original with it. For the same reason m_play is not used after this line.
    VoskoAdEvents::OnPlayAdRequest(std::string(m_play->campaign), MakeExtras());
}

// Safe to call without a play, and then without effect.
void AdPop::End(bool watched)
{
    if (!m_play)
        return;
    // The play is taken out before the caller is told, because the result function may start the
    // next advertisement. Clearing m_play afterwards would wipe out that new play. Sound and cover
    // are also settled by then.
    Play play = std::move(*m_play);
    m_play.reset();
    play.quiet.reset();
    if (!play.isPassive)
        SetShowing(false);
    if (play.result)
        play.result(watched);
}

// One that had to be loaded first, and couldn't be, ends with this answer only.
void AdPop::HandleCanShow(const std::string& campaign, bool isAvailable, const AdExtras& extras)
{
    if (!isAvailable && (*extras)["play_from_cache"].AsText() == "play")
        HandleFailed(campaign, (*extras)["error"].AsText(), extras);
}

void AdPop::HandleFailed(const std::string& campaign, const std::string& error, const AdExtras& extras)
{
    // The second report of one failure changes nothing: the player has been asked what to do.
    if (!m_play || m_play->campaign != campaign || std::exchange(m_play->hasFailed, true))
        return;
    // A passive play fails without an alert and without the report below.
    if (m_play->isPassive)
        return End(false);
    const std::string type = (*extras)["type"].AsText();
    // A timeout is left out of this report.
    if ((*extras)["failed_by_timeout"].AsText() != "true")
        AnalyticSystem::ReportEvent("HFSG.ADS.AD_FAILED" + Suffix(type), {{"network", (*extras)["network"].AsText()}, {"placement", campaign}, {"error", error}});
    // An interstitial is not offered again; the caller just goes on.
    if (type == "interstitial")
        return End(false);
    SetShowing(false);
    AlertPop::Show({.id = "AdFail", .title = "AP_AdFail_Title", .message = Utils::Localize("AP_AdFail_Msg", {error}), .buttons = {"AP_Retry", "AP_Okay"},
                       .onClose =
                           [self = Ref<AdPop>(this)](const std::string&, int button) {
                               // The alert may stay open for long: by the time of the answer the
                               // component or the play can be gone.
                               if (!self || !self->m_play)
                                   return;
                               // Button 0 is AP_Retry; any other answer gives the play up.
                               if (button == 0)
                                   self->Ask();
                               else
                                   self->End(false);
                           }},
        true);
}

// Without a success it was given up, unless that is told a little later.
void AdPop::HandleDismissed(const std::string& campaign, const AdExtras&)
{
    if (!m_play || m_play->campaign != campaign)
        return;
    // Sound comes back at once, though the play itself may still wait for its report or its
    // payment.
    m_play->quiet.reset();
    if (!m_play->isPassive)
        SetShowing(false);
    // A play that already waits for payment keeps its longer deadline. Otherwise Update gives it
    // up after five seconds, unless HandlePlayed comes first and sets a new one.
    if (!m_play->awaitsPayment)
        m_play->endsAt = Time::UnscaledRunning() + secondsForLateReward;
}

// ---- What it pays

int AdPop::TechPointReward()
{
    const TechPointAdControlResource builtIn;
    const TechPointAdControlResource& tuned = GameSwrveBridge::techAdRes;
    using Share = float TechPointAdControlResource::*;
    // Pointers to members let one index read the same share from the tuned values and from the
    // built-in ones.
    constexpr Share shares[] = {&TechPointAdControlResource::level1, &TechPointAdControlResource::level2, &TechPointAdControlResource::level3,
        &TechPointAdControlResource::level4, &TechPointAdControlResource::level5};
    std::pair<int, int> needed{std::numeric_limits<int>::max(), 0}; // level and price
    // Pairs compare by level first and then by price, so the cheapest upgrade among the skills of
    // the lowest level wins: (2, 500), (1, 900) and (1, 700) give (1, 700).
    for (const SkillType skill : {SkillType::research, SkillType::farming, SkillType::healing, SkillType::construction, SkillType::crafting})
        needed = std::min(needed, {GameSave::GetResearchState(skill), TechHolder::GetTechCost(skill)});
    const Share share = shares[std::clamp(needed.first, 0, 4)];
    // The share divides the price, and the result is rounded up: 700 / 3 = 233.3 gives 234 points.
    // A tuned share of 0 or less is replaced by the built-in one, which also avoids a division by
    // zero. Level 0 uses the first share, and levels from 4 on use the last.
    return static_cast<int>(std::ceil(static_cast<float>(needed.second) / (tuned.*share > 0 ? tuned.*share : builtIn.*share)));
}

// Sends each watched advertisement to the backend for payment, whether or not its play still
// waits.
void AdPop::HandlePlayed(const std::string& campaign, bool wasPlayed, const AdRewards&, const AdExtras& extras)
{
    if (!wasPlayed)
        return;
    const Watched ad{campaign, (*extras)["network"].AsText(), (*extras)["type"].AsText()};
    // Credit needs network and type for its report and takes them from here.
    m_last = ad;
    m_lastPlayed = GameSystem::GetRealServerDateTime();
    // A success can follow a reported failure; the question whether to retry is then pointless.
    AlertPop::Hide("AdFail");
    const AdExtras request = CopyWith(*extras, "villagePrefix", VillageInPlay::prefix);
    if (campaign == techPointCampaign && !GameSwrveBridge::techAdRes.useOldStyle)
        request->Set("rewards", Json::Object({{"TP", static_cast<float>(TechPointReward())}}).Dump());
    // One that is told after the player gave up waiting was watched all the same, so it is paid for.
    int play = 0;
    // Only the first report ties the payment to the play. A repeated one, or one for another
    // campaign, goes out with number 0, which stands for nobody waiting.
    if (m_play && m_play->campaign == campaign && !m_play->awaitsPayment)
    {
        m_play->awaitsPayment = true;
        m_play->endsAt = Time::UnscaledRunning() + patience;
        play = m_play->number;
    }
    const auto answer = [self = Ref<AdPop>(this), play, ad](const Json* reply) {
        if (self)
            self->HandlePayment(play, ad, reply && (*reply)["success"].AsBool());
    };
    // Without a client the play ends at once as unpaid instead of waiting out its deadline.
    if (BaseClientPlugin* client = BaseClientPlugin::Instance())
        client->RunScript(payingScript, *request, {answer, [] { return true; }});
    else
        answer(nullptr);
}

// The goods come by themselves; only who watched this one waits for its end.
void AdPop::HandlePayment(int play, const Watched& ad, bool isPaid)
{
    // Both flags are worked out before End, which clears m_play. If play 4 is answered while play
    // 5 runs, the numbers differ and play 5 is left alone.
    const bool isAwaited = m_play && m_play->number == play;
    const bool isTold = isAwaited && !m_play->isPassive && !isPaid;
    if (isAwaited)
        End(isPaid);
    // Comes after End, so that the cover is gone and the caller knows the result before the alert
    // opens.
    if (isTold)
        AlertPop::ShowAlert("AdUnpaid", "AP_AdUnpaid_Title", "AP_AdUnpaid_Msg");
    if (isPaid)
        EventManager::Cloud::OnCurrenciesAndServerInventoryRequest();
    ReportLimits(ad);
}

void AdPop::HandleReply(const std::string& function, const Json& answer)
{
    // Replies of other scripts come through the same event and are passed over.
    if (function != payingScript)
        return;
    if (const std::string error = answer["error"].AsText(); !error.empty())
        EventManager::Cloud::OnGameServerError("Ad Error", error, answer.Dump());
    else if (answer["success"].AsBool())
        Credit(answer);
}

// Grants the village's currencies, reports the view and shows the reward. With {"ls": 2, "TP": 50}
// the report gets ",lavastones2,techpoints50"; if the village does not take the delivery, only
// ",lavastones2" remains and no points are granted.
void AdPop::Credit(const Json& answer)
{
    int lavastones = 0, techPoints = 0, food = 0;
    const struct
    {
        const char *code, *name;
        // Refers to the locals above, so the loop fills them through the table.
        int& amount;
        bool isOfVillage; // the backend keeps the others, and its next answer brings them
    } currencies[] = {{"LS", "lavastones", lavastones, false}, {"TP", "techpoints", techPoints, true}, {"FD", "food", food, true}};
    std::string reward;
    const bool isForVillage = GameSave::TakesDelivery(answer); // it may have them already
    for (const auto& currency : currencies)
        for (const auto& [code, value] : answer["currencies"].Members())
            if (const int amount = value.AsInt(); amount != 0 && Utils::ToUpper(code) == currency.code && (isForVillage || !currency.isOfVillage))
            {
                currency.amount += amount;
                reward += fmt::format(",{}{}", currency.name, amount);
                if (currency.isOfVillage)
                    GameSave::GainCurrency(currency.code, amount, "adview");
            }
    // Items are only named in the report here; they are neither granted nor shown in the menu.
    for (const Json& item : answer["items"].Items())
        reward += "," + item.AsText();
    GameSave::AdViewed();
    AnalyticSystem::UpdateUserProperties({{"adsViewed", std::to_string(GameSave::NumAdsViewed())}, {"adsViewedLifetime", std::to_string(GameSave::NumAdsViewedLifetime())}});
    AnalyticSystem::ReportEvent("HFSG.ADS.AD_COMPLETE" + Suffix(m_last.type), {{"network", m_last.network}, {"placement", answer["id"].AsText()}, {"reward", reward}});
    // A reply with nothing but items, or with currencies that were not taken, opens no menu.
    if (lavastones + techPoints + food > 0)
        RewardMenu::ShowReward(true, lavastones, techPoints, food, false);
}

// Asks right after the payment's answer whether the same campaign could play again. If the refusal
// is one of the four limits in the table, that limit has been reached and is reported; a yes or a
// refusal for another reason reports nothing.
void AdPop::ReportLimits(const Watched& ad)
{
    const AdControlDefinition& control = VoskoAdSystem::AdControl();
    const struct
    {
        VoskoAdSystem::CanPlayResult answer;
        const char* event;
        // Sent under the key dailyCap, also for the limits per session.
        int limit;
    } limits[] = {
        {VoskoAdSystem::MaxInterstitialPerDayReached, "HFSG.ADS.DAILY_AD_CAP_REACHED", control.maxInterstitialPerDay},
        {VoskoAdSystem::MaxInterstitialPerSessionReached, "HFSG.ADS.SESSION_AD_CAP_REACHED", control.maxInterstitialPerSession},
        {VoskoAdSystem::MaxVideoPerDayReached, "HFSG.ADS.DAILY_AD_CAP_REACHED", control.maxVideoPerDay},
        {VoskoAdSystem::MaxVideoPerSessionReached, "HFSG.ADS.SESSION_AD_CAP_REACHED", control.maxVideoPerSession},
    };
    const VoskoAdSystem::CanPlayResult answer = VoskoAdSystem::CanPlay(ad.campaign);
    for (const auto& row : limits)
        if (row.answer == answer)
            AnalyticSystem::ReportEvent(row.event, {{"network", ad.network}, {"placement", ad.campaign}, {"dailyCap", row.limit}});
}
