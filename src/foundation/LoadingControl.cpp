/*
 * Drives the start of the game from the loading screen. Events report finished steps, and their
 * handlers raise flags or add shares to the progress. OnUpdate starts the loading once, feeds the
 * bar and waits until the user, the definitions, the quality test, the analytics and a full bar
 * have come together; then Leave closes the screen and announces the loaded game. m_loadHalted
 * stops the work of OnUpdate and is shared by the version and shutdown checks, the developers'
 * pause and the departure itself.
 */
#include "foundation/LoadingControl.h"

#include "data/DataStorage.h"
#include "engine/animation/StateMachine.h"
#include "engine/core/Scenes.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "foundation/DebugTool.h"
#include "foundation/events/AudioEvents.h"
#include "foundation/events/LoadEvents.h"
#include "foundation/events/ScriptEvents.h"
#include "foundation/events/SocialEvents.h"
#include "foundation/events/VillageEvents.h"
#include "foundation/HQDetect.h"
#include "foundation/Utils.h"
#include "liveops/AnalyticSystem.h"
#include "persistence/GameSaveAccount.h"
#include "presentation/SoundController.h"
#include "screen/AlertPop.h"
#include "screen/ProgressBar.h"
#include "services/SocialNetwork.h"

REGISTER_COMPONENT(LoadingControl);

namespace
{
// Of the quality test: six runs of this strain, and the mean time below which a device counts as fast.
constexpr int testRuns = 6;
constexpr int testStrain = 35;
// A mean of exactly 125 isn't fast: six runs adding up to 720 ms pass with 120, while 750 ms
// don't.
constexpr double fastEnough = 125; // ms
}

std::span<const Field> LoadingControl::Fields()
{
    static constexpr Field fields[] = {
        BASE_FIELDS(GameScreen),
        FIELD(LoadingControl, "animator", m_myAnimator),
        FIELD(LoadingControl, "haltAtStart", m_haltAtStart),
    };
    return fields;
}

void LoadingControl::Awake()
{
    s_instance = this;
    EventManager::Load::DefinitionLoaded.Subscribe(this, &LoadingControl::HandleDefinitionLoaded);
    EventManager::Load::UserLoaded.Subscribe(this, &LoadingControl::HandleUserLoaded);
    EventManager::Load::GlobalCreatorInitialized.Subscribe(this, &LoadingControl::HandleGlobalCreatorInitialized);
}

bool LoadingControl::AnalyticInit()
{
    return AnalyticSystem::IsInitialized();
}

void LoadingControl::OnViewActivate()
{
    // Without the bar or its text OnUpdate returns before DataStorage::Load, so a screen that
    // lacks either doesn't start the loading.
    if (const SceneObject* bar = Scenes::FindObject("LoadingScreen/LoadingBar"))
    {
        m_statusBar = bar->Get<ProgressBar>();
        if (const SceneObject* text = bar->FindChild("Text"))
            m_statusText = text->Get<Label>();
    }
    m_curMessage = "Loading_Loading";
    if (m_statusBar)
        m_statusBar->SetPercent(0);
}

// ---- What the start-up's parts report, each once

void LoadingControl::HandleGlobalCreatorInitialized()
{
    EventManager::Load::GlobalCreatorInitialized.Unsubscribe(this, &LoadingControl::HandleGlobalCreatorInitialized);
    // Subscribed before OnLoadingControlStarted is raised, so that answers which follow from it
    // find their handlers.
    EventManager::Cloud::CustomTitleData.Subscribe(this, &LoadingControl::HandleCustomTitleData);
    EventManager::Audio::SoundControllerReady.Subscribe(this, &LoadingControl::HandleSoundControllerReady);
    EventManager::Game::OnLoadingControlStarted();
    // The network may have been ready before this screen listened, and waiting for its event would
    // then hold the progress back.
    if (SocialNetwork::Get().IsInitialized())
        HandleFacebookInitialized();
    else
        EventManager::Facebook::FacebookInitialized.Subscribe(this, &LoadingControl::HandleFacebookInitialized);
}

void LoadingControl::HandleFacebookInitialized()
{
    EventManager::Facebook::FacebookInitialized.Unsubscribe(this, &LoadingControl::HandleFacebookInitialized);
    StepDone(0.34f, "Loading_User");
}

void LoadingControl::HandleDefinitionLoaded()
{
    EventManager::Load::DefinitionLoaded.Unsubscribe(this, &LoadingControl::HandleDefinitionLoaded);
    m_pathCompleted = true;
    StepDone(0.33f, "Loading_DefinitionsLoaded");
    SoundController::Initialize();
}

void LoadingControl::HandleSoundControllerReady()
{
    EventManager::Audio::SoundControllerReady.Unsubscribe(this, &LoadingControl::HandleSoundControllerReady);
    StepDone(0.33f, "Loading_AudioInitialized");
}

