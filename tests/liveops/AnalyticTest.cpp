/*
 * Checks how AnalyticSystem passes reports on to three outside services, that it comes up even
 * when they fail, and how MessageActions treats input locks and promotion links. The Hearing
 * classes replace the services: they write what they are told into s_heard and answer as s_answers
 * says. Answers go through Later, so frames must pass before the system sees them. SetUp resets
 * both shared variables, which means a test has to choose its answers after SetUp and before the
 * first frame.
 */
#include "liveops/AnalyticSystem.h"

#include "engine/app/Links.h"
#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"
#include "engine/time/Time.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/GameSystem.h"
#include "liveops/CoralmootPromoButton.h"
#include "liveops/MessageActions.h"
#include "services/AppAnalytics.h"
#include "services/Attribution.h"
#include "services/SocialNetwork.h"

#include <gtest/gtest.h>

namespace
{
// What the outside services heard, a line each.
std::vector<std::string> s_heard;

// An empty optional means that the callback is never called, which is different from an answer
// that reports a failure. With the defaults the system comes up.
struct Answers
{
    std::optional<std::string> dependencies = ""; // none: it never answers
    std::optional<int> identified = 0;
} s_answers;

// "none" keeps a parameter that wasn't sent apart from one that was sent empty.
std::string Told(const TextParameters& parameters, const char* key)
{
    for (const auto& [name, value] : parameters)
        if (name == key)
            return value;
    return "none";
}

struct HearingAnalytics final : AppAnalytics
{
    void CheckDependencies(std::function<void(const std::string&)> answer) override
    {
        // The status is copied now, so a later change of s_answers doesn't alter an answer already
        // on its way.
        if (s_answers.dependencies)
            Later([answer, status = *s_answers.dependencies] { answer(status); });
    }
    // Dump shows the type too: a number comes out bare, a text in quotes.
    void Event(const std::string& name, const Json& p) override { s_heard.push_back("analytics " + name + " " + p["price"].Dump() + p["sandbox"].Dump()); }
    void SetUserProperty(const std::string& name, const std::string& value) override { s_heard.push_back(name + "=" + value); }
};

struct HearingEngagement final : Engagement
{
    void Start(const std::string&) override { isStarted = true; }
    bool IsInitialised() const override { return isStarted; }
    void Identify(const std::string&, std::function<void(int, const std::string&)> answer) override
    {
        if (s_answers.identified)
            Later([answer, code = *s_answers.identified] { answer(code, ""); });
    }
    void Event(const std::string& name, const TextParameters& p) override { s_heard.push_back("engagement " + name + " " + Told(p, "sandbox")); }
    void UpdateUser(const TextParameters&) override {}
    void CurrencyGiven(const std::string& currency, double amount) override { s_heard.push_back(fmt::format("given {} {}", currency, amount)); }
    void VirtualPurchase(const std::string&, const std::string&, int, int) override {}
    void StorePurchase(const std::string&, double, const std::string&, const std::string&, const std::string&) override {}
    void SetMessageListener(std::weak_ptr<MessageListener>) override {}
    bool isStarted = false;
};

struct HearingAttribution final : Attribution
{
    void Start(const std::string&) override {}
    void Event(const std::string& name, const TextParameters& p) override { s_heard.push_back("attribution " + name + " " + Told(p, "sessions")); }
};

class Analytics : public testing::Test
{
protected:
    // The services are in place before AnalyticSystem is created, so it never meets the real ones.
    void SetUp() override
    {
        s_heard.clear();
        s_answers = {};
        AppAnalytics::Use(std::make_unique<HearingAnalytics>());
        Engagement::Use(std::make_unique<HearingEngagement>());
        Attribution::Use(std::make_unique<HearingAttribution>());
        SceneObject::Create("Analytics").Add<AnalyticSystem>();
    }
    // The scene goes first, so that AnalyticSystem is gone before the services it talks to are
    // taken away.
    void TearDown() override
    {
        Loop::Clear();
        AppAnalytics::Use(nullptr);
        Engagement::Use(nullptr);
        Attribution::Use(nullptr);
    }
    // A frame is 0.1 seconds, so 5 frames are half a second.
    static void Frames(int count)
    {
        while (count-- > 0)
            Loop::Frame(0.1);
    }
    static bool HasHeard(const std::string& line) { return std::ranges::find(s_heard, line) != s_heard.end(); }
};
}

