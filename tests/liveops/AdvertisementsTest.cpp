/*
 * Runs ad campaigns through VoskoAdSystem against test networks and, near the end, against a
 * scripted mediation service. The fixture's Ear listens to the response events and strings the
 * answers together in one text, so a test compares their order and number at once. Begin hands
 * campaign and networks to the ad system, Play sends a request and returns what was answered
 * within that call, and whatever comes later needs Wait to move the clock. The campaign is shared
 * by pointer, so changes made to it after Begin still take effect.
 */
#include "world/OpenVillage.h"

#include "foundation/events/TriggerEvents.h"
#include "liveops/AdPop.h"
#include "liveops/TestAdNetworks.h"
#include "liveops/VoskoAdSystem.h"
#include "services/AdMediation.h"
#include "services/backend/BackendRecords.h"

namespace
{
// Networks that have no advertisements, slow ones and sure ones, and what is heard of them.
class Advertisements : public OpenVillage
{
protected:
    class Ear : public Component
    {
    public:
        void Awake() override
        {
            VoskoAdEvents::AdPlayedResponse.Subscribe(this, &Ear::HearPlayed);
            VoskoAdEvents::AdFailedResponse.Subscribe(this, &Ear::HearFailed);
            VoskoAdEvents::CanShowAdResponse.Subscribe(this, &Ear::HearCanShow);
        }
        void HearPlayed(const std::string&, bool, const AdRewards& rewards, const AdExtras& extras)
        {
            // The extras name the network that played, which is how a test sees who was asked in
            // the end.
            heard += "played by " + (*extras)["network"].AsText() + "; ";
            paid = rewards;
        }
        // The error is appended as it comes, so a failure without a text leaves a bare "; ".
        void HearFailed(const std::string&, const std::string& error, const AdExtras&) { heard += error + "; "; }
        void HearCanShow(const std::string&, bool isAvailable, const AdExtras&) { heard += isAvailable ? "ready; " : "not ready; "; }
        std::string heard;
        AdRewards paid;
    };

    void SetUp() override
    {
        OpenVillage::SetUp();
        // The scene object owns the Ear; the fixture holds only a plain pointer, which is good as
        // long as the scene is.
        ear = &SceneObject::Create("Ear").Add<Ear>();
        campaign->id = "A";
        campaign->adType = "rewarded video";
        campaign->rewards = {{"LS", 2.0f}};
    }
    void Begin(const std::vector<std::string>& networks, const std::map<std::string, std::string>& arguments = {}, bool playsUncached = true)
    {
        VoskoAdSystem::Definitions definitions{.campaigns = {campaign}};
        // Networks named earlier get the higher priority and are asked first: the first gets 0,
        // the second -1. The size is cast before the minus sign, since negating an unsigned size
        // would wrap round to a huge number.
        for (const std::string& name : networks)
            definitions.networks.push_back({.name = name, .id = name, .active = true, .canCacheFromPlay = playsUncached,
                .priority = -static_cast<int>(definitions.networks.size()), .validAdTypes = {"rewarded video", "interstitial"},
                .platforms = {"google play"}, .arguments = arguments});
        VoskoAdSystem::Initialize(definitions);
        Wait(0.1);
    }
    std::string Play()
    {
        // Emptied first, so that the result belongs to this request alone. An empty result means
        // that the answer is still to come, not that the request failed.
        ear->heard.clear();
        VoskoAdEvents::OnPlayAdRequest("A", MakeExtras());
        return ear->heard;
    }

    Ear* ear = nullptr;
    std::shared_ptr<AdCampaignDefinition> campaign = std::make_shared<AdCampaignDefinition>();
};
}

TEST_F(Advertisements, TheNextNetworkIsAskedOnlyWhereTheCampaignWantsIt)
{
    // FailAdNetwork is asked first and fails without a text. Until retry_adfailed is set, its
    // failure is final; after that the request passes on to TestAdNetwork.
    Begin({"FailAdNetwork", "TestAdNetwork"});
    EXPECT_EQ(Play(), "; ");
    campaign->arguments["retry_adfailed"] = "true";
    EXPECT_EQ(Play(), "played by TestAdNetwork; ");
    EXPECT_EQ(ear->paid["LS"], 2);
    // With useNetworks cut down to the failing one, the retry has nobody left to turn to and must
    // end with an error.
    campaign->useNetworks = {"FailAdNetwork"};
    EXPECT_EQ(Play(), "All defined ad networks are used up for this campaign. A; ") << "the request goes round for ever";
}

