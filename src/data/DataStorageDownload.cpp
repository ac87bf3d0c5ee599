// How the definition store comes to its content: the version, the bundles, and file after file.
#include "data/DataStorage.h"
#include "data/DataStorageFiles.h"
#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "foundation/AssetBundleManager.h"
#include "foundation/AssetLoader.h"
#include "foundation/DebugTool.h"
#include "foundation/events/LoadEvents.h"

namespace
{
// One bundle to fetch, with the text key that the progress tracker gets while it is on its way.
struct BundleStep
{
    const char* bundle;
    const char* job;
};
constexpr BundleStep bundles[] = {
    {"gameconfigs", "Loading_FetchConfig"},
    {"audio", "Loading_FetchAudio"},
    {"cutscenes", "Loading_FetchCutscene"},
    {"catalogue", "Loading_FetchConfig"},
    {"survival", "Loading_FetchConfig"},
};
// Fewer than follow, so that the last sheets no longer hold the loading bar back.
constexpr int announcedQueries = 22;
constexpr int filesInAFrame = 4; // so that the menu comes within a second
}

// Only starts the download and returns at once. The work goes on over later frames, and
// OnDefinitionLoaded tells its end.
void DataStorage::Load()
{
    if (s_instance)
        s_instance->StartRoutine(s_instance->Download());
    else
        DebugTool::LogError("No instance of Definitions!");
}

Routine DataStorage::LoadVersion()
{
    co_await NextFrame();
    if (const std::optional<std::string> version = Assets::Read("streaming/Version.txt"))
        HandleVersion(*version);
    else
    {
        // HandleVersion is not reached on this path, so the version stays empty and this flag is
        // what lets those who wait give up.
        m_versionFailed = true;
        Log::Error("streaming/Version.txt is missing: the game doesn't know its version");
    }
}

Routine DataStorage::Download()
{
    // One query for the path bundle, five for the bundles and 27 for the files make 33, against
    // the 22 announced here.
    m_progressTracker.SetupNewQueries(announcedQueries);
    m_progressTracker.StartQuery();
    m_progressTracker.SetCurrentJob("Loading_FetchVersion");
    co_await AssetBundleManager::DownloadPathAssetBundle();
    m_progressTracker.FinishQuery();
    co_await EndOfFrame();
    for (const BundleStep& step : bundles)
    {
        m_progressTracker.StartQuery();
        m_progressTracker.SetCurrentJob(step.job);
        co_await AssetBundleManager::DownloadAssetBundle(step.bundle);
        m_progressTracker.FinishQuery();
        co_await EndOfFrame();
    }
    m_progressTracker.SetCurrentJob("Loading_PrepareDefinitions");
    int read = 0;
    for (const FileReader& file : Files())
    {
        LoadFile(std::string(file.folder), std::string(file.name));
        // With 27 files it pauses after the 4th, the 8th and so on up to the 24th; the last three
        // run straight on into the end.
        if (++read % filesInAFrame == 0)
            co_await EndOfFrame();
    }
    // Set before the event, so a listener already finds it true. It says that the whole table was
    // gone through, not that each file was read: LoadFile logs a failure and goes on.
    m_loaded = true;
    EventManager::Load::OnDefinitionLoaded();
}

void DataStorage::LoadFile(const std::string& folder, const std::string& name)
{
    m_progressTracker.StartQuery();
    if (const auto asset = AssetLoader::GetAsset<TextAsset>(folder + "/" + name, this))
        ReadFile(name, asset->text);
    else
        Log::Error("file not loaded {}", name);
    // Finished after a failure too, or the query would stay open in the loading bar.
    m_progressTracker.FinishQuery();
}
