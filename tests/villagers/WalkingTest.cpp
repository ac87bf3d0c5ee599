/*
 * Checks how villagers walk over a small map and what happens when the player picks them up and
 * drops them. Walking lays a map out of text rows, puts people on it and drives them frame by
 * frame, through FollowPath alone or through TimedUpdate with a whole plan. Dragging adds a
 * camera, a finger and a hut that counts the offers it gets; its tests lift somebody, move the
 * finger, drop them and look at the plan that follows. Plans are small and written in place, so
 * each test has just those it needs.
 */
#include "engine/draw/Camera.h"
#include "engine/input/BoxCollider.h"
#include "engine/input/Input.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/GameInputControl.h"
#include "villagers/VillageFixture.h"
#include "villagers/Villager.h"
#include "villagers/VillagerAnimationController.h"
#include "world/InteractiveObject.h"
#include "world/SmallMap.h"

class Walking : public VillageFixture
{
protected:
    // The cells are 10 by 10; everybody begins in the lower left one.
    void Lay(std::vector<std::string> rows)
    {
        map.emplace(std::move(rows));
        map->Load();
    }
    // The node is updated at once, because a walk that starts before the next frame already needs
    // to know the ground.
    Villager& Put(Villager& villager, Vector2 place)
    {
        villager.SetPosition(Vector3(place));
        villager.UpdateCurrentNode();
        return villager;
    }
    static Vector2 PlaceOf(const Villager& villager) { return villager.Object().Position(); }
    // The map has to go before the village it was laid in.
    void TearDown() override
    {
        map.reset();
        VillageFixture::TearDown();
    }
    static std::string Row(int length, char cell = '.') { return std::string(static_cast<size_t>(length), cell); }

    // Optional, because the map can only be built when a test knows its rows, and because TearDown
    // needs to end it early.
    std::optional<SmallMap> map;
};

TEST_F(Walking, PaceDependsOnWhoWalksAndWhere)
{
    Lay({Row(40), Row(40, '/'), Row(40), Row(40)});
    // The extra of the running step sets the gait: in one frame of 0.1 seconds walk covers 10
    // units, run 15 and crawl 4. The long timer keeps the step from ending during the test.
    AddPlan("walk", R"({"steps":[{"action":"work","timer":99,"extra":"walk"}]})");
    AddPlan("run", R"({"steps":[{"action":"work","timer":99,"extra":"run"}]})");
    AddPlan("crawl", R"({"steps":[{"action":"work","timer":99,"extra":"crawl"}]})");
    const auto likesRunning = [](VillagerSave& record) { record.likes = {VillagerLikes::running}; };
    const auto pregnant = [](VillagerSave& record) { record.isPregnant = true; };
    // Each row changes one thing against the plain walk of 10. A liking for running and childhood
    // both lift a walk to 15, while a pregnancy brings even a run down to 4. The slope lies
    // between y 20 and 30: starting on it, the way up costs half the pace and the way down adds
    // half.
    const struct
    {
        const char* what;
        const char* plan;
        float age;
        std::function<void(VillagerSave&)> change;
        Vector2 from, way;
        float perFrame;
    } rows[] = {
        {"walks", "walk", 25, {}, {5, 5}, {300, 0}, 10},
        {"runs", "run", 25, {}, {5, 5}, {300, 0}, 15},
        {"loves to run", "walk", 25, likesRunning, {5, 5}, {300, 0}, 15},
        {"crawls", "crawl", 25, {}, {5, 5}, {300, 0}, 4},
        {"a child", "walk", 8, {}, {5, 5}, {300, 0}, 15},
        {"with a baby", "run", 25, pregnant, {5, 5}, {300, 0}, 4},
        {"uphill", "walk", 25, {}, {5, 21}, {0, 30}, 5},
        {"downhill", "walk", 25, {}, {5, 29}, {0, -30}, 15},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.what);
        Villager& villager = Put(Join(female, row.age, row.change), row.from);
        villager.SetIdlePlan(row.plan, true);
        villager.SetDestination(row.from + row.way, {}, true);
        Loop::Frame(0.1);
        // The way is longer than one frame can cover, so nobody may have arrived yet; otherwise
        // the distance would be cut short.
        EXPECT_FALSE(villager.FollowPath());
        EXPECT_NEAR((PlaceOf(villager) - row.from).Length(), row.perFrame, 0.01f);
    }
}

