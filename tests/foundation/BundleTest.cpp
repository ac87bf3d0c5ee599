#include "TemporaryFolder.h"
#include "ZipFile.h"

#include "data/DataStorage.h"
#include "engine/app/DataFolder.h"
#include "engine/assets/Assets.h"
#include "engine/core/Loop.h"
#include "engine/core/SceneObject.h"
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
        packed.Write("streaming/Version.txt", "1.2.3");
        packed.Write("bundles/tools/hammer.txt", "packed hammer");
        packed.Write("streaming/catalogue.json", R"({"baseurl":"file://)" + host.path + R"(/","bundles":[
            {"name":"tools","isLocal":1,"version":1,"url":"tools"},
            {"name":"isles","version":1,"url":"isles"},
            {"name":"thief","isLocal":1,"version":1,"url":"../../secret"},
            {"name":"../thief","version":1,"url":"isles"}]})");
        Assets::Mount(packed.path);
        DataFolder::Open(data.path);
        SceneObject::Create("Definitions").Add<DataStorage>();
        asker = &SceneObject::Create("asker").Add<Asker>();
        Run(AssetBundleManager::DownloadPathAssetBundle());
    }
    void TearDown() override
    {
        AssetBundleManager::UnloadAll();
        Assets::Clear();
        DataFolder::Close();
    }
    void Run(Routine routine)
    {
        const RoutineHandle running = asker->StartRoutine(std::move(routine));
        for (int frame = 0; frame < 100 && running.IsRunning(); ++frame)
            Loop::Frame(1.0 / 30);
        EXPECT_FALSE(running.IsRunning()) << "somebody would wait for ever";
    }

    TemporaryFolder packed, host, data;
    Asker* asker = nullptr;
};
}

TEST_F(BundleTest, NoNameLeadsOutOfTheFolder)
{
    ASSERT_EQ(AssetBundleManager::GetAllBundleInfos().size(), 2u);
    EXPECT_EQ(AssetBundleManager::GetBundleInfoFromName("thief"), nullptr);
    Run(AssetBundleManager::DownloadAssetBundle("thief"));
    EXPECT_EQ(AssetBundleManager::GetText("hammer"), std::nullopt) << "nothing is loaded yet";
    Run(AssetBundleManager::DownloadAssetBundle("tools"));
    EXPECT_EQ(AssetBundleManager::GetText("hammer"), "packed hammer");
}

TEST_F(BundleTest, ADamagedDownloadIsFetchedAnew)
{
    Run(AssetBundleManager::DownloadAssetBundle("isles"));
    EXPECT_FALSE(AssetBundleManager::IsLoaded("isles")) << "the host has no such file";
    host.Write("isles.assetbundle", "half a file");
    Run(AssetBundleManager::DownloadAssetBundle("isles"));
    EXPECT_FALSE(AssetBundleManager::IsLoaded("isles"));

    WriteZip(host.path + "/isles.assetbundle", {{"palm.txt", "a palm"}});
    // Two who ask at once get the same.
    asker->StartRoutine(AssetBundleManager::DownloadAssetBundle("isles"));
    Run(AssetBundleManager::DownloadAssetBundle("isles"));
    EXPECT_EQ(AssetBundleManager::GetText("palm"), "a palm");
}

TEST_F(BundleTest, WhatTheHostLacksComesFromThePackedContent)
{
    AssetBundleManager::basePath = "file://" + host.path + "/";
    std::filesystem::create_directories(host.path + "/googleplay/live/1.2.3");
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
        ASSERT_EQ(AssetBundleManager::GetBundleInfoFromName("isles"), nullptr) << "the host's catalogue counts";
        Run(AssetBundleManager::DownloadAssetBundle("tools"));
        EXPECT_EQ(AssetBundleManager::GetText("hammer"), "packed hammer");
    }
    AssetBundleManager::basePath.clear();
}
