/*
 * Checks the rules of the island by their numbers: what work yields, how food grows back, when
 * frogs and cracks appear, what events give, and who is reported for not saving. A test places the
 * objects concerned, sets stock, research or timers, calls Island, and reads the effect from
 * GameSave or from the object. The clock is moved by hand and lucky rolls are scripted, so exact
 * results can be expected.
 */
#include "world/IslandFixture.h"

#include "data/GameSettings.h"
#include "data/IslandEventDefinition.h"
#include "engine/core/Log.h"
#include "engine/driver/Driver.h"
#include "nature/CoconutTree.h"
#include "nature/Farm.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/NatureSaves.h"
#include "persistence/QuestSaves.h"
#include "puzzles/GroundCrack.h"
#include "puzzles/Reservoir.h"

class IslandRules : public IslandFixture
{
protected:
    // The next rolls for a lucky find fail.
    static void NoLuck(int rolls = 1)
    {
        Random::ClearScript();
        for (int i = 0; i < rolls; ++i)
            Random::Script(99);
    }
};

TEST_F(IslandRules, WorkBringsFood)
{
    CoconutTree& tree = Place<CoconutTree>("coconuttree");
    Farm& farm = Place<Farm>("farm");
    // Luck is the scripted roll: 0 is lucky, 99 is not. Food is the yield and left is the stock
    // afterwards. A lucky roll raises the yield but not what is taken: from 390 coconuts the
    // villager gets 6 food, while the stock falls by only 3, to 387. Without luck both numbers
    // agree, as in 1800 - 13 = 1787.
    const struct { const char* fault; int level, chapter; const char* step; InteractiveObject* at; int stock, luck, food, left; } rows[] = {
        {"a poor tree gives nothing", 0, 1, "coconutsAdded", &tree, 259, 99, 2, 257},
        {"a rich tree gives as little", 0, 1, "coconutsAdded", &tree, 1800, 99, 13, 1787},
        {"knowledge does not help", 5, 1, "coconutsAdded", &tree, 1800, 99, 16, 1784},
        {"luck empties the tree", 0, 1, "coconutsAdded", &tree, 390, 0, 6, 387},
        {"a harvest takes nothing from the field", 1, 1, "cropsAdded", &farm, 800, 99, 7, 793},
        {"luck counts twice", 4, 1, "fishAdded", nullptr, 0, 0, 15, 0},
        {"mushrooms feed like fish", 4, 1, "mushroomsAdded", nullptr, 0, 99, 10, 0},
        {"a harvest without a field", 1, 1, "cropsAdded", nullptr, 0, 99, 0, 0},
        {"an unknown step stops the villager", 1, 1, "danced", nullptr, 0, 99, 0, 0},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        GameSave::SetResearchState(SkillType::farming, row.level);
        // Starting from zero makes the balance equal to the yield of this row alone.
        GameSave::SetCurrency("FD", 0);
        tree.SetCoconutsRemaining(row.stock);
        farm.SetCropsRemaining(row.stock);
        // A roll that the previous row did not draw would otherwise be taken for this one.
        Random::ClearScript();
        Random::Script(row.luck);
        // The answer is true in every row, even for a step nobody knows or a harvest without a
        // field; false would hold the villager up.
        EXPECT_TRUE(Island::AdvanceState(nullptr, row.at, row.step));
        EXPECT_EQ(GameSave::GetCurrency("FD"), row.food);
        EXPECT_EQ(row.at == &tree ? tree.CoconutsRemaining() : row.at == &farm ? farm.CropsRemaining() : 0, row.left);
    }
    Random::ClearScript();
}

TEST_F(IslandRules, OnlyBuildingSitesAreBuilt)
{
    struct Site : InteractiveObject
    {
        // Always refuses, so a true result shows that Island did not go by the object's answer.
        bool AdvanceState(Villager*) override { return false; }
    };
    // The object's refusal comes through for huta. For clayhut the same step succeeds regardless,
    // so the identifier decides whether construction asks the object. The step "object" does ask
    // clayhut, and succeeds when there is no object at all.
    EXPECT_FALSE(Island::AdvanceState(nullptr, &Place<Site>("huta"), "construction"));
    EXPECT_TRUE(Island::AdvanceState(nullptr, &Place<Site>("clayhut"), "construction"));
    EXPECT_FALSE(Island::AdvanceState(nullptr, Island::GetTarget("clayhut"), "object"));
    EXPECT_TRUE(Island::AdvanceState(nullptr, nullptr, "object"));
}

