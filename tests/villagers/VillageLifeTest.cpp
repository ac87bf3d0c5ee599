/*
 * Checks the simulation that makes up for time passed: meals, deaths, pregnancy, births and work.
 * Most tests call a single Sim method on a villager and script its draws, so that the values on
 * both sides of a limit can be compared. Two go through CatchUp instead, which calls the roster's
 * VillagersSimUpdate until everybody has reached the present. The village starts with 500 units of
 * food and is no longer new.
 */
#include "data/GameSettings.h"
#include "foundation/GameSystem.h"
#include "nature/CoconutTree.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/GameSaveSummary.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/GameSaveVillages.h"
#include "villagers/VillageFixture.h"
#include "villagers/Villager.h"

namespace
{
// Slices of a game year: food, sickness, age, children.
class VillageLifeTest : public VillageFixture
{
protected:
    void SetUp() override
    {
        VillageFixture::SetUp();
        GameSave::SetIsNewVillage(false);
        GameSave::SetCurrency("FD", 500);
    }
    // Hides the fixture's Join and starts people at health 90, which leaves room to see a point
    // gained as well as lost.
    Villager& Join(int gender, float age = 25)
    {
        return VillageFixture::Join(gender, age, [](VillagerSave& record) { record.health = 90; });
    }
    // Calls until nobody lags behind.
    int CatchUp()
    {
        // The present is read once, so the target doesn't move during the calls. The result
        // includes the last call, which finds nothing left to do; the limit of 1000 ends a loop
        // that never gets there.
        const VillageTime now = GameSystem::GetVillageDateTime();
        int calls = 0;
        while (!roster->VillagersSimUpdate(calls++, now, now, {}) && calls < 1000)
            ;
        return calls;
    }
};
}

TEST_F(VillageLifeTest, TheSummaryCountsWhoDiedOfHunger)
{
    Join(female);
    Villager& hungry = Join(male);
    hungry.SetHealth(1);
    GameSave::SetCurrency("FD", 0);
    // Puts both of them four hours back. There is no food, and the man has a single point of
    // health to lose, while the woman has 90.
    for (const int villager : {0, 1})
        roster->villagers[villager]->GetStatus()->lastProcessed = GameSystem::GetVillageDateTime().AddHours(-4);
    CatchUp();
    ASSERT_TRUE(hungry.IsDead());
    float died = 0;
    // Each stat is removed as it is read, so the loop ends when the summary is empty.
    while (const auto stat = GameSave::PopSummaryStat())
        died += stat->name == "Stat_VillagerDied" ? stat->count : 0;
    EXPECT_EQ(died, 1);
}

TEST_F(VillageLifeTest, EverybodyCatchesUpSliceBySlice)
{
    // A slice of 360 seconds is taken only while somebody is more than 360 behind. From 1080 two
    // slices leave 360, which makes three calls with the final one; from 1081 three slices leave
    // 1, which makes four. A time in the future is set to the present without any slice.
    const struct { const char* fault; double behind; int calls; double left; } rows[] = {
        {"exactly one slice is taken too", 1080, 3, 360},
        {"a second more makes no slice", 1081, 4, 1},
        {"a clock set back is not followed", -500, 1, 0},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        Villager& villager = Join(female);
        const VillageTime now = GameSystem::GetVillageDateTime();
        villager.GetStatus()->lastProcessed = now.AddSeconds(-row.behind);
        EXPECT_EQ(CatchUp(), row.calls);
        EXPECT_NEAR((GameSystem::GetVillageDateTime() - villager.GetStatus()->lastProcessed).TotalSeconds(), row.left, 0.5);
        villager.Object().Destroy();
        Wait(0.05);
    }
}

