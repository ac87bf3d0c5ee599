/*
 * Takes the program through start, pause and end with a component whose answers take several
 * frames, and then tests who may own and empty the data folder. Saver and the two functions of the
 * game write into one string, so a single comparison shows the order across all of them. The
 * caller hands in the function that runs a frame, and GameRun calls it for as long as answers are
 * outstanding.
 */
#include "TemporaryFolder.h"
#include "engine/app/DataFolder.h"
#include "engine/app/GameRun.h"
#include "engine/core/Loop.h"
#include "engine/core/Scenes.h"

#include <sys/file.h>

namespace
{
std::string s_calls;

struct Saver : Component
{
    // Stands for requests under way: 10 after a pause, none after a resume. The frame function of
    // the test counts it down, not the component.
    static inline int answersLeft = 0;
    void OnApplicationPause(bool paused) override
    {
        s_calls += paused ? "pause " : "resume ";
        answersLeft = paused ? 10 : 0;
    }
    void OnApplicationQuit() override { s_calls += "quit "; }
    void OnDestroy() override { s_calls += "destroy "; }
};

const GameProgram game{"Test", "Village", [] { s_calls += "open "; }, [] { s_calls += "close "; }};
}

TEST(GameRun, EndsOnlyWhenTheLastAnswerHasCome)
{
    const TemporaryFolder folder;
    Scenes::source = [](std::string_view, std::string_view) { return std::optional<std::string>(R"({"objects":[]})"); };
    // Without this condition the pause would have no reason to run frames, and the count would
    // still be 10 when SetPaused returns.
    GameRun::HoldWhile([] { return Saver::answersLeft > 0; });
    ASSERT_TRUE(GameRun::Start(game, folder.path + "/new/data"));
    SceneObject::Create("saver").Add<Saver>();
    const auto frame = [] {
        Loop::Frame(0.1);
        --Saver::answersLeft;
    };
    GameRun::SetPaused(true, frame);
    EXPECT_EQ(Saver::answersLeft, 0);
    GameRun::SetPaused(true, frame); // a window that is hidden and then closed pauses once
    GameRun::SetPaused(false, frame);
    GameRun::End(frame);
    EXPECT_EQ(s_calls, "open pause resume pause quit destroy close ");

    // Who closes the terminal at once is heard, too.
    GameRun::Quit();
    // The wish to quit was made before the start and has to outlast it; End then takes it back, so
    // a later run does not stop at once.
    ASSERT_TRUE(GameRun::Start(game, folder.path + "/new/data"));
    EXPECT_TRUE(GameRun::WantsToQuit());
    GameRun::End(frame);
    EXPECT_FALSE(GameRun::WantsToQuit());

    // An answer that never comes does not keep the program.
    ASSERT_TRUE(GameRun::Start(game, folder.path + "/new/data"));
    SceneObject::Create("saver").Add<Saver>();
    testing::internal::CaptureStderr();
    // This frame function counts nothing down, so the 10 answers stay open and End has to give up
    // by itself.
    GameRun::End([] { Loop::Frame(0.5); });
    EXPECT_NE(testing::internal::GetCapturedStderr().find("did not come"), std::string::npos);
    Saver::answersLeft = 0;
    Scenes::source = nullptr;
}

TEST(DataFolder, HasOneOwnerAndIsEmptiedOnlyWhenItIsOurs)
{
    const TemporaryFolder folder;
    const std::string ours = folder.path + "/ours";
    ASSERT_TRUE(DataFolder::Open(ours));
    // A flock belongs to the opened file, not to the process, so a second open of the same lock
    // file competes just as another program would.
    const int other = open((ours + "/hearthfolk.lock").c_str(), O_RDWR);
    EXPECT_NE(flock(other, LOCK_EX | LOCK_NB), 0);
    DataFolder::Close();
    ASSERT_EQ(flock(other, LOCK_EX | LOCK_NB), 0);
    testing::internal::CaptureStderr();
    EXPECT_FALSE(DataFolder::Open(ours));
    EXPECT_EQ(DataFolder::Path(), "");
    close(other);

    folder.Write("ours/village/save.json", "{}");
    // This folder was opened as a data folder before, and it ends up without even its lock file.
    // The folder "letters" never was one, so it is refused and keeps its contents.
    EXPECT_TRUE(DataFolder::Empty(ours));
    EXPECT_TRUE(std::filesystem::is_empty(ours));
    folder.Write("letters/dear.txt", "precious");
    EXPECT_FALSE(DataFolder::Empty(folder.path + "/letters"));
    EXPECT_TRUE(std::filesystem::exists(folder.path + "/letters/dear.txt"));
    EXPECT_NE(testing::internal::GetCapturedStderr().find("already running"), std::string::npos);
}