TEST_F(IslandRules, FoodGrowsAgainWhileNobodyPlays)
{
    CoconutTree& tree = Place<CoconutTree>("coconuttree");
    Farm& farm = Place<Farm>("farm");
    tree.SetCoconutsRemaining(1600);
    farm.SetCropsRemaining(0);
    const VillageTime now = GameSystem::GetVillageDateTime();
    // With no timer set, the first check lets food grow at once and puts the timer four hours
    // ahead. A check before that moment changes nothing.
    GameSave::SetIslandCropTimer({});
    Island::CheckForSimCropGrowth(now);
    EXPECT_EQ(tree.CoconutsRemaining(), 1700);
    EXPECT_EQ(farm.CropsRemaining(), 0) << "crops grow in a village that never learnt farming";
    EXPECT_EQ(GameSave::IslandCropTimer(), now.AddHours(4));
    Island::CheckForSimCropGrowth(now.AddHours(3.9));
    EXPECT_EQ(tree.CoconutsRemaining(), 1700);
    GameSave::SetResearchState(SkillType::farming, 1);
    tree.SetCoconutsRemaining(1750);
    Island::CheckForSimCropGrowth(now.AddHours(4));
    // Growth adds 100 coconuts, as from 1600 to 1700 above, but stops at 1800, so 1750 gains only
    // 50. The field, empty until farming was learnt, now has 800 crops.
    EXPECT_EQ(tree.CoconutsRemaining(), 1800);
    EXPECT_EQ(farm.CropsRemaining(), 800);
}

TEST_F(IslandRules, FrogsComeFasterAtFirst)
{
    const DateTime start = Time::UniversalNow();
    // Called once before the loop so that counting begins at the start; the first frog comes more
    // than four hours later.
    Island::TriggerIslandFrogInfestation();
    std::string came;
    for (int count = 0; (Time::UniversalNow() - start).TotalHours() < 58; Pass(9))
    {
        Island::TriggerIslandFrogInfestation();
        // Hours are cut, not rounded: 4 stands for anything from 4 up to just under 5. The gaps
        // are about five hours for the first four frogs and nine or more after that.
        if (GameSave::IslandFrogCount() != count)
            came += fmt::format("{} ", static_cast<int>((Time::UniversalNow() - start).TotalHours()));
        count = GameSave::IslandFrogCount();
    }
    EXPECT_EQ(came, "4 9 14 19 28 37 46 57 ");

    // Away for two days: one more at most. And some day the island is full.
    const int before = GameSave::IslandFrogCount();
    Pass(48 * 3600);
    Island::TriggerIslandFrogInfestation();
    EXPECT_EQ(GameSave::IslandFrogCount(), before + 1);
    GameSave::SetIslandFrogCount(GameSettings::frogMaxCount);
    Pass(48 * 3600);
    Island::TriggerIslandFrogInfestation();
    EXPECT_EQ(GameSave::IslandFrogCount(), GameSettings::frogMaxCount);
    // The trigger time moves on to the present even when the island is full and no frog was added.
    EXPECT_EQ(GameSave::IslandLastFrogInfestationTrigger(), GameSystem::GetVillageDateTime());
}

