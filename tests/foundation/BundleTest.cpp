#include "TemporaryFolder.h"
#include "ZipFile.h"

#include "data/DataStorage.h"
#include "engine/app/App.h"
#include "engine/app/DataFolder.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/data/Files.h"
#include "engine/draw/Sprite.h"
#include "foundation/AssetBundleManager.h"

namespace
{
struct Asker : Component
{
};

// Packed content and a host for everything else, both folders of this machine.
class BundleTest : public testing::Test
{
protected:
    void SetUp() override
    {
        // This version returns in the folder googleplay/live/1.2.3, where tests put the host's
        // catalogue.
        packed.Write("streaming/Version.txt", "1.2.3");
        packed.Write("bundles/tools/hammer.txt", "packed hammer");
        // Only tools and isles may survive the reading. The third entry has a url that climbs out
        // of the folder, the fourth a name that does.
        packed.Write("streaming/catalogue.json", R"({"baseurl":"file://)" + host.path + R"(/","bundles":[
            {"name":"tools","isLocal":1,"version":1,"url":"tools"},
            {"name":"isles","version":1,"url":"isles"},
            {"name":"thief","isLocal":1,"version":1,"url":"../../secret"},
            {"name":"../thief","version":1,"url":"isles"}]})");
        App::OpenContent(packed.path);
        DataFolder::Open(data.path);
        SceneObject::Create("Definitions").Add<DataStorage>();
        asker = &SceneObject::Create("asker").Add<Asker>();
        // The tests that set basePath clear it at their end, so what is read here is the packed
        // catalogue.
        Run(AssetBundleManager::DownloadPathAssetBundle());
    }
    void TearDown() override
    {
        AssetBundleManager::UnloadAll();
        Assets::Clear();
        DataFolder::Close();
        Scenes::source = sourceBefore;
        Scenes::ForgetTemplates();
        Sprite::ForgetAll();
    }
    // Routines only advance with frames, so this draws them until the routine has ended, at most
    // 100, which is a little over three seconds of game time. A routine that hangs fails the test
    // instead of blocking it.
    void Run(Routine routine)
    {
        const RoutineHandle running = asker->StartRoutine(std::move(routine));
        for (int frame = 0; frame < 100 && running.IsRunning(); ++frame)
            Loop::Frame(1.0 / 30);
        EXPECT_FALSE(running.IsRunning()) << "somebody would wait for ever";
    }

    TemporaryFolder packed, host, data;
    Asker* asker = nullptr;
    // Initialised when the fixture is constructed, before SetUp opens the content, so TearDown can
    // put back the source that stood before.
    const decltype(Scenes::source) sourceBefore = Scenes::source;
};
}

TEST_F(BundleTest, NoNameLeadsOutOfTheFolder)
{
    // Two of the four entries in the catalogue were dropped.
    ASSERT_EQ(AssetBundleManager::GetAllBundleInfos().size(), 2u);
    EXPECT_EQ(AssetBundleManager::GetBundleInfoFromName("thief"), nullptr);
    // Asking for a bundle that isn't listed must still come to an end, which Run checks, and must
    // load nothing.
    Run(AssetBundleManager::DownloadAssetBundle("thief"));
    EXPECT_EQ(AssetBundleManager::GetText("hammer"), std::nullopt) << "nothing is loaded yet";
    Run(AssetBundleManager::DownloadAssetBundle("tools"));
    EXPECT_EQ(AssetBundleManager::GetText("hammer"), "packed hammer");
}

TEST_F(BundleTest, ADamagedDownloadIsFetchedAnew)
{
    // Without isLocal a bundle comes from the baseurl, here the host's folder, as url plus
    // ".assetbundle".
    Run(AssetBundleManager::DownloadAssetBundle("isles"));
    EXPECT_FALSE(AssetBundleManager::IsLoaded("isles")) << "the host has no such file";
    host.Write("isles.assetbundle", "half a file");
    Run(AssetBundleManager::DownloadAssetBundle("isles"));
    EXPECT_FALSE(AssetBundleManager::IsLoaded("isles"));

    WriteZip(host.path + "/isles.assetbundle", {{"palm.txt", "a palm"}});
    // Two who ask at once get the same.
    asker->StartRoutine(AssetBundleManager::DownloadAssetBundle("isles"));
    // Run waits for this second request only. The first is still under way when it starts, so both
    // have to share one download or wait for each other.
    Run(AssetBundleManager::DownloadAssetBundle("isles"));
    EXPECT_EQ(AssetBundleManager::GetText("palm"), "a palm");
}

