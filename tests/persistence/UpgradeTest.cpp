/*
 * Takes an old save through the upgrade, breaking off after one save, then after two and so on,
 * and checks that nothing is lost on the way. FirstVersion makes the data, Play runs the game on
 * it up to a given save, and ExpectEverything compares the village opened afterwards with the
 * numbers FirstVersion put in, so those two must be changed together. The last test runs the whole
 * game instead, with a village that can't be upgraded, and goes through its alerts.
 */
#include "persistence/Saving.h"

#include "engine/app/Links.h"
#include "engine/driver/Driver.h"
#include "foundation/events/SaveEvents.h"
#include "foundation/RunningGame.h"
#include "persistence/BuildingSaves.h"
#include "persistence/GameSaveAccount.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSavePuzzles.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/NatureSaves.h"
#include "persistence/SaveUpgradeController.h"
#include "screen/AlertPop.h"

namespace
{
// Makes a JSON array of item(first) up to item(first + count - 1), so that numbers run on over the
// batches: List(11, 11, villager) holds 11 to 21.
std::string List(int first, int count, const std::function<std::string(int)>& item)
{
    std::vector<std::string> items;
    for (int i = first; i < first + count; ++i)
        items.push_back(item(i));
    return fmt::format("[{}]", fmt::join(items, ","));
}

// A player of the first version, with something of everything. Batches had other sizes and gaps then.
SaveData FirstVersion()
{
    // The number is in every field, so a mix-up shows: villager 5 has health 55 and farming 5.
    // First and last name are apart here and must come out joined, as "V5 Sand".
    const auto villager = [](int i) {
        return fmt::format(R"({{"listIndex":{0},"id":{0},"firstName":"V{0}","lastName":"Sand","health":{1},"skills":{{"farming":{0}}}}})", i, 50 + i);
    };
    const auto grave = [](int i) { return fmt::format(R"({{"listIndex":{0},"id":{0},"firstName":"G{0}","causeOfDeath":"old"}})", i); };
    // Objects are JSON texts within a JSON array, hence the escaped quotes. Number 0 is the farm,
    // which has no listIndex.
    const auto object = [](int i) {
        return i == 0 ? R"("{\"id\":\"farm\",\"objectType\":\"farm\",\"cropCount\":40}")"
                      : fmt::format(R"("{{\"id\":\"hut{0}\",\"objectType\":\"RepairableHut\",\"listIndex\":{0},\"progress\":{0}}}")", i);
    };
    const auto item = [](int i) { return fmt::format(R"({{"listIndex":{0},"id":"item{0}","count":{1},"type":"resource"}})", i, i + 1); };
    SaveData data;
    data["villagers_000"] = List(0, 11, villager);
    data["villagers_001"] = List(11, 11, villager);
    // Leaves a gap in the batches and in the ids: after 0 to 21 come 30 to 69, which makes 62
    // villagers.
    data["villagers_009"] = List(30, 40, villager);
    for (int batch = 0; batch < 10; ++batch)
        data[fmt::format("intObjects_{:03}", batch)] = List(batch * 6, 6, object);
    data["tombStones_000"] = List(0, 25, grave);
    data["tombStones_001"] = List(25, 3, grave);
    data["inventory_000"] = List(0, 12, item);
    data["triggerOnces"] = SaveValue(R"(["cracks","Intro"])");
    data["currencies"] = SaveValue(R"({"TP":120,"FD":3400})");
    data["researchStates"] = SaveValue(R"({"farming":2,"crafting":1})");
    data["islandGenericSave"] = SaveValue(R"({"chapter":2,"frogCount":3})");
    data["puzzleProgress"] = SaveValue(R"({"d":{"setup_camp":{"st":true,"fi":true,"r":true}}})");
    data["trades"] = SaveValue(R"({"activeId":["a;b"],"tradesDone":["c"]})");
    data["totemSaves"] = SaveValue(R"(["Totem1"])");
    data["numRevives"] = SaveValue::Of(4);
    data["villageStarted"] = SaveValue::Of(DateTime::From({2025, 1, 2}));
    data["villagerLastSave"] = SaveValue::Of(DateTime::From({2025, 5, 6}));
    data["player"] = SaveValue("Ana", true);
    data["resetCount"] = SaveValue::Of(2);
    data["iaps"] = SaveValue(R"(["gold"])");
    return data;
}

struct Upgrading : Saving
{
    // A run of the game that begins with this data and is killed after so many saves. True when there was no more to save.
    bool Play(const SaveData& stored, int saves)
    {
        // The client is replaced before stored is read, so a caller must pass a copy of
        // client->stored and not the field itself.
        Loop::Clear();
        Saving::SetUp();
        client->stored = stored;
        SceneObject::Create("SaveUpgradeController").Add<SaveUpgradeController>();
        SaveData data = stored;
        std::map<std::string, int> none;
        const auto version = stored.find("saveVersion");
        // Data without a saveVersion, such as that of FirstVersion, counts as version 0.
        EventManager::Save::OnUpgradeGameSaveRequest(version == stored.end() ? 0 : version->second.GetInt(), data, none);
        size_t answered = 0;
        for (int frame = 0; frame < 100; ++frame)
        {
            if (client->requests.size() > answered)
            {
                // Stops after the save has arrived but before it is answered, so the game never
                // learns that it succeeded.
                if (static_cast<int>(++answered) == saves)
                    return false;
                EventManager::Save::OnGameSaved();
            }
            Wait(1);
        }
        return true;
    }
};

void ExpectEverything()
{
    ASSERT_EQ(GameSave::Villagers().Count(), 62);
    for (int i = 0; i < 62; ++i)
    {
        const auto& villager = GameSave::Villagers().GetObjects()[static_cast<size_t>(i)];
        // Places and unique ids close the gap while the old ids stay: place 22 holds id 30 and
        // place 61 holds id 69.
        const int id = i < 22 ? i : i + 8;
        EXPECT_EQ(villager->id, id);
        EXPECT_EQ(villager->listIndex, i);
        EXPECT_EQ(villager->uniqueId, i);
        EXPECT_EQ(villager->name, fmt::format("V{} Sand", id));
        EXPECT_EQ(villager->health, 50 + id);
        EXPECT_EQ(villager->skills.farming, id);
    }
    EXPECT_EQ(GameSave::IslandGeneric().nextValidUniqueId, 63);
    EXPECT_EQ(GameSave::IslandGeneric().chapter, 2);
    ASSERT_EQ(GameSave::InteractiveObjects().Count(), 60);
    EXPECT_EQ(std::dynamic_pointer_cast<FarmSave>(GameSave::InteractiveObjects().GetObject("farm"))->cropCount, 40);
    for (int i = 1; i < 60; ++i)
        EXPECT_EQ(std::dynamic_pointer_cast<BreedingHutSave>(GameSave::InteractiveObjects().GetObject("hut" + std::to_string(i)))->progress, i);
    ASSERT_EQ(GameSave::TombStones().Count(), 28);
    EXPECT_EQ(GameSave::TombStones().GetObject(27)->name, "G27");
    EXPECT_EQ(GameSave::GetItemCount("item11"), 12);
    // TutorialDisable isn't in the old data, so it has to come from the upgrade.
    for (const char* flag : {"cracks", "Intro", "TutorialDisable"})
        EXPECT_TRUE(GameSave::HasTriggeredOnce(flag)) << flag;
    EXPECT_EQ(GameSave::GetCurrency("TP"), 120);
    EXPECT_EQ(GameSave::GetCurrency("FD"), 3400);
    EXPECT_EQ(GameSave::GetResearchState("farming"), 2);
    EXPECT_TRUE(GameSave::CheckPuzzleAlreadyAwarded("setup_camp"));
    EXPECT_EQ(GameSave::Trades().tradesDone, std::vector<std::string>{"c"});
    EXPECT_EQ(GameSave::Totems(), std::vector<std::string>{"Totem1"});
    EXPECT_EQ(GameSave::NumRevives(), 4);
    EXPECT_EQ(GameSave::VillagerLastSave().date, DateTime::From({2025, 5, 6}));
    EXPECT_EQ(GameSave::Player(), "Ana");
    EXPECT_EQ(GameSave::ResetCount(), 2);
    EXPECT_EQ(GameSave::IAPs(), std::vector<std::string>{"gold"});
    EXPECT_EQ(SaveController::LastText("saveVersion"), "8");
}
}

// It takes several saves, and after each of them the game may be killed.
TEST_F(Upgrading, TheFirstVersionComesOutWithEverythingItHad)
{
    int saves = 0;
    bool isWhole = false;
    // Each round starts from the untouched old data and gets one save further than the round
    // before, until a run is through without being stopped.
    while (!isWhole)
    {
        SCOPED_TRACE(fmt::format("killed after save {}", ++saves));
        ASSERT_LT(saves, 20);
        isWhole = Play(FirstVersion(), saves);
        // Again, until nothing is left to do; then once more.
        for (int run = 0; run < 2; ++run)
            ASSERT_TRUE(Play(SaveData(client->stored), 1000));
        // Counts the last run alone, as each Play begins with a new client.
        EXPECT_TRUE(client->requests.size() <= 1) << "an upgraded player is upgraded at every start";
        OpenVillage(client->stored);
        ExpectEverything();
        // A failed ASSERT in ExpectEverything leaves only that function, so the loop has to be
        // ended here.
        if (HasFailure())
            return;
    }
    // The last round is the one that wasn't stopped, so 3 means that the upgrade took two saves.
    EXPECT_GT(saves, 2);
}

// The player gets no further than the alert, but can go all three ways from there.
TEST_F(RunningGame, AVillageThatCanNotBeUpgradedIsKept)
{
    int mails = 0;
    const auto opener = std::exchange(Links::opener, [&mails](const std::string&) { return ++mails > 0; });
    // Two objects with one id are what the upgrade can't get past.
    const std::string twins = R"(["{\"id\":\"huta\"}","{\"id\":\"huta\"}"])";
    Backend::Get().UpdateUserData({{"saveVersion", "1"}, {"intObjects_000", twins}, {"islandGenericSave", "{}"}}, false, [](const auto&) {});
    GameControlAccess::ResetGame();
    for (const int button : {0, 1, 2})
    {
        // The former alert has to be gone first, or it would be taken for the next one.
        ASSERT_TRUE(Until([] { return !AlertPop::IsShowing(); }));
        ASSERT_TRUE(Until([] { return Driver::Ask("alert") == "bad upgrade"; }));
        Wait(1);
        std::string stored;
        Backend::Get().GetUserData(GameSave::UUID(), {"intObjects_000"}, [&](const auto& reply) { stored = reply.value.at(0).value; });
        Wait(1);
        // Whichever button was tapped before, the stored text must still be the one put in.
        EXPECT_EQ(stored, twins);
        FindFirst<AlertPop>()->ButtonTap(button);
    }
    // Button 2 has led on to the reset alert, which is answered three times before the menu comes.
    for (const int button : {0, 1, 0})
    {
        ASSERT_TRUE(Until([] { return Driver::Ask("alert") == "reset"; }));
        Wait(1.5);
        FindFirst<AlertPop>()->ButtonTap(button);
    }
    EXPECT_TRUE(Until(IsInMenu));
    EXPECT_EQ(Driver::Ask("locks"), "0");
    // Of all six taps, one opened a link.
    EXPECT_EQ(mails, 1);
    Links::opener = opener;
}
