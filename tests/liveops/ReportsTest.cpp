/*
 * Checks which events are reported when the player buys something or gets on with a puzzle. The
 * tests change the save, raise the matching event, and Remember collects the names of all events
 * triggered in answer. Told hands these over and empties the list, so each expectation covers only
 * what happened since the last call.
 */
#include "data/DataStorage.h"
#include "data/StoreItemDefinition.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/events/PuzzleEvents.h"
#include "foundation/events/TriggerEvents.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSavePuzzles.h"
#include "persistence/LoadedVillage.h"
#include "puzzles/PuzzleLogicDefinition.h"

namespace
{
class Reports : public LoadedVillage
{
protected:
    void SetUp() override
    {
        LoadedVillage::SetUp();
        // The list is static and outlives a single test. It is emptied after the village has
        // loaded, so events from loading don't count either.
        s_told.clear();
        EventManager::System::EventTriggered.Subscribe(Remember);
    }
    void TearDown() override
    {
        // Remember is a static function without an owner whose end could cancel the subscription,
        // so it must be taken off by hand or it would stay for the next test.
        EventManager::System::EventTriggered.Unsubscribe(Remember);
        LoadedVillage::TearDown();
    }
    static void Remember(const std::string& name, std::map<std::string, std::string>&) { s_told.push_back(name); }
    static void Buy(const std::string& id, int pieces = 1)
    {
        auto item = std::make_shared<ServerInventoryItem>();
        item->ItemId = id;
        item->RemainingUses = pieces;
        // The item is in the inventory before the event goes out, because listeners may look there
        // to see what is owned.
        GameSave::ServerInventory().push_back(item);
        std::vector items{item};
        EventManager::Cloud::OnItemsPurchased(items);
    }
    static std::vector<std::string> Told() { return std::exchange(s_told, {}); }

    using Names = std::vector<std::string>;
    static inline Names s_told;
};
}

TEST_F(Reports, WhatWasBought)
{
    Buy("techpoints_small");
    EXPECT_EQ(Told(), Names{"HFSG.ECONOMY.BUY_TECHPOINTS_techpoints_small"});
    for (const char* totem : {"Totem1", "Totem2", "Totem3", "Totem4"})
        Buy(totem, 3);
    // Thrown away: only what the fifth totem brings is of interest.
    Told();
    GameSave::TriggerOnce("DailyRewardsTotem"); // a present takes no place of a bought one
    Buy("Totem5", 2);
    EXPECT_EQ(Told(), Names{"HFSG.ECONOMY.BUY_TOTEM_Totem5"});
    // Takes out the purchase of 2, so the next one replaces it. Three pieces of each of the five
    // totems then bring the event that two of the last did not.
    GameSave::ServerInventory().pop_back();
    Buy("Totem5", 3);
    EXPECT_EQ(Told(), (Names{"HFSG.ECONOMY.BUY_TOTEM_Totem5", "HFSG.TOTEMS.ALL_TOTEMS_PURCHASED"}));
    Buy("Totem1");
    EXPECT_EQ(Told(), Names{"HFSG.ECONOMY.BUY_TOTEM_Totem1"}) << "all totems are told of once";
}

TEST_F(Reports, HowFarThePuzzlesAre)
{
    const auto camp = DataStorage::GetPuzzleSteps("setup_camp");
    GameSave::PuzzleProgress().d["setup_camp"] = PuzzleProgress::Start();
    // The same step is reported twice and must give one event.
    for (int times = 0; times < 2; ++times)
        EventManager::Game::OnPuzzleUpdated("setup_camp", 0);
    EXPECT_EQ(Told(), Names{"HFSG.PUZZLE.SETUP_CAMP_STEP_" + camp->steps[0]->completionEvent}) << "once for each step";

    std::string last;
    // Finishes all puzzles of chapter 1 and remembers the last one, which is then reopened to hold
    // the chapter back.
    for (const auto& puzzle : DataStorage::PuzzleSteps())
        if (puzzle->chapter == 1)
        {
            last = puzzle->puzzleId;
            (GameSave::PuzzleProgress().d[last] = PuzzleProgress::Start())->Finish();
        }
    GameSave::PuzzleProgress().d[last]->fi = false;
    EventManager::Game::OnPuzzleFinished("setup_camp");
    EXPECT_EQ(Told(), Names{"HFSG.PUZZLE.SETUP_CAMP_COMPLETE"}) << "one of the chapter is left";
    GameSave::PuzzleProgress().d[last]->fi = true;
    for (int times = 0; times < 2; ++times)
        EventManager::Game::OnPuzzleFinished("setup_camp");
    // The puzzle's own event comes with each call, the chapter's only once, right after the first.
    EXPECT_EQ(Told(), (Names{"HFSG.PUZZLE.SETUP_CAMP_COMPLETE", "HFSG.PUZZLE.PUZZLE_CHAPTER_1_COMPLETE", "HFSG.PUZZLE.SETUP_CAMP_COMPLETE"}));
}