TEST_F(Advertisements, ALateSuccessStillCounts)
{
    // The network needs 6 seconds. After 5 the timeout has been reported, after 7 the success as
    // well, so one request gives two answers and listeners must bear both.
    Begin({"SlowAdNetwork"}, {{"time_to_succeed", "6"}});
    EXPECT_EQ(Play(), "");
    Wait(5);
    EXPECT_EQ(ear->heard, "Playing ad timed out!; ");
    Wait(2);
    EXPECT_EQ(ear->heard, "Playing ad timed out!; played by SlowAdNetwork; ");
    // The late success counts as a play: with a pause of 60 seconds set, the next request is
    // turned down with a text about the seconds left.
    campaign->invalidateForSeconds = 60;
    EXPECT_NE(Play().find("seconds to pass"), std::string::npos);
}

TEST_F(Advertisements, WhatMustBeLoadedFirstPlaysOnceItIs)
{
    // The last argument switches canCacheFromPlay off. The request is still not refused: one
    // answer comes within 5 seconds, with no timeout before it.
    Begin({"SlowAdNetwork"}, {{"time_to_succeed", "2"}}, false);
    EXPECT_EQ(Play(), "");
    Wait(5);
    EXPECT_EQ(ear->heard, "played by SlowAdNetwork; ");
}

// Each row changes the campaign or the common limits, records exactly one play and asks CanPlay. A
// limit of 1 is therefore reached and a limit of 2 is not. The fault text says what is wrong when
// the row fails.
TEST_F(Advertisements, Limits)
{
    using enum VoskoAdSystem::CanPlayResult;
    EXPECT_EQ(VoskoAdSystem::CanPlay("A"), No) << "nothing plays without definitions";
    Begin({"TestAdNetwork"});
    const struct
    {
        const char* fault;
        std::string type;
        std::function<void(AdCampaignDefinition&, AdControlDefinition&)> limit;
        // The interstitial row reaches the limits of day and session together, which fixes that
        // the day's is the one reported.
        VoskoAdSystem::CanPlayResult answer;
    } rows[] = {
        {"no limit is one", "rewarded video", [](auto&, auto&) {}, Yes},
        {"the day's limit doesn't come first", "interstitial", [](auto&, auto& all) { all.maxInterstitialPerDay = all.maxInterstitialPerSession = 1; }, MaxInterstitialPerDayReached},
        {"a limit of the other type counts", "rewarded video", [](auto&, auto& all) { all.maxInterstitialPerDay = 1; }, Yes},
        {"the limit is reached too late", "rewarded video", [](auto&, auto& all) { all.maxVideoPerDay = 1; }, MaxVideoPerDayReached},
        {"the limit is reached too early", "rewarded video", [](auto& one, auto&) { one.maxPerDay = 2; }, Yes},
        {"the campaign's limit doesn't count", "rewarded video", [](auto& one, auto&) { one.maxPerDay = 1; }, No},
        {"it plays again at once", "rewarded video", [](auto& one, auto&) { one.minTimeBetweenPlays = 60; }, No},
        {"those who never paid see it", "rewarded video", [](auto& one, auto&) { one.disableForNonpayingUsers = true; }, No},
        {"lessons are disturbed", "rewarded video", [](auto&, auto& all) { all.disableAll = true; }, No},
    };
    // The ad system holds the same campaign object, so each row writes the old values back into
    // it; a new object would go unnoticed.
    const AdCampaignDefinition before = *campaign;
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        *campaign = before;
        campaign->adType = row.type;
        // AdControl gives access to the live limits. They are reset before each row, or those of
        // the row before would still count.
        VoskoAdSystem::AdControl() = {};
        row.limit(*campaign, VoskoAdSystem::AdControl());
        AdCampaignsSave save;
        // Recorded after the type is set, so that the interstitial row has an interstitial play.
        save.SetPlayed(*campaign);
        // The play reaches the ad system as saved text, so writing and reading of the save are
        // tested along the way.
        VoskoAdSystem::LoadSave({{"vasData", SaveValue(ToJson(save).Dump())}});
        EXPECT_EQ(VoskoAdSystem::CanPlay("A"), row.answer);
    }
    // The play of the last row is still recorded and would use up this limit today. 86400 seconds
    // later it belongs to the day before, and the answer is Yes.
    VoskoAdSystem::AdControl() = {.maxVideoPerDay = 1};
    *campaign = before;
    Time::AdvanceManually(86400);
    EXPECT_EQ(VoskoAdSystem::CanPlay("A"), Yes) << "the next day begins with yesterday's count";
}

