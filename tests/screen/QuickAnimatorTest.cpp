/*
 * Plays short pose animations on one animator and checks position, step and length at chosen
 * moments. A pose moves towards the next one during its own time, and in a loop the last moves
 * back to the first. Every stop is recorded with the step it ended at.
 */
#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"
#include "screen/QuickAnimator.h"

#include <gtest/gtest.h>

namespace
{
class QuickAnimators : public testing::Test
{
protected:
    void SetUp() override
    {
        animator = &SceneObject::Create("Jumper").Add<QuickAnimator>();
        animator->AnimationStopped.Subscribe(animator, [this](const QuickAnimAnimation&, int step) { stops.push_back(step); });
    }
    static QuickAnimator::Animation Make(std::vector<QuickAnim_Node> nodes)
    {
        return std::make_shared<QuickAnimAnimation>(QuickAnimAnimation{"test", std::move(nodes)});
    }
    static void Wait(double seconds)
    {
        // Dividing by 16 loses nothing in binary, so times such as 0.25 are reached exactly and
        // positions can be compared for equality.
        for (int i = 0; i < 16; ++i)
            Loop::Frame(seconds / 16);
    }

    QuickAnimator* animator = nullptr;
    std::vector<int> stops;
};
}

TEST_F(QuickAnimators, PlaysOnceOrInALoop)
{
    // Played once, the last pose is only the goal and its time does not count: the length is 0.5,
    // and at 0.25 x is half of 10.
    const auto jump = Make({{.time = 0.5f}, {.position = {10, 0}, .time = 1}});
    animator->Play(jump);
    EXPECT_EQ(animator->CurrentLength(), 0.5f);
    Wait(0.25);
    EXPECT_EQ(animator->Position().x, 5);
    Wait(0.25);
    EXPECT_FALSE(animator->IsPlaying());
    EXPECT_EQ(stops, std::vector<int>{1});
    EXPECT_EQ(animator->Position().x, 0) << "ends in the first pose";

    // The loop adds the way back, 0.5 + 1 = 1.5. After one second half of that way is done, and
    // the second flag turns x from 5 to -5.
    animator->Play(jump, true, true);
    EXPECT_EQ(animator->CurrentLength(), 1.5f);
    Wait(1);
    EXPECT_EQ(animator->CurrentStep(), 1) << "on the way back";
    EXPECT_EQ(animator->Position().x, -5);
    animator->Pause();
    // Two whole rounds would fit into this pause.
    Wait(3);
    animator->Play();
    EXPECT_TRUE(animator->IsPlaying());
    EXPECT_EQ(animator->Position().x, -5) << "the pause does not count";
    // Half a second of step 1 was left, so this ends 0.25 seconds into step 0 of the next round.
    Wait(0.75);
    EXPECT_EQ(animator->CurrentStep(), 0);
}

TEST_F(QuickAnimators, PassesSeveralPosesInALongFrame)
{
    animator->Play(Make({{.time = 0.1f}, {.time = 0.1f}, {.time = 0.1f}}));
    // The whole animation lasts 0.2 seconds, so one frame passes both steps, yet only a single
    // stop is told.
    Loop::Frame(0.25);
    EXPECT_FALSE(animator->IsPlaying());
    EXPECT_EQ(stops, std::vector<int>{2});
    animator->Play(Make({{.time = 0}, {.time = 0}}), true);
    Wait(0.1);
    EXPECT_TRUE(animator->IsPlaying()) << "a loop without length must not hang";
}

TEST_F(QuickAnimators, EasesAsThePosesSay)
{
    // Each animation goes from y 0 to 1 in one second, so y is the eased share of the time: 1 -
    // 0.5 * 0.5 = 0.75 in the second row, 0.25 * 0.25 = 0.0625 in the third.
    const struct { const char* fault; float pinch, smooth, part, expected; } rows[] = {
        {"not straight", 1, 0, 0.5f, 0.5f},
        {"does not slow down", 2, 0, 0.5f, 0.75f},
        {"not slow at both ends", 1, 1, 0.25f, 0.0625f},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        animator->Play(Make({{.time = 1}, {.position = {0, 1}, .pinch = row.pinch, .smooth = row.smooth}}));
        Wait(row.part);
        EXPECT_FLOAT_EQ(animator->Position().y, row.expected);
        animator->Stop();
    }
}

TEST_F(QuickAnimators, MayPlayTheNextOneWhenOneHasStopped)
{
    const auto second = Make({{.time = 1}, {.position = {8, 0}}});
    animator->AnimationStopped.Subscribe(animator, [&](const QuickAnimAnimation&, int) {
        // The fixture subscribed first, so the stop is already counted here. The second
        // animation's own stop makes the count 2 and starts nothing.
        if (stops.size() == 1)
            animator->Play(second);
    });
    animator->Play(Make({{.time = 0.5f}, {}}));
    Wait(0.5);
    EXPECT_TRUE(animator->IsPlaying());
    Wait(0.5);
    EXPECT_EQ(animator->Position().x, 4);
}
