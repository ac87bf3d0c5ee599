/*
 * Replaces the added scene by another behind a cover. DoTransition keeps the caller's two actions
 * and starts ShowScene, which waits for running work, unloads the last scene, lets LoadScene fetch
 * the new one, waits for the work that it brings and then uncovers it. LoadScene hands its result
 * over in m_loaded; if that stays empty or the new screen lacks something, Fail drops the actions
 * and goes to the menu. While m_active is set, further transitions are refused.
 */
#include "foundation/SceneLoadControl.h"

#include "engine/animation/StateMachine.h"
#include "engine/app/FramePace.h"
#include "engine/text/PlainText.h"
#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/OptionalParts.h"
#include "foundation/AssetBundleManager.h"
#include "foundation/DebugTool.h"
#include "foundation/GameControlAccess.h"
#include "foundation/GameScreen.h"
#include "foundation/GameSystem.h"
#include "foundation/ProgressTracking.h"
#include "foundation/Utils.h"
#include "persistence/SaveController.h"
#include "screen/AlertPop.h"
#include "screen/ProgressBar.h"

REGISTER_COMPONENT(SceneLoadControl);

namespace
{
// All other scenes lie in a bundle of their own name.
constexpr std::string_view packedScenes[] = {"Loading", "IslandMap", "IslandMapB", "GameReset", "Transition"};

constexpr float beforeEnds = 0.15f, downloadEnds = 0.3f, sceneEnds = 0.5f; // the rest is the new screen's work

bool IsPacked(std::string_view scene)
{
    return std::find(std::begin(packedScenes), std::end(packedScenes), scene) != std::end(packedScenes);
}
}

std::span<const Field> SceneLoadControl::Fields()
{
    static constexpr Field fields[] = {
        FIELD(SceneLoadControl, "picture", m_picture),
        FIELD(SceneLoadControl, "veil", m_veil),
        FIELD(SceneLoadControl, "status", m_textStatus),
        FIELD(SceneLoadControl, "progress", m_imageProgress),
        FIELD(SceneLoadControl, "animator", m_myAnimator),
    };
    return fields;
}

void SceneLoadControl::Awake()
{
    s_instance = this;
    Object().SetActive(false);
}

bool SceneLoadControl::IsActive()
{
    // The object stays active through the closing fades, after m_active has dropped, so this
    // answers true for longer than new transitions are refused.
    return s_instance && (s_instance->m_active || s_instance->Object().IsActive());
}

void SceneLoadControl::DoTransition(const std::string& scene, std::function<void()> whenDone, std::function<void()> whenFullyDone)
{
    if (!s_instance)
        return;
    SceneLoadControl& self = *s_instance;
    if (self.m_active)
    {
        DebugTool::LogError("We're not suppose to ever call this function that rapidly!");
        return;
    }
    // The one before is as good as over: its caller gets what it waits for, and its lock goes with it.
    self.m_routine.Stop();
    std::exchange(self.m_switch, {}).RunAll();
    self.m_switch = {std::move(whenDone), std::move(whenFullyDone)};
    self.Object().SetActive(true);
    self.m_routine = self.StartRoutine(self.ShowScene(scene));
}

