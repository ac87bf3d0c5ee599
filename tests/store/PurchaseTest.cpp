/*
 * Follows purchases from the tap on a card to the alert, the balance and the inventory that
 * result. A Card sends its PurchaseRequest, the backend answers while Wait or Until lets time
 * pass, and the card's counter tells whether the buyer's callback ran. The line to the backend can
 * refuse a call or lose its answer, which separates what was sold from what the player was told.
 * The last test stands apart and checks how catalogue texts are translated.
 */
#include "data/DataStorage.h"
#include "engine/driver/Driver.h"
#include "engine/text/Localisation.h"
#include "foundation/events/InventoryEvents.h"
#include "foundation/RunningGame.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveProfile.h"
#include "screen/AlertPop.h"
#include "store/CatalogueText.h"
#include "store/IAPStore.h"
#include "store/PurchaseRequest.h"

namespace
{
struct Card : Component
{
    void Buy(const char* item)
    {
        request.Ask(*this, DataStorage::GetStoreItem(item), [this] { ++bought; });
    }
    PurchaseRequest request;
    int bought = 0;
};

struct Purchases : RunningGame
{
    void SetUp() override
    {
        RunningGame::SetUp();
        ASSERT_TRUE(Until([] { return IAPStore::IsInitialized(); }));
        card = &SceneObject::Create("Card").Add<Card>();
        GameSave::SetCurrency("LS", 100);
    }
    static void Press(int button) { FindFirst<AlertPop>()->ButtonTap(button); }
    static std::string Alert() { return Driver::Ask("alert"); }

    Card* card = nullptr;
};
}

TEST_F(Purchases, ATapTooManyBuysNothingMore)
{
    card->Buy("Totem1");
    // Tapped while the first is still out: one price of 40 is taken from 100, not two.
    card->Buy("Totem1");
    EXPECT_EQ(card->bought, 0) << "there before the backend knows";
    Wait(2);
    EXPECT_EQ(card->bought, 1);
    EXPECT_EQ(GameSave::GetCurrency("LS"), 60);
    EXPECT_EQ(Alert(), "none") << "a purchase that is quick needs no waiting";
    card->Buy("Totem5"); // 90
    EXPECT_EQ(Alert(), "notEnough");
    EXPECT_FALSE(card->request.IsOut());
    EXPECT_EQ(GameSave::GetCurrency("LS"), 60);
}

TEST_F(Purchases, PlayMoneyAsksFirst)
{
    constexpr const char* pack = "com.kxr.hfsg.lavastones1";
    // No comes first, so that the counter is still 0 after it and 1 after the yes; in the other
    // order the check below would fail.
    for (const int answer : {1, 0})
    {
        card->Buy(pack);
        ASSERT_TRUE(Until([] { return Alert() == "playMoney"; }, 2));
        Wait(40); // a player may think for as long as it takes
        EXPECT_TRUE(card->request.IsOut());
        Press(answer);
        Wait(1);
        EXPECT_EQ(card->bought, answer == 0);
        EXPECT_EQ(Alert(), "none") << "who says no hears of no failure";
    }
    EXPECT_EQ(GameSave::GetCurrency("LS"), 150);
    EXPECT_EQ(GameSave::IAPs(), std::vector<std::string>{pack});
    EXPECT_NEAR(GameSave::USDSpent(), 1.99, 1e-4);
}

TEST_F(Purchases, WhatIsPaidAndNotRecordedIsNotPaidAgain)
{
    constexpr const char* pack = "com.kxr.hfsg.lavastones1";
    // The player pays but the backend won't record the purchase, so no goods may come yet.
    line->refuse["RealPurchasedItem"] = BackendError::BadRequest;
    card->Buy(pack);
    ASSERT_TRUE(Until([] { return Alert() == "playMoney"; }, 2));
    Press(0);
    ASSERT_TRUE(Until([] { return Alert() == "failed"; }, 2));
    Press(0);
    Wait(1);
    EXPECT_EQ(GameSave::GetCurrency("LS"), 100);

    line->refuse.clear();
    card->Buy(pack);
    Wait(2);
    EXPECT_EQ(Alert(), "none") << "asks for money again";
    EXPECT_EQ(card->bought, 1);
    EXPECT_EQ(GameSave::GetCurrency("LS"), 150);
}

TEST_F(Purchases, WaitingEndsAndTheGoodsComeAllTheSame)
{
    // The backend carries out the purchase and only its answer is lost: the totem and the price of
    // 40 are booked although the callback has not run.
    line->loseAnswer.insert("PurchaseItem");
    card->Buy("Totem1");
    Wait(3);
    EXPECT_EQ(Alert(), "iapBuy");
    Wait(15);
    EXPECT_EQ(Alert(), "failed");
    EXPECT_EQ(card->bought, 0);
    EXPECT_EQ(GameSave::GetServerInventoryItemCount("Totem1"), 1);
    EXPECT_EQ(GameSave::GetCurrency("LS"), 60);
    Press(0);
    line->loseAnswer.clear();
    EventManager::Cloud::OnCurrencyTransactionRequest("LS", 10);
    EXPECT_EQ(GameSave::GetCurrency("LS"), 50) << "the village waits for a sale that is over";
    // Gives back the 10 just spent, so that the refused purchase below can be compared with 60
    // again.
    GameSave::GainCurrency("LS", 10);

    line->refuse["PurchaseItem"] = BackendError::BadRequest;
    card->Buy("Totem1");
    Wait(1);
    EXPECT_EQ(Alert(), "failed");
    EXPECT_EQ(GameSave::GetCurrency("LS"), 60);
    Press(0);
    line->refuse.clear();

    // Whoever sold it has gone: nobody hears of it, and it is there.
    card->Buy("Totem1");
    // The request is still out, and its callback points to this card, so it must not run any more.
    // The totem is the second, after the one whose answer was lost.
    card->Object().Destroy();
    Wait(1);
    EXPECT_EQ(GameSave::GetServerInventoryItemCount("Totem1"), 2);
}

TEST(CatalogueTexts, AreTranslatedByTheirKeys)
{
    Localisation::Import("key,English,Deutsch\nown,,eigen\nTotem_name,,abgeleitet\n");
    EXPECT_EQ(CatalogueText("A totem", "own", "Totem_name"), "A totem");
    ASSERT_TRUE(Localisation::SetLanguage("Deutsch"));
    // The text's own key comes first, then the derived one; the catalogue's text is left when
    // neither has a translation.
    const struct { const char *key, *derived, *text; } rows[] = {
        {"own", "Totem_name", "eigen"}, {"", "Totem_name", "abgeleitet"}, {"none", "Totem_name", "abgeleitet"}, {"none", "none", "A totem"}};
    for (const auto& row : rows)
        EXPECT_EQ(CatalogueText("A totem", row.key, row.derived), row.text);
    // Language and texts are shared state and would otherwise reach later tests.
    Localisation::Clear();
}
