/*
 * Tries out how Island finds, serves and hides the objects placed on it. Small classes derived
 * from InteractiveObject note what is asked of them: whose turn it was, which item was offered,
 * how often the state was refreshed. Place creates an object and runs its Setup, and Remove
 * destroys one and lets a frame pass, so the order of these calls shapes the expected answers.
 */
#include "world/IslandFixture.h"

#include "foundation/events/VillageEvents.h"
#include "persistence/GameSaveObjects.h"
#include "persistence/NatureSaves.h"
#include "persistence/QuestSaves.h"
#include "world/InteractiveObject.h"

namespace
{
// Both fields are static: one answer holds for all instances, and the turns of all of them are
// collected in one string.
struct Slow : InteractiveObject
{
    static inline std::string served;
    static inline bool wants = true;
    bool SubUpdateLoop() override { return wants; }
    void SubUpdate() override { served += identifier; }
};

struct Taker : InteractiveObject
{
    bool MeetsCraftedObjectRequirement(Villager*, const std::string& item, std::string& message) override
    {
        message = identifier + " takes " + item;
        return true;
    }
};

struct Keeper : InteractiveObject
{
    int refreshed = 0;
    Saved<PickupObjectSave> save{m_record};
    void UpdateState() override { ++refreshed; }
};

std::string Serve(int times)
{
    // The string starts empty, but Island keeps its place in the round from one call to the next.
    Slow::served.clear();
    for (int i = 0; i < times; ++i)
        Island::SubUpdate();
    return Slow::served;
}

// Destruction takes effect with the frame.
void Remove(InteractiveObject& object)
{
    object.Object().Destroy();
    Loop::Frame(0.02);
}
}

class IslandRegistry : public IslandFixture
{
};

TEST_F(IslandRegistry, SlowUpdatesGoRoundWhateverComesAndGoes)
{
    Slow::wants = true;
    Place<Slow>("A");
    Slow& b = Place<Slow>("B");
    Slow& c = Place<Slow>("C");
    // The answer counts while D is being placed, so D stays out of the round although the flag is
    // true again before the first turn.
    Slow::wants = false;
    Place<Slow>("D"); // asked once, when it came
    Slow::wants = true;
    // Turns run from the newest object back to the oldest and then start over.
    EXPECT_EQ(Serve(4), "CBAC");
    VillageInPlay::simulating = true;
    EXPECT_EQ(Serve(2), "");
    VillageInPlay::simulating = false;
    Remove(c); // just served
    EXPECT_EQ(Serve(2), "BA");
    Remove(b);
    EXPECT_EQ(Serve(2), "AA");
    Slow::served.clear();
    // This goes in order of arrival and also reaches D, which the round leaves out.
    Island::SubUpdateAll();
    EXPECT_EQ(Slow::served, "AD");
}

TEST_F(IslandRegistry, OfTwoNamesakesTheLastOneIsTheTarget)
{
    InteractiveObject& first = Place("crack_1");
    InteractiveObject& last = Place("crack_1");
    // For a doubled name the two lookups differ: one gives the object placed first, the other the
    // one placed last.
    EXPECT_EQ(Island::GetInteractiveObjectFromId("crack_1"), &first);
    EXPECT_EQ(Island::GetTarget("crack_1"), &last);
    last.SetIdentifier("moved");
    EXPECT_EQ(Island::GetTarget("crack_1"), &first) << "an object that was renamed is still found under its old name";
    EXPECT_EQ(Island::GetTarget("moved"), &last);
    Remove(last);
    EXPECT_EQ(Island::GetTarget("moved"), nullptr);
    EXPECT_EQ(Island::GetTarget(""), nullptr);
    // The only object left is the one passed in, and it is not offered to itself.
    EXPECT_EQ(Island::GetRandomTarget(&first), nullptr);
}

TEST_F(IslandRegistry, CraftedThingsGoWhereTheyAreWantedNow)
{
    std::string message;
    EXPECT_EQ(Island::GetInteractibleObjectForCraftedObject("rope_resource", nullptr, message), nullptr);
    Place("scarecrow");
    InteractiveObject& crack = Place<Taker>("crack_2");
    Place<Taker>("magicalcrack", [](Taker& object) { object.chapterUnlock = 2; });
    EXPECT_EQ(Island::GetInteractibleObjectForCraftedObject("rope_resource", nullptr, message), &crack) << "something hidden was offered";
    EXPECT_EQ(message, "crack_2 takes rope_resource");
    Place<Taker>("scarecrow2");
    EXPECT_EQ(Island::GetErrands("rope_resource", nullptr).size(), 2u) << "the player chooses among all places";
}

TEST_F(IslandRegistry, ChaptersShowAndHide)
{
    Keeper& later = Place<Keeper>("later", [](Keeper& object) { object.chapterUnlock = 3; });
    Keeper& earlier = Place<Keeper>("earlier", [](Keeper& object) { object.chapterDestroy = 3; });
    // The rows build on each other. Chapter 3 without force leaves both objects as row one left
    // them; only the forced preparation in row three swaps them.
    const struct { const char* fault; int chapter; bool forced, later, earlier; } rows[] = {
        {"shown too early", 2, true, false, true},
        {"the change of chapters spoils the story", 3, false, false, true},
        {"a restart shows the old chapter", 3, true, true, false},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        SetChapter(row.chapter);
        EventManager::Game::OnVillagePrep(row.forced);
        EXPECT_EQ(later.Object().IsActive(), row.later);
        EXPECT_EQ(earlier.Object().IsActive(), row.earlier);
    }
    EXPECT_EQ(later.refreshed, 1);
    EXPECT_EQ(Island::GetTarget("earlier"), &earlier) << "what is hidden is forgotten";
}

TEST_F(IslandRegistry, ObjectsFindTheirRecordsAgain)
{
    Keeper& tree = Place<Keeper>("tree");
    EXPECT_FALSE(GameSave::InteractiveObjects().HasObjectKey("tree")) << "something was stored before anything happened";
    tree.saveAfterSim = true;
    // With the flag set, this stores the record under the object's identifier, where the next
    // object of that name picks it up. The flag itself belongs to the object and is not carried
    // over.
    tree.PostSimSave();
    const std::shared_ptr<InteractiveObjectSave> record = tree.GetRecord();
    Remove(tree);
    Keeper& again = Place<Keeper>("tree");
    EXPECT_EQ(again.GetRecord(), record);
    EXPECT_FALSE(again.saveAfterSim);
}

TEST_F(IslandRegistry, DepthFollowsThePlace)
{
    InteractiveObject& hut = Place("hut", [](InteractiveObject& object) {
        // Position and flag must be there before Setup, which works out the depth.
        object.Object().SetPosition({100, 500});
        object.autoSetZOnAwake = true;
    });
    EXPECT_FLOAT_EQ(hut.Object().Position().z, -52);
    EXPECT_EQ(hut.GetStandPoint(nullptr), Vector2());
}