TEST_F(Advertisements, AnEventIsNotForgottenWhileAnotherPlays)
{
    // A copy, so the two campaigns differ in id and trigger only, and both show up in the Ear
    // under the same network.
    auto second = std::make_shared<AdCampaignDefinition>(*campaign);
    second->id = "B";
    second->eventTriggers = {{"HFSG.MAINMENU.GAME_READY", 2}};
    VoskoAdSystem::AddCampaign(second);
    SceneObject::Create("AdPop").Add<AdPop>();
    Begin({"SlowAdNetwork"}, {{"time_to_succeed", "3"}});
    VoskoAdSystem::LoadSave({});
    const auto tell = [] {
        std::map<std::string, std::string> none;
        EventManager::System::OnEventTriggered("HFSG.MAINMENU.GAME_READY", none);
    };
    // The first telling finds no ad running. The second comes while the 3 second ad of "A" still
    // plays, because the clock hasn't moved since PlayAd.
    tell();
    EXPECT_TRUE(VoskoAdSystem::PlayAd("A"));
    tell();
    Wait(30, 0.25); // nothing can be saved here, which is waited for
    EXPECT_EQ(ear->heard, "played by SlowAdNetwork; ");
    Wait(20, 0.25); // nor does anybody pay
    tell();
    Wait(30, 0.25);
    // The second play is heard only after the third telling; until then the text had a single
    // entry.
    EXPECT_EQ(ear->heard, "played by SlowAdNetwork; played by SlowAdNetwork; ");
}

namespace
{
// Plays the outside service under the test's control: it starts at once, notes what it is asked
// and reports nothing by itself. The test sends each report through tell.
class ScriptedMediation final : public AdMediation
{
public:
    void Start(const std::string&, const std::vector<std::string>&, std::function<void()> started) override { started(); }
    // Adds 0 or 1, so only loads of rewarded videos are counted.
    void Load(Format format, const std::string&) override { loads += format == Format::RewardedVideo; }
    bool IsReady(Format, const std::string&) const override { return isReady; }
    // Only notes the request. Displayed is just a filler for the record; no listener hears of it.
    void Show(Format format, const std::string& unit) override { shown.push_back({format, Happening::Displayed, unit}); }
    void SetListener(std::function<void(const Report&)> listener) override { tell = std::move(listener); }

    int loads = 0;
    bool isReady = false;
    std::vector<Report> shown;
    std::function<void(const Report&)> tell;
};
}

TEST_F(Advertisements, TheOutsideServiceIsAskedAgainMoreAndMoreSeldom)
{
    auto service = std::make_unique<ScriptedMediation>();
    // Taken before the pointer is moved away. Moving it leaves the object where it is, so the
    // reference keeps working while the service is in use.
    ScriptedMediation& outside = *service;
    AdMediation::Use(std::move(service));
    Begin({"appslovin"});
    using enum AdMediation::Format;
    using enum AdMediation::Happening;
    EXPECT_EQ(outside.loads, 1);
    EXPECT_EQ(Play(), "; ") << "plays what isn't loaded";
    // The pause doubles after each failure and stays at 64, which the second 64 proves.
    for (const double delay : {2, 4, 8, 16, 32, 64, 64})
    {
        const int before = outside.loads;
        outside.tell({RewardedVideo, LoadFailed, ""});
        // Looks half a second before and half a second after the due time: for 8 there is no new
        // load at 7.5 seconds and exactly one at 8.5.
        Wait(delay - 0.5, 0.25);
        EXPECT_EQ(outside.loads, before) << delay;
        Wait(1, 0.25);
        EXPECT_EQ(outside.loads, before + 1) << delay;
    }
    outside.isReady = true;
    outside.tell({RewardedVideo, Loaded, ""});
    EXPECT_EQ(Play(), "");
    ASSERT_EQ(outside.shown.size(), 1u);
    // Once the film is reported as displayed, 30 seconds of silence bring no timeout, unlike a
    // network that never reports a start.
    outside.tell({RewardedVideo, Displayed, ""});
    Wait(30, 0.25);
    EXPECT_EQ(ear->heard, "") << "a film that lasts counts as one that never came";
    // Hidden comes before Rewarded here, and only Rewarded may count as played.
    outside.tell({RewardedVideo, Hidden, ""});
    EXPECT_EQ(ear->heard, "") << "closed is not watched";
    outside.tell({.format = RewardedVideo, .happening = Rewarded, .label = "LS", .amount = 1});
    EXPECT_EQ(ear->heard, "played by appslovin; ");
    AdMediation::Use(nullptr);
}

TEST(AdDefinitions, CatalogueAndTuning)
{
    // Currencies and items end up in one list of rewards, and an item named twice counts 2.
    const auto campaign = AdCampaignDefinition::FromCatalogue({.customData = R"({"id": "A", "maxPerDay": 3})", .containedCurrencies = {{"LS", 2}}, .containedItems = {"Rope", "Rope"}});
    EXPECT_EQ(campaign->rewards, (AdRewards{{"LS", 2.0f}, {"Rope", 2.0f}}));
    // A given 0 is a real value and sets maxPerSession to 0, while the limit for the day isn't
    // named and keeps its 3. Any answer but a plain yes or no, such as the 2, must still switch
    // the flag on.
    campaign->SetResources({.sessionFrequency = 0, .disableForPayingUsers = 2});
    EXPECT_EQ(campaign->maxPerDay, 3) << "-1 changes something";
    EXPECT_EQ(campaign->maxPerSession, 0);
    EXPECT_TRUE(campaign->disableForPayingUsers);
}
