/*
 * Plays a job for two villagers on a small log and checks which plan a villager is handed, and
 * when the work begins, ends or is given up. The log passes decisions, advances and aborted
 * interactions on to its PairJob, and keeps the last step and the sum of what Abort returned, so
 * the tests read the outcome from the log. Two tests ask and advance by hand, where the order of
 * calls is the story itself; the last lets the villagers' own plans make those calls.
 */
#include "puzzles/PairJob.h"
#include "villagers/VillageFixture.h"
#include "villagers/Villager.h"
#include "world/InteractiveObject.h"

namespace
{
// A log that two carry.
class Log : public InteractiveObject
{
public:
    std::string DecidePlan(const Villager* source, Refusal& refusal) const override { return job.Decide(source, refusal); }
    bool AdvanceState(Villager* source) override
    {
        last = job.Advance(source);
        // Waits alone counts as no advance. An outsider's IsNothing still gives true, so the tests
        // look at last instead of this result.
        return last != PairJob::Step::Waits;
    }
    void InteractionAborted(InteractiveObject* other) override { dropped += job.Abort(dynamic_cast<Villager*>(other)); }

    PairJob job{*this, {"logWait", "logFirst", "logLead", "logFollow"}};
    PairJob::Step last = PairJob::Step::IsNothing;
    int dropped = 0;
};

class PairWork : public VillageFixture
{
protected:
    void SetUp() override
    {
        VillageFixture::SetUp();
        for (const char* id : {"logWait", "logFirst", "logLead", "logFollow"})
            AddPlan(id, R"({"steps":[{"action":"work","timer":1000}]})");
        log = &SceneObject::Create("Log").Add<Log>();
    }
    // The villager stands at the log and asks what to do.
    std::string Ask(Villager& villager)
    {
        // Someone already at the log may ask again without the object being set anew, so a second
        // question comes from the same standing interaction.
        if (villager.GetCurrentObject() != log)
            villager.SetCurrentObject(log, {.doPlan = false});
        Refusal refusal;
        const std::string plan = log->DecidePlan(&villager, refusal);
        // An empty plan is a refusal. Its reason comes back in the same string, so one comparison
        // covers both plan ids and refusals, as with cy below.
        if (plan.empty())
            return refusal.reason;
        villager.SetIdlePlan(plan, false);
        return plan;
    }
    Log* log = nullptr;
};
}

TEST_F(PairWork, TwoFindEachOther)
{
    Villager &ana = Join(female), &bo = Join(male), &cy = Join(male);
    EXPECT_EQ(Ask(ana), "logWait");
    EXPECT_EQ(Ask(ana), "logWait") << "nobody is their own partner";
    // Having the log as current object isn't enough to be a partner: bo hasn't asked yet and so
    // has no role.
    bo.SetCurrentObject(log, {.doPlan = false});
    EXPECT_EQ(Ask(ana), "logWait") << "the other one is still on the way";
    EXPECT_EQ(Ask(bo), "logFirst");
    EXPECT_EQ(Ask(ana), "logWait") << "they don't change roles";
    EXPECT_EQ(Ask(cy), "eTooManyInteractionThe");
    EXPECT_EQ(Ask(bo), "logLead");
    // Handing out logLead doesn't start the job. That takes the leader's first advance, which also
    // switches ana to logFollow.
    EXPECT_FALSE(log->job.IsUnderWay());
    log->AdvanceState(&bo);
    EXPECT_EQ(log->last, PairJob::Step::Begins);
    EXPECT_TRUE(ana.IsDoingPlan("logFollow"));
    EXPECT_EQ(ana.GetCurrentObject(), log);
    EXPECT_EQ(Ask(ana), "logFollow");
    log->AdvanceState(&cy);
    EXPECT_EQ(log->last, PairJob::Step::IsNothing);
    log->AdvanceState(&bo);
    EXPECT_EQ(log->last, PairJob::Step::Ends);
    EXPECT_FALSE(ana.IsDoingPlan("logFollow"));
    bo.ForgetPlans();
    EXPECT_EQ(log->dropped, 0) << "what was delivered doesn't come back";
}

TEST_F(PairWork, WhoLeavesFreesTheOther)
{
    Villager &ana = Join(female), &bo = Join(male), &cy = Join(male);
    Ask(ana);
    Ask(bo);
    ana.ForgetPlans();
    // The role outlives the partner: bo is still sent to lead, but advancing gives Waits until cy
    // has asked and filled the gap.
    EXPECT_EQ(Ask(bo), "logLead");
    log->AdvanceState(&bo);
    EXPECT_EQ(log->last, PairJob::Step::Waits);
    EXPECT_EQ(Ask(cy), "logWait") << "somebody new takes the place";
    log->AdvanceState(&bo);
    EXPECT_EQ(log->last, PairJob::Step::Begins);
    bo.ForgetPlans();
    EXPECT_EQ(log->dropped, 1);
    EXPECT_FALSE(log->job.IsUnderWay() || cy.IsDoingPlan("logFollow"));
    EXPECT_EQ(log->VillagerInteractingCount(), 0);
}

TEST_F(PairWork, TheirPlansLeadThroughIt)
{
    // SetUp stored the same ids with a timer of 1000, far longer than the 36 seconds played here.
    DataStorage::IdlePlans().clear();
    AddPlan("log-plan", R"({"steps":[{"action":"decision"},{"action":"abort"}]})");
    for (const char* id : {"logWait", "logFirst"})
        AddPlan(id, R"({"steps":[{"action":"work","timer":3},{"action":"decision"}]})");
    AddPlan("logLead", R"({"steps":[{"action":"advance","extra":"object"},{"action":"work","timer":8},{"action":"advance","extra":"object"}]})");
    AddPlan("logFollow", R"({"steps":[{"action":"work","timer":1},{"action":"decision"}]})");
    log->identifier = "log";
    Villager &ana = Join(female), &bo = Join(male);
    // Two frames of half a second make one second, and a villager who has left the log is no
    // longer driven.
    const auto work = [&](int seconds) {
        for (int i = 0; i < seconds * 2; ++i)
        {
            Loop::Frame(0.5);
            for (Villager* one : {&ana, &bo})
                if (one->GetCurrentObject() == log)
                    one->DoPlanLoop();
        }
    };
    ana.SetCurrentObject(log, {.byPlayer = true});
    work(20);
    // Waiting in rounds of 3 makes about six rounds in 20 seconds, so plans piling up would pass
    // this limit.
    EXPECT_LT(ana.Plans().size(), 3u) << "each round leaves a plan behind";
    bo.SetCurrentObject(log, {.byPlayer = true});
    // bo spends 3 on logFirst and 8 on logLead, so the job begins near second 3 and ends near 11.
    // The checks at 8 and 16 fall on either side of that end.
    work(8);
    EXPECT_TRUE(log->job.IsUnderWay());
    EXPECT_TRUE(ana.IsDoingPlan("logFollow"));
    EXPECT_LT(ana.Plans().size(), 4u);
    work(8);
    EXPECT_EQ(log->last, PairJob::Step::Ends);
    EXPECT_EQ(log->dropped, 0);
}
