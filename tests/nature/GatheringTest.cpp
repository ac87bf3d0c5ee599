/*
 * Plays villagers at gathering spots in a small test village and checks when a spot gives
 * something, what it gives and what reason it states when it refuses. The fixture fills the data
 * row "pit" and puts up a craft hut, since gathering is refused without a fixed one. Each test
 * then places a spot, moves the clock by hand or scripts the random draws, and compares the
 * answers of the spot with the saved item counts. Time and scripted draws must be set before the
 * call that depends on them.
 */
#include "villagers/VillageFixture.h"

#include "data/CrackDefinitions.h"
#include "data/ObjectProperties.h"
#include "nature/CollectedResource.h"
#include "nature/PondWaterResource.h"
#include "nature/ResourceGatheringSpot.h"
#include "nature/VineResourceGatheringSpot.h"
#include "persistence/GameSaveFlags.h"
#include "persistence/GameSaveInventory.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/NatureSaves.h"

namespace
{
// Stands in for the craft hut with a plain switch, so that a test can take the hut away by
// clearing isFixed.
class FixedHut : public InteractiveObject
{
public:
    bool IsFixed() const override { return isFixed; }
    bool isFixed = true;
};

class Gather : public VillageFixture
{
protected:
    void SetUp() override
    {
        VillageFixture::SetUp();
        // Spots placed under the name "pit" read this row: one gathering gives 2 sand_resource,
        // and the next is possible 100 seconds later.
        ObjectProperties& row = Row("pit");
        row.rechargeItem = "sand_resource";
        row.rechargeItemType = "resource";
        row.rechargeAmount = 2;
        row.rechargeTime = 100;
        villager = &Join(female);
        hut = &SceneObject::Create("crafthut").Add<FixedHut>();
        hut->identifier = "crafthut";
        hut->Setup();
    }
    Villager* villager = nullptr;
    FixedHut* hut = nullptr;
};
}

TEST_F(Gather, ASpotGivesAndGrowsAgain)
{
    ResourceGatheringSpot& pit = Place<ResourceGatheringSpot>("pit", R"("spriteList":["a","b","c","d"])");
    Refusal refusal;
    EXPECT_EQ(pit.DecidePlan(villager, refusal), "gatherFinish") << "a new spot is ready";
    ASSERT_TRUE(Saved<GatheringSourceSave>("pit"));

    // Gathering books the items at once and also hangs one CollectedResource per item on the
    // villager, hence 2 and 2.
    pit.AdvanceState(villager);
    EXPECT_EQ(GameSave::GetItemCount("sand_resource"), 2);
    EXPECT_EQ(ObjectOf(*villager).GetAllInChildren<CollectedResource>(true).size(), 2u);
    EXPECT_TRUE(GameSave::HasTriggeredOnce("AllResources"));
    EXPECT_EQ(pit.DecidePlan(villager, refusal), "");
    EXPECT_EQ(refusal.reason, "eSourceNotReady");
    EXPECT_EQ(refusal.icon, "clock");
    pit.AdvanceState(villager);
    EXPECT_EQ(GameSave::GetItemCount("sand_resource"), 2) << "gathered before it had grown";

    // The times count from the gathering, not from the row before. The sprites run backwards from
    // "d", just emptied, to "a", which may appear only when the spot can be collected: at 99 it is
    // still "b".
    const struct
    {
        double after;
        const char* sprite;
    } rows[] = {{0, "d"}, {25, "d"}, {51, "c"}, {99, "b"}, {100, "a"}};
    double passed = 0;
    for (const auto& row : rows)
    {
        // Only the difference is added: 0, 25, 26, 48 and 1 make 100.
        Time::AdvanceManually(row.after - passed);
        passed = row.after;
        pit.SubUpdate();
        EXPECT_EQ(SpriteOf(pit), row.sprite) << row.after;
        EXPECT_EQ(pit.CanCollect(), row.after >= 100) << row.after;
    }
}

TEST_F(Gather, WithoutACraftHutNobodyGathers)
{
    ResourceGatheringSpot& pit = Place<ResourceGatheringSpot>("pit");
    hut->isFixed = false;
    Refusal refusal;
    EXPECT_EQ(pit.DecidePlan(villager, refusal), "");
    EXPECT_EQ(refusal.reason, "eNoCraftHut");
    EXPECT_FALSE(pit.InteractWithObject({}, AsObject(villager), true));
    EXPECT_EQ(ThoughtOf(villager), "eNoCraftHut");
}

