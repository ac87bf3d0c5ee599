/*
 * Buys levels of farming knowledge from a card, with tech points or with lavastones. Tech points
 * are taken at once if the price and the chapter allow it, while lavastones wait for an answer
 * that the test gives through ClockOnly.
 */
#include "world/OpenVillage.h"

#include "buildings/TechHolder.h"
#include "liveops/GameSwrveBridge.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveResearch.h"

namespace
{
class Knowledge : public OpenVillage
{
protected:
    void SetUp() override
    {
        OpenVillage::SetUp();
        // The first level costs 10 and the second 20; below, they open in chapters 1 and 2.
        DataStorage::Technologies().farming = {10, 20};
        DataStorage::TechChapters().farming = {1, 2};
        card = Scenes::InstantiateFrom(Json::Parse(R"({"name":"card","components":[{"type":"TechHolder","skillType":"farming"}]})"))->Get<TechHolder>();
    }
    void TearDown() override
    {
        // The tuned prices are static and would reach into the next test.
        GameSwrveBridge::techMenuRes = {};
        OpenVillage::TearDown();
    }
    static int Level() { return GameSave::GetResearchState(SkillType::farming); }
    TechHolder* card = nullptr;
};
}

TEST_F(Knowledge, CostsTechPointsAndWaitsForItsChapter)
{
    GameSave::SetCurrency("TP", 9);
    card->HandleUpgradePressed();
    EXPECT_EQ(Level(), 0);
    // Enough for both levels: 35 - 10 - 20 leaves the 5 checked at the end. The presses that come
    // too early or after the last level cost nothing.
    GameSave::SetCurrency("TP", 35);
    card->HandleUpgradePressed();
    card->HandleUpgradePressed();
    EXPECT_EQ(Level(), 1) << "the second level belongs to the second chapter";
    GameSave::IslandGeneric().chapter = 2;
    card->HandleUpgradePressed();
    card->HandleUpgradePressed();
    EXPECT_EQ(Level(), 2);
    EXPECT_EQ(GameSave::GetCurrency("TP"), 5);
}

TEST_F(Knowledge, LavastonesPayOnceAndOnlyWhenTheBackendAgrees)
{
    auto& tuned = GameSwrveBridge::techMenuRes;
    // Both are set before the tuned prices are asked for.
    tuned.isInit = tuned.isAvailable = true;
    tuned.tpTechCosts.farming = {100, 200};
    tuned.lavaTechCosts.farming = {3, 4};
    EXPECT_EQ(TechHolder::GetTechCost(SkillType::farming), 100);
    DataStorage::Technologies().breeding = {50};
    EXPECT_EQ(TechHolder::GetTechCost(SkillType::breeding), 50) << "what has no tuned price is not free";
    GameSave::SetCurrency("LS", 5);
    card->HandleUpgradeLSPressed();
    // The second press comes while the first still waits, and must not send another call.
    card->HandleUpgradeLSPressed();
    ASSERT_EQ(ClockOnly::calls.size(), 1u);
    EXPECT_EQ(ClockOnly::calls[0].argument["amount"].AsInt(), 3);
    // An answer without a result counts as a refusal: the level stays, and the card can be pressed
    // again.
    ClockOnly::Answer();
    EXPECT_EQ(Level(), 0);
    card->HandleUpgradeLSPressed();
    ClockOnly::Answer(Json());
    EXPECT_EQ(Level(), 1);
}
