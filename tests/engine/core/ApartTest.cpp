#include "engine/core/Apart.h"

#include <csignal>

TEST(Apart, OnlyWhatGoesWrongInTheCopyCounts)
{
    // Some who start programs leave them so that nobody hears how a copy has ended.
    for (const auto heard : {SIG_DFL, SIG_IGN})
    {
        const auto before = std::signal(SIGCHLD, heard);
        EXPECT_EQ(Apart::Run([] { return std::string(); }), "");
        EXPECT_EQ(Apart::Run([] { return std::string(100000, 'a'); }), std::string(100000, 'a'));
        // Struck in a terminal it reaches both, and the program goes on until all is saved.
        EXPECT_EQ(Apart::Run([] { return std::raise(SIGINT), std::string("whole"); }), "whole");
        EXPECT_EQ(Apart::Run([] { return std::raise(SIGKILL), std::string("whole"); }), std::nullopt);
        EXPECT_EQ(Apart::Run([]() -> std::string { throw 1; }), std::nullopt);
        std::signal(SIGCHLD, before);
    }
}