TEST_F(Walking, ArrivesAndSaysSo)
{
    Lay({Row(40), Row(40)});
    Villager& villager = Put(Join(male), {0, 5});
    villager.SetDestination({300, 5}, {}, true);
    int frames = 0;
    for (bool arrived = false; !arrived && frames < 100; ++frames)
    {
        Loop::Frame(0.1);
        arrived = villager.FollowPath();
    }
    // At 10 units a frame the 300 units take 30 frames, and the call after that reports the
    // arrival.
    EXPECT_EQ(frames, 31);
    EXPECT_EQ(PlaceOf(villager), Vector2(300, 5));
}

TEST_F(Walking, GoesAroundWhatIsInTheWay)
{
    // The only dry way leads up the left edge, along the top and down the right edge. A straight
    // line would cross the wall, and the lowest row is water up to the wall.
    Lay({"..........", //
        ".########.",  //
        "........#.",  //
        "........#.",  //
        "~~~~~~~~#."});
    AddPlan("errand", R"({"steps":[{"action":"move","xLoc":95,"yLoc":5,"extra":"sprint"}]})");
    // Slow machines take long steps: nobody may run to and fro around a corner for ever.
    for (const double frame : {0.02, 0.3})
    {
        SCOPED_TRACE(frame);
        Villager& villager = Put(Join(male, 25, [](VillagerSave& record) { record.likes = {VillagerLikes::running}; }), {5, 25});
        villager.SetIdlePlan("errand", true);
        double passed = 0;
        // Counts game time, so both frame lengths get the same 20 seconds.
        for (; passed < 20 && PlanOf(villager) == "errand"; passed += frame)
        {
            Loop::Frame(frame);
            villager.TimedUpdate();
            const TileNode* ground = villager.GetCurrentTileNode();
            ASSERT_NE(ground->type, "wall") << PlaceOf(villager).x << ", " << PlaceOf(villager).y;
            ASSERT_FALSE(villager.IsSwimming());
        }
        EXPECT_LT(passed, 20);
        EXPECT_EQ(PlaceOf(villager), Vector2(95, 5));
        villager.Object().Destroy();
    }
}

TEST_F(Walking, GivesUpWhatCannotBeReached)
{
    // The wall fills the whole column from x 40 to 50, so there is no way round it.
    Lay({"....#....", "....#....", "....#...."});
    // This plan has to exist, since it is what somebody falls back on after giving up.
    AddPlan("nothing", R"({"steps":[{"action":"nothing","timer":99}]})");
    AddPlan("errand", R"({"steps":[{"action":"move","xLoc":75,"yLoc":15}]})");
    Villager& villager = Put(Join(male), {5, 15});
    villager.SetIdlePlan("errand", true);
    for (int frame = 0; frame < 100 && PlanOf(villager) == "errand"; ++frame)
    {
        Loop::Frame(0.1);
        villager.TimedUpdate();
    }
    EXPECT_EQ(PlanOf(villager), "nothing");
    // Giving up must not carry anybody through the wall either.
    EXPECT_LT(PlaceOf(villager).x, 40);
}

TEST_F(Walking, StrollsEndAshore)
{
    // Grass begins at x 70 and the start is at 75, so a stroll of up to 90 can easily aim at the
    // water.
    Lay({"~~~~~--....", "~~~~~--....", "~~~~~--...."});
    AddPlan("wander", R"({"steps":[{"action":"wander","randX":90,"randY":10},{"action":"work","timer":99}]})");
    Villager& villager = Put(Join(male), {75, 15});
    // Each stroll starts where the last one ended, which gives chance several places to go wrong
    // from.
    for (int stroll = 0; stroll < 12; ++stroll)
    {
        villager.SetIdlePlan("wander", true);
        for (int frame = 0; frame < 200 && villager.CurrentStep()->action == "wander"; ++frame)
        {
            Loop::Frame(0.1);
            villager.TimedUpdate();
        }
        // If the step is still wander after 200 frames, the stroll never came to an end.
        ASSERT_EQ(villager.CurrentStep()->action, "work");
        ASSERT_EQ(villager.GetCurrentTileNode()->type, "grass") << PlaceOf(villager).x;
    }
}

