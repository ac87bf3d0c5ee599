/*
 * Mixes two ingredients at a table and follows the job from the bowls to its outcome. Fill puts
 * items into the bowls, Start checks them and uses them up, and Finish settles the result once the
 * time is over. Time and chance are in the hands of the tests, through Wait and Random::Script.
 */
#include "world/OpenVillage.h"

#include "buildings/MixingTable.h"
#include "data/CraftingDefinitions.h"
#include "persistence/GameSaveCrafting.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveResearch.h"

namespace
{
using End = MixOutcome::End;

// Empties the crafting data after the village is set up, so that a test knows only the recipes it
// adds itself.
class Mixing : public OpenVillage
{
protected:
    void SetUp() override
    {
        OpenVillage::SetUp();
        DataStorage::CraftingItems().clear();
        DataStorage::CraftingCombinations().clear();
        DataStorage::CraftingUpgrades().clear();
    }
    // The list shares the recipe, so a test can go on changing it through the returned reference.
    static CraftingCombinationDefinition& Recipe(const std::string& first, const std::string& second, const std::string& result)
    {
        auto recipe = std::make_shared<CraftingCombinationDefinition>();
        recipe->items = {first, second};
        recipe->result = result;
        recipe->time = 600;
        DataStorage::CraftingCombinations().push_back(recipe);
        return *recipe;
    }
    // Sets the count and does not add to it.
    static void Own(const std::string& item, int count) { GameSave::SetItem(item, "resource", count); }
    static void Fill(const std::string& first, const std::string& second)
    {
        // Tables made anew with the same number see the same bowls, so the state does not live in
        // the object.
        MixingTable(0).Add(first);
        MixingTable(0).Add(second);
    }
    static MixOutcome MixAndWait(const std::string& first, const std::string& second)
    {
        Fill(first, second);
        EXPECT_EQ(MixingTable(0).Start().end, End::Started);
        // One second longer than the 600 of a recipe.
        Wait(601, 1);
        return MixingTable(0).Finish();
    }
};
}

TEST_F(Mixing, UsesTheIngredientsAtTheStartAndPaysAtTheEnd)
{
    CraftingCombinationDefinition& recipe = Recipe("a", "b", "c");
    recipe.successChance = 50;
    recipe.resultCount = 2;
    recipe.resultRandCount = 1;
    Own("a", 2);
    Own("b", 2);
    // The other way round than in the recipe, which must not matter.
    Fill("b", "a");
    EXPECT_EQ(MixingTable::Available("a"), 1) << "what lies in a bowl is spoken for";
    EXPECT_EQ(MixingTable(0).Start().end, End::Started);
    EXPECT_EQ(GameSave::GetItemCount("a"), 1);
    // Still 1: what a running job has used is already gone from the store and isn't taken off a
    // second time.
    EXPECT_EQ(MixingTable::Available("a"), 1);
    Wait(599, 1);
    EXPECT_FALSE(MixingTable(0).IsDone());
    MixingTable(0).TakeOut(0);
    EXPECT_EQ(MixingTable(0).Items().size(), 2u) << "nothing comes back out of a job";
    Wait(2, 1);
    EXPECT_TRUE(MixingTable(0).IsDone());

    // The first number decides on success, where 50 just suffices for a chance of 50. The second
    // is the extra count: 2 + 1 makes the 3 below.
    Random::Script({50, 1});
    const MixOutcome made = MixingTable(0).Finish();
    EXPECT_EQ(made.end, End::Made);
    EXPECT_TRUE(made.isNew);
    EXPECT_EQ(GameSave::GetItemCount("c"), 3);
    EXPECT_EQ(MixingTable(0).Finish().end, End::Nothing) << "paid twice";

    Fill("a", "b");
    MixingTable(0).Start();
    EXPECT_EQ(MixingTable(0).Finish().end, End::Nothing) << "it isn't done";
    Wait(601, 1);
    // One above the chance, so the mix fails. The ingredients are gone all the same.
    Random::Script({51});
    EXPECT_EQ(MixingTable(0).Finish().end, End::Accident);
    EXPECT_EQ(GameSave::GetItemCount("a"), 0);
    EXPECT_FALSE(GameSave::HasAttemptedCrafting("a", "b")) << "it will work another time";
}