void LoadingControl::HandleUserLoaded()
{
    EventManager::Load::UserLoaded.Unsubscribe(this, &LoadingControl::HandleUserLoaded);
    m_userLoaded = true;
    if (const auto settings = GameSave::Settings(); settings && !settings->hqDetected)
    {
        Object().Add<HQDetect>();
        StartRoutine(DetectQuality());
        return;
    }
    // Without settings, or with a result already in them, no test runs. Its part of the progress
    // must still count as full, or the target in ShowProgress couldn't reach the end.
    m_hqDetected = true;
    m_testProgress = 1;
}

void LoadingControl::StepDone(float share, std::string message)
{
    // The callers' shares of 0.34, 0.33 and 0.33 make up 1 in whatever order they arrive; the cap
    // keeps rounding from passing it.
    m_currentProgress = std::min(1.0f, m_currentProgress + share);
    m_curMessage = std::move(message);
}

Routine LoadingControl::DetectQuality()
{
    co_await Until([this] { return m_pathCompleted; });
    double sum = 0;
    for (int run = 0; run < testRuns; ++run)
    {
        // Each run gets a fresh holder, owned jointly with the callback, which may therefore
        // outlast this routine.
        const auto time = std::make_shared<std::optional<double>>();
        HQDetect::StartTest(testStrain, [time](double milliseconds) { *time = milliseconds; });
        const auto isMeasured = [time] { return time->has_value(); };
        co_await Until(isMeasured);
        sum += **time;
        m_testProgress = static_cast<float>(run + 1) / testRuns;
        // Gives OnUpdate a frame to show the progress, which is 0.5 after the third run.
        co_await NextFrame();
    }
    DebugTool::Log("Stress avg: {}ms", sum / testRuns);
    // Saved with the next change of the settings; until then each start tests again.
    if (const auto settings = GameSave::Settings())
    {
        // A script plays the same on a busy machine: ways are searched in other steps when the quality is low.
        settings->hq = Time::IsManual() || sum / testRuns < fastEnough;
        settings->hqDetected = true;
    }
    // Set even when there are no settings to write to, since OnUpdate won't leave without it.
    m_hqDetected = true;
}

// ---- Each frame

void LoadingControl::OnUpdate()
{
    CheckTitleData();
    const bool hurries = m_pathStarted && !(m_pathCompleted && m_userLoaded) && !m_loadHalted && !AlertPop::IsShowing();
    // Acts only on a change: emplacing in each frame would end the running Hurry and begin
    // another.
    if (hurries != m_hurry.has_value())
        hurries ? static_cast<void>(m_hurry.emplace()) : m_hurry.reset();
    if (m_loadHalted || !m_statusBar || !m_statusText || !AlertPop::Exists())
        return;
    if (m_haltAtStart)
        return WaitForDeveloper();
    // Before the player has agreed to the terms there are no services, and nothing loads.
    m_statusBar->Object().SetActive(ProgressTracking::Exists());
    if (!ProgressTracking::Exists())
        return;
    if (!m_pathStarted && !m_pathCompleted && DataStorage::Exists())
    {
        // Set ahead of the call, so that no later frame loads again.
        m_pathStarted = true;
        DataStorage::Load();
    }
    ShowProgress(Time::UnscaledDeltaTime());
    if (m_hqDetected && m_userLoaded && m_pathCompleted && m_statusBar->percent() >= 1 && !m_menuStarted && AnalyticSystem::IsInitialized())
    {
        // m_menuStarted makes this happen once, and m_loadHalted ends the work of the following
        // frames. LoadHalted() still answers false, because it looks at both.
        m_menuStarted = true;
        m_loadHalted = true;
        StartRoutine(Leave());
    }
}

void LoadingControl::WaitForDeveloper()
{
    // Another alert comes first; m_haltAtStart stays set, so a later frame tries again.
    if (AlertPop::IsShowing())
        return;
    m_loadHalted = true;
    m_haltAtStart = false;
    AlertPop::ShowAlert("block", "Waiting to start",
        "just waiting to start loading game incase someone needs to debug! Press ok when ready",
        [self = Ref<LoadingControl>(this)](const std::string&, int) {
            if (self)
                self->m_loadHalted = false;
        });
}

void LoadingControl::ShowProgress(float seconds)
{
    // Half the bar belongs to ProgressTracking, a quarter each to the start-up's steps and the
    // quality test. Steps at 0.67, the test at 0.5 and tracking at 0.4 give 0.2925 + 0.2 = 0.4925.
    const float target = (m_currentProgress + m_testProgress) * 0.25f + ProgressTracking::GetProgress(true) * 0.5f;
    m_statusBar->SetPercent(target);
    std::string text = ProgressTracking::GetCurrentJob();
    if (text.empty())
        text = Utils::Localize(m_curMessage);
    m_statusText->SetText(target == 1 ? text : m_dots.WithDots(text, seconds));
}

Routine LoadingControl::Leave()
{
    m_myAnimator->SetBool("Loaded", true);
    // OnGameLoaded has to wait for this state, or its listeners would start while the screen is
    // still closing.
    co_await Until([this] { return m_myAnimator->IsInState("Closed"); });
    DebugTool::Log("Loaded!");
    m_curMessage = "Loading_Loaded";
    EventManager::Load::OnGameLoaded();
}