TEST_F(Walking, WhoHasSomethingInHandStaysOutOfTheDeep)
{
    // The straight way from x 5 to 85 crosses deep water. Only the lowest row has a shallow place,
    // so the way has to bend down there and come up again.
    Lay({"....~....", //
        "....~....",  //
        "....-...."});
    AddPlan("errand", R"({"steps":[{"action":"move","xLoc":85,"yLoc":25},{"action":"work","timer":99}]})");
    Villager& villager = Put(Join(female, 25, [](VillagerSave& record) { record.isPregnant = true; }), {5, 25});
    villager.SetIdlePlan("errand", true);
    for (int frame = 0; frame < 200 && villager.CurrentStep()->action == "move"; ++frame)
    {
        Loop::Frame(0.1);
        villager.TimedUpdate();
        // Asked in each frame, because the end point alone would not tell which way was taken.
        ASSERT_FALSE(villager.GetCurrentTileNode()->deep_water);
    }
    EXPECT_EQ(villager.CurrentStep()->action, "work");
    EXPECT_EQ(PlaceOf(villager), Vector2(85, 25));
}

// ---- The player's hand

class Dragging : public Walking
{
protected:
    // Stands in for a building. Welcomes only answers whether somebody may come, while
    // InteractWithObject counts a real offer, so the tests can tell a hut that was passed over
    // from one that was used.
    struct Hut : InteractiveObject
    {
        bool Welcomes(Villager*) override { return accepts; }
        bool InteractWithObject(Vector3, InteractiveObject*, bool) override
        {
            ++offers;
            return accepts;
        }
        bool IsFixed() const override { return isFixed; }
        bool accepts = true;
        bool isFixed = false;
        int offers = 0;
    };

    void SetUp() override
    {
        Walking::SetUp();
        // From here the camera sees the world so that pointer positions and places on the map are
        // the same numbers.
        SceneObject& eye = SceneObject::Create("Main Camera");
        eye.SetPosition({640, 360, -1000});
        eye.Add<Camera>();
        Lay({Row(128), Row(128), Row(128), Row(128)});
        EventManager::Game::OnMapReady();
        // Whoever is dropped where nothing takes them gets this plan, so it has to be there for
        // every test.
        AddPlan("feedbackdelay", R"({"steps":[{"action":"work","timer":1}]})");
    }
    // TouchStart comes before CanDrag, as with a real touch. Whether the lift worked is left to
    // the caller, who can ask BeingDragged.
    Villager& Lift(Villager& villager)
    {
        villager.TouchStart(&finger);
        villager.CanDrag(&finger);
        return villager;
    }
    static void MoveFinger(Vector2 place)
    {
        // The position is pushed first and the frame then takes it in, so a following Drag sees
        // the new place.
        Input::PushPointer(place);
        Loop::Frame(0.02);
    }
    static void DropAt(Villager& villager, Vector2 place)
    {
        MoveFinger(place);
        // The body trails behind the finger sideways: one Drag towards 130 brings it from 100 to
        // just 102.3. It takes many calls until it hangs where the finger is.
        for (int frame = 0; frame < 30; ++frame)
            villager.Drag();
        villager.StopDrag();
    }
    static Hut& Build()
    {
        SceneObject& place = SceneObject::Create("hut");
        place.SetPosition({300, 30, 0});
        place.Add<BoxCollider>().size = {90, 90};
        return place.Add<Hut>();
    }

    // Made while the fixture is constructed, so before SetUp.
    GameInputControl& finger = SceneObject::Create("Finger").Add<GameInputControl>();
};

