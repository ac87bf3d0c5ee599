/*
 * Checks how a villager works through a stack of plans: interruption, skipped steps, refusals by
 * objects, and letting go of an object again. The tests write small plans as JSON, give them to a
 * villager directly or through SetCurrentObject, and advance them with Work or a single
 * DoPlanLoop. The plan in front of Plans() is the one being carried out, and those behind it wait
 * for their turn. Scripted draws settle whatever would otherwise be left to chance.
 */
#include "data/ObjectProperties.h"
#include "engine/animation/StateMachine.h"
#include "villagers/VillageFixture.h"
#include "villagers/Villager.h"
#include "world/InteractiveObject.h"

class VillagerPlans : public VillageFixture
{
protected:
    void SetUp() override
    {
        // Villagers fall back on these two plans when they refuse something, so both must exist
        // before a test provokes a refusal.
        VillageFixture::SetUp();
        AddPlan("shake_head", R"({"steps":[{"action":"work","timer":2}]})");
        AddPlan("run_away", R"({"steps":[{"action":"work","timer":3}]})");
    }
};

TEST_F(VillagerPlans, AnInterruptedPlanStartsItsStepAfresh)
{
    AddPlan("long", R"({"steps":[{"action":"work","timer":5},{"action":"work","timer":5}]})");
    AddPlan("short", R"({"steps":[{"action":"work","timer":2}]})");
    Villager& villager = Join(male);
    villager.SetIdlePlan("long", true);
    Work(villager, 3);
    // With false the new plan goes in front of the old one instead of replacing it, which is why
    // "long" can come back once the two seconds of "short" are over.
    villager.SetIdlePlan("short", false);
    Work(villager, 2);
    EXPECT_EQ(PlanOf(villager), "short");
    Work(villager, 1);
    EXPECT_EQ(PlanOf(villager), "long");
    EXPECT_EQ(villager.Plans().front()->Step(), 0);
    Work(villager, 5.5);
    EXPECT_EQ(villager.Plans().front()->Step(), 1);
}

TEST_F(VillagerPlans, StepsMayBeSkippedOrRepeated)
{
    // The draw is 49 in each row and has to be below the chance. With chance 50 the count of 2
    // leads from step 0 to step 2; with chance 49 the villager just goes on to step 1. A count of
    // 0 repeats the step, and 9 runs past the three steps and ends the plan.
    const struct { const char* what; int chance, count, expected; } rows[] = {
        {"never", -1, 2, 1}, {"drawn below the chance", 50, 2, 2}, {"drawn at the chance", 49, 2, 1}, {"again", 100, 0, 0}, {"beyond the end", 100, 9, -1}};
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.what);
        AddPlan(row.what, fmt::format(R"({{"steps":[{{"action":"logic","skipStepChance":{},"skipStepCount":{}}},{{"action":"work","timer":9}},{{"action":"work","timer":9}}]}})", row.chance, row.count));
        Villager& villager = Join(male);
        villager.SetIdlePlan(row.what, true);
        Random::Script({49});
        villager.DoPlanLoop();
        Random::ClearScript();
        // A plan that has ended is no longer in front, and -1 stands for that. Comparing the id
        // first also keeps front() from being called on an empty list.
        EXPECT_EQ(PlanOf(villager) == row.what ? villager.Plans().front()->Step() : -1, row.expected);
    }
}

TEST_F(VillagerPlans, ObjectsMayBeRefusedForAReason)
{
    // Counts the calls that tell it of a broken-off interaction, so the test sees that a refusal
    // reaches the object as well.
    struct Hut : InteractiveObject
    {
        void InteractionAborted(InteractiveObject*) override { ++aborted; }
        int aborted = 0;
    };
    Hut& hut = SceneObject::Create("hut").Add<Hut>();
    hut.identifier = "hut";
    hut.isPointOfInterest = true;
    hut.Setup();
    // The dislike is put in the record before he joins, so that the dislikeChance of the plan
    // below can apply to him. His age of 10 matters only for the last refusal.
    Villager& villager = Join(male, 10, [](VillagerSave& record) { record.dislikes = {VillagerLikes::rocks}; });

    EXPECT_FALSE(villager.SetCurrentObject(&hut, {.byPlayer = true})) << "it has no plan";
    EXPECT_EQ(villager.GetCurrentThought(), "eSayConfused");
    EXPECT_EQ(PlanOf(villager), "shake_head");
    EXPECT_EQ(villager.GetCurrentObject(), nullptr);
    EXPECT_EQ(hut.aborted, 1);

    // The plan for an object is found under its identifier followed by "-plan". Before this line
    // the hut has none, and the villager is confused.
    AddPlan("hut-plan", R"({"dislikeChance":60,"applicableDislikes":[13],"steps":[{"action":"work","timer":5}]})");
    // A draw below the dislikeChance of 60 makes him run away, so 59 refuses and 60 accepts.
    Random::Script({59});
    EXPECT_FALSE(villager.SetCurrentObject(&hut, {.byPlayer = true}));
    EXPECT_EQ(PlanOf(villager), "run_away");
    Random::Script({60});
    EXPECT_TRUE(villager.SetCurrentObject(&hut, {.byPlayer = true}));
    EXPECT_EQ(PlanOf(villager), "hut-plan");
    EXPECT_TRUE(hut.VillagerIsInteractingWith(&villager));

    // The requirements arrive while he is already at work on the hut. The new attempt fails
    // because 10 is less than 14, and it must also end the interaction that was going on, so the
    // count returns to 0.
    hut.properties = std::make_shared<ObjectProperties>();
    hut.properties->requirements->minAge = 14;
    EXPECT_FALSE(villager.SetCurrentObject(&hut, {.byPlayer = true}));
    EXPECT_EQ(villager.GetCurrentThought(), "eSayTooYoung");
    EXPECT_EQ(PlanOf(villager), "shake_head");
    EXPECT_EQ(hut.VillagerInteractingCount(), 0);
}

