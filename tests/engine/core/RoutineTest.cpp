/*
 * Tests coroutines that belong to a component: when each kind of wait ends, and what ends a
 * routine early. Every step writes a word into one shared log, and After() runs some frames of 0.1
 * seconds and hands out what was written in them. Locks held inside the routines count how many
 * are still alive, which shows that an ended routine has really given back its locals. The last
 * test covers plain calls put off to a later frame.
 */
#include "engine/core/Recorder.h"
#include "engine/time/Time.h"

namespace
{
// Counts up for as long as it lives. Inside a routine it lives in the coroutine's frame, so the
// count falls only when the routine passes its scope or is destroyed.
struct Lock
{
    explicit Lock(int& count) : count(count) { ++count; }
    ~Lock() { --count; }
    int& count;
};

struct Worker : Component
{
    static inline std::string log;
    int locks = 0;

    // Goes through each kind of wait in turn, with a word after each, so the log tells in which
    // frame a wait ended.
    Routine Waits()
    {
        log += "start ";
        co_await NextFrame();
        log += "frame ";
        co_await EndOfFrame();
        log += "end ";
        co_await Seconds(0.3);
        log += "scaled ";
        co_await RealSeconds(0.3);
        log += "real ";
        co_await Until([this] { return locks == 1; });
        log += "condition ";
    }
    Routine Inner()
    {
        const Lock lock(locks);
        co_await NextFrame();
        log += "inner ";
    }
    Routine Outer()
    {
        const Lock lock(locks);
        // Outer waits for the whole of Inner, so both locks are held until Inner has finished.
        co_await Inner();
        log += "outer ";
        co_await NextFrame();
        log += "never ";
    }
    // The flag decides whether the object goes off inside StartRoutine or in a later frame. In
    // both cases the step that is running must reach its next wait, and nothing after that may
    // run.
    Routine TurnsItselfOff(bool atOnce)
    {
        const Lock lock(locks);
        if (!atOnce)
            co_await NextFrame();
        Object().SetActive(false);
        log += "finished the step ";
        co_await NextFrame();
        log += "never ";
    }
    Routine Fails()
    {
        co_await NextFrame();
        throw std::runtime_error("no wood");
    }
};

struct RoutineTest : CoreTest
{
    RoutineTest() { Worker::log.clear(); }
    static std::string After(int frames)
    {
        for (int i = 0; i < frames; ++i)
            Loop::Frame(0.1);
        return std::exchange(Worker::log, "");
    }
    // Made while the fixture is constructed, so before SetUp, which touches only the recorder's
    // notes and the source.
    Worker& worker = SceneObject::Create("worker").Add<Worker>();
};
}

TEST_F(RoutineTest, EachWaitEndsInItsFrame)
{
    worker.StartRoutine(worker.Waits());
    EXPECT_EQ(After(0), "start ") << "the first step runs inside the call";
    // The plus turns the lambda into a plain function pointer, so the same value can be named
    // again to unsubscribe.
    const auto draw = +[] { Worker::log += "draw "; };
    Loop::Draw.Subscribe(draw);
    // The end of the frame comes after drawing.
    EXPECT_EQ(After(1), "frame draw end ");
    Loop::Draw.Unsubscribe(draw);
    // At half speed a frame is worth 0.05 seconds, so 0.3 scaled seconds take six frames: five
    // silent ones and the one that ends the wait. Real seconds ignore the scale and take three.
    Time::SetScale(0.5f);
    EXPECT_EQ(After(5), "");
    EXPECT_EQ(After(1), "scaled ");
    EXPECT_EQ(After(2), "");
    EXPECT_EQ(After(1), "real ");
    EXPECT_EQ(After(3), "");
    worker.locks = 1;
    EXPECT_EQ(After(1), "condition ");
}

TEST_F(RoutineTest, StoppingGivesBackWhatTheRoutineHolds)
{
    RoutineHandle handle = worker.StartRoutine(worker.Outer());
    EXPECT_EQ(worker.locks, 2);
    // When Inner ends, Outer goes on in the same frame, not in the next.
    EXPECT_EQ(After(1), "inner outer ");
    EXPECT_EQ(worker.locks, 1);
    handle.Stop();
    // Stopping destroys the waiting coroutine on the spot, which runs the destructor of its lock
    // without a further frame.
    EXPECT_EQ(worker.locks, 0);
    EXPECT_FALSE(handle.IsRunning());
    EXPECT_EQ(After(2), "");
}

TEST_F(RoutineTest, TurningTheObjectOffEndsItsRoutinesAfterTheirStep)
{
    for (const bool atOnce : {true, false})
    {
        SCOPED_TRACE(atOnce ? "in the first step" : "in a later step");
        const RoutineHandle handle = worker.StartRoutine(worker.TurnsItselfOff(atOnce));
        // With the flag set the word was written before the frame ran, otherwise during it; the
        // log holds it once either way.
        EXPECT_EQ(After(1), "finished the step ");
        EXPECT_FALSE(handle.IsRunning());
        EXPECT_EQ(worker.locks, 0);
        EXPECT_FALSE(worker.StartRoutine(worker.Outer()).IsRunning()) << "nothing starts on an inactive object";
        worker.Object().SetActive(true);
        EXPECT_EQ(After(3), "") << "turning on again resumed the routine";
    }
}

TEST_F(RoutineTest, ARoutineDiesWithItsObject)
{
    struct Holder : Component
    {
        static Routine Hold(int* count)
        {
            const Lock lock(*count);
            // This condition never comes true, so only the end of the object can end the routine.
            co_await Until([] { return false; });
        }
    };
    int locks = 0;
    Holder& holder = SceneObject::Create("holder").Add<Holder>();
    holder.StartRoutine(Holder::Hold(&locks));
    // The count lies in the test and not in the component, so it can still be read after the
    // holder is gone.
    EXPECT_EQ(locks, 1);
    holder.Object().Destroy();
    Loop::Frame(0.1);
    EXPECT_EQ(locks, 0);
}

TEST_F(RoutineTest, AnErrorEndsOnlyItsRoutine)
{
    const RoutineHandle failing = worker.StartRoutine(worker.Fails());
    testing::internal::CaptureStderr();
    Loop::Frame(0.1);
    // The exception is caught and told on standard error; it must not come out of the frame.
    EXPECT_NE(testing::internal::GetCapturedStderr().find("no wood"), std::string::npos);
    EXPECT_FALSE(failing.IsRunning());
}

TEST(Later, CallsComeInOrderOnALaterFrame)
{
    std::string calls;
    Loop::CallLater([&] {
        calls += "a";
        Loop::CallLater([&] { calls += "c"; });
    });
    Loop::CallLater([&] { calls += "d"; }, 3);
    Loop::CallLater([&] { calls += "b"; });
    EXPECT_EQ(calls, "");
    // The first frame makes the calls that were waiting, in order. The one added by a call waits
    // for the second frame instead of joining the first, and the delay of 3 means the third.
    for (const char* expected : {"ab", "abc", "abcd"})
    {
        Loop::Frame(0.1);
        EXPECT_EQ(calls, expected);
    }
}