TEST_F(Dragging, SwaysBelowTheFinger)
{
    Villager& villager = Lift(Put(Join(male), {100, 20}));
    MoveFinger({130, 10});
    villager.Drag();
    // The finger is 30 units to the right, and the body tilts while it is pulled along.
    EXPECT_NEAR(villager.Object().LocalRotation(), -12.5f, 0.01f);
    EXPECT_NEAR(PlaceOf(villager).x, 102.3f, 0.01f);
    EXPECT_EQ(PlaceOf(villager).y, 10) << "its feet are at the mouse pointer";
    // With touch the body hangs 40 units above the finger, at 50 instead of 10. The setting is
    // global and is put back at once.
    Input::SetTouchScreen(true);
    villager.Drag();
    Input::SetTouchScreen(false);
    EXPECT_EQ(PlaceOf(villager).y, 50) << "a finger would cover it";
    villager.StopDrag();
    EXPECT_EQ(villager.Object().LocalRotation(), 0);
    EXPECT_FALSE(villager.BeingDragged());
}

TEST_F(Dragging, WhatStandsInFrontGetsTheDrop)
{
    // She stands at y 20 and the hut at 30, so she is the one in front.
    Villager& other = Put(Join(female), {300, 20});
    Hut& hut = Build();
    hut.identifier = "hut";
    // This makes the hut leave its identifier with whoever starts there, which the last column
    // checks.
    hut.predisposedTask = true;
    // The hut covers both x 300 and 263, but the woman only the first. At 263 the hut gets the
    // offer if it welcomes somebody; if not, it isn't even asked to interact, and the drop ends
    // like one on open ground.
    const struct
    {
        const char* what;
        bool accepts;
        Vector2 place;
        const char* plan;
        int offers;
        const char* remembers;
    } rows[] = {
        {"somebody before a hut", true, {300, 40}, "embrace", 0, ""},
        {"the hut beside them", true, {263, 40}, "", 1, "hut"},
        {"the hut has no work", false, {263, 40}, "feedbackdelay", 0, ""},
        {"open ground", true, {700, 40}, "feedbackdelay", 0, ""},
    };
    AddPlan("embrace", R"({"steps":[{"action":"work","timer":9}]})");
    AddPlan("waiting_contact", R"({"steps":[{"action":"work","timer":9}]})");
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.what);
        hut.accepts = row.accepts;
        hut.offers = 0;
        Villager& villager = Lift(Put(Join(male), {200, 20}));
        DropAt(villager, row.place);
        EXPECT_EQ(PlanOf(villager), row.plan);
        EXPECT_EQ(hut.offers, row.offers);
        EXPECT_EQ(villager.GetStatus()->predisposed, row.remembers);
        // The plan counts as the player's doing unless the drop led to nothing but the short
        // delay.
        EXPECT_EQ(villager.userActivatedPlan, PlanOf(villager) != "feedbackdelay");
        villager.Object().Destroy();
        // An embrace leaves her with a plan of her own, which would change the next row.
        other.ForgetPlans();
    }
}

