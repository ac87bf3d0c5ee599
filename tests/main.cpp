#include "engine/core/Loop.h"
#include "engine/core/Random.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/time/Time.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace
{
// Each test finds an empty world, a known generator and a clock that only it moves.
class FreshWorld : public testing::EmptyTestEventListener
{
    void OnTestStart(const testing::TestInfo&) override
    {
        Time::Reset();
        Time::UseManualClock(DateTime::From({2026, 6, 1, 12, 0, 0}));
        Random::Seed(1);
        Screen::SetSize({1280, 720});
        Input::Reset();
    }
    void OnTestEnd(const testing::TestInfo&) override { Loop::Clear(); }
};
}

int main(int argc, char** argv)
{
    std::filesystem::current_path(PROJECT_FOLDER); // tests name the project's files from here
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new FreshWorld);
    return RUN_ALL_TESTS();
}