TEST_F(BundleTest, AnOlderOneStaysUntilASoundOneComes)
{
    AssetBundleManager::basePath = "file://" + host.path + "/";
    std::filesystem::create_directories(host.path + "/googleplay/live/1.2.3");
    // The text is the one expected after each round. Version 1 brings "old". Version 2 holds
    // "new", but its template "[" can't be parsed, so "old" stays. Version 3 is whole and "new"
    // takes over.
    const struct { const char* name; const char* broken; const char* text; } versions[] = {{"first", "[]", "old"}, {"damaged", "[", "old"}, {"sound", "[]", "new"}};
    for (int version = 1; const auto& row : versions)
    {
        SCOPED_TRACE(row.name);
        // Forgets what is in memory, so that "old" in the second round can only come from the file
        // kept in the data folder.
        AssetBundleManager::UnloadAll();
        WriteZip(host.path + "/isles.assetbundle", {{"palm.txt", version == 1 ? "old" : "new"}, {"templates/Boat.json", row.broken}});
        // The host's catalogue is itself an archive with a path.json inside. Doubled braces are
        // how fmt writes a single one.
        WriteZip(host.path + "/googleplay/live/1.2.3/path.assetbundle", {{"path.json",
            fmt::format(R"({{"baseurl":"file://{}/","bundles":[{{"name":"isles","version":{},"url":"isles"}}]}})", host.path, version)}});
        Run(AssetBundleManager::DownloadPathAssetBundle());
        Run(AssetBundleManager::DownloadAssetBundle("isles"));
        EXPECT_EQ(AssetBundleManager::GetText("palm"), row.text);
        ++version;
    }
    EXPECT_FALSE(std::filesystem::exists(data.path + "/bundles/isles-1.assetbundle")) << "nobody needs it any more";
    // basePath is static and TearDown leaves it alone; if it stayed set, the next SetUp would look
    // to this host for its catalogue.
    AssetBundleManager::basePath.clear();
}

TEST_F(BundleTest, WhateverIsWrongWithOneTheFormerStays)
{
    std::vector<std::pair<std::string, std::string>> many, large;
    for (int i = 0; i < 25000; ++i)
        many.emplace_back(fmt::format("{}.txt", i), "");
    // Each of these 100 files claims 30 << 20 bytes in its row, 3,145,728,000 together, though
    // none holds anything.
    for (int i = 0; i < 100; ++i)
        large.emplace_back(fmt::format("{}.txt", i), "");
    std::string deep;
    // Gives a path of 30,000 characters, 15,000 folders deep.
    for (int i = 0; i < 15000; ++i)
        deep += "a/";
    // The length is passed because the second literal starts with a zero byte, where a conversion
    // from a plain C string would stop. No pixel data follows the header.
    const std::string png = "\x89PNG\r\n\x1a\n" + std::string("\0\0\0\rIHDR\0\0\xea\x60\0\0\xea\x60\x8\6\0\0\0", 21);
    const struct
    {
        const char* fault;
        std::vector<std::pair<std::string, std::string>> files;
        uint64_t claims = 0;
    } rows[] = {
        {"a file of 2^62 bytes", {{"palm.txt", "new"}}, uint64_t(1) << 62},
        {"three gigabytes in all", large, 30 << 20},
        {"folders without end", {{deep + "palm.txt", "new"}}},
        {"files without end", many},
        {"two files of one name", {{"palm.txt", "new"}, {"Palm.txt", "newer"}}},
        {"a picture of 60,000 x 60,000 pixels", {{"palm.txt", "new"}, {"art/palm.png", png}}},
        {"a drawing of that size", {{"palm.txt", "new"}, {"art/palm.svg", R"(<svg width="60000" height="60000"/>)"}}},
        {"a drawing that takes for ever", {{"palm.txt", "new"}, {"art/palm.svg",
            R"(<svg width="9" height="9"><path d="M0 0L1e8 9" stroke="#000" stroke-dasharray="0.001"/></svg>)"}}},
        {"lists in lists", {{"palm.txt", "new"}, {"templates/Boat.json", std::string(100000, '[') + std::string(100000, ']')}}},
        {"a sheet like no other", {{"palm.txt", "new"}, {"trades.csv", std::string(5 << 20, ',')}}},
        {"a letter that changed on the way", {{"palm.txt", "new"}, {"trades.csv", "price,5"}}},
    };
    AssetBundleManager::basePath = "file://" + host.path + "/";
    std::filesystem::create_directories(host.path + "/googleplay/live/1.2.3");
    // Publishes a catalogue with the given version of isles and loads it from a fresh start. The
    // number has to rise with each offer, so that the kept file counts as outdated and the host is
    // asked again.
    const auto offer = [this](int version) {
        AssetBundleManager::UnloadAll();
        WriteZip(host.path + "/googleplay/live/1.2.3/path.assetbundle", {{"path.json",
            fmt::format(R"({{"baseurl":"file://{}/","bundles":[{{"name":"isles","version":{},"url":"isles"}}]}})", host.path, version)}});
        Run(AssetBundleManager::DownloadPathAssetBundle());
        Run(AssetBundleManager::DownloadAssetBundle("isles"));
    };
    WriteZip(host.path + "/isles.assetbundle", {{"palm.txt", "old"}});
    // Version 1 is sound and becomes the former one that all rows fall back to; the eleven rows
    // are offered as versions 2 to 12.
    offer(1);
    for (int version = 2; const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        WriteZip(host.path + "/isles.assetbundle", row.files, row.claims);
        std::string archive = *ReadFile(host.path + "/isles.assetbundle");
        // Found only in the last row. One digit changes in the finished archive while its length
        // stays, so the checksum that a zip stores for the file no longer fits.
        if (const size_t price = archive.find("price,5"); price != archive.npos)
            archive.replace(price, 7, "price,6");
        // The stream is a temporary, so the file is written and closed at the end of this
        // statement, before the offer reads it.
        std::ofstream(host.path + "/isles.assetbundle", std::ios::binary) << archive;
        offer(version);
        EXPECT_EQ(AssetBundleManager::GetText("palm"), "old");
        EXPECT_FALSE(std::filesystem::exists(fmt::format("{}/bundles/isles-{}.assetbundle", data.path, version))) << "every start looks at it again";
        ++version;
    }
    AssetBundleManager::basePath.clear();
}

TEST_F(BundleTest, WhatTheHostLacksComesFromThePackedContent)
{
    AssetBundleManager::basePath = "file://" + host.path + "/";
    std::filesystem::create_directories(host.path + "/googleplay/live/1.2.3");
    // Both catalogues leave tools to the packed version 1: the first lists a version 2 in a folder
    // that doesn't exist, the second lists nothing.
    const struct { const char* fault; const char* catalogue; } rows[] = {
        {"a bundle that can't be fetched is lost", R"({"baseurl":"file:///nowhere/","bundles":[{"name":"tools","version":2,"url":"tools"}]})"},
        {"a bundle that the host doesn't list is lost", R"({"bundles":[]})"},
    };
    for (const auto& row : rows)
    {
        SCOPED_TRACE(row.fault);
        AssetBundleManager::UnloadAll();
        WriteZip(host.path + "/googleplay/live/1.2.3/path.assetbundle", {{"path.json", row.catalogue}});
        Run(AssetBundleManager::DownloadPathAssetBundle());
        // The packed catalogue does list isles, so its absence shows that the host's has replaced
        // it rather than been added to it.
        ASSERT_EQ(AssetBundleManager::GetBundleInfoFromName("isles"), nullptr) << "the host's catalogue counts";
        Run(AssetBundleManager::DownloadAssetBundle("tools"));
        EXPECT_EQ(AssetBundleManager::GetText("hammer"), "packed hammer");
    }
    AssetBundleManager::basePath.clear();
}

TEST_F(BundleTest, PicturesSoundsTemplatesAndScenesComeFromBundlesFirst)
{
    packed.Write("art/objects/palm.svg", R"(<svg width="10" height="20"/>)");
    packed.Write("art/objects/reed.svg", R"(<svg width="1" height="2"/>)");
    packed.Write("templates/Boat.json", R"({"name": "old boat"})");
    // SetUp opened the folder before these files were written, so the list of assets and the
    // sprites have to be renewed.
    Assets::Refresh();
    Sprite::ForgetAll();
    // The bundle will bring another palm but no reed, so reed shows that the rest is left alone.
    const SpriteRef palm = Sprite::Find("palm"), reed = Sprite::Find("reed");
    ASSERT_EQ(Scenes::FindTemplate("Boat")->operator[]("name").AsText(), "old boat");

    // Text, picture and one template share the name "palm", so a lookup that ignores the kind
    // would return the wrong one.
    const std::vector<std::pair<std::string, std::string>> whole = {
        {"palm.txt", "a palm"}, {"art/palm.svg", R"(<svg width="30" height="40"/>)"}, {"templates/Boat.json", R"({"name": "new boat"})"},
        {"templates/palm.json", R"({"name": "not the text"})"}, {"scenes/Isles.json", R"({"objects": [{"name": "isle"}]})"}};
    auto damaged = whole;
    // The only broken file; everything before it could be used, yet the bundle must be taken whole
    // or not at all.
    damaged.push_back({"templates/Raft.json", R"({"name": )"});
    WriteZip(host.path + "/isles.assetbundle", damaged);
    Run(AssetBundleManager::DownloadAssetBundle("isles"));
    EXPECT_EQ(palm->size.x, 10) << "half of a damaged bundle is used";
    EXPECT_FALSE(AssetBundleManager::IsLoaded("isles"));

    WriteZip(host.path + "/isles.assetbundle", whole);
    Run(AssetBundleManager::DownloadAssetBundle("isles"));
    // The reference taken before the download shows the new size, 30 instead of 10: the sprite is
    // changed in place, so whoever already holds it sees the new picture.
    EXPECT_EQ(palm->size.x, 30) << "what shows already stays as it was";
    EXPECT_EQ(Sprite::Find("palm"), palm);
    EXPECT_EQ(reed->size.x, 1);
    EXPECT_EQ(Scenes::FindTemplate("Boat")->operator[]("name").AsText(), "new boat");
    EXPECT_EQ(AssetBundleManager::GetText("palm"), "a palm") << "a template was taken for a text";
    ASSERT_TRUE(Scenes::Load("Isles", Scenes::Mode::Added));
    EXPECT_TRUE(Scenes::FindObject("isle"));

    AssetBundleManager::UnloadAll();
    // The same reference goes back to the packed drawing.
    EXPECT_EQ(palm->size.x, 10) << "what a bundle brought outlives it";
}
