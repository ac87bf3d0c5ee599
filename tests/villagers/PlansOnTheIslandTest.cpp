/*
 * Runs the game's own idle plans and generic rewards on the real island scene instead of the bare
 * test village. The fixture swaps its roster for the one that comes with the scene, after the
 * config files have been read into DataStorage. One test gives each plan to a fresh villager and
 * steps time until the villager has finished or gone; the other throws rewards at whole groups and
 * at empty targets.
 */
#include "data/IslandEventDefinition.h"
#include "persistence/GameSaveResearch.h"
#include "persistence/GameSaveVillages.h"
#include "villagers/VillageFixture.h"
#include "villagers/Villager.h"

// The plans of the game on its real island.
class PlansOnTheIsland : public VillageFixture
{
protected:
    void SetUp() override
    {
        VillageFixture::SetUp();
        // The fixture's roster has to be gone before the scene loads, because Instance() below
        // must return the scene's manager. The frame after it lets the destruction take effect.
        roster->Object().Destroy();
        Loop::Frame(0.02);
        // Each file is stored under its name up to the first dot, so "idleplans.json" becomes
        // "idleplans". A file that can't be read counts as empty text.
        for (const char* file : {"GameSettings.csv", "idleplans.json", "objectsave.csv", "puzzlesteps.csv", "villagernames.csv"})
            DataStorage::ReadFile(std::string_view(file, std::strchr(file, '.') - file), Assets::Read(std::string("bundles/gameconfigs/") + file).value_or(""));
        Scenes::Load("IslandMap", Scenes::Mode::Added);
        Wait(0.2);
        roster = VillagerManager::Instance();
        GameSave::SetIsNewVillage(false);
        roster->SetupVillagers(false, true);
    }
};

// Also without the object that they began with: it may go away at any time, and nobody shall stand there for ever.
TEST_F(PlansOnTheIsland, AllComeToAnEnd)
{
    constexpr size_t atOnce = 60;
    constexpr double longest = 3600; // researchers keep at it
    Random::Seed(6);
    const auto plans = DataStorage::IdlePlans();
    ASSERT_GT(plans.size(), 300u);
    for (size_t first = 0; first < plans.size(); first += atOnce)
    {
        std::vector<std::pair<std::string, Ref<Villager>>> busy;
        for (size_t i = first; i < std::min(first + atOnce, plans.size()); ++i)
        {
            Villager& villager = Join(i % 2 ? male : female);
            villager.SetPosition({1000, 600, 0});
            villager.UpdateCurrentNode();
            villager.SetIdlePlan(plans[i]->id, true);
            busy.emplace_back(plans[i]->id, villager);
        }
        // Counts simulated seconds, not real ones. A batch stops as soon as nobody is busy, so
        // only a plan that hangs uses up the whole hour.
        for (double passed = 0; passed < longest && !busy.empty(); passed += 0.1)
        {
            Loop::Frame(0.1);
            std::erase_if(busy, [](const auto& one) {
                const auto& [plan, villager] = one;
                if (villager)
                    villager->TimedUpdate();
                // A plan may remove its own villager, after which the Ref tests false; that counts
                // as an end too. Those who finish are destroyed, so they don't pick up another
                // plan beside the rest.
                const bool isDone = !villager || !villager->IsDoingPlan(plan);
                if (isDone && villager)
                    villager->Object().Destroy();
                return isDone;
            });
        }
        for (const auto& [plan, villager] : busy)
            ADD_FAILURE() << plan << " is still at \"" << villager->CurrentStep()->action << "\"";
    }
}

// Whoever writes an event may name any target, and nobody has to be at work there.
TEST_F(PlansOnTheIsland, EventsMayBefallEverything)
{
    Villager& villager = Join(male);
    const int health = villager.Health();
    // The action is a local passed by address, so it lives just as long as the call.
    const auto befall = [](const char* what, const char* whom) {
        const IslandActionDefinition action = IslandActionDefinition::Create(what, whom, -1, -1, false);
        Island::ApplyGenericReward(&action, nullptr, "event");
    };
    for (int times = 0; times < 3; ++times)
        befall("advance_", "ALL");
    // The healthy, untrained man belongs to all three groups and loses one point for each, three
    // in total.
    for (const char* whom : {"ALL", "HEALTHY", "UNTRAINED-farming-ALL"})
        befall("health", whom);
    EXPECT_EQ(villager.Health(), health - 3) << "the observer is none of the village";
    // The amount is negative here as well, and the research state must not drop below 0.
    befall("research_farming", "");
    EXPECT_EQ(GameSave::GetResearchState(SkillType::farming), 0);
}
