/*
 * Checks when changes to a village are sent, what a request holds and what is read back from it.
 * The tests change records through GameSave, let the timers run or force a save, and then look at
 * what the client took. They raise OnGameSaved or OnGameSaveFailed themselves, and the place of
 * that call decides whether a change belongs to the request on its way or to the next one. Opening
 * client->stored stands for a new start of the game.
 */
#include "persistence/Saving.h"

#include "foundation/events/InventoryEvents.h"
#include "foundation/events/SaveEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "persistence/BuildingSaves.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveKeys.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/NatureSaves.h"

// Confirmed keys are done with, failed ones are sent again. 21 keys go out together between 4 and
// 6 seconds after SaveGame; after the failure all 21 go once more, with key3 at its newer value
// 33; after the success one key is left, the one changed meanwhile.
TEST_F(Saving, SendsEverythingInOneRequest)
{
    const auto sent = [this] {
        EXPECT_EQ(client->requests.size(), 1u);
        // Taking the request also empties the list, so the next call can expect exactly one again.
        return client->requests.empty() ? SaveData() : std::exchange(client->requests, {}).front();
    };
    for (int i = 0; i < 21; ++i)
        GameSave::SendIntToSave("key" + std::to_string(i), i);
    GameSave::SendIntToSave("key3", 3); // repeats what was accepted
    SaveController::SaveGame();
    Wait(4);
    EXPECT_TRUE(client->requests.empty());
    Wait(2);
    EXPECT_EQ(sent().size(), 21u);
    GameSave::SendIntToSave("key3", 33);
    EventManager::Save::OnGameSaveFailed();
    Wait(6);
    SaveData again = sent();
    EXPECT_EQ(again.size(), 21u);
    EXPECT_EQ(again["key3"].GetInt(), 33);
    GameSave::SendIntToSave("key4", 44);
    EventManager::Save::OnGameSaved();
    Wait(6);
    EXPECT_EQ(sent().size(), 1u);
    EventManager::Save::OnGameSaved();
    Wait(40);
    EXPECT_TRUE(client->requests.empty());
}

// New changes put the sending off, but not for ever. Rounds come 4 seconds apart: after two of
// them, 8 seconds, nothing has been sent; after four, 16 seconds, one request has.
TEST_F(Saving, ABusyVillageIsSavedAllTheSame)
{
    int amount = 0;
    const auto work = [&](int seconds) {
        for (int second = 0; second < seconds; second += 4)
        {
            // The growing amount makes each value new, since a repeated one is no change to save.
            for (int key = 0; key < 12; ++key)
                GameSave::SendIntToSave("key" + std::to_string(key), ++amount);
            SaveController::SaveGame();
            Wait(4);
        }
    };
    work(8);
    EXPECT_TRUE(client->requests.empty()) << "each gain is saved on its own";
    work(8);
    EXPECT_EQ(client->requests.size(), 1u);
}

TEST_F(Saving, LocksHoldTheTimersBackButNotAForcedSave)
{
    SaveController::LockSave("test");
    GameSave::SendIntToSave("a", 1);
    SaveController::ForceSave(false);
    Wait(40);
    EXPECT_TRUE(client->requests.empty());
    SaveController::ForceSave(true);
    EXPECT_EQ(client->requests.size(), 1u);
    SaveController::UnlockSave("test");
    // One unlock too many must not take the count below zero.
    SaveController::UnlockSave("test");
    EXPECT_EQ(SaveController::LockCount(), 0);

    // This guard is for the timers alone and still lets a pause save. The second one, with the
    // default lock, forbids that too while both are held.
    const SaveGuard scene("scene", SaveLock::Timers);
    EXPECT_TRUE(SaveController::SavesOnPause()) << "closing during a scene forgets what was before it";
    const SaveGuard founding("founding");
    EXPECT_FALSE(SaveController::SavesOnPause());
}

TEST_F(Saving, AForcedSaveTakesWhatIsWrittenAtTheLastMoment)
{
    // The handler writes while ForceSave is already running, so whether there is anything to send
    // has to be decided after PreSaveRequest.
    EventManager::Save::PreSaveRequest.Subscribe(client, [] { GameSave::SendIntToSave("late", 1); });
    SaveController::ForceSave(true);
    EXPECT_TRUE(client->stored.contains("late")) << "nothing else waited, so nothing was sent";
}

TEST_F(Saving, APriceWaitsForTheSaveOfItsGoods)
{
    GameSave::GainCurrency("LS", 20);
    GameSave::SendIntToSave("goods", 1);
    // Left unanswered on purpose, so that the next forced save meets a request on its way. The
    // price of 5 is seen only after OnGameSaved, when goods 2 is stored as well.
    SaveController::ForceSave(true);
    client->difference = 0;
    GameSave::SendIntToSave("goods", 2);
    EXPECT_TRUE(GameSave::UseCurrency("LS", 5));
    SaveController::ForceSave(true);
    EXPECT_EQ(client->difference, 0) << "the price goes alone while the village is still being saved";
    EventManager::Save::OnGameSaved();
    Wait(1);
    EXPECT_EQ(client->difference, -5);
    EXPECT_EQ(client->stored["goods"].GetInt(), 2);
}

