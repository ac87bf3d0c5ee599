/*
 * Follows flying squirrels through feeding, hunger, breeding and naming while the clock is moved
 * by whole and partial days. Which squirrels the player owns comes from the server inventory,
 * which Own announces, and a placed squirrel reacts to it and to passed time in SubUpdate. So the
 * tests first change the inventory or the time, then call SubUpdate, and only then look at health,
 * maturity or activity.
 */
#include "world/IslandFixture.h"

#include "data/StoreItemDefinition.h"
#include "foundation/events/InventoryEvents.h"
#include "nature/FlyingSquirrel.h"
#include "nature/FlyingSquirrelFeeder.h"
#include "persistence/NatureSaves.h"
#include "store/Deeds.h"

class Squirrels : public IslandFixture
{
protected:
    static constexpr double day = 86400;

    // Hands over the complete inventory, not an addition: whoever gets a new squirrel has to name
    // the old ones again.
    static void Own(std::initializer_list<const char*> ids)
    {
        std::vector<std::shared_ptr<ServerInventoryItem>> items;
        for (const char* id : ids)
            items.push_back(std::make_shared<ServerInventoryItem>(ServerInventoryItem{.ItemId = id, .ItemInstanceId = id}));
        EventManager::Cloud::OnUpdateServerInventory(items);
    }
    // The name serves as catalogue id too, which is how a squirrel matches an id given to Own. The
    // text in more is put straight behind that entry, so it must begin with a comma.
    static FlyingSquirrel& Arrive(const std::string& name, const std::string& more = "")
    {
        return OpenVillage::Place<FlyingSquirrel>(name, "\"m_catalogueItemID\":\"" + name + '"' + more);
    }
    // Gives the live save record, so a test can write health or growth directly. A record of
    // another type would throw std::bad_cast.
    static FlyingSquirrelSave& Record(const FlyingSquirrel& squirrel) { return dynamic_cast<FlyingSquirrelSave&>(*squirrel.GetRecord()); }
};

TEST_F(Squirrels, GrowWithTheirMealsAndSufferOnHungryDays)
{
    using Maturity = FlyingSquirrel::Maturity;
    Own({"a"});
    FlyingSquirrel& squirrel = Arrive("a");
    squirrel.SubUpdate();
    EXPECT_TRUE(squirrel.GetIsActive());
    // Three hungry days at 10 points each bring 100 down to 70. The second SubUpdate must not
    // charge the same days again.
    Pass(3 * day);
    squirrel.SubUpdate();
    squirrel.SubUpdate();
    EXPECT_EQ(squirrel.GetHealth(), 70);
    EXPECT_EQ(squirrel.GetMaturity(), Maturity::Baby);
    squirrel.DoFeed();
    EXPECT_EQ(squirrel.GetHealth(), 95);
    // The feeding sits in the loop's step, so at each check exactly that number of meals has been
    // eaten: 6 is still a toddler, 7 a teen, 20 still a teen, 21 grown up.
    for (int meals = 1; meals <= 21; ++meals, squirrel.DoFeed())
        EXPECT_EQ(squirrel.GetMaturity(), meals < 7 ? Maturity::Toddler : meals < 21 ? Maturity::Teen : Maturity::Adult) << meals;

    // Nine days pass in all, but no gap between two meals reaches a full day, so nothing is lost.
    for (int i = 0; i < 10; ++i)
    {
        Pass(day * 0.9);
        squirrel.SubUpdate();
        squirrel.DoFeed();
    }
    EXPECT_EQ(squirrel.GetHealth(), 100);
    Pass(day * 2);
    squirrel.SubUpdate();
    EXPECT_EQ(squirrel.GetHealth(), 80) << "days on which it was fed count as hungry";
    // A hundred days would cost 1000 points; health stops at 0.
    Pass(day * 100);
    squirrel.SubUpdate();
    EXPECT_EQ(squirrel.GetHealth(), 0);
}