Routine SceneLoadControl::ShowScene(std::string scene)
{
    SetShown(m_picture, true);
    m_veil->colour.a = 0;
    m_imageProgress->SetPercent(0);
    m_lastJob = "Loading_Loading";
    m_active = true;
    co_await EndOfFrame();
    {
        // Bound to this block, the guard ends on the early return after a failure too, and before
        // the finishing action runs.
        const InputGuard guard;
        m_myAnimator->SetBool("Loaded", false);
        SaveController::ForceSave(false);
        co_await EndOfFrame();
        // Work that is still tracked ends before the old scene is unloaded.
        while (ProgressTracking::IsActive())
        {
            ShowProgress({0, beforeEnds}, ProgressTracking::GetProgress(false));
            co_await NextFrame();
        }
        // An optional, so that it can end before the block does: it spans unloading, loading and
        // the new screen's work.
        std::optional<FramePace::Hurry> hurry(std::in_place);
        m_lastJob = "Loading_UnloadingScene";
        co_await EndOfFrame();
        SceneSwitch::UnloadLastScene();
        co_await EndOfFrame();

        // LoadScene may return without setting this, and a scene left from the last transition
        // would then pass for the new one.
        m_loaded.Clear();
        co_await LoadScene(scene);
        const GameScreen* screen = GameSystem::ActiveGameControl();
        if (!m_loaded || (screen && !screen->HasWhatItNeeds()))
        {
            Fail(scene);
            co_return;
        }
        // The new screen's own work: the village's data, its villagers, the time away.
        while (ProgressTracking::IsActive())
        {
            ShowProgress({sceneEnds, 1}, ProgressTracking::GetProgress(true));
            co_await NextFrame();
        }
        hurry.reset();
        // Set only after success, this is what the next transition unloads; a failed scene is left
        // to Fail.
        SceneSwitch::lastScene = m_loaded;
        m_active = false;
        m_lastJob = "Loading_Loaded";
        m_imageProgress->SetPercent(1);
        m_myAnimator->SetBool("Loaded", true);
        co_await NextFrame();
        // The caller's first action waits for this state, so the animator must have one named
        // "Closed" and reach it.
        co_await Until([this] { return m_myAnimator->IsInState("Closed"); });
        m_switch.RunWhenDone();
        // What has come up under the cover is drawn once before it is seen.
        for (int i = 0; i < 3; ++i)
            co_await EndOfFrame();
        // The veil closes over the picture, which is then switched off unseen, and opens on the
        // new scene.
        co_await Fade(0, 1);
        SetShown(m_picture, false);
        co_await Fade(1, 0);
    }
    // Off first: the finishing action may ask for the next scene.
    Object().SetActive(false);
    m_switch.RunWhenFullyDone();
}

void SceneLoadControl::ShowProgress(Span span, float share)
{
    // Half of the scene's loading gives 0.3 + (0.5 - 0.3) * 0.5 = 0.4; a bar already at 0.45 stays
    // there.
    m_imageProgress->SetPercent(std::max(m_imageProgress->percent(), span.from + (span.to - span.from) * share));
}

Routine SceneLoadControl::Fade(float from, float to)
{
    const double start = Time::UnscaledRunning();
    // Unscaled time keeps the fade independent of the game's speed. With 0.1 seconds in all, 0.05
    // passed means half way.
    for (double passed = 0; passed <= SceneSwitch::fadeTime; passed = Time::UnscaledRunning() - start)
    {
        m_veil->colour.a = from + (to - from) * static_cast<float>(passed / SceneSwitch::fadeTime);
        co_await NextFrame();
    }
    // The last pass seldom falls exactly on the end, so the final value is set here.
    m_veil->colour.a = to;
}

Routine SceneLoadControl::LoadScene(std::string scene)
{
    if (!IsPacked(scene))
    {
        const std::string bundle = ToLower(scene);
        const RoutineHandle download = StartRoutine(AssetBundleManager::DownloadAssetBundle(bundle));
        while (download.IsRunning())
        {
            ShowProgress({beforeEnds, downloadEnds}, AssetBundleManager::DownloadProgress(bundle));
            co_await NextFrame();
        }
        // A download that has ended need not have succeeded. Returning with m_loaded empty makes
        // ShowScene call Fail.
        if (!AssetBundleManager::IsLoaded(bundle))
            co_return;
    }
    const auto loading = Scenes::LoadLater(scene, Scenes::Mode::Added);
    while (!loading->IsDone())
    {
        ShowProgress({downloadEnds, sceneEnds}, loading->Progress());
        co_await NextFrame();
    }
    m_loaded = loading->GetScene();
}

// The new screen can't come up without its scene: back to the one that needs none.
void SceneLoadControl::Fail(const std::string& scene)
{
    Log::Error("the scene {} could not be loaded", scene);
    // A scene that loaded but lacked something is not yet in lastScene, so UnloadLastScene would
    // not remove it.
    if (m_loaded)
        Scenes::UnloadLater(*m_loaded);
    // Cleared before GotoMenu, because DoTransition refuses every call while this is set.
    m_active = false;
    m_switch = {};
    Object().SetActive(false);
    AlertPop::Show({.id = "sceneMissing", .title = "AP_SceneMissing_Title", .message = "AP_SceneMissing_Msg", .buttons = {"AP_Okay"}, .outlivesVillage = true});
    GameControlAccess::GotoMenu(false);
}

void SceneLoadControl::Update()
{
    std::string text = ProgressTracking::GetCurrentJob();
    // Jobs of active trackers take precedence; m_lastJob, a text key, fills in when they have
    // nothing to say.
    if (text.empty())
        text = Utils::Localize(m_lastJob);
    m_textStatus->SetText(m_active ? m_dots.WithDots(text, Time::UnscaledDeltaTime()) : text);
}
