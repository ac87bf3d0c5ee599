/*
 * Checks what the roster knows about its people: numbers, names, order by age, room, parents, the
 * sick, the dead and invaders. Each test fills the village through Join or CreateVillager and then
 * asks the VillagerManager, whose answers depend on the villagers present, on the save and
 * sometimes on a scripted draw. Destroyed villagers leave the roster only after a frame has
 * passed, so the tests step the loop before they count again.
 */
#include "data/VillagerNames.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/events/VillagerEvents.h"
#include "persistence/GameSaveCurrencies.h"
#include "persistence/GameSaveIsland.h"
#include "persistence/GameSaveVillagers.h"
#include "persistence/GameSaveVillages.h"
#include "persistence/VillagerNaming.h"
#include "villagers/VillageFixture.h"
#include "villagers/Villager.h"
#include "villagers/VillagerSlotController.h"
#include "world/InteractiveObject.h"

// Adds nothing to the fixture and merely gives these tests a suite of their own.
class Roster : public VillageFixture
{
};

TEST_F(Roster, GivesFreeNumbersAndNames)
{
    Villager& first = Join(male);
    // The number comes from the record here, while the others receive a free one. It is padded to
    // three digits, so 7 gives "Villager_007", and the object's name has the gender added.
    Villager& second = Join(female, 25, [](VillagerSave& record) { record.id = 7; });
    Villager& third = Join(male);
    EXPECT_EQ(first.ID(), 0);
    EXPECT_EQ(second.Object().name, "Villager_007_Female");
    EXPECT_EQ(second.Identifier(), "Villager_007");
    EXPECT_NE(first.GetStatus()->uniqueId, third.GetStatus()->uniqueId);
    EXPECT_EQ(roster->GetVillager(7), &second);
    EXPECT_EQ(roster->GetVillager("Villager_007"), &second);
    EXPECT_EQ(Island::GetTarget("Villager_007"), &second);
}

TEST_F(Roster, StepsFromTheYoungestToTheOldestAndRound)
{
    Villager& old = Join(male, 50);
    Villager& young = Join(male, 5);
    Villager& dead = Join(female, 30, [](VillagerSave& record) { record.health = 0; });
    // The order by age is 5, 30, 50. The flag leaves out the dead, so with false the body of 30
    // comes next and with true the man of 50. Both ends are joined: after the oldest comes the
    // youngest, and before the youngest the oldest.
    EXPECT_EQ(roster->GetNextVillager(&young, false), &dead);
    EXPECT_EQ(roster->GetNextVillager(&young, true), &old);
    EXPECT_EQ(roster->GetNextVillager(&old, false), &young);
    EXPECT_EQ(roster->GetPreviousVillager(&young, true), &old);

    old.Object().Destroy();
    dead.Object().Destroy();
    Loop::Frame(0.02);
    EXPECT_EQ(roster->villagers.size(), 1u);
    // Somebody alone is his own successor, and without a starting point the search still finds
    // him.
    EXPECT_EQ(roster->GetNextVillager(&young, true), &young);
    EXPECT_EQ(roster->GetNextVillager(nullptr, true), &young);
}

TEST_F(Roster, HousesPeople)
{
    // A building that is three steps of seven along and yet calls itself fixed, so that progress
    // and the fixed state can be told apart.
    class Building : public InteractiveObject
    {
        bool IsFixed() const override { return true; }
        int Progress() const override { return 3; }
        int StepsToComplete() const override { return 7; }
    };
    const auto build = [](const char* id) {
        Building& building = SceneObject::Create(id).Add<Building>();
        building.identifier = id;
        building.Setup();
    };
    Join(male);
    Join(female, 25, [](VillagerSave& record) {
        record.isPregnant = true;
        record.twins = 2;
    });
    // Two grown people and the twins still to be born make four.
    EXPECT_EQ(roster->VillagersCount(), 4);
    GameSave::IslandGeneric().chapter = 1;
    EXPECT_EQ(roster->MaxVillageSize(), 20);
    build("clayhut");
    build("school");
    EXPECT_EQ(roster->MaxVillageSize(), 25);
    // 3 of 7 steps are 42.857 percent. The total is cut to a whole number, while the text keeps
    // the fraction and lists the hut as "clay".
    EXPECT_EQ(roster->GetTotalBuildingsProgress(), 42);
    EXPECT_EQ(roster->GetVillageBuildingProgress(), "clay42.85714school42.85714");
    GameSave::IslandGeneric().chapter = 2;
    EXPECT_EQ(roster->MaxVillageSize(), 22);
    // Both buildings here call themselves fixed, so the answer can't rest on them alone.
    EXPECT_FALSE(roster->AreAllBuildingsFixed());
    // A size of 1 is already exceeded by the four counted above, and the room then stays at 0
    // instead of going negative. Children have a limit of their own, which the boy of six uses up.
    GameSettings::villagerSize = 1;
    EXPECT_EQ(roster->RoomForVillagers(), 0);
    EXPECT_EQ(roster->RoomForChildren(), 1) << "a full village grows old together";
    Join(male, 6);
    EXPECT_EQ(roster->RoomForChildren(), 0) << "the unborn don't count";
    GameSettings::villagerSize = 20;
    EXPECT_EQ(roster->RoomForChildren(), roster->RoomForVillagers());
}

