/*
 * Checks which notifications are planned while the player is away. The tests put records into the
 * save, then Pause(true) makes the plan from them and Planned lists it as seconds and text.
 * Records changed during a pause show up only after the next Pause(false) and Pause(true). The
 * last test leaves the village aside and follows one notification through
 * LocalNotificationController and its list in Preferences.
 */
#include "data/CraftingDefinitions.h"
#include "data/DataStorage.h"
#include "engine/time/Time.h"
#include "foundation/events/ReminderEvents.h"
#include "foundation/Utils.h"
#include "liveops/LocalNotificationController.h"
#include "persistence/BuildingSaves.h"
#include "persistence/GameSaveCrafting.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/LoadedVillage.h"
#include "persistence/NatureSaves.h"
#include "persistence/QuestSaves.h"
#include "persistence/PossessionRecords.h"
#include "services/Notifications.h"

using namespace std::string_literals;

namespace
{
class Reminders : public LoadedVillage
{
protected:
    void SetUp() override
    {
        LoadedVillage::SetUp();
        AddRecord<CraftHutSave>("crafthut")->progress = 1000;
        AddRecord<AppleTreeCraftSave>("appletreecraft")->hasRoot = false;
    }
    template <class Save>
    static std::shared_ptr<Save> AddRecord(const std::string& id)
    {
        // The save keeps this very object, so callers may go on filling it in through the returned
        // pointer. A second record with the same id takes the place of the first.
        const auto save = std::make_shared<Save>();
        save->id = id;
        GameSave::InteractiveObjects().SetObject(save);
        return save;
    }
    static void AddSpot(const std::string& id, float secondsLeft)
    {
        const auto spot = AddRecord<GatheringSourceSave>(id);
        // The spot was emptied 100 seconds ago. For secondsLeft 2000 it needs 2100.5 in all, so
        // 2000.5 are left and the plan says 2000; the half keeps small errors from making it 1999.
        spot->lastCollect = GameSystem::GetVillageDateTime().AddSeconds(-100);
        spot->nextCollectTime = 100.5f + secondsLeft;
    }
    static void Pause(bool paused) { Loop::ApplicationPause(paused); }
    // "in 2000 s: texts", those that are due first.
    static std::vector<std::string> Planned()
    {
        std::vector<std::pair<int, std::string>> rows;
        for (const auto& notification : Notifications::Get().Pending())
            rows.emplace_back(static_cast<int>(std::lround((notification->deliveryTime - Time::LocalNow()).TotalSeconds())), notification->body);
        // Sorts by seconds and then by text, so messages due at the same time have a fixed order.
        std::ranges::sort(rows);
        std::vector<std::string> texts;
        for (const auto& [seconds, text] : rows)
            texts.push_back(fmt::format("{}: {}", seconds, text));
        return texts;
    }
};
}

TEST_F(Reminders, TellWhatWillBeReadyAndWhen)
{
    // A recipe of level 3, which the village can't craft until its research in crafting is raised
    // below.
    const auto recipe = std::ranges::find(DataStorage::CraftingCombinations(), 3, &CraftingCombinationDefinition::level);
    // 3700.5 seconds of work, 100 of them done, leave the 3600 expected further down.
    const auto work = CraftingProgress::Create(1, true, 3700.5f, (*recipe)->items);
    work->started = GameSystem::GetVillageDateTime().AddSeconds(-100);
    GameSave::CraftingInProgress().SetObject(work);
    GameSave::TriggerOnce("dailyRewards");
    // Taken ten hours ago; the reminder is due in 133200 seconds, which is 37 hours from now and
    // 47 after the reward.
    GameSave::SetDailyRewardsState(3, GameSystem::GetRealServerDateTime().AddHours(-10), 3);
    // Spots that are ready close together share one message, sent when the last of them is ready:
    // Spring at 300 waits for Sandbank at 2000. The clay pit at 7000 is too far off to join them.
    AddSpot("waterSource", 300);
    AddSpot("sandbank", 2000);
    AddSpot("claypit", 7000);
    const std::string reward = "133200: " + Utils::Localize("LNDailyReward_Desc"), crafting = "3600: " + Utils::Localize("LNCraftingComplete_Desc");

    Pause(true);
    EXPECT_EQ(Planned(), (std::vector{"2000: Ready to be gathered: Spring, Sandbank"s, reward})) << "nobody can craft that yet";
    GameSave::SetResearchState("crafting", 2);
    // Coming back and leaving again makes the plan anew; if it were only added to, each text would
    // appear twice.
    Pause(false);
    Pause(true);
    EXPECT_EQ(Planned(), (std::vector{"2000: Ready to be gathered: Spring, Sandbank"s, crafting, reward})) << "each once, however the window comes and goes";

    // All four are now ready within 700 seconds, so the message moves to 700 and names them all.
    for (const char* id : {"claypit", "tallgrass"})
        AddSpot(id, 700);
    AddSpot("sandbank", 500);
    Pause(false);
    Pause(true);
    EXPECT_EQ(Planned()[0], "700: Ready to be gathered: Spring, Sandbank, Clay pit, Tall grass");
    // A fifth spot becomes "and more". It stays unnamed although its 400 seconds make it ready
    // before three of the others.
    AddSpot("supportrock", 400);
    Pause(false);
    Pause(true);
    EXPECT_EQ(Planned()[0], "700: Ready to be gathered: Spring, Sandbank, Clay pit, Tall grass and more");

    // With the village put to sleep, gathering and crafting drop out, while the daily reward goes
    // by real time and stays.
    GameSave::SetUserPausedAt(GameSystem::GetRealServerDateTime());
    Pause(false);
    Pause(true);
    EXPECT_EQ(Planned(), std::vector{reward}) << "nothing grows in a village that sleeps";
    Pause(false);
    // The plan is withdrawn after the return, which is given two seconds here.
    Wait(2);
    EXPECT_EQ(Planned().size(), 0u);
}

