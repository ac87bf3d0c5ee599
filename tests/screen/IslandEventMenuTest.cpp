/*
 * Opens the menu of an island event while the village's one villager is hidden in a hut, and
 * checks the figure that the menu shows. That figure has to be visible although the real one
 * isn't, and still follow what the real one does.
 */
#include "data/IslandEventDefinition.h"
#include "screen/IslandEventMenu.h"
#include "villagers/PanelsFixture.h"
#include "villagers/VillagerAnimationController.h"

class IslandEventMenuTest : public PanelsTest
{
};

TEST_F(IslandEventMenuTest, ShowsTheVillagerOfTheStoryAsTheyAre)
{
    auto event = std::make_shared<IslandEventDefinition>();
    event->id = "a whale";
    DataStorage::IslandEvents().push_back(event);
    // A timer of 99 outlasts the test, so the villager stays hidden throughout.
    AddPlan("inHut", R"({"steps":[{"action":"hide","timer":99}]})");
    Villager& villager = Join(female);
    TakeUp(&villager, "inHut");
    Work(villager, 0.5);
    VillagerAnimationController& figure = *FigureOf(&villager);
    ASSERT_TRUE(figure.Hidden());

    MenuController::Show("IslandEventMenu", MenuParameters::Of(IslandEventMenu::Parameters{.event = event->id}));
    Wait(1);
    const std::vector<VillagerAnimationController*> all = FindAll<VillagerAnimationController>();
    const auto copy = std::ranges::find_if(all, [&](const auto* one) { return one != &figure; });
    ASSERT_NE(copy, all.end());
    const VillagerAnimationController& shown = **copy;
    EXPECT_FALSE(shown.Hidden()) << "a story about nobody";
    // Changed only after the menu has opened, so a picture taken once at the start would fail
    // here.
    figure.SetCarrying(true);
    EXPECT_TRUE(shown.Carrying()) << "a stiff copy";
}
