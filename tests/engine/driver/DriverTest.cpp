/*
 * Plays short driver scripts against a made-up scene and checks the exit code and what was told on
 * standard error. Play writes the script into a temporary folder, runs it and hands back the
 * messages. The codes seen here are 0 for a script that passes, 1 for a line that fails and 2 for
 * a block that is never closed.
 */
#include "TemporaryFolder.h"
#include "engine/core/Scenes.h"
#include "engine/driver/DriverScript.h"

namespace
{
struct DriverTest : testing::Test
{
    void SetUp() override
    {
        // Every scene name gets this same scene, and other folders have nothing. The hut stands at
        // 3,4 and takes its size of 50,20 from its collider; the mill lies two levels below the
        // village.
        Scenes::source = [](std::string_view folder, std::string_view) -> std::optional<std::string> {
            return folder == "scenes" ? std::optional<std::string>(R"({"objects":[{"name":"hut","position":[3,4,0],
                "components":[{"type":"BoxCollider","size":[50,20]}]},
                {"name":"village","children":[{"name":"street","children":[{"name":"mill"}]}]},{"name":"Main Camera","components":[{"type":"Camera"}]}]})")
                                      : std::nullopt;
        };
    }
    // The source is static and would otherwise outlive the test.
    void TearDown() override { Scenes::source = nullptr; }

    // Runs the lines after a fresh start; answers what was told on standard error.
    std::string Play(const std::string& lines, int exitCode)
    {
        static const GameProgram game{"Test", "Village", [] {}, [] {}};
        AppOptions options;
        options.script = folder.Write("script.txt", "start fresh\n" + lines);
        options.dataFolder = folder.path + "/data";
        testing::internal::CaptureStderr();
        const int result = DriverScript(game, options).Run();
        const std::string said = testing::internal::GetCapturedStderr();
        EXPECT_EQ(result, exitCode) << lines << said;
        return said;
    }
    TemporaryFolder folder;
};
}

TEST_F(DriverTest, ASoundScriptPasses)
{
    // The text begins with a line break, so an empty line is tried as well. A path may leave out
    // levels, as village/mill skips the street, but not turn them round. The until line holds at
    // once, as 50 <= 50.
    Play(R"(
# comments and empty lines are skipped
expect hut position = 3,4
expect object hut size != 5
expect object hut size.x > 9.5
until object hut size.x <= 50 1
expect object ruin = none
expect object village/mill = mill
expect object street/village = none
tap hut
drag hut 100,100
expect text "Hello" = 0)",
        0);
}

TEST_F(DriverTest, WhatStandsForSeveralLinesIsWrittenOut)
{
    folder.Write("words.txt", "to has %thing %value\nexpect hut %thing = %value\nend\n");
    // No command is called fly, so a block that should be passed over would fail the script if it
    // were played. The definition of stays holds a block of its own, whose end must not close the
    // definition.
    Play(R"(play words.txt
to stays
repeat 2
has position 3,4
end
end
stays
repeat 3 while hut position = 3,4
stays
end
if hut position = 5,5
fly
repeat 2
fly
end
end
repeat 2 while hut position != 3,4
fly
end)",
        0);
    // The message points into the file where the word is defined and shows the line with its
    // values filled in.
    EXPECT_NE(Play("play words.txt\nhas position 5,5", 1).find("words.txt:2: expect hut position = 5,5"), std::string::npos);
}

// What follows would count as a part of the block and might never be played.
TEST_F(DriverTest, ABlockWithoutAnEndIsAFault)
{
    // The only end belongs to the inner repeat, so the opening line is left without one. The code
    // must be 2: playing the last line would fail with 1.
    for (const char* opening : {"if hut position = 5,5", "repeat 2", "to stay"})
        EXPECT_NE(Play(std::string(opening) + "\nrepeat 2\nend\nexpect hut position = 5,5", 2).find(std::string("\"") + opening), std::string::npos);
}

TEST_F(DriverTest, WhatWasSavedNeedsAFolderThatMayBeEmptied)
{
    folder.Write("played/village.db", "");
    folder.Write("data/letters.txt", "somebody's own");
    AppOptions options;
    // Play is not used here, because its start line would come before the saved one.
    options.script = folder.Write("script.txt", "saved played");
    options.dataFolder = folder.path + "/data";
    // The program is a temporary that lives until the whole expression is done, so it is still
    // there during Run.
    EXPECT_EQ(DriverScript({"Test", "Village", [] {}, [] {}}, options).Run(), 1);
}

TEST_F(DriverTest, AFailureNamesItsLineAndWhatWasFound)
{
    const struct
    {
        const char* line;
        const char* told;
    } rows[] = {
        {"expect hut position = 5,5", "found 3,4"},
        {"until hut size.x = 7 0.5", "still 50"},
        {"tap \"Play\"", "nothing on the screen says \"Play\""},
        {"tap ruin", "there is no \"ruin\""},
        {"tap 2000,10", "out of sight"},
        {"expect mood = 1", "there is no object \"mood\""},
        {"expect hut colour = red", "hut has no member \"colour\""},
        {"fly", "no command \"fly\""},
        {"given luck", "nobody can arrange \"luck\""},
        {"wait long", "\"long\" is no number"},
        {"tap", "does not take 0 words"},
        {"start", "runs already"},
    };
    for (const auto& row : rows)
    {
        // Play's own line and the wait come first, which makes the row's line the third.
        const std::string said = Play(std::string("wait 0.1\n") + row.line, 1);
        EXPECT_NE(said.find("script.txt:3: " + std::string(row.line)), std::string::npos) << said;
        EXPECT_NE(said.find(row.told), std::string::npos) << said;
    }
}