TEST_F(VillagerPlans, AnObjectDecidesWhatIsDoneThere)
{
    // Gives whatever answer the test has put into its fields. A plan id means that this plan is to
    // be done, and an empty one means a refusal for the reason in answer.
    struct Board : InteractiveObject
    {
        std::string DecidePlan(const Villager*, Refusal& refusal) const override
        {
            refusal = answer;
            return plan;
        }
        std::string plan;
        Refusal answer;
    };
    Board& board = SceneObject::Create("board").Add<Board>();
    board.identifier = "board";
    board.Setup();
    AddPlan("board-plan", R"({"steps":[{"action":"decision"},{"action":"work","timer":9}]})");
    AddPlan("draw", R"({"steps":[{"action":"work","timer":4}]})");
    Villager& villager = Join(female);

    board.plan = "draw";
    ASSERT_TRUE(villager.SetCurrentObject(&board, {.byPlayer = true}));
    // The "decision" step asks the board during this loop and puts "draw" in front, while
    // "board-plan" stays behind it.
    villager.DoPlanLoop();
    EXPECT_EQ(PlanOf(villager), "draw");
    EXPECT_TRUE(villager.IsDoingPlan("board-plan")) << "it goes on afterwards";

    board.plan.clear();
    board.answer = {"eSayTooYoung", "clock"};
    villager.SetCurrentObject(&board, {.byPlayer = true});
    villager.DoPlanLoop();
    EXPECT_EQ(PlanOf(villager), "shake_head");
    EXPECT_EQ(villager.GetCurrentThought(), "eSayTooYoung");
}

TEST_F(VillagerPlans, WhoWasCalledAwayFromTheObjectDoesNotWaitForItsAnswer)
{
    for (const char* step : {"decision", "give"})
    {
        // Doubled braces are literal ones for fmt, so the result reads
        // {"steps":[{"action":"decision"}]}.
        AddPlan(step, fmt::format(R"({{"steps":[{{"action":"{}"}}]}})", step));
        Villager& villager = Join(male);
        // The plan is given without any object, so a step that needs one has nobody to ask. It
        // must end in the first loop instead of keeping the villager there.
        villager.SetIdlePlan(step, true);
        villager.DoPlanLoop();
        EXPECT_NE(PlanOf(villager), step);
    }
}

TEST_F(VillagerPlans, OnlyOneBuriesABody)
{
    Villager& body = Join(male, 60, [](VillagerSave& record) { record.health = 0; });
    Villager& first = Join(male);
    EXPECT_TRUE(first.SetCurrentObject(&body, {.byPlayer = true}));
    EXPECT_EQ(body.VillagerInteractingCount(), 1);
    // Whoever gives up the burial has to release the body, or it would count as taken and nobody
    // else could bury it.
    first.ForgetPlans();
    EXPECT_EQ(body.VillagerInteractingCount(), 0);
}

TEST_F(VillagerPlans, TwoWhoLetGoOfEachOtherComeToRest)
{
    Villager& a = Join(male);
    Villager& b = Join(female);
    a.SetCurrentObject(&b);
    b.SetCurrentObject(&a);
    // Each is the other's current object, so letting go of one can lead back to where it began.
    // The call has to return, and leave a with nobody.
    a.ForgetPlans();
    EXPECT_EQ(a.GetCurrentObject(), nullptr);
}

TEST_F(VillagerPlans, ABubbleClosesBeforeItShowsTheNextIcon)
{
    Villager& villager = Join(male);
    Loop::Frame(0.02);
    StateMachine& bubble = *villager.Object().FindChild("Bubble")->Get<StateMachine>();
    const SpriteRenderer& icon = *villager.Object().FindChild("Bubble/Cloud/Icon")->Get<SpriteRenderer>();
    villager.ShowBubble("gear", 10);
    Wait(1);
    EXPECT_TRUE(villager.IsShowingBubble());
    // The first bubble still has most of its ten seconds left. The new icon must wait until the
    // cloud has closed, so right after the call the old one is still in place and only Open has
    // changed.
    villager.ShowBubble("clock", 10);
    EXPECT_EQ(icon.sprite, "InfoBubble-gear");
    EXPECT_FALSE(bubble.GetBool("Open"));
    Wait(1);
    EXPECT_EQ(icon.sprite, "InfoBubble-clock");
    EXPECT_TRUE(villager.IsShowingBubble());
    villager.CloseBubble();
    Wait(1);
    EXPECT_TRUE(bubble.IsInState("Closed"));
}
