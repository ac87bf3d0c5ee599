/*
 * Runs the game against a backend whose line delays, refuses or loses requests, and checks that
 * nobody loses or gains by it. The main test crosses a table of player actions with a table of
 * faults: it arranges the fault, acts, forces a save, restarts the game where play has ended,
 * mends the line and compares the game with the backend. The fixture holds the shared steps for
 * this, and the line stays the same for a whole test, so a fault works until it is cleared. The
 * later tests take up single cases in the order of gaining, saving and buying.
 */
#include "data/DataStorage.h"
#include "engine/driver/Driver.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/RunningGame.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveProfile.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/SaveController.h"
#include "screen/AlertPop.h"
#include "villagers/VillagerManager.h"

namespace
{
constexpr const char* totem = "Totem1";
// Has to equal the price in the store data, or Owned would change with each purchase.
constexpr int totemPrice = 40;
constexpr const char* potion = "PotionHealth";

struct BadLine : RunningGame
{
    void SetUp() override
    {
        RunningGame::SetUp();
        // Enough for all rounds: each of the five faults buys at most one totem and uses up at
        // most one potion.
        GameSave::GainCurrency("LS", 2000);
        std::vector<std::string> items(5, potion);
        EventManager::Cloud::OnAwardItem(items, "");
        SaveAll();
    }

    void SaveAll()
    {
        Wait(3); // for answers that bring something
        // The earlier wait lets answers arrive that cause new changes; only then does an empty
        // save queue mean anything.
        ASSERT_TRUE(Until([] { return !SaveController::ShouldSave(); }));
        Wait(1);
    }
    // Counts a totem at its price, so a purchase leaves the sum alone: 2000 lavastones become 1960
    // and one totem, again 2000. Paying without receiving would show as 40 too few.
    static int Owned() { return GameSave::GetCurrency("LS") + totemPrice * GameSave::GetServerInventoryItemCount(totem); }

    // The game shows what the backend has.
    void ExpectAgreement()
    {
        std::optional<CombinedInfo> stored;
        // The answer arrives through the callback, so the game has to run on until stored is
        // filled.
        Backend::Get().GetCombinedInfo({.userData = true, .inventory = true, .currencies = true}, [&](const auto& reply) { stored = reply.value; });
        ASSERT_TRUE(Until([&] { return stored.has_value(); }));
        EXPECT_EQ(GameSave::GetCurrency("LS"), stored->currencies["LS"]);
        for (const UserDataRecord& record : stored->userData)
            EXPECT_EQ(SaveController::LastText(record.key), record.value) << record.key;
        for (const char* id : {totem, potion})
        {
            // The backend may have no pile at all for an item, which counts as 0.
            const auto pile = std::ranges::find(stored->inventory, id, &BackendInventoryItem::itemId);
            EXPECT_EQ(GameSave::GetServerInventoryItemCount(id), pile == stored->inventory.end() ? 0 : pile->remainingUses) << id;
        }
    }

    // Brings the game back after an answer it couldn't do without. The line is mended before the
    // button is tapped, since the restart needs the backend itself. Then the menu has to be left
    // before it is awaited: asking for it at once could be satisfied by the old one.
    void StartAgain()
    {
        ASSERT_TRUE(Until([] { return Driver::Ask("alert") == "timeout"; }, 320));
        EXPECT_TRUE(SaveController::SaveForceLocked()) << "half-known state may be saved";
        Mend();
        FindFirst<AlertPop>()->ButtonTap(0);
        ASSERT_TRUE(Until([] { return !IsInMenu(); }, 5));
        ASSERT_TRUE(Until(IsInMenu));
    }
    // Leaves spoil alone; the one test that sets it clears it itself.
    void Mend()
    {
        line->delay = 0;
        line->refuse.clear();
        line->lose.clear();
        line->loseAnswer.clear();
    }
};

// What a player does, and by how much it may change what the player owns, totems counted as lavastones.
const struct Deed
{
    // Also the key under which a fault is arranged, so it must be the backend's name for the call
    // that act sets off.
    const char* request;
    int change;
    void (*act)();
    bool waits = false; // the game can't go on without the answer
} deeds[] = {
    {"UpdateUserData", 0, [] { GameSave::SetResetCount(GameSave::ResetCount() + 1); }},
    {"UpdateUserCurrency", 7, [] { GameSave::GainCurrency("LS", 7); }},
    {"UpdateUserCurrency", -3, [] { EventManager::Cloud::OnCurrencyTransactionRequest("LS", 3); }},
    {"PurchaseItem", 0, [] { EventManager::Cloud::OnPurchaseItem(DataStorage::GetStoreItem(totem)); }},
    {"ConsumeItem", 0, [] { EventManager::Cloud::OnConsumeItem(GameSave::GetServerInventoryItem(potion)); }},
    {"AwardItem", 0, [] {
         std::vector<std::string> items{potion};
         EventManager::Cloud::OnAwardItem(items, "");
     }},
    {"LoginWithDevice", 0, GameControlAccess::ResetGame, true},
    {"GetCombinedInfo", 0, [] { GameSave::LoadCustomGame("", nullptr); }, true},
    {"GetServerTime", 0, [] {
         // Pausing and resuming makes the game ask for the time, and it needs a way to run frames
         // meanwhile.
         const auto frame = [] { Loop::Frame(1.0 / 30); };
         GameRun::SetPaused(true, frame);
         GameRun::SetPaused(false, frame);
     }, true},
};

const struct Fault
{
    const char* name;
    // Whether the player ends up at the timeout alert, from which only StartAgain leads on.
    bool endsPlay;
    void (*arrange)(FaultyBackend& line, const std::string& request);
} faults[] = {
    {"delayed", false, [](FaultyBackend& line, const std::string&) { line.delay = 60; }},
    {"refused", false, [](FaultyBackend& line, const std::string& request) { line.refuse[request] = BackendError::BadRequest; }},
    {"unavailable", true, [](FaultyBackend& line, const std::string& request) { line.refuse[request] = BackendError::ServiceUnavailable; }},
    {"lost", true, [](FaultyBackend& line, const std::string& request) { line.lose.insert(request); }},
    {"carried out unheard", true, [](FaultyBackend& line, const std::string& request) { line.loseAnswer.insert(request); }},
};
}