TEST_F(Squirrels, TheHungriestIsFed)
{
    Own({"a", "b"});
    FlyingSquirrel& a = Arrive("a");
    FlyingSquirrel& b = Arrive("b");
    Arrive("c");
    FlyingSquirrelFeeder& feeder = OpenVillage::Place<FlyingSquirrelFeeder>("feeder", R"("m_squirrels":["a","b","c"])");
    Island::SubUpdateAll();
    // Each row is named after the mistake it would reveal. Lower health decides first, then the
    // young go before the grown-up, then whoever has gone longest without food. A growth of 30
    // makes b grown up, 1 leaves it young. The squirrel "c" is listed in the feeder but not owned.
    const struct { const char* fault; int healthA, healthB, growthB, fedA, fedB; FlyingSquirrel* hungriest; } rows[] = {
        {"the weaker one waits", 50, 40, 30, 9, 1, &b},
        {"a grown-up goes first", 50, 50, 30, 1, 9, &a},
        {"a young one that waits longer goes last", 50, 50, 1, 1, 9, &b},
        {"who has just eaten eats again", 50, 50, 1, 9, 1, &a},
    };
    const VillageTime now = GameSystem::GetVillageDateTime();
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        Record(a).health = row.healthA;
        Record(b).health = row.healthB;
        Record(b).growth = row.growthB;
        Record(a).lastFedAt = now.AddHours(-row.fedA);
        Record(b).lastFedAt = now.AddHours(-row.fedB);
        EXPECT_EQ(feeder.GetHungriest(), row.hungriest);
    }
}

TEST_F(Squirrels, GrownUpMatesHaveOneYoung)
{
    SceneObject::Create("Deeds").Add<Deeds>();
    Own({"mother", "father"});
    FlyingSquirrel& young = Arrive("young");
    FlyingSquirrel& father = Arrive("father", R"(,"BornAge":3)");
    FlyingSquirrel& mother = Arrive("mother", R"(,"BornAge":3,"m_female":true,"m_babyID":"young","m_baby":"young","m_mate":"father")");
    father.SubUpdate();
    mother.SubUpdate();
    EXPECT_TRUE(mother.IsPregnant());
    EXPECT_FALSE(father.IsPregnant());
    // The birth falls between 6.9 and 7.1 days. The second SubUpdate afterwards must not owe the
    // young twice.
    Pass(6.9 * day);
    mother.SubUpdate();
    EXPECT_TRUE(Deeds::Owed().empty());
    Pass(0.2 * day);
    mother.SubUpdate();
    mother.SubUpdate();
    ASSERT_EQ(Deeds::Owed().size(), 1u);
    EXPECT_EQ(Deeds::Owed()[0].gives, std::vector<std::string>{"young"});
    EXPECT_FALSE(young.GetIsActive());

    // Being owed isn't enough: the young appears only once the inventory contains it, and that
    // also ends the pregnancy.
    Own({"mother", "father", "young"});
    mother.SubUpdate();
    young.SubUpdate();
    EXPECT_TRUE(young.GetIsActive());
    EXPECT_FALSE(mother.IsPregnant()) << "they begin again";
}

TEST_F(Squirrels, TakeOnlyReadableNames)
{
    Own({"a"});
    FlyingSquirrel& squirrel = Arrive("a");
    // Blanks, tabs and line breaks go at both ends, and a name of blanks alone becomes empty. The
    // long name is cut between letters, although each ä takes two bytes in UTF-8.
    const struct { const char* typed; const char* kept; } rows[] = {
        {"  Flick\n\t ", "Flick"}, {"   ", ""}, {"ääääääääääääääääääääääääää", "ääääääääääääääääääääääää"}};
    for (const auto& row : rows)
    {
        squirrel.SetNickname(row.typed);
        EXPECT_EQ(squirrel.GetNickname(), row.kept);
    }
    squirrel.SetNickname("<b>Flick");
    EXPECT_NE(squirrel.ShownName(), "<b>Flick") << "it would be bold";
}
