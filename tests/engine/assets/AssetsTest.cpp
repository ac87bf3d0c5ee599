/*
 * Mounts folders and zip archives made on the spot and reads them back as one tree. The first test
 * covers how names are matched and how a later mount hides an earlier one; the other two cover
 * what must stay out of the tree, through paths, links or the names inside an archive. The mounts
 * are static, so each test is cleared after it, while its temporary folder still exists.
 */
#include "TemporaryFolder.h"
#include "ZipFile.h"
#include "engine/assets/Assets.h"

namespace
{
struct AssetsTest : testing::Test
{
    void TearDown() override { Assets::Clear(); }
    TemporaryFolder folder;
};

using Paths = std::vector<std::string>;
}

TEST_F(AssetsTest, FoldersAndArchivesFormOneTreeWithoutRegardToCase)
{
    folder.Write("content/Art/Hut/Roof.svg", "roof");
    folder.Write("content/Art/sea.svg", "sea");
    folder.Write("content/Texts/sea.csv", "words");
    WriteZip(folder.path + "/new.zip", {{"art/Sea.svg", "new sea"}, {"art/hut/door.v2.svg", "door"}});
    ASSERT_TRUE(Assets::Mount(folder.path + "/content"));
    ASSERT_TRUE(Assets::Mount(folder.path + "/new.zip"));

    // A leading slash, a backslash, a doubled slash and other capitals all lead to the same file.
    EXPECT_EQ(Assets::Read("/ART\\hut//roof.svg"), "roof");
    EXPECT_EQ(Assets::Read("art/sea.svg"), "new sea") << "the later mount doesn't cover the earlier one";
    // Two files are called "sea", and the folder decides between them. The answer keeps the
    // capitals of the disk, not those of the question.
    EXPECT_EQ(Assets::FindByName("texts", "sea"), "Texts/sea.csv");
    // Only the last ending is cut off, so the dot in "door.v2" belongs to the name.
    EXPECT_EQ(Assets::FindByName("art", "door.v2"), "art/hut/door.v2.svg");
    EXPECT_EQ(Assets::FindByName("tex", "sea"), std::nullopt) << "half a folder's name matched";
    EXPECT_EQ(Assets::List("Texts"), Paths{"Texts/sea.csv"});
    EXPECT_EQ(Assets::List("").size(), 0u);
    // Four files lie below "art" in the two mounts, but the covered sea.svg counts once, which
    // leaves three.
    EXPECT_EQ(Assets::List("art", true).size(), 3u);

    Assets::Unmount(folder.path + "/new.zip");
    // The earlier file was only covered, so it is back as soon as the archive goes.
    EXPECT_EQ(Assets::Read("art/sea.svg"), "sea");
    EXPECT_EQ(Assets::FindByName("art", "door.v2"), std::nullopt);
}

TEST_F(AssetsTest, NothingOutsideTheTreeCanBeRead)
{
    folder.Write("secret.txt", "secret");
    folder.Write("content/open.txt", "open");
    folder.Write("secrets/deep.txt", "secret");
    // A link to a file and a link to a folder each lead out of the mounted tree; neither may be
    // listed or followed.
    std::filesystem::create_symlink(folder.path + "/secret.txt", folder.path + "/content/link.txt");
    std::filesystem::create_symlink(folder.path + "/secrets", folder.path + "/content/links");
    ASSERT_TRUE(Assets::Mount(folder.path + "/content"));
    EXPECT_EQ(Assets::List("", true), Paths{"open.txt"});
    for (const std::string& path : {std::string("../secret.txt"), std::string("open.txt/../../secret.txt"), folder.path + "/secret.txt",
             std::string("link.txt"), std::string("links/deep.txt")})
        EXPECT_EQ(Assets::Read(path), std::nullopt) << path;
    // A file that was one when it was listed.
    std::filesystem::remove(folder.path + "/content/open.txt");
    // The name is already listed as a plain file by now, so the look at the listing is not enough
    // and the check has to be made again on reading.
    std::filesystem::create_symlink(folder.path + "/secret.txt", folder.path + "/content/open.txt");
    testing::internal::CaptureStderr();
    EXPECT_EQ(Assets::Read("open.txt"), std::nullopt);
    testing::internal::GetCapturedStderr();
}

TEST_F(AssetsTest, BadArchivesAreRefusedWithOneLine)
{
    // The first entry is a good one, so that the end of the test can show that a refused archive
    // leaves nothing behind.
    WriteZip(folder.path + "/escape.zip", {{"fine.txt", "fine"}, {"../escape.txt", "escaped"}});
    // Goes two folders down and three up, so it ends outside although it does not begin with dots.
    WriteZip(folder.path + "/deep.zip", {{"a/b/../../../escape.txt", "escaped"}});
    folder.Write("broken.zip", "PK\3\4 and then nothing of the kind");
    for (const char* name : {"escape.zip", "deep.zip", "broken.zip", "missing.zip"})
    {
        testing::internal::CaptureStderr();
        EXPECT_FALSE(Assets::Mount(folder.path + "/" + name)) << name;
        const std::string said = testing::internal::GetCapturedStderr();
        EXPECT_NE(said.find(name), std::string::npos) << said;
        EXPECT_EQ(std::count(said.begin(), said.end(), '\n'), 1) << said;
    }
    EXPECT_FALSE(Assets::Exists("fine.txt"));
}
