/*
 * Checks which idle plan a person picks once the chance behind the choice is under control. The
 * fixture appends the real plans to DataStorage, and Join puts people into the village. One test
 * scripts the draws one by one and expects a certain plan; the other seeds the generator, lets two
 * people decide thousands of times and looks at the spread. Both call DecideWhatToDo and read the
 * outcome through PlanOf.
 */
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveVillages.h"
#include "villagers/VillageFixture.h"
#include "villagers/Villager.h"

#include <set>

namespace
{
using Prepare = void (*)(Villager&);

// Two people with the plans of the real game.
class VillagerDecisionsTest : public VillageFixture
{
protected:
    void SetUp() override
    {
        VillageFixture::SetUp();
        GameSave::SetIsNewVillage(false);
        for (const Json& plan : Json::Parse(Assets::Read("bundles/gameconfigs/idleplans.json").value_or("")).Items())
            DataStorage::IdlePlans().push_back(std::make_shared<VillagerPlan>(FromJson<VillagerPlan>(plan)));
    }
    // Hides the Join of the base so that everybody in these tests has autoBreed off in the save
    // record before they appear.
    Villager& Join(int gender, float age = 25)
    {
        return VillageFixture::Join(gender, age, [](VillagerSave& record) { record.autoBreed = false; });
    }
};
}

// A draw of 100 above 65 comes first: otherwise nobody does anything.
TEST_F(VillagerDecisionsTest, DrawsLeadToPlans)
{
    constexpr Prepare nothing = [](Villager&) {};
    constexpr Prepare farmer = [](Villager& villager) { villager.SetSkill(SkillType::farming, 30); };
    // With research at 60 the fourth draw decides: 16 leads to the research table, 15 passes it
    // by, and two more draws end at drinkwater.
    constexpr Prepare scientist = [](Villager& villager) { villager.SetSkill(SkillType::research, 60); };
    constexpr Prepare sick = [](Villager& villager) { villager.SetSick(true); };
    constexpr Prepare withChild = [](Villager& villager) { villager.GetStatus()->isPregnant = true; };
    // Draws are used up in order, and neighbouring rows hold a limit from both sides. For a child
    // of 8 a second draw of 16 goes on to wander, while 15 ends in idle at once. For a mother the
    // third draw does the same between 79 and 80.
    const struct
    {
        const char* fault;
        float age;
        Prepare prepare;
        int food;
        std::vector<double> draws;
        const char* plan;
    } rows[] = {
        {"at 65 somebody acts", 25, nothing, 500, {65}, "nothing"},
        {"a complaint of the sick is another one", 25, sick, 500, {66, 100, 2}, "sickCough"},
        {"children play too seldom", 8, nothing, 500, {66, 16, 0}, "wander"},
        {"children play too often", 8, nothing, 500, {66, 15}, "idle"},
        {"mothers show the wrong thing", 25, withChild, 500, {66, 20, 79, 4}, "showbabycoconut"},
        {"mothers never rest", 25, withChild, 500, {66, 20, 80}, "idle"},
        {"who can do nothing works", 25, nothing, 500, {66, 15, 16, 100, 3}, "walk_circle"},
        {"the best skill is overlooked", 25, scientist, 500, {66, 15, 16, 16, 99}, "researchtable-plan"},
        {"a skill is considered at the limit", 25, scientist, 500, {66, 15, 16, 15, 36, 2}, "drinkwater"},
        {"the player's wish counts for nothing", 25, [](Villager& villager) {
            // Crafting at 70 is the better skill here, so the research plan shows that the wish
            // outweighs the level.
            villager.SetSkill(SkillType::research, 60);
            villager.SetSkill(SkillType::crafting, 70);
            villager.SetPreferedSkill(SkillType::research);
        }, 500, {66, 15, 16, 16, 16, 85, 99}, "researchtable-plan"},
        {"a hungry village idles about", 25, farmer, 250, {66, 15, 16, 70, 0}, "worry"},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        Villager& villager = Join(female, row.age);
        row.prepare(villager);
        // The currency outlives a row, so each row sets its own amount.
        GameSave::SetCurrency("FD", row.food);
        for (const double draw : row.draws)
            Random::Script(draw);
        villager.DecideWhatToDo();
        EXPECT_EQ(PlanOf(villager), row.plan);
        // A draw left over means that the decision took a shorter way than the row describes, even
        // if the plan matches.
        EXPECT_EQ(Random::ScriptedDraws(), 0u);
        // Leftovers of a failed row would shift the draws of the next one.
        Random::ClearScript();
        villager.Object().Destroy();
    }
}

TEST_F(VillagerDecisionsTest, NobodyStandsThereWithoutAPlanForLong)
{
    // A fixed seed gives the same draws in each run, so the counts below don't waver.
    Random::Seed(7);
    Villager& ana = Join(female);
    ana.SetSkill(SkillType::crafting, 60); // which finds no work by itself
    Villager& child = Join(male, 9);
    std::set<std::string> seen;
    for (const int food : {100, 5000, 9000})
    {
        GameSave::SetCurrency("FD", food);
        int idle = 0;
        for (int i = 0; i < 1000; ++i)
            for (Villager* villager : {&ana, &child})
            {
                // Each round has to start without a plan, or the one from the round before would
                // be counted again.
                villager->ForgetPlans();
                villager->DecideWhatToDo();
                idle += villager->Plans().empty();
                seen.insert(PlanOf(*villager));
            }
        // Each amount of food brings 2000 decisions, so fewer than a quarter of them may end
        // without a plan.
        EXPECT_LT(idle, 500) << "food " << food;
    }
    // Once among the 6000 decisions is enough, whoever of the two had the plan and however much
    // food there was.
    for (const char* plan : {"laundry", "swim", "pokeStuff", "dancing", "sunTanning", "watchclouds", "spiritiualMasoleum", "childFishing", "cannonball", "worry"})
        EXPECT_TRUE(seen.contains(plan)) << plan;
}
