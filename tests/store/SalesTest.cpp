/*
 * Checks how a sale swaps one good for another on the store's pages, and what ends it. The fixture
 * registers a sale of its own in DataStorage; each test begins it by link and then reads the pages
 * or the list of running sales. Passing time and owned items are what bring it to an end.
 */
#include "store/Sales.h"

#include "data/DataStorage.h"
#include "foundation/RunningGame.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveSales.h"
#include "store/SaleClock.h"

#include <algorithm>

namespace
{
// A totem is sold in place of tech points.
struct RunningSales : RunningGame
{
    void SetUp() override
    {
        RunningGame::SetUp();
        sale = std::make_shared<SalesInfoDefinition>();
        sale->id = "SaleOfTheTest";
        sale->saleData.affectedIap = "techpoints_small";
        sale->saleData.replaceWithIap = "Totem1";
        sale->saleData.time = 60;
        DataStorage::SalesInfo().push_back(sale);
    }
    static std::vector<std::string> Page(const char* page)
    {
        std::vector<std::string> ids;
        for (const auto& good : Sales::OnPage(page))
            ids.push_back(good->id);
        return ids;
    }
    // True for exactly one entry, so a good listed twice is not taken as present.
    static bool Has(const char* page, const char* id) { return std::ranges::count(Page(page), id) == 1; }
    bool Runs() const { return std::ranges::count(Sales::Running(), Sales::Sale(sale)) == 1; }

    std::shared_ptr<SalesInfoDefinition> sale;
};
}

TEST_F(RunningSales, AGoodGivesWayToAnotherForAsLongAsTheSaleRuns)
{
    const std::vector<std::string> before = Page("TechPoints");
    Sales::BeginByLink(sale->id);
    EXPECT_FALSE(Has("TechPoints", "techpoints_small"));
    EXPECT_TRUE(Has("TechPoints", "Totem1"));
    // While it stands in for the tech points, the totem is missing from its own page.
    EXPECT_FALSE(Has("Totems", "Totem1"));
    EXPECT_EQ(Sales::PriceBefore(*sale), "5");

    const auto progress = GameSave::GetSaleProgressSave(sale->id);
    // Moving the start back plays the passing of 30 of the 60 minutes; a sale begun anew would
    // have 3600 seconds left instead of 1800.
    progress->startTime = progress->startTime.AddMinutes(-30);
    Sales::BeginByLink(sale->id);
    EXPECT_LE(SaleSecondsLeft(*sale), 30 * 60) << "a second link must not begin it anew";

    progress->startTime = progress->startTime.AddMinutes(-30);
    EXPECT_EQ(Page("TechPoints"), before);
    EXPECT_TRUE(Has("Totems", "Totem1"));
}

TEST_F(RunningSales, WhatThePlayerOwnsMayEndASale)
{
    sale->saleData.invalidWithAllItems = {"Heron", "Lemur"};
    Sales::BeginByLink(sale->id);
    for (const char* pet : {"Heron", "Lemur"})
    {
        // Both pets are needed to end it: it must still run with none and with the heron alone.
        EXPECT_TRUE(Runs()) << "before " << pet;
        auto item = std::make_shared<ServerInventoryItem>();
        item->ItemId = pet;
        GameSave::ServerInventory().push_back(std::move(item));
    }
    EXPECT_FALSE(Runs());
}

TEST_F(RunningSales, WhoUsesUpWhatEndedASmallSaleHasNoneAgain)
{
    sale->saleData.invalidWithAnyItems = {"PotionHealth"};
    sale->saleData.isMini = true;
    Sales::BeginByLink(sale->id);
    EXPECT_TRUE(Runs());
    auto potion = std::make_shared<ServerInventoryItem>();
    potion->ItemId = "PotionHealth";
    GameSave::ServerInventory().push_back(std::move(potion));
    // Has to run while the potion is owned: once the inventory is emptied, nothing there tells
    // that the sale had ended.
    Sales::EndBadges();
    GameSave::ServerInventory().clear();
    EXPECT_FALSE(Runs());
}
