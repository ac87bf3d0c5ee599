/*
 * Checks the places that give food: hut, coconut tree, farm and river. Most tests set an amount or
 * move the clock, then compare the sprite, the saved record and the plan or refusal offered to a
 * villager. Farms are built from JSON by FieldOfTen, since they need crop children that the
 * component knows by name.
 */
#include "villagers/VillageFixture.h"

#include "data/ObjectProperties.h"
#include "nature/CoconutTree.h"
#include "nature/CrowEntity.h"
#include "nature/Farm.h"
#include "nature/FoodHut.h"
#include "nature/Riverbass.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/NatureSaves.h"

using Food = VillageFixture;

TEST_F(Food, HutShowsHowMuchThereIs)
{
    FoodHut& hut = Place<FoodHut>("foodhut");
    EXPECT_EQ(SpriteOf(hut), "Huts-FoodHut_Empty");
    // The upper limit belongs to the lower picture: 4000 is still half full, 4001 is full.
    GameSave::SetCurrency("FD", 4000);
    EXPECT_EQ(SpriteOf(hut), "Huts-FoodHut_HalfFull");
    GameSave::GainCurrency("FD", 1);
    EXPECT_EQ(SpriteOf(hut), "Huts-FoodHut_Full");
    hut.TouchStart(nullptr);
    EXPECT_NE(heard->last.message.find("4,001"), std::string::npos) << heard->last.message;
    EXPECT_TRUE(heard->last.important);
}

TEST_F(Food, CoconutTreeEmptiesInStages)
{
    CoconutTree& tree = Place<CoconutTree>("coconuttree", R"("spriteList":["0","1","2","3","4"])");
    EXPECT_EQ(SpriteOf(tree), "4");
    // The rows sit on the edges between pictures: 1441 shows the last one and 1440 the one before,
    // and a single coconut still differs from none. Below zero the count is kept as 0, but 5000 is
    // saved as it is.
    const struct
    {
        int coconuts;
        const char* sprite;
    } rows[] = {{1441, "4"}, {1440, "3"}, {599, "1"}, {1, "1"}, {-1, "0"}, {5000, "4"}};
    for (const auto& row : rows)
    {
        tree.SetCoconutsRemaining(row.coconuts);
        EXPECT_EQ(SpriteOf(tree), row.sprite) << row.coconuts;
        EXPECT_EQ(Saved<CoconutTreeSave>("coconuttree")->coconutCount, std::max(row.coconuts, 0));
    }
    std::string failure;
    EXPECT_TRUE(tree.MeetsRequirement(nullptr, failure, true));
    // There are 5000 coconuts left from the last row, so the refusal comes from Disabled alone.
    tree.Disabled = true;
    EXPECT_FALSE(tree.MeetsRequirement(nullptr, failure, true));
    EXPECT_EQ(failure, "noCoco");
}

namespace
{
int ShownCrops(const Farm& farm)
{
    const auto& parts = farm.Object().Children();
    // Crops are the children whose names begin with c. Each one's own switch is asked, so the
    // count doesn't depend on whether the farm itself is active.
    return static_cast<int>(std::count_if(parts.begin(), parts.end(), [](const SceneObject* part) { return part->name[0] == 'c' && part->IsActiveSelf(); }));
}
// Builds a farm with the crops c0 to c9. The names are needed twice, as children and in
// cropObjects, and both lists must agree for the farm to find its crops.
Farm& FieldOfTen()
{
    std::string names, parts;
    for (int i = 0; i < 10; ++i)
    {
        names += fmt::format("{}\"c{}\"", i ? "," : "", i);
        parts += fmt::format(R"({}{{"name":"c{}"}})", i ? "," : "", i);
    }
    Farm& farm = *Scenes::InstantiateFrom(Json::Parse(R"({"name":"farm","position":[100,100],"children":[)" + parts
        + R"(],"components":[{"type":"SpriteRenderer"},{"type":"Farm","identifier":"farm","crowFlyOff":[400,100,0],"cropObjects":[)" + names + "]}]}"))->Get<Farm>();
    farm.Setup();
    return farm;
}
}

