/*
 * Sends villagers from the crafting menu to the clay hut with a brick and counts the store after
 * each errand. The hut needs just one brick, so the second errand comes too late and has to be
 * taken back.
 */
#include "villagers/VillageFixture.h"

#include "buildings/ClayHut.h"
#include "buildings/CraftingVillagerMenu.h"
#include "persistence/GameSaveInventory.h"

TEST_F(VillageFixture, ErrandsLoseNothing)
{
    constexpr const char* brick = "claybrick_resource";
    ObjectProperties& row = Row("clayhut");
    // A single brick fills the hut, which lets the builder's visit close it for whoever comes
    // next.
    row.startingCount = 1;
    row.requirements = std::make_shared<ObjectRequirements>();
    row.requirements->minAge = 14;
    row.requirements->items = {brick};
    ClayHut& hut = Place<ClayHut>("clayhut");
    AddPlan("clayhut-plan", R"({"steps":[{"action":"move"}]})");
    AddPlan("clayhut_claybrick", R"({"steps":[{"action":"work","timer":5}]})");
    AddPlan("return_crafthut", R"({"steps":[{"action":"work","timer":5}]})");
    AddPlan("shake_head", R"({"steps":[{"action":"work","timer":2}]})");
    GameSave::SetItem(brick, "resource", 2);
    CraftingVillagerMenu& menu = SceneObject::Create("menu").Add<CraftingVillagerMenu>();
    // The menu keeps the villager it was shown for, and SendOut takes him from there, so Showing
    // has to come first.
    const auto send = [&](Villager& villager) {
        menu.Showing(MenuParameters::Of(CraftingVillagerMenu::Parameters{.villager = RefTo(&villager)}));
        CraftingVillagerMenu::SendOut(brick);
    };

    Villager& child = Join(male, 9);
    // At 9 the child is below the minimum age of 14, and the brick must stay in the store.
    send(child);
    EXPECT_FALSE(HasFullHands(&child)) << "too young for this";
    EXPECT_EQ(GameSave::GetItemCount(brick), 2);

    Villager& builder = Join(male);
    send(builder);
    EXPECT_TRUE(Carries(&builder, brick));
    EXPECT_EQ(PlanOf(builder), "clayhut_claybrick");
    // The brick leaves the store when the errand begins, not when it arrives.
    EXPECT_EQ(GameSave::GetItemCount(brick), 1);

    // Somebody else was faster.
    hut.AdvanceState(&builder);
    Villager& late = Join(male);
    send(late);
    EXPECT_TRUE(Carries(&late, brick));
    EXPECT_EQ(PlanOf(late), "return_crafthut");
    // Giving up the way back returns the brick: the store holds 1, as it did before this errand.
    ForgetPlans(&late);
    EXPECT_EQ(GameSave::GetItemCount(brick), 1);
}