TEST_F(Dragging, ThoseAtWorkLeaveRoomForOthers)
{
    Hut& hut = Build();
    hut.identifier = "hut";
    hut.Setup();
    Villager& worker = Put(Join(female), {300, 20});
    const Rect box = worker.Object().Get<BoxCollider>()->WorldRect();
    // The side lies 0.4 of the width from the centre and so still within her box, whose edge is at
    // 0.5. A drop there does touch her, only not squarely.
    const Vector2 middle = box.Centre(), side = middle - Vector2(box.width * 0.4f, 0);
    // Whether this hut is fixed decides if the two can become a couple, so the rows switch it
    // through isHutReady.
    Hut& home = SceneObject::Create("breedinghut").Add<Hut>();
    home.identifier = "breedinghut";
    home.Setup();
    // Someone at work yields the drop to the hut when it lands beside them or when the two have
    // nothing to do with each other. Squarely on her, a possible couple goes first. With the hut
    // moved up to 50 above her centre, the side no longer reaches it, so row five gives 0 where
    // row one gives 1. Eating, illness or a hut that refuses all keep the drop with her.
    const struct
    {
        const char* what;
        Vector2 place;
        bool isHutReady, isSick;
        const char* plan;
        bool accepts;
        int offers;
        float hutAt = 30;
        bool isPausing = false;
    } rows[] = {
        {"beside somebody at work", side, true, false, "", true, 1},
        {"on somebody at work, and they can be a couple", middle, true, false, "", true, 0},
        {"nothing can come of the two", middle, false, false, "", true, 1},
        {"nothing can come of the two, and the work lies behind the head only", middle, false, false, "", true, 1, middle.y + 50},
        {"as before, but they can be a couple", side, true, false, "", true, 0, middle.y + 50},
        {"nor can the other one help", middle, false, false, "", false, 0},
        {"on somebody who eats", middle, false, false, "foodhut-plan", true, 0},
        {"beside somebody who is ill and works", side, false, true, "", true, 0},
        {"between two rounds of work", middle, false, false, "", true, 1, 30, true},
    };
    for (const char* plan : {"embrace", "waiting_contact", "goto_healing", "foodhut-plan"})
        AddPlan(plan, R"({"steps":[{"action":"work","timer":9}]})");
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.what);
        hut.Object().SetPosition({300, row.hutAt, 0});
        // In a pause she has no current object, and only the predisposed identifier still ties her
        // to the hut. That has to be enough for the hut to get the drop.
        worker.SetCurrentObject(row.isPausing ? nullptr : &hut, {.doPlan = false});
        worker.GetStatus()->predisposed = row.isPausing ? hut.Identifier() : "";
        if (*row.plan)
            worker.SetIdlePlan(row.plan, false);
        worker.GetStatus()->disease = row.isSick;
        home.isFixed = row.isHutReady;
        hut.accepts = row.accepts;
        hut.offers = 0;
        const InteractiveObject* before = worker.GetCurrentObject();
        Villager& villager = Lift(Put(Join(male), {200, 20}));
        DropAt(villager, row.place);
        EXPECT_EQ(hut.offers, row.offers);
        // Exactly when the hut gets the drop is she left alone. In the other rows she turns to the
        // newcomer and lets go of the hut.
        EXPECT_EQ(worker.GetCurrentObject() == before, row.offers > 0) << "whoever is joined goes on";
        villager.Object().Destroy();
    }

    AddPlan("bury_dead", R"({"steps":[{"action":"work","timer":9}]})");
    // She is still tied to the hut, which would welcome somebody, and yet her death has to
    // outweigh that.
    worker.GetStatus()->predisposed = hut.Identifier();
    worker.SetDead("old");
    hut.offers = 0;
    Villager& gravedigger = Lift(Put(Join(male), {200, 20}));
    DropAt(gravedigger, middle);
    EXPECT_EQ(hut.offers, 0) << "whoever has died at work stays unburied";
    EXPECT_TRUE(gravedigger.IsDoingPlan("bury_dead"));
}

TEST_F(Dragging, WhoIsRefusedThinksOfAReason)
{
    Hut& hut = Build();
    hut.isPointOfInterest = true;
    hut.accepts = false;
    // Within the loop, finger is the x of the drop and hides the member of that name; Lift still
    // uses the member. At 300 the hut refuses and leaves a puzzled thought, at 700 there is
    // nothing to wonder about.
    for (const auto& [finger, thought] : {std::pair(300.0f, "eSayConfused"), std::pair(700.0f, "")})
    {
        Villager& villager = Lift(Put(Join(male), {200, 20}));
        DropAt(villager, {finger, 0});
        EXPECT_EQ(villager.GetCurrentThought(), thought);
        villager.Object().Destroy();
    }
    hut.accepts = true;
    Villager& villager = Lift(Put(Join(male), {200, 20}));
    MoveFinger({365, 20});
    // A single Drag, unlike the thirty in DropAt, so the body has had one step to follow the
    // finger.
    villager.Drag();
    villager.StopDrag();
    EXPECT_EQ(villager.GetCurrentThought(), "eSayMissed") << "dropped just beside the hut";
}

