/*
 * Takes two huts through their work with a villager's help. The clothing hut is repaired and then
 * handles a single braid, from broken to given away, with the rack showing whether it is there.
 * The clay hut counts bricks until it is full and makes room for more people.
 */
#include "villagers/VillageFixture.h"

#include "buildings/ClayHut.h"
#include "buildings/ClothingHut.h"
#include "data/ObjectProperties.h"
#include "persistence/GameSaveFlags.h"
#include "puzzles/QuestItems.h"

TEST_F(VillageFixture, TheBraidIsMendedDecoratedAndFetched)
{
    // One step repairs the hut, so the first AdvanceState below finishes it and the later one
    // works on the braid.
    Row("clothinghut").stepsToCompleted = 1;
    ClothingHut& hut = *Scenes::InstantiateFrom(Json::Parse(R"({"name":"clothinghut","components":[{"type":"SpriteRenderer"},
        {"type":"ClothingHut","identifier":"clothinghut","braidSprite":"braid"}],
        "children":[{"name":"braid","components":[{"type":"SpriteRenderer"}]}]})"))->Get<ClothingHut>();
    hut.Setup();
    Villager& weaver = Join(female);
    hut.AdvanceState(&weaver);
    EXPECT_TRUE(GameSave::HasTriggeredOnce("ClothingHutFixed"));
    const SceneObject& rack = *hut.Object().Children()[0];
    // Asks anew each time, because the plan follows the state of the braid.
    const auto plan = [&] {
        Refusal refusal;
        return hut.DecidePlan(&weaver, refusal);
    };

    EXPECT_EQ(plan(), "genericMaintaining");
    EXPECT_FALSE(rack.IsActiveSelf());
    // A flower is only of use on a mended braid, so it changes nothing before the broken one is
    // brought.
    hut.HandleGive(&weaver, "braidflower");
    EXPECT_EQ(hut.GetBraidState(), ClothingBraidState::None) << "there is nothing to decorate yet";
    hut.HandleGive(&weaver, "brokenbraid");
    EXPECT_TRUE(rack.IsActiveSelf());
    EXPECT_EQ(plan(), "clothinghutFixBraid");
    hut.AdvanceState(&weaver);
    hut.HandleGive(&weaver, "braidflower");
    EXPECT_EQ(plan(), "clothinghutBraidGive");

    ASSERT_TRUE(Carry(weaver, "braid", hut));
    EXPECT_FALSE(rack.IsActiveSelf());
    EXPECT_FALSE(Carry(Join(male), "braid", hut)) << "there is only one";
    // Whoever forgets his plans gives up what he carries, and the braid must not get lost that
    // way.
    ForgetPlans(&weaver);
    EXPECT_TRUE(rack.IsActiveSelf()) << "dropped on the way, it hangs on the rack again";
    ASSERT_TRUE(Carry(weaver, "braid", hut));
    TreeOfLife& tree = Place<TreeOfLife>("treeoflife");
    EXPECT_TRUE(tree.HandleGive(&weaver, "braid"));
    // Giving it to the tree is what marks the braid as used in the hut's own save.
    EXPECT_EQ(Saved<ClothingHutSave>("clothinghut")->BraidState(), ClothingBraidState::Used);
}

TEST_F(VillageFixture, TheClayHutTakesBricks)
{
    ObjectProperties& row = Row("clayhut");
    row.stepsToCompleted = row.startingCount = 12;
    ClayHut& hut = Place<ClayHut>("clayhut", R"("spriteName":"clay","isPointOfInterest":true)");
    Villager& builder = Join(male);
    Refusal refusal;
    EXPECT_EQ(hut.DecidePlan(&builder, refusal), "");
    EXPECT_EQ(refusal.reason, "clayHutClayFeedback");
    // Gathers the last character of the sprite after each brick: 0 up to the fifth, 1 from the
    // sixth, 2 from the twelfth.
    std::string sprites;
    // One brick more than the hut needs: the thirteenth changes neither the sprite nor the count
    // of 12.
    for (int i = 0; i < 13; ++i)
    {
        hut.AdvanceState(&builder);
        sprites += SpriteOf(hut).back();
    }
    EXPECT_EQ(sprites, "0000011111122");
    EXPECT_EQ(hut.GetClayBricks(), 12);
    EXPECT_FALSE(hut.IsPOI());
    EXPECT_EQ(roster->MaxVillageSize(), GameSettings::villagerSize + 5);
}