TEST_F(Roster, FindsSomebodyForAPurpose)
{
    Villager& man = Join(male);
    Villager& woman = Join(female);
    Villager& child = Join(female, 6);
    Villager& body = Join(male, 60, [](VillagerSave& record) { record.health = 0; });
    woman.SetSick(true);
    EXPECT_EQ(roster->GetRandomChildVillager(nullptr), &child);
    // The argument is the one who is looking and is never the answer. That leaves the woman, since
    // the child is too young and the other man is dead.
    EXPECT_EQ(roster->GetRandomAdultVillager(&man), &woman) << "somebody chats with a body";
    EXPECT_EQ(roster->GetRandomSickVillager(&man), &woman);
    EXPECT_EQ(roster->GetRandomSickVillager(&woman), nullptr);
    EXPECT_EQ(roster->GetRandomDeadVillager(), &body);
    // Starting the burial marks the body as taken, and the search for the dead passes over it from
    // then on.
    EXPECT_TRUE(man.SetCurrentObject(&body, {.byPlayer = true}));
    EXPECT_EQ(roster->GetRandomDeadVillager(), nullptr) << "another villager is burying it already";

    GameSave::SetCurrency("FD", GameSettings::foodOkLevel);
    EXPECT_EQ(roster->GetRandomBreedableVillager(&man), nullptr) << "she is sick";
    woman.SetSick(false);
    EXPECT_EQ(roster->GetRandomBreedableVillager(&man), &woman);
    // One unit below the level, hunger turns it into a matter of luck: a draw of 65 still passes
    // and 66 does not. The 0 after it picks the first candidate.
    GameSave::SetCurrency("FD", GameSettings::foodOkLevel - 1);
    Random::Script({66});
    EXPECT_EQ(roster->GetRandomBreedableVillager(&man), nullptr) << "too hungry";
    Random::Script({65, 0});
    EXPECT_EQ(roster->GetRandomBreedableVillager(&man), &woman);

    child.SetHealth(0);
    EXPECT_EQ(roster->GetRandomChildVillager(nullptr), nullptr) << "children play tag with a skeleton";
}

