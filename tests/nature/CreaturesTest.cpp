/*
 * Lets animals live on a small island and watches them over many seconds. The first test goes
 * through the creature templates one by one; the other two follow a frog that is collected and a
 * heron that hunts one. The number of frogs in the save tells when a frog is really gone.
 */
#include "world/IslandFixture.h"

#include "engine/animation/StateMachine.h"
#include "nature/FrogEntity.h"
#include "nature/HermitCrabPassive.h"
#include "nature/HeronEntity.h"
#include "nature/PassiveCreature.h"
#include "persistence/GameSaveIsland.h"
#include "world/SmallMap.h"

class Creatures : public IslandFixture
{
};

// Each template makes a creature that moves and stays on the map.
TEST_F(Creatures, LiveOnTheIsland)
{
    SmallMap map({"........", ".f..f...", "--------", "........"});
    map.Load();
    for (const char* name : {"Butterfly", "MosquitoSwarm", "Firefly", "HermitCrab", "PincherCrab", "Frog"})
    {
        SCOPED_TRACE(name);
        SceneObject* object = Island::CreatePrefab(name, "Entities");
        ASSERT_TRUE(object);
        PassiveCreature* creature = object->Get<PassiveCreature>();
        ASSERT_TRUE(creature);
        creature->Setup();
        const Vector3 before = object->Position();
        Wait(30);
        // The hermit crab is excused from the distance check below, so for it this is the only
        // check on the position.
        EXPECT_FALSE(std::isnan(object->Position().x));
        const bool isAtHome = !dynamic_cast<HermitCrabPassive*>(creature); // there is no beach
        EXPECT_TRUE(Distance(before, object->Position()) > 1 || !isAtHome);
        object->Destroy();
    }
}

TEST_F(Creatures, ACollectedFrogIsGone)
{
    GameSave::SetIslandFrogCount(2);
    FrogEntity& frog = Place<FrogEntity>("frog");
    // Turns false when the frog is destroyed. After that only this may be asked, as the plain
    // reference no longer leads to anything.
    const Ref<FrogEntity> reference = frog;
    // 5 and 3 make 8 seconds: after 7.9 the frog is still there, after 8.1 the next AdvanceState
    // removes it.
    Random::Script(3); // seconds more than the usual five
    EXPECT_TRUE(frog.AdvanceState(nullptr));
    Pass(7.9);
    EXPECT_TRUE(frog.AdvanceState(nullptr));
    EXPECT_TRUE(reference);
    Pass(0.2);
    EXPECT_TRUE(frog.AdvanceState(nullptr));
    EXPECT_FALSE(reference);
    EXPECT_EQ(GameSave::IslandFrogCount(), 1);
}

TEST_F(Creatures, TheHeronKeepsItsWingsOpenUntilItStands)
{
    GameSave::SetIslandFrogCount(1);
    Place<FrogEntity>("frog").Object().SetPosition({300, 0, 0});
    SceneObject* object = Island::CreatePrefab("Heron", "Entities");
    ASSERT_TRUE(object);
    HeronEntity& heron = object->Add<HeronEntity>();
    heron.Setup();
    const StateMachine* machine = object->GetInChildren<StateMachine>();
    ASSERT_TRUE(machine);
    float highest = 0;
    // Ends when the frog is eaten. The 20000 frames of 0.05 seconds, about 1000 seconds, only keep
    // a heron that never hunts from running the test for ever.
    for (int frame = 0; frame < 20000 && GameSave::IslandFrogCount() > 0; ++frame)
    {
        Wait(0.05);
        // The height is that of the animated child within the heron, not of the heron on the map.
        const float height = machine->Object().LocalPosition().y;
        highest = std::max(highest, height);
        // The first frame of a rise may still show it standing.
        ASSERT_TRUE(height < 1 || machine->IsInState("Fly")) << "at " << height << " in " << machine->StateName();
    }
    EXPECT_EQ(GameSave::IslandFrogCount(), 0);
    // Without this a heron that never left the ground would pass the check on its wings.
    EXPECT_GT(highest, 30);
}