TEST_F(Dragging, TheDeadAndTheHiddenStay)
{
    Villager& dead = Join(male);
    dead.SetDead("old");
    Villager& hiding = Join(male);
    hiding.isHidden = true;
    for (Villager* villager : {&dead, &hiding})
    {
        Lift(*villager);
        EXPECT_FALSE(villager->BeingDragged());
    }
}

TEST_F(Walking, NobodyStandsAmongTheLegsOfATable)
{
    Lay(std::vector<std::string>(20, Row(30)));
    // The goal lies 6 units above the lower edge of the table's box, which spans y 100 to 180, but
    // outside both circles, which begin at y 114. Somebody who minded only the circles would stop
    // under the table top.
    AddPlan("meet", R"({"steps":[{"action":"move","xLoc":150,"yLoc":106},{"action":"work","timer":99}]})");
    Scenes::InstantiateFrom(Json::Parse(R"({"name":"Table","position":[150,100,0],"components":[{"type":"BoxCollider","center":[0,40],"size":[110,80]},
        {"type":"CollisionPrintShape","m_circles":[{"radius":26,"center":[-14,40]},{"radius":26,"center":[14,40]}]}]})"));
    Villager& villager = Put(Join(male), {5, 5});
    villager.SetIdlePlan("meet", true);
    for (int frame = 0; frame < 100; ++frame)
    {
        Loop::Frame(0.1);
        villager.TimedUpdate();
    }
    EXPECT_EQ(villager.CurrentStep()->action, "work");
    // The stop has to be in front of the table, yet near enough to belong to it.
    EXPECT_LT(PlaceOf(villager).y, 100);
    EXPECT_GT(PlaceOf(villager).y, 80);
}

TEST_F(Walking, NobodyStandsInAnybody)
{
    Lay(std::vector<std::string>(20, Row(30)));
    AddPlan("meet", R"({"steps":[{"action":"move","xLoc":150,"yLoc":100},{"action":"work","timer":99}]})");
    std::vector<Villager*> crowd;
    for (int i = 0; i < 12; ++i)
    {
        // All twelve start at the same point and aim at the same goal, so they have to spread out
        // by themselves.
        crowd.push_back(&Put(Join(i % 2), {5, 5}));
        crowd.back()->SetIdlePlan("meet", true);
    }
    // Thirty seconds are far more than the way takes; the rest is for finding a free place.
    for (int frame = 0; frame < 300; ++frame)
    {
        Loop::Frame(0.1);
        for (Villager* villager : crowd)
            villager->TimedUpdate();
    }
    for (const Villager* one : crowd)
    {
        EXPECT_EQ(one->CurrentStep()->action, "work");
        EXPECT_LT((PlaceOf(*one) - Vector2(150, 100)).Length(), 150) << "they still meet";
        for (const Villager* other : crowd)
            if (const Vector2 way = PlaceOf(*one) - PlaceOf(*other); one != other)
            {
                EXPECT_TRUE(std::abs(way.x) > 20 || std::abs(way.y) > 20) << way.x << ", " << way.y;
            }
    }
}

// On both shores, whoever heals or embraces somebody there keeps dry feet; in the sea there is no other place.
TEST_F(Walking, WhoMeetsSomebodyAtTheShoreStaysOnLand)
{
    Lay({"----......----.##."}); // on the right a rock stands close to the sea
    Villager& met = Join(female);
    // The points are offsets from the person, tried against the ground around them.
    met.standPoints = {{-20, 0}, {20, 0}};
    // At 45 the left point would be at 25 in the water, so the right one is taken. At 75 both are
    // on land and the first in the list wins. At 15 neither is on land, and the first stays as
    // well. At 145 the choice is between water at 125 and rock at 165, and the rock is taken.
    const struct
    {
        float x, side;
    } rows[] = {{45, 20}, {75, -20}, {95, -20}, {15, -20}, {145, 20}};
    for (const auto& row : rows)
        EXPECT_EQ(Put(met, {row.x, 5}).GetStandPoint(nullptr).x, row.side) << row.x;
}