TEST_F(Reminders, AnimalsAndVolcanoesRemindToo)
{
    const VillageTime now = GameSystem::GetVillageDateTime();
    // These records are saved but have no time of purchase or birth, so they count as not owned.
    AddRecord<LavastoneGeneratorSave>("lavastonegeneratorsmall");
    AddRecord<FlyingSquirrelSave>("flyingsquirrel1");
    Pause(true);
    EXPECT_EQ(Planned().size(), 0u) << "nobody has them yet";
    // Bought 3 hours ago and due in 75600 seconds, or 21 hours: a full day after the purchase.
    AddRecord<LavastoneGeneratorSave>("lavastonegeneratorbig")->boughtTime = GameSystem::GetGameDateTime().AddHours(-3);
    const auto squirrel = AddRecord<FlyingSquirrelSave>("flyingsquirrel2");
    squirrel->born = now.AddDays(-9);
    // Fed 20 hours ago and hungry in 14400 seconds, or 4 hours: a day after the last meal.
    squirrel->lastFedAt = now.AddHours(-20);
    // Born only an hour ago, this one adds no message to the two expected.
    AddRecord<FlyingSquirrelSave>("flyingsquirrel3")->born = now.AddHours(-1);
    Pause(false);
    Pause(true);
    EXPECT_EQ(Planned(), (std::vector{"14400: " + Utils::Localize("LNFlyingSquirrelHungry_Desc"), "75600: " + Utils::Localize("LNLavastoneGenerator_Desc")}));
    Pause(false);
    Wait(2);
}

TEST_F(Reminders, AFollowedMessageCountsOnce)
{
    using Controller = LocalNotificationController;
    const auto news = std::make_shared<LocalNotificationDefinition>("News", "Come and see", "");
    news->id = "news";
    Controller::AddNotificationDefinition(news, false);
    Controller::ScheduleNotification("news", 60);
    // Scheduling writes the notification into Preferences as one entry of a list. Its UniqueID is
    // the text that comes back when the player follows the message.
    const Json books = Json::Parse(Preferences::GetText("notifications"));
    ASSERT_EQ(books.Size(), 1u);
    const std::string extra = FromJson<LocalNotificationSave>(books[0]).UniqueID();

    std::vector<std::string> opened;
    Living owner;
    // The definition may be null, when the followed text can't be matched to one.
    EventManager::System::LocalNotificationOpened.Subscribe(&owner,
        [&opened](std::shared_ptr<LocalNotificationDefinition> definition) { opened.push_back(definition ? definition->id : "unknown"); });
    // Three texts are followed but only two events come: the repeated one doesn't report "news" a
    // second time.
    for (const std::string& followed : {extra, extra, "other^1"s})
        Controller::HandleNotificationExtras(followed);
    EXPECT_EQ(opened, (std::vector{"news"s, "unknown"s}));
    // Each call hands out a number and moves on to the next; cancelling everything sets the
    // counter back to 0 along with the empty list.
    EXPECT_EQ(Controller::GrabNotificationID(), 0);
    EXPECT_EQ(Controller::GrabNotificationID(), 1);
    Controller::CancelAllNotifications();
    EXPECT_EQ(Preferences::GetText("notifications"), "[]");
    EXPECT_EQ(Preferences::GetInt("notificationId"), 0);
}