TEST_F(VillageLifeTest, TheLastMealGoesToWhoComesFirst)
{
    GameSave::SetCurrency("FD", 501);
    Villager& ana = Join(female);
    Villager& bo = Join(male);
    Random::Script({49});
    // Ana's meal takes the store from 501 to 499 and gives her a point. Bo comes after her, gets
    // nothing on his draws and loses one.
    ana.SimFoodEaten();
    EXPECT_EQ(GameSave::GetCurrency("FD"), 499);
    EXPECT_EQ(ana.Health(), 91);
    Random::Script({50, 29, 99});
    bo.SimFoodEaten();
    EXPECT_EQ(GameSave::GetCurrency("FD"), 499);
    EXPECT_EQ(bo.Health(), 89);
    // Bo's three draws must all have been asked for, or the row of checks would not have run as
    // intended.
    EXPECT_EQ(Random::ScriptedDraws(), 0u);
}

TEST_F(VillageLifeTest, AnEmptyLarderHurtsTwice)
{
    GameSave::SetCurrency("FD", 0);
    Villager& ana = Join(female);
    ana.GetStatus()->health = 2;
    // She has two points, so a single loss would leave her alive. Only when both checks go against
    // her does she starve.
    Random::Script({50, 29, 75, 21});
    ana.SimFoodEaten();
    EXPECT_TRUE(ana.IsDead());
    EXPECT_EQ(ana.GetStatus()->causeOfDeath, "starving");
}

TEST_F(VillageLifeTest, ASliceEndsWithTheDeath)
{
    Villager& ana = Join(female);
    ana.GetStatus()->health = 1;
    // Nothing to eat for her; what follows would give her a point of health again.
    Random::Script({50, 29, 0});
    ana.SimFoodEaten();
    EXPECT_TRUE(ana.IsDead());

    Villager& bo = Join(male);
    // With full skill the research itself would hardly fail, so an unchanged balance shows that
    // the accident ended the work.
    bo.SetSkill(SkillType::research, 100);
    bo.GetStatus()->health = 1;
    const int before = GameSave::GetCurrency("TP");
    Random::Script({0, 9}); // an accident, and a bad one
    Island::AdvanceState(&bo, nullptr, "research");
    EXPECT_TRUE(bo.IsDead());
    EXPECT_EQ(GameSave::GetCurrency("TP"), before) << "the dead find something out";
}

TEST_F(VillageLifeTest, TheOldDieTheSoonerTheOlder)
{
    // Two years beyond the span of 55: twenty in a hundred, once a game year.
    const struct { const char* fault; double draw; bool lives; } rows[] = {{"nobody dies of age", 19, false}, {"too many die of age", 20, true}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        Villager& villager = Join(female, 57);
        // The first draw is the same in both rows, so the second decides: 19 is below twenty and
        // she dies, 20 is not and she lives. SimSickness returns whether she survived.
        Random::Script({0, row.draw});
        EXPECT_EQ(villager.SimSickness(), row.lives);
        EXPECT_EQ(villager.GetStatus()->causeOfDeath, row.lives ? "" : "old");
        Random::ClearScript();
    }
}

TEST_F(VillageLifeTest, KnowledgeHelpsToHaveChildren)
{
    GameSave::SetResearchState(SkillType::breeding, 2);
    const struct { const char* fault; double draw; bool expects; } rows[] = {{"the limit counts against them", 140, true}, {"it is too easy", 141, false}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        Villager& ana = Join(female);
        Villager& bo = Join(male);
        bo.SetSkill(SkillType::breeding, 40);
        // The limit of 140 is itself still a success. It applies to a research state of 2 together
        // with his skill of 40.
        Random::Script({row.draw});
        bo.MakePregnant(&ana);
        EXPECT_EQ(ana.IsPregnant(), row.expects);
        EXPECT_TRUE(ana.Plans().empty() && bo.Plans().empty());
        Random::ClearScript();
    }
}