// The balance is the reported one plus what the report can't contain yet: 120 already holds the 20
// that was sent, and the later 5 makes it 125. The failed 5 stays due and merges with the 25 spent
// next into -20.
TEST_F(Saving, GainsThatTheBackendHasNotSeenSurviveItsReports)
{
    std::map<std::string, int> balance{{"LS", 100}};
    EventManager::Cloud::OnCurrenciesResponse(balance);
    GameSave::GainCurrency("LS", 20);
    Wait(6);
    EXPECT_EQ(client->difference, 20);
    GameSave::GainCurrency("LS", 5); // while the request is on its way
    balance["LS"] = 120;
    EventManager::Cloud::OnCurrenciesResponse(balance);
    EventManager::Save::OnGameSaved();
    EXPECT_EQ(GameSave::GetCurrency("LS"), 125);
    Wait(6);
    EXPECT_EQ(client->difference, 5);
    EventManager::Save::OnGameSaveFailed();
    EXPECT_TRUE(GameSave::UseCurrency("LS", 25));
    EXPECT_FALSE(GameSave::UseCurrency("LS", 101));
    Wait(6);
    EXPECT_EQ(client->difference, -20);
}

TEST_F(Saving, VillageComesBackAsItWas)
{
    OpenVillage();
    ASSERT_TRUE(GameSave::IsNewVillage());
    for (int i = 0; i < 7; ++i)
    {
        auto villager = std::make_shared<VillagerSave>();
        villager->id = GameSave::GetFreeVillagerID();
        villager->name = "Ana Reef";
        villager->likes = {VillagerLikes::bees};
        GameSave::Villagers().SetObject(villager);
    }
    // The gap has to survive: ids 0 to 6 were given, and after loading the next free one is 2, not
    // 7.
    GameSave::Villagers().RemoveObjectByKey(2);
    auto hut = std::make_shared<ResidenceHutSave>();
    hut->id = "residencehut";
    hut->progress = 12;
    hut->baseBuilt = true;
    GameSave::InteractiveObjects().SetObject(hut);
    GameSave::TriggerOnce("cracks");
    GameSave::GainCurrency("FD", 50);
    GameSave::GainItem("rope_resource", "resource", 3);
    GameSave::SetResearchState(SkillType::farming, 2);
    // Without this date the village would pass for a new one when opened, and its villagers would
    // be dropped.
    GameSave::SetVillageStartedDate({DateTime::From({2026, 1, 2})});
    for (int i = 0; i < 4; ++i)
    {
        SaveController::ForceSave(true);
        EventManager::Save::OnGameSaved();
    }

    OpenVillage(client->stored);
    EXPECT_FALSE(GameSave::IsNewVillage());
    EXPECT_EQ(GameSave::Villagers().Count(), 6);
    EXPECT_EQ(GameSave::GetFreeVillagerID(), 2);
    EXPECT_EQ(GameSave::Villagers().GetObject(6)->likes[0], VillagerLikes::bees);
    EXPECT_EQ(GameSave::Villagers().GetObject(0)->firstName(), "Ana");
    const auto read = std::dynamic_pointer_cast<ResidenceHutSave>(GameSave::InteractiveObjects().GetObject("residencehut"));
    ASSERT_TRUE(read);
    EXPECT_EQ(read->progress, 12);
    EXPECT_TRUE(read->baseBuilt);
    EXPECT_TRUE(GameSave::HasTriggeredOnce("cracks"));
    EXPECT_EQ(GameSave::GetCurrency("FD"), 50);
    EXPECT_EQ(GameSave::GetItemCount("rope_resource"), 3);
    EXPECT_EQ(GameSave::GetResearchState("farming"), 2);
}

// No village was opened, so these records must not get into the batches of any save.
TEST_F(Saving, WhatIsChangedWithoutAVillageIsNobodys)
{
    GameSave::Villagers().SetObject(std::make_shared<VillagerSave>());
    GameSave::InteractiveObjects().SetObject(std::make_shared<FirePitSave>());
    SaveController::ForceSave();
    Wait(1);
    EXPECT_FALSE(client->stored.contains("villagers_000"));
    EXPECT_FALSE(client->stored.contains("intObjects_000"));
}