// Whatever becomes of a request: in the end the game and its backend agree, what was paid was given,
// once, and nothing stands in the way any more.
TEST_F(BadLine, CostsNothing)
{
    for (const Fault& fault : faults)
        for (const Deed& deed : deeds)
        {
            SCOPED_TRACE(fmt::format("{} {}", deed.request, fault.name));
            // Taken anew in each round, because all rounds play on in the same game.
            const int owned = Owned();
            const bool isGain = deed.change > 0;
            fault.arrange(*line, deed.request);
            deed.act();
            SaveController::ForceSave(true);
            Wait(3);
            // A refusal stops play only where the game waits for the answer; elsewhere it goes on.
            if (fault.endsPlay || (deed.waits && fault.name == std::string("refused")))
                StartAgain();
            Mend();
            ASSERT_TRUE(Until(IsInMenu));
            SaveAll();
            // A payment or an interrupted request may have counted or not, but nothing in between
            // is allowed: after a lost -3 the difference is 0 or -3. A gain while play goes on has
            // to arrive in full, so a delayed or refused 7 ends as exactly 7.
            if (!isGain || fault.endsPlay)
                EXPECT_TRUE(Owned() == owned || Owned() == owned + deed.change) << Owned() - owned;
            else
                EXPECT_EQ(Owned(), owned + deed.change);
            ExpectAgreement();
            EXPECT_EQ(Driver::Ask("alert"), "none");
            EXPECT_EQ(Driver::Ask("locks"), "0");
        }
}

TEST_F(BadLine, AGainThatWasBookedUnheardCountsOnce)
{
    const int owned = Owned();
    // The booking is carried out, but the game hears an error and takes it for undone.
    line->spoil["UpdateUserCurrency"] = BackendError::BadRequest;
    GameSave::GainCurrency("LS", 20);
    SaveController::ForceSave(true);
    // Long enough for the first request to meet the spoiled answer before the line is put right.
    Wait(0.5);
    line->spoil.clear();
    // Told again together with the next one.
    GameSave::GainCurrency("LS", 5);
    SaveAll();
    // 20 and 5 make 25; if the repeated gain were booked again, it would be 45.
    EXPECT_EQ(Owned(), owned + 25);
    ExpectAgreement();
}

TEST_F(BadLine, WhatWasJustEarnedCanBeSpent)
{
    // With nothing left, the purchase can only be paid from the 40 gained right before it, so the
    // gain has to reach the backend first.
    ASSERT_TRUE(GameSave::UseCurrency("LS", GameSave::GetCurrency("LS")));
    SaveAll();
    GameSave::GainCurrency("LS", totemPrice);
    EventManager::Cloud::OnPurchaseItem(DataStorage::GetStoreItem(totem));
    SaveAll();
    EXPECT_EQ(GameSave::GetServerInventoryItemCount(totem), 1);
    EXPECT_EQ(GameSave::GetCurrency("LS"), 0);
}

TEST_F(BadLine, WhatIsBoughtInTheMenuIsThereWhenTheVillageOpens)
{
    const auto enter = [] {
        GameControlAccess::GotoVillage("");
        ASSERT_TRUE(Until([] { return VillagerManager::IsReady() && !TransitionScreen::IsActive(); }));
    };
    enter();
    Driver::Arrange("settlers 5");
    Wait(10);
    // The purchase happens in the menu, while the village it is meant for exists but isn't open.
    GameControlAccess::GotoMenu(false);
    ASSERT_TRUE(Until(IsInMenu));
    EventManager::Cloud::OnPurchaseItem(DataStorage::GetStoreItem("techpoints_small"));
    SaveAll();
    enter();
    SaveAll();
    // Lower bounds only, since the village goes on living and may change its stores while
    // everything is saved.
    EXPECT_GE(GameSave::GetCurrency("TP"), 500);
    EXPECT_GT(GameSave::GetCurrency("FD"), 250);
}