TEST_F(Gather, VinesHaveTheirOwnTimes)
{
    ObjectProperties& row = Row("vineSource");
    row.rechargeTime = 50;
    row.rechargeItem = "vine_resource";
    row.rechargeItemType = "resource";
    row.rechargeAmount = 1;
    // "plain" gets no definition and falls back to the 50 of the row, "slow" brings its own 500,
    // and "daily" goes by the day.
    for (const auto& [id, time, midnight] : {std::tuple("slow", 500.0f, false), std::tuple("daily", 0.0f, true)})
        DataStorage::VineObjects().push_back(std::make_shared<VineObjectDefinition>(VineObjectDefinition{id, time, midnight}));
    auto& plain = Place<VineResourceGatheringSpot>("plain");
    auto& slow = Place<VineResourceGatheringSpot>("slow");
    auto& daily = Place<VineResourceGatheringSpot>("daily");
    EXPECT_EQ(row.rechargeTime, 50) << "the row belongs to all vines";
    // One digit per vine in the order plain, slow, daily, so "110" means that only the daily one
    // isn't ready.
    const auto ready = [&] { return fmt::format("{}{}{}", int(plain.CanCollect()), int(slow.CanCollect()), int(daily.CanCollect())); };
    EXPECT_EQ(ready(), "000") << "a new vine first has to grow";
    Time::AdvanceManually(50);
    EXPECT_EQ(ready(), "100");
    Time::AdvanceManually(450);
    EXPECT_EQ(ready(), "110");
    daily.MakeCollectable();
    EXPECT_EQ(ready(), "111");
    daily.AdvanceState(villager);
    EXPECT_EQ(GameSave::GetItemCount("vine_resource"), 1);
    // A day has 86,400 seconds: one second short of it the daily vine is still growing. The other
    // two weren't gathered and stay ready.
    Time::AdvanceManually(86'399);
    EXPECT_EQ(ready(), "110");
    Time::AdvanceManually(1);
    EXPECT_EQ(ready(), "111");
    plain.AdvanceState(villager);
    plain.MakeCollectable();
    // A second spot under the same name stands for a new start. It has to find the ripeness in the
    // save, because its growing time since the gathering hasn't passed.
    EXPECT_TRUE(Place<VineResourceGatheringSpot>("plain").CanCollect()) << "the next start takes back what a potion has ripened";
}

TEST_F(Gather, CharcoalTurnsUpLater)
{
    auto& rock = Place<MinerockGatheringSpot>("pit");
    Random::Script({99});
    EXPECT_EQ(rock.GetItem(), "sand_resource");
    // ScriptedDraws counts the draws still left, so 1 means that the 99 wasn't touched.
    EXPECT_EQ(Random::ScriptedDraws(), 1u) << "no draw in the first chapter";
    Random::ClearScript();
    GameSave::IslandGeneric().chapter = 2;
    GameSave::GainItem("sand_resource", "resource", 1); // more than charcoal
    // With more sand than charcoal the border lies at 25: 24 still gives sand, 25 gives charcoal.
    Random::Script({24, 25});
    EXPECT_EQ(rock.GetItem(), "sand_resource");
    EXPECT_EQ(rock.GetItem(), "charcoal_resource");
    GameSave::GainItem("charcoal_resource", "resource", 1);
    // Now there is one of each, and the border moves up to 60, which makes charcoal rarer.
    Random::Script({59, 60});
    EXPECT_EQ(rock.GetItem(), "sand_resource");
    EXPECT_EQ(rock.GetItem(), "charcoal_resource");
}

TEST_F(Gather, KnownThingsVanishAndNewOnesAreShown)
{
    ResourceGatheringSpot& pit = Place<ResourceGatheringSpot>("pit");
    pit.AdvanceState(villager);
    const auto things = ObjectOf(*villager).GetAllInChildren<CollectedResource>(true);
    ASSERT_EQ(things.size(), 2u);
    EXPECT_EQ(things[0]->Identifier(), "sand_resource");
    for (CollectedResource* thing : things)
        thing->Setup(); // the roster does it only once it is ready
    Wait(4);
    EXPECT_TRUE(CollectedResource::IsKnown("sand_resource"));
    // One went into the popup, the other one had nothing new to tell.
    EXPECT_LE(ObjectOf(*villager).GetAllInChildren<CollectedResource>(true).size(), 1u);
}

TEST_F(Gather, APondNeedsRain)
{
    auto& pond = Place<PondWaterResource>("pit");
    Refusal refusal;
    // It hasn't rained here, so the pond refuses with its own reason, takes no potion either and
    // stays unseen.
    EXPECT_FALSE(pond.CanCollect(refusal));
    EXPECT_EQ(refusal.reason, "eSayNoRainPond");
    EXPECT_FALSE(pond.CanApplyGatherPotion());
    EXPECT_FALSE(pond.MySpriteRenderer()->IsEnabled());
}
