/*
 * Repairs a craft hut that needs the plans of the science board first. The two find each other by
 * their identifiers, so they stand in one scene and both are set up before the hut's state is
 * brought up to date. The two children of the hut, the hammer and the windmill, show how far it
 * is.
 */
#include "villagers/VillageFixture.h"

#include "buildings/CraftHut.h"
#include "buildings/ScienceBoard.h"
#include "data/ObjectProperties.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"

TEST_F(VillageFixture, TheCraftHutIsRepairedByItsPlans)
{
    Row("crafthut").stepsToCompleted = 2;
    Row("scienceboard");
    SceneObject& place = *Scenes::InstantiateFrom(Json::Parse(R"({"name":"place","children":[
        {"name":"scienceboard","components":[{"type":"SpriteRenderer"},{"type":"ScienceBoard","identifier":"scienceboard","craftHut":"crafthut"}]},
        {"name":"crafthut","components":[{"type":"SpriteRenderer"},
            {"type":"CraftHut","identifier":"crafthut","scienceBoard":"scienceboard","hammerRepair":"hammer","windmill":"windmill"}],
         "children":[{"name":"hammer"},{"name":"windmill"}]}]})"));
    ScienceBoard& board = *place.GetInChildren<ScienceBoard>();
    CraftHut& hut = *place.GetInChildren<CraftHut>();
    board.Setup();
    hut.Setup();
    hut.UpdateState();
    // Part 0 is the hammer and part 1 the windmill, in the order of the children above.
    const auto isShown = [&](size_t part) { return hut.Object().Children()[part]->IsActiveSelf(); };

    Villager& builder = Join(male);
    RecordOf(&builder)->skills.construction = 20;
    // Without plans even a skilled builder is turned away, and his thought tells why.
    EXPECT_FALSE(hut.InteractWithObject({}, AsObject(&builder), true));
    EXPECT_EQ(ThoughtOf(&builder), "eSayNeedPlans");
    EXPECT_FALSE(isShown(0));
    board.AdvanceState(&builder);
    EXPECT_TRUE(isShown(0)) << "the tools lie ready as soon as the plans are drawn";
    EXPECT_FALSE(isShown(1));

    // Two steps complete the hut; then the hammer goes and the windmill comes.
    hut.AdvanceState(&builder);
    hut.AdvanceState(&builder);
    EXPECT_TRUE(hut.CanBeUsed());
    EXPECT_FALSE(isShown(0));
    EXPECT_TRUE(isShown(1));
    EXPECT_TRUE(GameSave::HasTriggeredOnce("CraftingHutFixed"));
    // The hut takes the firefly into the store but refuses the braid.
    EXPECT_FALSE(hut.HandleGive(&builder, "braid"));
    EXPECT_TRUE(hut.HandleGive(&builder, "firefly_resource"));
    EXPECT_EQ(GameSave::GetItemCount("firefly_resource"), 1);

    // What lies ready in it goes with the hut.
    hut.DestroyFromAffliction(Colour::White(), "");
    // The damage takes the hut back to its first sprite and hides the windmill.
    EXPECT_EQ(SpriteOf(hut), "0");
    EXPECT_FALSE(isShown(1));
}