TEST_F(Mixing, RemembersWhatDoesNotGoTogether)
{
    Own("a", 5);
    Own("b", 5);
    // With no recipe at all the table still starts and takes its time; only Finish tells that it
    // was in vain.
    EXPECT_EQ(MixAndWait("a", "b").end, End::BadCombination);
    Fill("b", "a");
    // Now known, in either order, so Start refuses at once, spares the items and empties the
    // bowls.
    const MixOutcome again = MixingTable(0).Start();
    EXPECT_EQ(again.end, End::BadCombination);
    EXPECT_TRUE(again.wasSpared);
    EXPECT_EQ(GameSave::GetItemCount("a"), 4) << "only the first try costs something";
    EXPECT_TRUE(MixingTable(0).Items().empty());
}

TEST_F(Mixing, RefusesWhatTheVillageCanNotMake)
{
    CraftingCombinationDefinition& recipe = Recipe("a", "a", "c");
    Own("a", 1);
    // The recipe wants the same item twice, so one in the store is too few.
    Fill("a", "a");
    EXPECT_EQ(MixingTable(0).Start().end, End::TooFew);
    EXPECT_EQ(MixingTable(0).Items().size(), 2u) << "the bowls stay as they are";
    Own("a", 2);
    recipe.chapter = 2;
    // Unlike a lack of items, a chapter too early clears the bowls, which is why they are filled
    // again below.
    EXPECT_EQ(MixingTable(0).Start().end, End::BadChapter);
    EXPECT_TRUE(MixingTable(0).Items().empty());
    VillageInPlay::prefix = "s1";
    recipe.level = 3;
    Fill("a", "a");
    EXPECT_EQ(MixingTable(0).Start().end, End::BadLevel) << "survival villages have no chapters";
    VillageInPlay::prefix.clear();
    recipe.chapter = 1;
    GameSave::SetResearchState(SkillType::crafting, 2);
    Fill("a", "a");
    EXPECT_EQ(MixingTable(0).Start().end, End::Started);
    // Both were used, one for each bowl.
    EXPECT_EQ(GameSave::GetItemCount("a"), 0);
}

TEST_F(Mixing, MoreBowlsSpillNothing)
{
    // With a chance of 0 only a roll of 0 succeeds, which the script below provides.
    Recipe("a", "b", "c").successChance = 0;
    auto tables = std::make_shared<CraftingUpgradeDefinition>();
    tables->id = "upgrade_1";
    tables->lavaStoneChance = 4;
    DataStorage::CraftingUpgrades().push_back(tables);
    Own("a", 9);
    Own("b", 9);
    MixingTable second(1);
    second.Add("a");
    EXPECT_TRUE(second.Items().empty()) << "not yet bought";
    // The flag is what opens the second table; the same object takes items from then on.
    GameSave::TriggerOnce(second.BoughtFlag());
    second.Add("a");
    EXPECT_EQ(second.Items().size(), 1u);
    // Success first, then the lavastone: 3 lies within the chance of 4.
    Random::Script({0, 3});
    EXPECT_TRUE(MixAndWait("a", "b").hasLavastone);
    EXPECT_EQ(GameSave::GetItemCount("c"), 1);
}

TEST_F(Mixing, HurriesForAPriceByTheHalfHour)
{
    // One second over half an hour, so a second half hour is begun and the price is 2.
    Recipe("a", "b", "c").time = 1801;
    Own("a", 1);
    Own("b", 1);
    Fill("a", "b");
    MixingTable table(0);
    table.Start();
    EXPECT_EQ(table.RushPrice(), 2);
    // Takes away half of the time left: 1801 becomes 900.5 seconds, which is one half hour begun.
    table.Shorten(0.5f);
    EXPECT_NEAR(table.SecondsLeft(), 900.5, 1);
    EXPECT_EQ(table.RushPrice(), 1);
    table.Rush();
    EXPECT_TRUE(table.IsDone());
    EXPECT_EQ(table.Finish().end, End::Made);
}