TEST_F(Roster, KnowsWhetherThereWillBeChildren)
{
    GameSave::SetIsNewVillage(false);
    // Mothers are counted by the upper age limit alone, so the girl of three is one already. The
    // woman of 38 will be 50 in twelve years and drops out, while the one of 30 will be 42 and
    // stays. Children also need a man, for whom even 70 is not too old.
    const struct
    {
        const char* village;
        std::vector<std::pair<int, float>> people;
        bool mayHaveChildren;
        int mothersNow, mothersTomorrow;
    } rows[] = {
        {"a couple", {{male, 60}, {female, 30}}, true, 1, 1},
        {"a couple whose time runs out", {{male, 30}, {female, 38}}, true, 1, 0},
        {"a couple past the age", {{male, 30}, {female, 50}}, false, 0, 0},
        {"an old man and a girl", {{male, 70}, {female, 3}}, true, 1, 1},
        {"men only", {{male, 20}, {male, 22}}, false, 0, 0},
        {"women only", {{female, 20}, {female, 22}}, false, 2, 2},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.village);
        for (const auto& [gender, age] : row.people)
            Join(gender, age);
        EXPECT_EQ(roster->MayHaveChildren(), row.mayHaveChildren);
        EXPECT_EQ(roster->MothersInYears(0), row.mothersNow);
        EXPECT_EQ(roster->MothersInYears(12), row.mothersTomorrow);
        // Walks over a copy, so that changes to the roster during the destruction can't disturb
        // the loop.
        for (const Ref<Villager>& one : std::vector(roster->villagers))
            one->Object().Destroy();
        Loop::Frame(0.02);
    }
    Join(female, 50, [](VillagerSave& record) { record.isPregnant = true; });
    EXPECT_TRUE(roster->MayHaveChildren()) << "who waits for a child has hope";
    Villager& sailor = Join(female, 20), & rower = Join(male, 20);
    // She was the first to join the emptied village, so she is in front. At 50 and no longer
    // pregnant she gives no hope, and the answer now rests on the sleeping couple.
    roster->villagers.front()->EndPregnancy();
    sailor.SetSleep(true);
    rower.SetSleep(true);
    EXPECT_TRUE(roster->MayHaveChildren()) << "a couple is on its way";
}

TEST_F(Roster, NobodyIsCalledLikeSomebodyElse)
{
    VillagerNames& names = DataStorage::VillagerNameCollection();
    // Three names for three women: a single repetition would leave the set with fewer than three
    // entries.
    names.FemaleNames = {"Ana", "Bea", "Cleo"};
    names.LastNames = {"Reef", "Wood"};
    std::set<std::string> firstNames;
    for (int i = 0; i < 3; ++i)
    {
        Villager* woman = roster->CreateVillager("Reef", SkillType::none, 0, female, 20);
        // Each woman is saved before the next is created, so her name is on record when the next
        // one is chosen.
        woman->ForceSave();
        firstNames.insert(woman->FirstName());
    }
    EXPECT_EQ(firstNames.size(), 3u);
    EXPECT_FALSE(roster->CreateVillager("", SkillType::none, 0, female, 20)->FirstName().empty()) << "more women than names";
    // With two names left in the pool, the grandmother takes one and the newcomer has to get the
    // other, although the grandmother is dead.
    names.FemaleNames = {"Dora", "Eva"};
    Villager* grandmother = roster->CreateVillager("Sand", SkillType::none, 0, female, 20);
    grandmother->GetStatus()->health = 0;
    grandmother->ForceSave();
    EXPECT_NE(roster->CreateVillager("Sand", SkillType::none, 0, female, 20)->FirstName(), grandmother->FirstName()) << "a grave bears this name";
    // At least three women were called Reef and only two Sand, and the order of the arguments must
    // not matter.
    EXPECT_EQ(VillagerNaming::RarerFamily("Reef", "Sand"), "Sand");
    EXPECT_EQ(VillagerNaming::RarerFamily("Sand", "Reef"), "Sand");
}

TEST_F(Roster, KnowsWhoIsSickByNow)
{
    Villager& first = Join(male);
    Villager& second = Join(female);
    Villager& third = Join(male);
    // The draw is the position among the sick. When nobody is sick it may stay unused, so the
    // script is emptied before each question.
    const auto sick = [this](double draw) {
        Random::ClearScript();
        Random::Script({draw});
        return roster->GetRandomSickVillager(nullptr);
    };
    EXPECT_EQ(sick(0), nullptr);
    // The third falls ill before the first, so the order of falling ill differs from the order of
    // the roster.
    third.SetSick(true);
    first.SetSick(true);
    EXPECT_EQ(sick(0), &first) << "in the order of the roster";
    EXPECT_EQ(sick(1), &third);
    first.SetSick(false);
    EXPECT_EQ(sick(0), &third);
    third.SetHealth(0);
    EXPECT_EQ(sick(0), nullptr) << "nobody heals the dead";
    // She arrives with the disease in her record and never passes through SetSick, yet must be
    // found.
    Villager& newcomer = Join(female, 25, [](VillagerSave& record) { record.disease = true; });
    EXPECT_EQ(sick(0), &newcomer);
    newcomer.Object().Destroy();
    Loop::Frame(0.1);
    // If the destroyed newcomer were still listed, the second villager would not be sure to come
    // first.
    second.SetSick(true);
    EXPECT_EQ(sick(0), &second);
}