TEST_F(Analytics, EachServiceHearsItInItsOwnWay)
{
    // Nobody has logged in yet, and only attribution hears the event. The report names no
    // "sessions", so the system adds its own count, 0.
    AnalyticSystem::ReportEvent("HFSG.IAP.rope1");
    EXPECT_EQ(s_heard, std::vector<std::string>{"attribution HFSG.IAP.rope1 0"}) << "the others are not up yet";
    EventManager::Load::OnUserLoaded();
    Frames(5);
    ASSERT_TRUE(AnalyticSystem::IsInitialized());
    s_heard.clear();
    AnalyticSystem::ReportEvent("HFSG.IAP.rope1", {{"price", 1.99f}, {"sandbox", false}, {"sessions", "mine"}});
    // The same event in three forms: only analytics gets underscores for the dots, and the price
    // stays a number there. The false becomes the text "False", and a "sessions" given by the
    // caller is kept instead of being overwritten.
    EXPECT_EQ(s_heard, (std::vector<std::string>{"engagement HFSG.IAP.rope1 False", "analytics HFSG_IAP_rope1 1.99\"False\"",
                           "attribution HFSG.IAP.rope1 mine"}));
    s_heard.clear();
    // A gift of 0 and the empty set of properties below leave no line.
    AnalyticSystem::VirtualCurrencyGiven("TP", 0);
    AnalyticSystem::VirtualCurrencyGiven("TP", 5);
    AnalyticSystem::UpdateUserProperties({});
    AnalyticSystem::ReportUserData("launch", "3");
    EXPECT_EQ(s_heard, (std::vector<std::string>{"given TP 5", "launch=3"}));
}

TEST_F(Analytics, NobodyWaitsForServicesThatFail)
{
    const struct
    {
        const char* fault;
        Answers answers;
        // Quick failures are noticed after a few frames. For an answer that never comes, 25 frames
        // allow 2.5 seconds before the system must go on without it.
        int frames; // of 0.1 seconds, until the game goes on
    } rows[] = {{"nothing that they need is there", {"no network"}, 3}, {"the player is refused", {"", 17}, 6},
        {"the check never ends", {std::nullopt}, 25}, {"the player's answer is lost", {"", std::nullopt}, 25}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        // Called by hand, so each row begins with a new AnalyticSystem; otherwise the second row
        // would find it initialised by the first.
        TearDown();
        SetUp();
        // Has to follow SetUp, which puts the default answers back.
        s_answers = row.answers;
        // Three seconds are longer than any of the waits below, so this shows that the system
        // holds back for the login and not for the services.
        Frames(30);
        EXPECT_FALSE(AnalyticSystem::IsInitialized()) << "nobody is logged in";
        EventManager::Load::OnUserLoaded();
        Frames(row.frames);
        EXPECT_TRUE(AnalyticSystem::IsInitialized());
    }
}

// ---- Messages

TEST(MessageActions, TheInputIsLockedOnceAndGivenBackOnce)
{
    // Locks are counted, not just set, so a release too many would take away somebody else's.
    SceneObject::Create("GameSystem").Add<GameSystem>();
    const auto message = std::make_unique<MessageActions>();
    message->MessageAboutToShow();
    message->MessageAboutToShow();
    EXPECT_EQ(GameSystem::InputLocks(), 1);
    // The button and the dismissal both end the same message, but only the first of them may give
    // the lock back.
    message->MessageButton("");
    message->MessageDismissed();
    EXPECT_EQ(GameSystem::InputLocks(), 0);
    GameSystem::InputLock(); // a tutorial's
    // The count goes from 1 to 2 and back to 1: the message returns its own lock and leaves the
    // tutorial's alone. It also shows that a finished message can lock again.
    message->MessageAboutToShow();
    message->MessageDismissed();
    EXPECT_EQ(GameSystem::InputLocks(), 1);
    Loop::Clear();
}

TEST(MessageActions, OnlyWebPagesOfTheOtherGameOpen)
{
    std::vector<std::string> opened;
    // The replacement keeps a reference to the local list, so the real opener must be back before
    // this test returns.
    const auto real = std::exchange(Links::opener, [&opened](const std::string& address) {
        opened.push_back(address);
        return true;
    });
    SceneObject::Create("Promotion").Add<CoralmootPromoButton>();
    MessageActions messages;
    // The parts between the ^ signs are command, game and address. A file address, a missing
    // address, another game and a refusal open nothing; the last one opens with its query intact.
    for (const char* action : {"openpromolink^cm2^file:///etc/passwd", "openpromolink^cm2", "openpromolink^other^https://a.example", "declinepromo",
             "openpromolink^cm2^https://b.example/?x=1"})
        messages.PushOpened({{"_sd", action}});
    // The same command under "title" does nothing, as actions are read from "_sd".
    messages.PushOpened({{"title", "openpromolink^cm2^https://c.example"}});
    EXPECT_EQ(opened, std::vector<std::string>{"https://b.example/?x=1"});
    Links::opener = real;
    Loop::Clear();
}
