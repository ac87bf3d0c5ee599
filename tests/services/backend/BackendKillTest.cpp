/*
 * Kills a playing process again and again and checks that its database keeps all that was
 * answered. A forked child plays rounds and sends each confirmed balance through a pipe; the
 * parent kills it at a random moment, opens the same file and compares. Twenty lives share one
 * file, so each one starts from what the last left.
 */
#include "TemporaryFolder.h"
#include "engine/core/Loop.h"
#include "services/backend/EmbeddedBackend.h"

#include <csignal>
#include <gtest/gtest.h>
#include <random>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace
{
// Plays until it is killed, and tells through the pipe what was answered.
[[noreturn]] void Play(const std::string& path, int pipe)
{
    EmbeddedBackend backend(path);
    backend.LoginWithDevice({"secret", "", "", true}, [](const auto&) {});
    int answered = 0;
    for (int round = 1;; ++round)
    {
        const std::string text = std::to_string(round);
        // Both entries carry the number of the round, though they are sent in two calls. After a
        // kill they have to be stored together or not at all.
        backend.UpdateUserData({{"payment", text}}, false, [](const auto&) {});
        backend.UpdateUserData({{"purchase", text}}, false, [](const auto&) {});
        backend.ExecuteScript("UpdateUserCurrency", Json::Object({{"LS", 1}}), "", [&](const BackendReply<ScriptReply>& reply) {
            answered = reply.value.result["currencies"]["LS"].AsInt();
            // Sent only from within the reply, so the parent never counts a coin that was not
            // confirmed. So few bytes go through a pipe in one piece.
            [[maybe_unused]] const auto written = write(pipe, &answered, sizeof answered);
        });
        for (int frame = 0; frame < 3; ++frame)
            Loop::Frame(0.03);
    }
}
}

TEST(BackendKillTest, NothingThatWasAnsweredIsLost)
{
    const TemporaryFolder folder;
    const std::string path = folder.path + "/village.db";
    // The fixed seed repeats the same draws, though the exact moment of a kill still varies.
    std::mt19937 random(7);
    int known = 0;
    for (int life = 0; life < 20; ++life)
    {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        const pid_t player = fork();
        if (player == 0)
            Play(path, ends[1]);
        // The parent must not hold the writing end, or the reading after the kill would wait
        // forever for an end of the pipe.
        close(ends[1]);
        // Some lives end while the file is opened, most in the middle of something.
        int balance = 0;
        // Waits for up to nine answers. With none drawn, the kill can strike while the child is
        // still opening the file.
        for (size_t answers = random() % 10; answers > 0 && read(ends[0], &balance, sizeof balance) == sizeof balance; --answers)
            known = balance;
        std::this_thread::sleep_for(std::chrono::microseconds(random() % 8000));
        kill(player, SIGKILL);
        waitpid(player, nullptr, 0);
        // Answers sent just before the kill are still in the pipe and count as confirmed.
        while (read(ends[0], &balance, sizeof balance) == sizeof balance)
            known = balance;
        close(ends[0]);

        EmbeddedBackend backend(path);
        CombinedInfo info;
        backend.LoginWithDevice({"secret", "", "", true}, [](const auto& reply) { EXPECT_TRUE(reply && !reply.value.restoredFrom); });
        backend.GetCombinedInfo({true, {}, false, true, false}, [&info](const auto& reply) { info = reply.value; });
        for (int frame = 0; frame < 4; ++frame)
            Loop::Frame(0.03);
        EXPECT_GE(info.currencies["LS"], known);
        // The kill can fall between storing a coin and telling of it, so one more than known is
        // allowed.
        EXPECT_LE(info.currencies["LS"], known + 1);
        ASSERT_EQ(info.userData.size() % 2, 0u);
        if (!info.userData.empty())
        {
            EXPECT_EQ(info.userData[0].value, info.userData[1].value) << "what was paid is gone, or was never paid";
        }
        // The stored balance may include that untold coin, and the next life must not lose it
        // either.
        known = info.currencies["LS"];
    }
    // Shows that the lives really got to play and were not all cut off at the start.
    EXPECT_GT(known, 20);
}