TEST_F(Roster, InvadersAreNoNeighbours)
{
    GameSave::SetIsNewVillage(false);
    // This is the plan by which invaders leave: one second of work, then they disappear.
    AddPlan("InvasiveVillagerExit", R"({"steps":[{"action":"work","timer":1},{"action":"disappear","timer":0}]})");
    Villager& victim = Join(male);
    const int room = roster->RoomForVillagers();
    // The second argument makes the newcomer an invader, who is kept in aggressiveVillagers.
    // Returning a Ref lets the test ask later whether the object still exists.
    const auto land = [this] {
        auto record = std::make_shared<VillagerSave>();
        record->id = GameSave::GetFreeVillagerID();
        return Ref<Villager>(roster->CreateVillager(record, true));
    };
    const Ref<Villager> pirate = land(), other = land();
    // Invaders don't enter the save, as is checked below, yet the second must still not be given
    // the number of the first.
    EXPECT_NE(pirate->ID(), other->ID());
    EXPECT_EQ(Island::GetTarget(victim.Identifier()), &victim);
    EXPECT_EQ(roster->RoomForVillagers(), room) << "they take beds";
    EventManager::Game::OnVillagerUpdateSavedPosition();
    EXPECT_FALSE(GameSave::Villagers().HasObjectKey(pirate->ID())) << "their looks are saved";

    victim.SetHealth(0);
    EXPECT_TRUE(roster->AllVillagersDead()) << "the village doesn't end while they live";
    // Ten rounds of half a second make five seconds, ample for the exit plan of one.
    // UpdateVillagers has to be called by hand here.
    for (int i = 0; i < 10; ++i)
    {
        Loop::Frame(0.5);
        roster->UpdateVillagers();
    }
    EXPECT_FALSE(pirate) << "it looks for work";
    EXPECT_TRUE(roster->aggressiveVillagers.empty());
    // The one who remains is the dead victim, whose body still belongs to the roster.
    EXPECT_EQ(roster->villagers.size(), 1u);
}

TEST_F(Roster, ADisguiseIsNeverSaved)
{
    // With an "extra" the step dresses the villager up, and without one it restores the look from
    // the record. One second in, he is in disguise; after four, he has passed the second transform
    // and is in the last step.
    AddPlan("attack", R"({"steps":[{"action":"transform","extra":"Man_Fisher"},{"action":"work","timer":2},{"action":"transform"},{"action":"work","timer":9}]})");
    Villager& villager = Join(male, 25, [](VillagerSave& record) { record.headSkin = "Man_Baker"; });
    const auto head = [&] { return villager.GetSlotController()->Skin("Head"); };
    villager.SetIdlePlan("attack", true);
    Work(villager, 1);
    EXPECT_EQ(head(), "Man_Fisher");
    EXPECT_EQ(villager.GetStatus()->headSkin, "Man_Baker");
    Work(villager, 3);
    EXPECT_EQ(head(), "Man_Baker");
    villager.SetIdlePlan("attack", true);
    Work(villager, 1);
    // He is interrupted before the step that would change him back, so ForgetPlans has to do it.
    villager.ForgetPlans();
    EXPECT_EQ(head(), "Man_Baker") << "whoever is called away stays in disguise";
}

TEST_F(Roster, AfflictionsWaitForTheFirstPeople)
{
    // The count at this moment is kept in the lambda, so earlier raises of the event don't matter.
    const auto raised = [before = EventManager::Game::InitializeAfflictions.TimesRaised()] {
        return EventManager::Game::InitializeAfflictions.TimesRaised() - before;
    };
    ASSERT_TRUE(GameSave::IsNewVillage());
    roster->SetupVillagers(false, true);
    EXPECT_EQ(raised(), 0);
    // One saved person is enough for the next setup to raise the event, which the empty new
    // village did not.
    GameSave::Villagers().SetObject(VillagerSave::Newborn("Ana Reef", SkillType::none, 0, VillagerGender::female, 20));
    roster->SetupVillagers(true, false);
    EXPECT_EQ(raised(), 1);
}
