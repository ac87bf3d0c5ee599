/*
 * Tests what is kept between two starts of the program and which addresses leave it. Opening the
 * same path a second time plays the next start: values must then come from the file and not from
 * memory. The later tests make writing fail and reading fail, to show that the player's old data
 * outlives both. The links are tested with a replaced opener that only notes what it is given.
 */
#include "TemporaryFolder.h"
#include "engine/app/Links.h"
#include "engine/app/Preferences.h"
#include "engine/core/Loop.h"
#include "engine/data/Files.h"

#include <sys/resource.h>
#include <csignal>

TEST(PreferencesTest, AreThereAtTheNextStart)
{
    const TemporaryFolder folder;
    const std::string path = folder.path + "/new/preferences.json";
    Preferences::Open(path);
    EXPECT_EQ(Preferences::GetInt("gpgsLogin", 1), 1);
    Preferences::SetInt("gpgsLogin", 0);
    // A quotation mark, a line break and a letter outside ASCII must all survive the way through
    // JSON.
    Preferences::SetText("storedID", "Ä\"1\n");
    Preferences::SetFloat("volume", 0.1f);
    EXPECT_TRUE(Preferences::Write());
    Preferences::SetText("late", "by itself");
    // Nobody calls Write() for the last text. The frames add up to 61 * 0.016 = 0.976 seconds,
    // after which it must be in the file all the same.
    for (int i = 0; i < 61; ++i)
        Loop::Frame(0.016);

    Preferences::Open(path);
    EXPECT_EQ(Preferences::GetInt("gpgsLogin", 1), 0);
    EXPECT_EQ(Preferences::GetText("storedID"), "Ä\"1\n");
    EXPECT_EQ(Preferences::GetFloat("volume"), 0.1f);
    EXPECT_EQ(Preferences::GetText("late"), "by itself");
    Preferences::Open("");
}

TEST(PreferencesTest, AFullDiskLeavesTheOldFile)
{
    const TemporaryFolder folder;
    const std::string path = folder.path + "/preferences.json";
    Preferences::Open(path);
    Preferences::SetInt("kept", 7);
    ASSERT_TRUE(Preferences::Write());

    // No file may grow beyond 100 bytes: the same to the program as a disk without room.
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // The hard limit stays as it was, since a process without privileges could not raise it again.
    const rlimit small{100, before.rlim_max};
    // Writing beyond the limit raises SIGXFSZ, which ends the process by default. When it is
    // ignored, the write merely fails with an error.
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &small);
    Preferences::SetText("long", std::string(5000, 'x'));
    const bool written = Preferences::Write();
    // The limit holds for the whole process, so it is lifted before any expectation can fail and
    // print.
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);
    EXPECT_FALSE(written);

    Preferences::Open(path);
    EXPECT_EQ(Preferences::GetInt("kept"), 7);
    EXPECT_FALSE(Preferences::Has("long"));
    // A failed write must not leave its half of a new file lying beside the old one.
    EXPECT_FALSE(std::filesystem::exists(path + ".new"));
    Preferences::Open("");
}

TEST(PreferencesTest, ADamagedFileIsKeptAside)
{
    const TemporaryFolder folder;
    const std::string path = folder.Write("preferences.json", "{\"half\": ");
    Preferences::Open(path);
    EXPECT_EQ(Preferences::GetInt("half", 3), 3);
    // The unreadable bytes are kept unchanged under another name, so a later write cannot destroy
    // them.
    EXPECT_EQ(ReadFile(path + ".damaged"), "{\"half\": ");
    Preferences::Open("");
}

TEST(LinksTest, OnlyWebPagesAreHandedOn)
{
    std::vector<std::string> opened;
    // Keeps the real opener for the end of the test, and no browser starts meanwhile.
    const auto real = std::exchange(Links::opener, [&opened](const std::string& address) {
        opened.push_back(address);
        return true;
    });
    // Refused are other schemes, an address without a host, and text that a command could take for
    // an option. A mail address is refused here too, as only WriteMail may build one.
    for (const char* refused : {"", "file:///etc/passwd", "javascript:alert(1)", "https://", "-e https://a.b", "https://a.b/ --flag", "mailto:a@b.c"})
        EXPECT_FALSE(Links::Open(refused)) << refused;
    EXPECT_TRUE(Links::Open("HTTPS://example.org/?a=1&b=$(c)"));
    EXPECT_TRUE(Links::WriteMail("help@example.org", "A & b?", "ä\n"));
    // The web address passes unchanged, capitals included. In the mail each UTF-8 byte outside the
    // plain characters is escaped by itself, so "ä" becomes %C3%A4 and the line break %0A.
    EXPECT_EQ(opened, (std::vector<std::string>{"HTTPS://example.org/?a=1&b=$(c)", "mailto:help@example.org?subject=A%20%26%20b%3F&body=%C3%A4%0A"}));
    Links::opener = real;
}