TEST_F(Food, FarmNeedsKnowledgeThenWaterThenHarvest)
{
    Farm& farm = FieldOfTen();
    farm.UpdateState();
    EXPECT_EQ(SpriteOf(farm), "Farms-Farm_large_unbuilt");
    // Filled in beforehand to show that without the research DecidePlan offers nothing and leaves
    // the reason alone.
    Refusal refusal{"as it was", ""};
    std::string failure;
    EXPECT_EQ(farm.DecidePlan(nullptr, refusal), "");
    EXPECT_EQ(refusal.reason, "as it was");
    EXPECT_FALSE(farm.MeetsRequirement(nullptr, failure, true));
    EXPECT_EQ(failure, "farmTech");
    EXPECT_EQ(farm.ObserveMessage(), "farmLandObserve");

    GameSave::SetResearchState(SkillType::farming, 1);
    farm.Activate();
    EXPECT_EQ(SpriteOf(farm), "Farms-Farm_large");
    EXPECT_EQ(farm.DecidePlan(nullptr, refusal), "farmWater");
    // A full field of 800 over 10 crops makes 80 for each, rounded down: 79 shows none, 80 shows
    // one, 792 shows nine. Amounts outside 0 to 800 are cut to that range.
    const struct
    {
        int set, kept, shown;
    } rows[] = {{-5, 0, 0}, {79, 79, 0}, {80, 80, 1}, {792, 792, 9}, {10'000, 800, 10}};
    for (const auto& row : rows)
    {
        farm.SetCropsRemaining(row.set);
        EXPECT_EQ(farm.CropsRemaining(), row.kept);
        EXPECT_EQ(ShownCrops(farm), row.shown) << row.set;
    }
    EXPECT_EQ(Saved<FarmSave>("farm")->cropCount, 800);
    EXPECT_EQ(farm.DecidePlan(nullptr, refusal), "farmHarvest");
}

TEST_F(Food, CrowsComeInTheSecondChapterAndStopAllWork)
{
    Farm& farm = FieldOfTen();
    GameSave::SetResearchState(SkillType::farming, 1);
    // There is something to harvest, so the empty plan further down can only be due to the crows.
    farm.SetCropsRemaining(100);
    EXPECT_TRUE(farm.Object().GetAllInChildren<CrowEntity>(true).empty());

    GameSave::IslandGeneric().chapter = 2;
    farm.UpdateState();
    // The true includes inactive objects; the crows are still hidden at this point and would be
    // missed without it.
    const std::vector<CrowEntity*> crows = farm.Object().GetAllInChildren<CrowEntity>(true);
    ASSERT_EQ(crows.size(), 5u);
    EXPECT_FALSE(crows[0]->Object().IsActive()) << "they wait off the field first";
    Refusal refusal;
    EXPECT_EQ(farm.DecidePlan(nullptr, refusal), "");
    EXPECT_EQ(refusal.reason, "farmCrowsBlock");

    Wait(30);
    for (const CrowEntity* crow : crows)
    {
        EXPECT_TRUE(crow->Object().IsActive());
        EXPECT_LT(Distance(Vector2(crow->Object().Position()), Vector2(100, 100)), 72);
    }
    // Sent away for good, it hides where it lands.
    crows[0]->SetDestination({260, 100}, true);
    // After 2 seconds it is still on its way to the right, with a negative x scale that mirrors
    // the picture. After 11 it has landed and is switched off.
    Wait(2);
    EXPECT_GT(crows[0]->Object().LocalScale().x, -1.1f);
    EXPECT_LT(crows[0]->Object().LocalScale().x, 0) << "looks where it flies";
    Wait(9);
    EXPECT_FALSE(crows[0]->Object().IsActive());
}

TEST_F(Food, MostFishGetAway)
{
    Row("riverbass").rechargeTime = 3600;
    Riverbass& bass = Place<Riverbass>("riverbass", R"("isPointOfInterest":true)");
    bass.UpdateState();
    EXPECT_TRUE(bass.IsPOI());
    Villager& fisher = Join(female);

    // The first draw, 21, loses the fish and the second, 20, catches it, so 20 is the last lucky
    // number.
    Random::Script({21, 20, 0});
    bass.AdvanceState(&fisher);
    EXPECT_TRUE(bass.IsPOI()) << "a draw above 20 lets it go";
    bass.AdvanceState(&fisher);
    Carry(fisher, "riverbassfish", bass);
    EXPECT_FALSE(bass.IsPOI());
    // The fish never arrived, so the river has it again at once and no waiting time begins.
    ForgetPlans(&fisher);
    EXPECT_TRUE(bass.IsPOI()) << "dropped on the way, it is back in the river";
    EXPECT_EQ(bass.GetLastShown(), 0);

    // Only the arrival starts the 3600 seconds. After 1000 there are 2600 left, and when those
    // have passed UpdateState brings the fish back.
    bass.HandleArrived("riverbassfish");
    bass.UpdateState();
    EXPECT_FALSE(bass.IsPOI());
    Time::AdvanceManually(1000);
    EXPECT_NEAR(bass.GetLastShown(), 2600, 1);
    Time::AdvanceManually(2600);
    bass.UpdateState();
    EXPECT_TRUE(bass.IsPOI());
}
