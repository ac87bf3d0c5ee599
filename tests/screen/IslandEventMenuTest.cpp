#include "data/IslandEventDefinition.h"
#include "screen/IslandEventMenu.h"
#include "villagers/PanelsFixture.h"
#include "villagers/Villager.h"
#include "villagers/VillagerAnimationController.h"

class IslandEventMenuTest : public PanelsTest
{
};

TEST_F(IslandEventMenuTest, ShowsTheVillagerOfTheStoryAsTheyAre)
{
    auto event = std::make_shared<IslandEventDefinition>();
    event->id = "a whale";
    DataStorage::IslandEvents().push_back(event);
    Villager& villager = Join(female);
    villager.isHidden = true; // in a hut
    villager.SetHidden();

    MenuController::Show("IslandEventMenu", MenuParameters::Of(IslandEventMenu::Parameters{.event = event->id}));
    Wait(1);
    const std::vector<Villager*> all = FindAll<Villager>();
    const auto copy = std::find_if(all.begin(), all.end(), [](const Villager* one) { return one->ID() == -1; });
    ASSERT_NE(copy, all.end());
    const VillagerAnimationController& shown = *(*copy)->GetAnimator();
    EXPECT_FALSE(shown.Hidden()) << "a story about nobody";
    villager.GetAnimator()->SetCarrying(true);
    EXPECT_TRUE(shown.Carrying()) << "a stiff copy";
}