TEST_F(Saving, NobodyIsLostInALargeVillage)
{
    OpenVillage();
    GameSave::SetVillageStartedDate({DateTime::From({2026, 1, 2})});
    for (int i = 0; i < 130; ++i) // with those who lie about, and the graves of many years
    {
        auto villager = std::make_shared<VillagerSave>();
        villager->id = i;
        GameSave::Villagers().SetObject(villager);
    }
    for (int i = 0; i < 510; ++i)
    {
        auto grave = std::make_shared<TombStoneSave>();
        grave->id = i;
        GameSave::TombStones().SetObject(grave);
    }
    // So much may not fit into one request, so it saves and answers until nothing is due.
    while (SaveController::ShouldSave())
    {
        SaveController::ForceSave(true);
        EventManager::Save::OnGameSaved();
    }
    OpenVillage(client->stored);
    EXPECT_EQ(GameSave::Villagers().Count(), 130);
    EXPECT_EQ(GameSave::TombStones().Count(), 510);
}

TEST_F(Saving, AKillWhileFoundingLeavesNoGhosts)
{
    // Without villageStarted the founding was never finished. The villager of that attempt goes
    // while the 500 TP stay, and the old batch is written over with an empty list; left alone, it
    // could bring villager 6 back later.
    OpenVillage({{"villagers_001", SaveValue(R"([{"listIndex":6,"id":6,"name":"Ana Reef"}])")}, {"currencies", SaveValue(R"({"TP":500})")}});
    EXPECT_TRUE(GameSave::IsNewVillage());
    EXPECT_EQ(GameSave::Villagers().Count(), 0);
    EXPECT_EQ(GameSave::GetCurrency("TP"), 500) << "what was bought before is gone";
    SaveController::ForceSave(true);
    EXPECT_EQ(client->stored["villagers_001"].GetString(), "[]");
}

TEST_F(Saving, OneUnreadableBatchCostsThatBatch)
{
    SaveData data;
    data["villageStarted"] = SaveValue::Of(DateTime::From({2026, 1, 2}));
    // Both claim place 0 in the list, and only one can have it, so Count is 1.
    data["villagers_000"] = SaveValue(R"([{"listIndex":0,"id":0,"name":"A B"},{"listIndex":0,"id":1,"name":"double"}])");
    data["villagers_001"] = SaveValue("[{broken");
    data["currencies"] = SaveValue(R"({"FD":7})");
    // An unknown type keeps its fields, a torn text does its neighbours no harm, and a
    // RepairableHut comes back as a BreedingHut.
    data["intObjects_000"] = SaveValue(R"(["{\"id\":\"x\",\"objectType\":\"NoSuchThing\",\"treasure\":5}","{\"id\":\"torn","{\"id\":\"h\",\"objectType\":\"RepairableHut\",\"progress\":4}"])");
    OpenVillage(data);
    EXPECT_EQ(GameSave::Villagers().Count(), 1);
    EXPECT_EQ(GameSave::GetCurrency("FD"), 7);
    EXPECT_NE(GameSave::InteractiveObjects().GetObject("x")->ToJson().find("\"treasure\":5"), std::string::npos);
    EXPECT_EQ(GameSave::InteractiveObjects().GetObject("h")->objectType(), "BreedingHut");
    SaveController::ForceSave(true);
    // What could not be read is kept under a second key. For the objects that is the whole text,
    // though one of its three entries was torn.
    EXPECT_EQ(client->stored["villagers_001_unreadable"].GetString(), "[{broken");
    EXPECT_EQ(client->stored["intObjects_000_unreadable"].GetString(), data["intObjects_000"].GetString());

    // Without anybody who can be read the village stays too.
    std::vector<std::string> scripts;
    EventManager::Cloud::CloudScriptRequest.Subscribe(client, [&](const std::string& script, const Json&) { scripts.push_back(script); });
    // Now both batches are broken. Having no villagers must not be taken for a village that died
    // out, so it is neither deleted nor locked.
    data["villagers_000"] = data["villagers_001"];
    OpenVillage(data);
    EXPECT_EQ(GameSave::Villagers().Count(), 0);
    EXPECT_EQ(std::ranges::count(scripts, "DeleteVillage"), 0);
    EXPECT_FALSE(SaveController::SaveForceLocked());
}

TEST(ObjectSaves, CloneAndSet)
{
    FirePitSave fire;
    fire.id = "firepit";
    fire.listIndex = 4;
    fire.hasWood = true;
    fire.nextCollectTime = 2;
    const auto clone = std::dynamic_pointer_cast<FirePitSave>(fire.Clone());
    ASSERT_TRUE(clone);
    EXPECT_TRUE(clone->hasWood);
    EXPECT_EQ(clone->nextCollectTime, 2);
    GatheringSourceSave plain;
    // Set leaves the place in the list alone, hence -1. It works one way here: the plain source
    // takes from a fire pit, while a fire pit refuses a plain source and stays unchanged.
    EXPECT_TRUE(plain.Set(fire));
    EXPECT_EQ(plain.listIndex, -1);
    EXPECT_FALSE(fire.Set(plain));
    EXPECT_TRUE(fire.hasWood);
}