TEST_F(VillageLifeTest, ABabyIsBornWhenItIsTime)
{
    Villager& ana = Join(female);
    VillagerSave& mother = *ana.GetStatus();
    mother.isPregnant = true;
    mother.twins = 2;
    mother.fatherLastName = "Wood";
    const double term = static_cast<double>(GameSettings::ageBaby) * GameSettings::gameYearToRealSeconds;
    // The pregnancy is counted up to lastProcessed, and this start leaves it one second short of
    // the term. Further down it is exactly the term, and that is enough.
    mother.impregnated = mother.lastProcessed.AddSeconds(1 - term);
    ana.SetCarryingBaby(2, false);
    ana.SimPregnancy();
    EXPECT_EQ(roster->villagers.size(), 1u) << "a second too early";

    mother.impregnated = mother.lastProcessed.AddSeconds(-term);
    ana.SimPregnancy();
    // The mother and her twins. The newborn are added at the end, so back() is one of them.
    ASSERT_EQ(roster->villagers.size(), 3u);
    const Villager& baby = *roster->villagers.back();
    EXPECT_EQ(baby.LastName(), "Wood");
    EXPECT_EQ(baby.LastAge(), GameSettings::ageBaby);
    EXPECT_FALSE(ana.IsPregnant());
    EXPECT_TRUE(ana.GetCarryingBabies().empty());
    // Ana herself was never saved, so the two entries are the babies.
    EXPECT_EQ(GameSave::Villagers().Count(), 2) << "the babies are saved at once";
}

TEST_F(VillageLifeTest, ABoyOrAGirlIsWanted)
{
    constexpr int either = -1, boy = 0, girl = 1;
    const struct { int males, females, wanted; } rows[] = {{0, 0, girl}, {2, 5, boy}, {4, 5, boy}, {5, 5, either}};
    // The counts carry on from row to row because nobody is removed, so the numbers in the table
    // may only rise.
    int males = 0, females = 0;
    for (const auto& row : rows)
    {
        SCOPED_TRACE(fmt::format("{} males, {} females", row.males, row.females));
        for (; males < row.males; ++males)
            Join(male);
        for (; females < row.females; ++females)
            Join(female);
        EXPECT_EQ(roster->ExtremeLimitGenderCorrect(), row.wanted);
    }
    // The village is balanced at five to five, so the ratio decides by a draw: below 70 it is a
    // boy, from 70 on a girl.
    roster->SetGenderRatio(70);
    Random::Script({69, 70});
    EXPECT_EQ(roster->ExtremeLimitGenderCorrect(), boy);
    EXPECT_EQ(roster->ExtremeLimitGenderCorrect(), girl);
}

TEST_F(VillageLifeTest, WorkGoesOnWhileThePlayerIsAway)
{
    // Whether work succeeds is left to chance here, and the seed makes each run the same.
    Random::Seed(3);
    CoconutTree& tree = Place<CoconutTree>("coconuttree", R"("spriteList":["0","1","2","3","4"])");
    // Far more than five rounds of work can use up, so the tree doesn't run empty.
    tree.SetCoconutsRemaining(1000);
    const Villager::BuildingCache cache{{"coconuttree", &tree}};
    Villager& farmer = Join(female);
    farmer.SetSkill(SkillType::farming, 60);
    Villager& healer = Join(female);
    healer.SetSkill(SkillType::healing, 90);
    Villager& patient = Join(male);
    patient.SetSick(true);
    Villager& child = Join(male, 9);
    // A high skill makes sure that it is the age of nine, and not a lack of ability, that keeps
    // the child from working.
    child.SetSkill(SkillType::farming, 90);

    child.SimWork(cache);
    patient.SimWork(cache);
    EXPECT_EQ(tree.CoconutsRemaining(), 1000) << "children and the sick don't work";
    // One round might fail by chance, so both get five. The healer has the patient to cure, who is
    // still sick up to this point.
    for (int i = 0; i < 5; ++i)
    {
        farmer.SimWork(cache);
        healer.SimWork(cache);
    }
    EXPECT_GT(GameSave::GetCurrency("FD"), 500);
    EXPECT_LT(tree.CoconutsRemaining(), 1000);
    EXPECT_FALSE(patient.IsSick());
}
