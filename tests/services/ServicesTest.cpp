/*
 * Checks the services kept in a folder on the device, and those that answer or deliver later.
 * Opening a folder selects whose files are used, and closing ends their use. Answers arrive in a
 * later frame, so a test runs Loop::Frame before it expects one. Replaced parts are put back at
 * the end, since the services are shared by all tests.
 */
#include "TemporaryFolder.h"
#include "engine/app/GameRun.h"
#include "engine/core/Loop.h"
#include "engine/data/Files.h"
#include "engine/time/Time.h"
#include "services/Device.h"
#include "services/Journal.h"
#include "services/Notifications.h"
#include "services/RemoteSettings.h"
#include "services/Services.h"
#include "services/SocialNetwork.h"

TEST(ServicesTest, TheDevicesSecretIsKeptAndItsOwnersOnly)
{
    const TemporaryFolder folder, other;
    Services::Open(folder.path);
    const std::string secret = Device::Secret();
    EXPECT_GE(secret.size(), 32u);
    EXPECT_NE(Device::Id(), secret);
    // Another folder stands for another device: it gets its own secret, and going back finds the
    // first one unchanged.
    Services::Open(other.path);
    EXPECT_NE(Device::Secret(), secret);
    Services::Open(folder.path);
    EXPECT_EQ(Device::Secret(), secret);
    EXPECT_EQ(std::filesystem::status(folder.path + "/device-secret").permissions(), std::filesystem::perms(0600));
    Services::Close();
}

TEST(ServicesTest, TheJournalStaysSmall)
{
    const TemporaryFolder folder;
    Services::Open(folder.path);
    // These entries hold more than 1.5 million characters in all, so the limit below is meant to
    // be kept by dropping old ones.
    for (int i = 0; i < 3000; ++i)
        Journal::Write("analytics", "HFSG.GAME.START_GAME", Json::Object({{"text", std::string(500, 'x')}}));
    Journal::Write("analytics", "last", {});
    Services::Close();
    uintmax_t size = 0;
    // All files of the folder are added up, so older entries moved to a second file count too.
    for (const auto& file : std::filesystem::directory_iterator(folder.path))
        size += file.file_size();
    EXPECT_LT(size, 2 * Journal::largestFile + 2000);
    // Whatever is dropped, the newest entry has to be in the current file.
    EXPECT_NE(ReadFile(folder.path + "/journal.log")->find("\"last\""), std::string::npos);
}

TEST(ServicesTest, AnAnswerOfAReplacedServiceIsLost)
{
    int answers = 0;
    SocialNetwork::Get().LoginToRead({}, [&answers](const SocialNetwork::Result&) { ++answers; });
    Loop::Frame(0.03);
    EXPECT_EQ(answers, 1);
    SocialNetwork::Get().LoginToRead({}, [&answers](const SocialNetwork::Result&) { ++answers; });
    // The service is replaced while its second answer is still due, and that answer must not
    // arrive any more.
    SocialNetwork::Use(nullptr);
    Loop::Frame(0.03);
    EXPECT_EQ(answers, 1);
}

TEST(ServicesTest, NotificationsShowWhenTheyAreDueAndNobodyLooks)
{
    std::vector<std::string> shown;
    // The replacement writes to a local list, so the real function has to be back before the test
    // ends.
    const auto real = std::exchange(Notifications::deliver, [&shown](const Notifications::Notification& n) { shown.push_back(n.title); });
    Notifications::Use(nullptr);
    const DateTime now = Time::LocalNow();
    Notifications::Get().Schedule({now.AddHours(2), "late"});
    Notifications::Get().Schedule({now.AddMinutes(1), "soon"});
    // Nothing is due yet, so leaving the game shows nothing.
    GameRun::OutOfSight.Raise();
    EXPECT_TRUE(shown.empty());
    Time::AdvanceManually(61);
    // After 61 seconds the first one is due, but passing frames do not show it; only going out of
    // sight does.
    Loop::Frame(0.03);
    EXPECT_TRUE(shown.empty()) << "who plays needs no reminder";
    GameRun::OutOfSight.Raise();
    EXPECT_EQ(shown, std::vector<std::string>{"soon"});
    Notifications::Get().CancelAll();
    // 9000 seconds are past the two hours of the late one, which stays silent because it was
    // cancelled. The count of 1 also shows that the first is not delivered twice.
    Time::AdvanceManually(9000);
    GameRun::OutOfSight.Raise();
    EXPECT_EQ(shown.size(), 1u);
    Notifications::deliver = real;
    Notifications::Use(nullptr);
}

TEST(ServicesTest, RemoteSettingsCanBeOverriddenOnTheDevice)
{
    const TemporaryFolder folder;
    folder.Write("remote-settings.json", R"({"resources": {"adControl": {"a": "5", "b": "5x", "c": "TRUE", "d": 0.5}}, "flags": {"likely_to_churn": true}})");
    Services::Open(folder.path);
    RemoteSettings& settings = RemoteSettings::Get();
    const auto* resource = settings.FindResource("adControl");
    ASSERT_TRUE(resource);
    EXPECT_EQ(resource->GetInt("a", -1), 5);
    // Text that is not wholly a number gives the fallback, so 5x becomes -1 and not 5.
    EXPECT_EQ(resource->GetInt("b", -1), -1);
    EXPECT_TRUE(resource->GetBool("c", false));
    EXPECT_EQ(resource->GetFloat("d", -1), 0.5f);
    EXPECT_FALSE(settings.FindResource("other"));
    EXPECT_FALSE(settings.GetFlag("likely_to_churn")) << "not fetched yet";
    bool fetched = false;
    // Resources can be read at once, but flags count only after they were fetched, even when they
    // come from the same file.
    settings.FetchFlags([&fetched] { fetched = true; });
    Loop::Frame(0.03);
    EXPECT_TRUE(fetched && settings.GetFlag("likely_to_churn"));
    Services::Close();
}