TEST_F(IslandRules, AtMostOneCrackOpensAtATime)
{
    // Both cracks get the same numbers. In a simulation the chance is 30 and the time between
    // checks is 7200 seconds; an open crack stays active for 3600 seconds.
    std::string sheet = "Cracks,,,\n";
    for (const char* id : {"crack_1", "crack_2"})
        sheet += fmt::format(",[entry],id,{}\n,,chance,20\n,,time,7200\n,,active for,3600\n,,sim chance,30\n,,sim time,7200\n", id);
    ASSERT_TRUE(DataStorage::ReadFile("crack", sheet));
    const auto record = [](GroundCrack& crack) { return std::dynamic_pointer_cast<CrackObjectSave>(crack.GetRecord()); };
    GroundCrack& first = Place<GroundCrack>("crack_1");
    GroundCrack& second = Place<GroundCrack>("crack_2");
    Pass(24 * 3600);
    const VillageTime now = GameSystem::GetVillageDateTime();
    const auto away = [now](double hours) { Island::LemurCrackSimulation(now, TimeSpan::FromHours(hours)); };
    VillageInPlay::simulating = true;

    away(10);
    EXPECT_FALSE(record(first)->lastChecked.IsSet()) << "cracks open before their story began";
    GameSave::TriggerOnces().Add("cracks");
    // Three hours are too short for a single step, so nothing is checked although the story has
    // begun.
    away(3);
    EXPECT_FALSE(record(first)->lastChecked.IsSet());

    // Two steps. The first only begins to count; in the second the first crack opens, so the other one is not asked.
    Random::Script(29);
    // The numbers fit steps of four hours: ten hours away begin at -10, with steps at -6 and -2,
    // and the last two hours make no step. The roll of 29 is just below the chance of 30, so the
    // first crack opens at -2.
    away(10);
    EXPECT_EQ(Random::ScriptedDraws(), 0u);
    EXPECT_EQ(record(first)->lastShown, now.AddHours(-2));
    EXPECT_FALSE(record(second)->lastShown.IsSet());
    // The second crack is marked as checked at the same step, though no roll was made for it.
    EXPECT_EQ(record(second)->lastChecked, now.AddHours(-2));
    VillageInPlay::simulating = false;

    // It stays open for an hour.
    EXPECT_EQ(Island::GetActiveCrack(), nullptr);
    // Exactly 3600 seconds ago still counts as open; half a second more closes it. The first crack
    // was shown two hours ago and is long closed.
    record(second)->lastShown = now.AddSeconds(-3600);
    EXPECT_EQ(Island::GetActiveCrack(), &second);
    Pass(0.5);
    EXPECT_EQ(Island::GetActiveCrack(), nullptr);
}

TEST_F(IslandRules, RewardsOfEvents)
{
    const auto apply = [](const char* id, float amount, bool absolute = false) {
        const IslandActionDefinition action = IslandActionDefinition::Create(id, amount, absolute);
        return Island::ApplyGenericReward(&action, nullptr, "storm");
    };
    // Amounts are rounded away from zero: 2.2 gives 3 points, and -5.5 takes 6, which leaves 4 of
    // 10. The returned text names the gain; a loss returns an empty one.
    EXPECT_EQ(apply("TP", 2.2f), "techPoints3");
    EXPECT_EQ(GameSave::GetCurrency("TP"), 3);
    GameSave::SetCurrency("FD", 10);
    EXPECT_EQ(apply("FD", -5.5f), "");
    EXPECT_EQ(GameSave::GetCurrency("FD"), 4);
    apply("FD", -5.5f);
    EXPECT_EQ(GameSave::GetCurrency("FD"), 0) << "more was taken than there was";
    apply("FD", 25, true);
    EXPECT_EQ(GameSave::GetCurrency("FD"), 25);

    ASSERT_TRUE(DataStorage::ReadFile("researchtech", "Farming Level 1 Cost,1\nFarming Level 2 Cost,2\n"));
    apply("research_farming", 1);
    apply("research_farming", 1);
    // The sheet has costs for two levels, so the third reward has no level to raise.
    apply("research_farming", 1);
    EXPECT_EQ(GameSave::GetResearchState(SkillType::farming), 2);
    apply("research_nonsense", 1);
    apply("trigger_cracks", 1);
    EXPECT_TRUE(GameSave::HasTriggeredOnce("cracks"));
    apply("rain_time", 120);
    EXPECT_EQ(GameSave::IslandRainFor(), 120);
    EXPECT_EQ(GameSave::IslandRainStartTimer(), GameSystem::GetVillageDateTime());
    EXPECT_EQ(Island::ApplyGenericReward(nullptr, nullptr, ""), "");
}

namespace
{
struct Forgetful : InteractiveObject
{
    ::Saved<FirePitSave> fire{m_record};
};
int complaints = 0;
void CountComplaint(Log::Level level, const std::string&) { complaints += level >= Log::Level::Warning; }
}

TEST_F(IslandRules, ScriptsHearOfWhoNeverSaves)
{
    // These are static and outlive the test, so they are switched off again below.
    Driver::isPlaying = VillageInPlay::loaded = true;
    Forgetful& forgetful = Place<Forgetful>("forgetful");
    Forgetful& careful = Place<Forgetful>("careful");
    Place<Forgetful>("idle");
    forgetful.fire->hasWood = careful.fire->hasWood = true;
    careful.Save();
    complaints = 0;
    // Subscribed only around the check, so that messages from placing and saving are not counted.
    // Of the three objects, one saved its change and one never changed, which leaves one
    // complaint.
    Log::Written.Subscribe(CountComplaint);
    Driver::CheckEnd();
    Log::Written.Unsubscribe(CountComplaint);
    Driver::isPlaying = VillageInPlay::loaded = false;
    EXPECT_EQ(complaints, 1);
}
